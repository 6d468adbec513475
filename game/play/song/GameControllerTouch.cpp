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
#include "game/play/rules/Judge.h"
#include "game/play/song/GameController.h"
#include "game/stage/lucky/LuckyItemManager.h"

namespace {

// What was pressed is found up to its tail, and a little beyond, so that it ends there and not before.
Judge::Body BodyOf(const BoxBase& note) {
  const float beyond = note.canTouchLong ? GameConfig::DEFAULT_BOX_SIZE : 0;
  return {note.boxPosition(), note.sizeY + beyond, note.isNoteDownToUp};
}

// A tap is over once it is touched; a hold can be found until it is let go.
bool CanBeFound(const BoxBase& note, const NoteSide& side, bool isLong, bool release) {
  return side.Takes(note) && !note.isTouchEnded && !(note.isTouched && (release || !isLong));
}

}  // namespace

// ---- Fingers and keys --------------------------------------------------------------------------------

void GameController::BindLaneKeys() {
  for (int lane = 0; lane < int(laneKeys.size()); ++lane)
    for (const char* key : laneKeys[lane]) BindKey(key, [this, lane] { return GetLaneTouchPoint(lane); });
}

void GameController::BindKey(const char* key, std::function<Vec3()> place) {
  Input::BindKeyToTouch(this, key, [this, place = std::move(place)]() -> std::optional<Vec2> {
    // In a count-down they are down already when the song goes on, as fingers are.
    if (!IsTakingTouches() && !countDownRoutine.IsRunning()) return std::nullopt;
    return mainCamera->WorldToScreen(place());
  });
}

Vec3 GameController::GetLaneTouchPoint(int lane) const {
  return {defaulBoxPos[lane]->Position().x, GetPerfectAreaPosition(isNoteDownToUp).y};
}

bool GameController::IsTakingTouches() const {
  return touches.canTouchedNote && (isPlaying() || gameState == GameState::PAUSE_TUTORIAL);
}

void GameController::HandleTouch() {
  if (run.playedBy == PlayedBy::Bot) return;
  bool isAnyDown = false;
  for (const Touch& touch : Input::Touches()) {
    if (UiPointer::IsOnUi(touch.finger)) continue;
    const Vec3 point = mainCamera->ScreenToWorld(touch.position);
    const bool isOver = touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled;
    if (!isOver) isAnyDown = true;
    if (IsPointInColliders(isOver ? touches.objectsPreventTouchUp : touches.objectsPreventTouchDown, point))
      continue;
    if (isOver) {
      for (const Ref<BoxBase>& note : FindTouchedNotes(point, false, true)) ReleaseNote(*note, touch.finger);
    } else if (touch.phase == TouchPhase::Began) {
      Press(touch.finger, point, false);
    } else {
      Hold(touch.finger, point);
    }
  }
  touches.EndWhatNobodyHolds();
  if (isAnyDown) return;
  touches.objectsPreventTouchDown.clear();
  touches.objectsPreventTouchUp.clear();
}

void GameController::Press(int finger, Vec3 point, bool slide) {
  const auto& notes = FindTouchedNotes(point, false, false);
  if (!notes.empty()) {
    const Ref<BoxBase> note = notes[0];
    CurrentPlayRecord()->AddPressedLane(note->lane);
    PressNote(*note, finger, point);
    touches.pressedBoxes.push_back(note);
  }
  HandlePressWithoutNote(point, touches.pressedBoxes, slide);
  touches.laneByTouch[finger] = GetLanePress(point.x);
}

void GameController::Hold(int finger, Vec3 point) {
  bool isHolding = false;
  for (const Ref<BoxBase>& note : FindTouchedNotes(point, true, false)) {
    if (!note->canTouchLong) continue;
    isHolding = true;
    HoldNote(*note, finger, point);
    touches.pressedBoxes.push_back(note);
  }
  if (!isHolding && CanSlideToLane() && GetLanePress(point.x) != touches.laneByTouch[finger])
    Press(finger, point, true);
}

void GameController::PressNote(BoxBase& note, int /*finger*/, Vec3 point) {
  if (IsPressLine(point.x, point.y) && notes.SideOf(note).Takes(note)) note.touchedBox();
}

void GameController::HoldNote(BoxBase& note, int /*finger*/, Vec3 /*point*/) {
  if (!note.canTouchLong) return;
  const float beyond = GetPerfectAreaPosition(note.isNoteDownToUp).y - note.boxPosition().y;
  note.longTouchedBox(note.isNoteDownToUp ? -beyond : beyond);
}

