// From fingers and keys to notes: who is pressed, held and let go, and where notes are on their way.

#include <algorithm>
#include <cmath>

#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/physics/BoxCollider.h"
#include "engine/ui/Pointer.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/play/music/MusicController.h"
#include "game/play/music/MusicPlayer.h"
#include "game/play/notes/LiveNotes.h"
#include "game/play/rules/Judge.h"
#include "game/stage/LuckyItemManager.h"

namespace {

// What was pressed is found up to its tail, and a little beyond, so that it ends there and not before.
Judge::Body BodyOf(const BoxBase& note) {
  return {note.boxPosition(), note.canTouchLong ? note.sizeY + GameConfig::DEFAULT_BOX_SIZE : note.sizeY};
}

// A tap is over once it is touched; a hold can be found until it is let go.
bool CanBeFound(const BoxBase& note, bool isLong, bool release) {
  return !note.isOpponent && !note.isTouchEnded && !(note.isTouched && (release || !isLong));
}

template <class T>
bool Contains(const std::vector<T>& list, const T& entry) {
  return std::ranges::find(list, entry) != list.end();
}

template <class T>
void AddOnce(std::vector<T>& list, const T& entry) {
  if (!Contains(list, entry)) list.push_back(entry);
}

}  // namespace

// ---- Fingers and keys --------------------------------------------------------------------------------

void GameController::BindLaneKeys() {
  static constexpr const char* keys[][2] = {{"d", "left"}, {"f", "down"}, {"j", "up"}, {"k", "right"}};
  for (int lane = 0; lane < int(std::size(keys)); ++lane)
    for (const char* key : keys[lane])
      Input::BindKeyToTouch(this, key, [this, lane]() -> std::optional<Vec2> {
        if (!IsTakingTouches()) return std::nullopt;
        return mainCamera->WorldToScreen(GetLaneTouchPoint(lane));
      });
}

Vec3 GameController::GetLaneTouchPoint(int lane) const {
  return {defaulBoxPos[lane]->Position().x, GetPerfectAreaPosition(isNoteDownToUp).y};
}

bool GameController::IsTakingTouches() const {
  return canTouchedNote && (isPlaying() || gameState == GameState::PAUSE_TUTORIAL);
}

void GameController::HandleTouch() {
  if (LevelController::ins->isBotPlay) return;
  bool isAnyDown = false;
  pressedBoxes_.clear();
  for (const Touch& touch : Input::Touches()) {
    if (UiPointer::IsOnUi(touch.finger)) continue;
    const Vec3 point = mainCamera->ScreenToWorld(touch.position);
    const bool isOver = touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled;
    if (!isOver) isAnyDown = true;
    if (IsPointInColliders(isOver ? objectsPreventTouchUp : objectsPreventTouchDown, point)) continue;
    if (isOver) {
      for (const Ref<BoxBase>& note : FindTouchedNotes(point, false, true)) ReleaseNote(*note, touch.finger);
    } else if (touch.phase == TouchPhase::Began) {
      Press(touch.finger, point, false);
    } else {
      Hold(touch.finger, point);
    }
  }
  // What no finger holds any more ends here.
  for (const Ref<BoxBase>& note : touchedBoxes)
    if (note && !Contains(pressedBoxes_, note)) note->touchEnd();
  std::swap(touchedBoxes, pressedBoxes_);
  if (isAnyDown) return;
  objectsPreventTouchDown.clear();
  objectsPreventTouchUp.clear();
}

void GameController::Press(int finger, Vec3 point, bool slide) {
  const auto& notes = FindTouchedNotes(point, false, false);
  if (!notes.empty()) {
    const Ref<BoxBase> note = notes[0];
    CurrentPlayRecord()->AddPressedLane(note->lane);
    PressNote(*note, finger, point);
    pressedBoxes_.push_back(note);
  }
  HandlePressWithoutNote(point, pressedBoxes_, slide);
  laneByTouch[finger] = GetLanePress(point.x);
}

void GameController::Hold(int finger, Vec3 point) {
  bool isHolding = false;
  for (const Ref<BoxBase>& note : FindTouchedNotes(point, true, false)) {
    if (!note->canTouchLong) continue;
    isHolding = true;
    HoldNote(*note, finger, point);
    pressedBoxes_.push_back(note);
  }
  if (!isHolding && CanSlideToLane() && GetLanePress(point.x) != laneByTouch[finger])
    Press(finger, point, true);
}