void GameController::ReleaseNote(BoxBase& note, int /*finger*/) {
  note.touchEnd();
  std::erase(touches.touchedBoxes, Ref<BoxBase>(&note));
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
  if (isLane && !HasPassedUntouchedNote(isNoteDownToUp) && !IsOnEndedHold(point))
    MissPressButton(lane, isNoteDownToUp);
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
Vec3 GameController::GetPerfectAreaPosition(bool upward) const { return notes.Side(upward).tTapAreaPosition; }
Ref<SceneObject> GameController::GetPerfectArea(bool upward) const { return notes.Side(upward).tTapArea; }

// Only the lane counts, not the finger's height.
Vec3 GameController::ToJudgePoint(Vec3 point) const {
  return {point.x, GetPerfectAreaPosition(IsOnUpperSide(point)).y, point.z};
}

const std::vector<Ref<BoxBase>>& GameController::FindTouchedNotes(Vec3 point, bool hold, bool release) {
  const Vec3 place = ToJudgePoint(point);
  const bool upward = IsOnUpperSide(point);
  touches.foundBoxes.clear();
  notes.ForEachOf(upward, [&](BoxBase& note) {
    const bool isLong = note.IsLongNote();
    if ((isLong || !hold) && IsPointOnNote(place, note, isLong, release)) touches.foundBoxes.push_back(&note);
  });
  if (touches.foundBoxes.empty() && !release) {
    notes.ForEachOf(upward, [&](BoxBase& note) {
      const bool isLong = note.IsLongNote();
      if ((isLong || !hold) && !note.isMustTouchExactly && IsPointNearNote(place, note, isLong, false))
        touches.foundBoxes.push_back(&note);
    });
  }
  std::ranges::sort(touches.foundBoxes, [](const Ref<BoxBase>& a, const Ref<BoxBase>& b) {
    if (a->priorityCheckTouch != b->priorityCheckTouch) return a->priorityCheckTouch < b->priorityCheckTouch;
    return a->noteStartTime < b->noteStartTime;
  });
  return touches.foundBoxes;
}

bool GameController::IsPointOnNote(Vec3 point, const BoxBase& note, bool isLong, bool release) const {
  return CanBeFound(note, notes.SideOf(note), isLong, release) && Judge::IsOn(point, BodyOf(note));
}

bool GameController::IsPointNearNote(Vec3 point, const BoxBase& note, bool isLong, bool release) const {
  const NoteSide& side = notes.SideOf(note);
  return CanBeFound(note, side, isLong, release) &&
         Judge::IsNear(point, BodyOf(note), GetMultiTouchArea(), side.late, isLong);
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
  notes.ForEach([&](const BoxBase& note) {
    const auto [low, high] = std::minmax(notes.SideOf(note).exit, notes.SideOf(note).top);
    const float y = note.boxPosition().y;
    if (!note.isOpponent && low <= y && y <= high) has = true;
  });
  return has;
}

bool GameController::HasPassedUntouchedNote(bool upward) const {
  const BoxBase* passed = nullptr;
  notes.ForEachOf(upward, [&](const BoxBase& note) {
    if (notes.Side(upward).Takes(note) && !note.isTouched && IsBoxPassTouchArea(note)) passed = &note;
  });
  if (passed) DebugLog::Log("have box miss press " + passed->Object()->name);
  return passed;
}

// Let go a little early, and pressed once more: that costs nothing.
bool GameController::IsOnEndedHold(Vec3 point) const {
  const Vec3 place = ToJudgePoint(point);
  const bool upward = IsOnUpperSide(point);
  bool isOn = false;
  notes.ForEachOf(upward, [&](const BoxBase& note) {
    if (notes.Side(upward).Takes(note) && note.IsLongNote() && note.IsTouchEnd())
      isOn |= Judge::IsNear(place, BodyOf(note), GetMultiTouchArea());
  });
  return isOn;
}

float GameController::GetMultiTouchArea() const {
  return Judge::TouchArea(clock.boxSpeed, clock.baseBoxSpeed);
}

// ---- Where a note is ---------------------------------------------------------------------------------

float GameController::LineOf(const BoxBase& note) const {
  return GetPerfectAreaPosition(note.isNoteDownToUp).y;
}

bool GameController::isTriggerEnterTop(const BoxBase& note) const {
  return Judge::IsOver(BodyOf(note), notes.SideOf(note).top);
}

bool GameController::isTriggerPerfect(BoxBase& note) {
  if (!Judge::IsOver(BodyOf(note), LineOf(note))) return false;
  OnNoteReachPerfectLine(note);
  return true;
}

bool GameController::isTriggerEnterBottom1(const BoxBase& note) const {
  return Judge::IsOver(BodyOf(note), notes.SideOf(note).exit);
}

bool GameController::isTriggerExitBottom1(const BoxBase& note) const {
  return Judge::HasLeft({note.boxPosition(), note.sizeY, note.isNoteDownToUp}, notes.SideOf(note).exit);
}

bool GameController::IsBoxPassTouchArea(const BoxBase& note) const {
  return Judge::IsPassed(BodyOf(note), LineOf(note), GetMultiTouchArea());
}

bool GameController::IsBoxOverLine(const BoxBase& note, float margin) const {
  return Judge::IsOver(BodyOf(note), LineOf(note), margin);
}

bool GameController::IsBoxTouchLine(const BoxBase& note) const {
  return std::abs(note.boxPosition().y - LineOf(note)) <= GameConfig::OFFSET_BOX_TOUCHED;
}

void GameController::OnNoteReachPerfectLine(BoxBase& note) {
  if (note.isTriggerPerfect) return;
  if (!note.isTouched && note.previousBox && !note.previousBox->isTouched)
    musicController->musicPlayer->SetVolume(true, 0);
  CheckFocusCharacterChange(note);
  note.OnTriggerPerfect();
}

void GameController::countBoxPass(bool isPlayers) {
  ++notes.passedBoxCount;
  if (isPlayers) ++run.totalPassedNoteCount;
}