void GameController::PressNote(BoxBase& note, int /*finger*/, Vec3 point) {
  if (IsPressLine(point.x, point.y) && !note.isOpponent) note.touchedBox();
}

void GameController::HoldNote(BoxBase& note, int /*finger*/, Vec3 /*point*/) {
  if (!note.canTouchLong) return;
  const float beyond = GetPerfectAreaPosition(note.isNoteDownToUp).y - note.boxPosition().y;
  note.longTouchedBox(note.isNoteDownToUp ? -beyond : beyond);
}

void GameController::ReleaseNote(BoxBase& note, int /*finger*/) {
  note.touchEnd();
  std::erase(touchedBoxes, Ref<BoxBase>(&note));
}

void GameController::HandlePressWithoutNote(Vec3 point, const std::vector<Ref<BoxBase>>& pressed,
                                            bool slide) {
  if (!IsPressLine(point.x, point.y)) return;
  const int lane = GetLanePress(point.x);
  const float line = GetPerfectAreaPosition(isNoteDownToUp).y;
  if (LuckyItemManager::ins && LuckyItemManager::ins->HandleTouch({point.x, line, 0}, isNoteDownToUp))
    return PlayTouchAnim(lane, isNoteDownToUp);
  if (!pressed.empty()) return;
  if (slide || !HasPlayerNoteBetweenLines()) return PlayTouchAnimMiss(lane, isNoteDownToUp);

  CurrentPlayRecord()->AddPressedLane(lane);
  const bool isLane = lane >= 0 && lane < int(defaulBoxPos.size());
  if (isLane && !HasPassedUntouchedNote() && !IsOnEndedHold(point)) MissPressButton(lane, isNoteDownToUp);
}

// ---- What is where -----------------------------------------------------------------------------------

int GameController::GetLanePress(float x) const {
  int nearest = -1;
  float least = INFINITY;
  for (int lane = 0; lane < int(defaulBoxPos.size()); ++lane) {
    const float distance = std::abs(defaulBoxPos[lane]->Position().x - x);
    if (distance >= least) continue;
    least = distance;
    nearest = lane;
  }
  return nearest;
}

bool GameController::IsPressLine(float /*x*/, float y) const { return y <= 0; }
Vec3 GameController::GetPerfectAreaPosition(bool) const { return tTapAreaPosition; }
Ref<SceneObject> GameController::GetPerfectArea(bool) const { return tTapArea; }

// Only the lane counts, not the finger's height.
Vec3 GameController::ToJudgePoint(Vec3 point) const {
  return {point.x, GetPerfectAreaPosition(isNoteDownToUp).y, point.z};
}

const std::vector<Ref<BoxBase>>& GameController::FindTouchedNotes(Vec3 point, bool hold, bool release) {
  const Vec3 place = ToJudgePoint(point);
  foundBoxes_.clear();
  ForEachLiveNote(*this, [&](BoxBase& note) {
    const bool isLong = note.IsLongNote();
    if ((isLong || !hold) && IsPointOnNote(place, note, isLong, release)) foundBoxes_.push_back(&note);
  });
  if (foundBoxes_.empty() && !release) {
    ForEachLiveNote(*this, [&](BoxBase& note) {
      const bool isLong = note.IsLongNote();
      if ((isLong || !hold) && !note.isMustTouchExactly && IsPointNearNote(place, note, isLong, false))
        foundBoxes_.push_back(&note);
    });
  }
  std::ranges::sort(foundBoxes_, [](const Ref<BoxBase>& a, const Ref<BoxBase>& b) {
    if (a->priorityCheckTouch != b->priorityCheckTouch) return a->priorityCheckTouch < b->priorityCheckTouch;
    return a->Object()->LocalPosition().y < b->Object()->LocalPosition().y;
  });
  return foundBoxes_;
}

bool GameController::IsPointOnNote(Vec3 point, const BoxBase& note, bool isLong, bool release) const {
  return CanBeFound(note, isLong, release) && Judge::IsOn(point, BodyOf(note));
}

bool GameController::IsPointNearNote(Vec3 point, const BoxBase& note, bool isLong, bool release) const {
  return CanBeFound(note, isLong, release) && Judge::IsNear(point, BodyOf(note), GetMultiTouchArea());
}

bool GameController::IsPointInColliders(const std::vector<Ref<BoxCollider>>& colliders, Vec3 point) const {
  return std::ranges::any_of(colliders, [point](const Ref<BoxCollider>& collider) {
    if (!collider) return false;
    const Rect area = collider->WorldBounds();
    return area.x < point.x && point.x < area.Right() && area.y < point.y && point.y < area.Top();
  });
}

bool GameController::HasPlayerNoteBetweenLines() const {
  bool has = false;
  ForEachLiveNote(*this, [&](const BoxBase& note) {
    const auto [low, high] = std::minmax(bottom1Position.y, topPosition.y);
    const float y = note.boxPosition().y;
    if (!note.isOpponent && low <= y && y <= high) has = true;
  });
  return has;
}

bool GameController::HasPassedUntouchedNote() const {
  const BoxBase* passed = nullptr;
  ForEachLiveNote(*this, [&](const BoxBase& note) {
    if (!note.isOpponent && !note.isTouched && IsBoxPassTouchArea(note)) passed = &note;
  });
  if (passed) DebugLog::Log("have box miss press " + passed->Object()->name);
  return passed;
}

// Let go a little early, and pressed once more: that costs nothing.
bool GameController::IsOnEndedHold(Vec3 point) const {
  const Vec3 place = ToJudgePoint(point);
  bool isOn = false;
  ForEachLiveNote(*this, [&](const BoxBase& note) {
    if (!note.isOpponent && note.IsLongNote() && note.IsTouchEnd())
      isOn |= Judge::IsNear(place, BodyOf(note), GetMultiTouchArea());
  });
  return isOn;
}

float GameController::GetMultiTouchArea() const { return Judge::TouchArea(clock.boxSpeed, baseBoxSpeed); }

void GameController::PushObjectPreventTouchDown(Ref<BoxCollider> collider) {
  AddOnce(objectsPreventTouchDown, collider);
}
void GameController::PushObjectPreventTouchUp(Ref<BoxCollider> collider) {
  AddOnce(objectsPreventTouchUp, collider);
}
void GameController::RemoveObjectPreventTouchDown(Ref<BoxCollider> collider) {
  std::erase(objectsPreventTouchDown, collider);
}
void GameController::RemoveObjectPreventTouchUp(Ref<BoxCollider> collider) {
  std::erase(objectsPreventTouchUp, collider);
}

// ---- Where a note is ---------------------------------------------------------------------------------

bool GameController::isTriggerEnterTop(const BoxBase& note) const {
  return topPosition.y >= note.boxPosition().y;
}

bool GameController::isTriggerPerfect(BoxBase& note) {
  if (GetPerfectAreaPosition(note.isNoteDownToUp).y < note.boxPosition().y) return false;
  OnNoteReachPerfectLine(note);
  return true;
}

bool GameController::isTriggerEnterBottom1(const BoxBase& note) const {
  return bottom1Position.y >= note.boxPosition().y;
}

bool GameController::isTriggerExitBottom1(const BoxBase& note) const {
  return note.sizeY <= bottom1Position.y - note.boxPosition().y;
}

bool GameController::IsBoxPassTouchArea(const BoxBase& note) const {
  return Judge::IsPassed(BodyOf(note), tTapAreaPosition.y, GetMultiTouchArea());
}

bool GameController::IsBoxOverLine(const BoxBase& note, float margin) const {
  return note.boxPosition().y <= GetPerfectAreaPosition(note.isNoteDownToUp).y - margin;
}

bool GameController::IsBoxTouchLine(const BoxBase& note) const {
  const float distance = note.boxPosition().y - GetPerfectAreaPosition(note.isNoteDownToUp).y;
  return std::abs(distance) <= GameConfig::OFFSET_BOX_TOUCHED;
}

void GameController::OnNoteReachPerfectLine(BoxBase& note) {
  if (note.isTriggerPerfect) return;
  if (!note.isTouched && note.previousBox && !note.previousBox->isTouched)
    musicController->musicPlayer->SetVolume(true, 0);
  CheckFocusCharacterChange(note);
  note.OnTriggerPerfect();
}

void GameController::countBoxPass(bool isPlayers) {
  ++passedBoxCount;
  if (isPlayers) ++totalPassedNoteCount;
}
