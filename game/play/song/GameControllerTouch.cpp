// From fingers and keys to notes: who is pressed, held and let go, and where notes are on their way.

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/Time.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/SceneObject.h"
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

constexpr float kJustBefore = 0.25f;  // seconds: who presses so shortly before the song goes on means it

// What was pressed is found up to its tail, and a little beyond, so that it ends there and not before.
Judge::Body BodyOf(const BoxBase& note) {
  // Only a note that can still be held gets the extra length; for others the body ends at sizeY.
  const float beyond = note.canTouchLong ? GameConfig::DEFAULT_BOX_SIZE : 0;
  return {note.boxPosition(), note.sizeY + beyond, note.isNoteDownToUp};
}

}  // namespace

// ---- Fingers and keys --------------------------------------------------------------------------------

void GameController::BindLaneKeys() {
  // The place is worked out whenever the input asks for it, not when the key is bound, so keys
  // follow a row or camera that moves.
  for (int lane = 0; lane < int(laneKeys.size()); ++lane)
    for (const char* key : laneKeys[lane]) BindKey(key, [this, lane] { return GetLaneTouchPoint(lane); });
}

void GameController::BindKey(const char* key, std::function<Vec3()> place) {
  Input::BindKeyToTouch(this, key, [this, place = std::move(place)]() -> std::optional<Vec2> {
    // Keys pressed in a count-down are down already when the song goes on, as fingers are.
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
  std::vector<Touch> all = Input::Touches();
  // Presses are judged in the order they happened; touches of equal time keep the order the input
  // gave them.
  std::ranges::stable_sort(all, {}, &Touch::time);
  // Read and cleared in one step, so only the first frame after the song goes on is treated
  // specially.
  const bool isGoingOn = std::exchange(touches.isGoingOn, false);
  for (const Touch& touch : all) {
    if (UiPointer::IsOnUi(touch.finger)) continue;
    // A press counts for the moment in which it happened, not for the frame that hears of it.
    const bool isNews = touch.phase == TouchPhase::Began || touch.IsOver();
    // A press heard of 0.02 seconds late at half time scale looks back 0.01. In the first frame
    // after a pause this is skipped, since the touch may be older than the restart.
    if (isNews && isPlaying() && !isGoingOn) LookBack(float(Time::real - touch.time) * Time::scale);
    JudgeTouch(touch, isGoingOn);
    // Back to the present before the next finger, whose hold must be measured at the current time.
    LookBack(0);
  }
  // Comes after the loop, because Hold adds the notes still held to pressedBoxes finger by finger.
  touches.EndWhatNobodyHolds();
  // Also true when there are no touches. The blocking colliders thus stay in force until the last
  // finger is up.
  if (!std::ranges::all_of(all, &Touch::IsOver)) return;
  touches.objectsPreventTouchDown.clear();
  touches.objectsPreventTouchUp.clear();
}

void GameController::JudgeTouch(const Touch& touch, bool isGoingOn) {
  const Vec3 point = mainCamera->ScreenToWorld(touch.position);
  const int finger = touch.finger;
  // Lifting and pressing have separate lists of blocking areas; a blocked touch neither presses,
  // holds nor slides.
  if (IsPointInColliders(touch.IsOver() ? touches.objectsPreventTouchUp : touches.objectsPreventTouchDown,
                         point))
    return;
  if (touch.IsOver()) {  // what it held counts up to now
    for (const Ref<BoxBase>& note : FindTouchedNotes(point, true)) HoldNote(*note, finger, point);
    return;
  }
  if (touch.phase == TouchPhase::Began) return Press(finger, point, false);
  if (isGoingOn) {
    // The lane is noted first, so that a finger resting since before the pause is not taken for a
    // slide into that lane.
    touches.laneByTouch[finger] = GetLanePress(point.x);
    if (Time::real - touch.time < kJustBefore) return Press(finger, point, true);
  }
  Hold(finger, point);
}

// With slide set, a press that finds no note costs nothing. Hold passes it for lane changes and
// JudgeTouch for presses made just before the song went on.
void GameController::Press(int finger, Vec3 point, bool slide) {
  const auto& notes = FindTouchedNotes(point, false);
  if (!notes.empty()) {
    // The Ref is copied because the list is touches.foundBoxes, which the next search refills.
    // Only the first note in its order is pressed, even if several were found.
    const Ref<BoxBase> note = notes[0];
    CurrentPlayRecord()->AddPressedLane(note->lane);
    PressNote(*note, finger, point);
    touches.Press(note, clock.Position());
  }
  // Runs after a hit as well: a lucky item can still be taken, while the hit just recorded is
  // there to keep the press from counting as empty.
  HandlePressWithoutNote(point, touches.PressedAt(clock.Position()), slide);
  touches.laneByTouch[finger] = GetLanePress(point.x);
}

void GameController::Hold(int finger, Vec3 point) {
  bool isHolding = false;
  for (const Ref<BoxBase>& note : FindTouchedNotes(point, true)) {
    isHolding = true;
    HoldNote(*note, finger, point);
    touches.pressedBoxes.push_back(note);
  }
  // A finger that holds nothing and moves from lane 1 to lane 2 presses there once; Press then
  // stores lane 2, so staying there does not press again.
  if (!isHolding && CanSlideToLane() && GetLanePress(point.x) != touches.laneByTouch[finger])
    Press(finger, point, true);
}

void GameController::PressNote(BoxBase& note, int /*finger*/, Vec3 point) {
  if (IsPressLine(point.x, point.y) && notes.SideOf(note).Takes(note)) note.touchedBox();
}

void GameController::HoldNote(BoxBase& note, int /*finger*/, Vec3 /*point*/) {
  if (!note.canTouchLong) return;
  // How far the note's start has gone past the line: with the line at -3 and the note at -5 it is
  // 2. An upward note at 5 with its line at 3 gives -2, which is turned to 2.
  const float beyond = GetPerfectAreaPosition(note.isNoteDownToUp).y - note.boxPosition().y;
  note.longTouchedBox(note.isNoteDownToUp ? -beyond : beyond);
}

void GameController::ReleaseNote(BoxBase& note, int /*finger*/) {
  note.touchEnd();
  std::erase(touches.touchedBoxes, Ref<BoxBase>(&note));
}

// The checks go from harmless to costly: a lucky item, then a note already pressed, then a slide
// or an empty field, and only at the end a miss.
void GameController::HandlePressWithoutNote(Vec3 point, const std::vector<Ref<BoxBase>>& pressed,
                                            bool slide) {
  if (!IsPressLine(point.x, point.y)) return;
  const int lane = GetLanePress(point.x);
  const float line = GetPerfectAreaPosition(isNoteDownToUp).y;
  // The item is tested at the height of the line, not of the finger.
  if (LuckyItemManager::ins && LuckyItemManager::ins->HandleTouch({point.x, line, 0}, isNoteDownToUp))
    return PlayTouchAnim(lane, isNoteDownToUp);
  if (!pressed.empty()) return;
  // With no player's note between top and exit there was nothing to miss, so only the animation
  // plays.
  if (slide || !HasPlayerNoteBetweenLines()) return PlayTouchAnimMiss(lane, isNoteDownToUp);

  CurrentPlayRecord()->AddPressedLane(lane);
  // GetLanePress may return -1, and a lane outside the list must not reach MissPressButton. A late
  // press after a passed note and a second press on an ended hold are also spared.
  const bool isLane = lane >= 0 && lane < int(defaulBoxPos.size());
  if (isLane && !HasPassedUntouchedNote(isNoteDownToUp) && !IsOnEndedHold(point))
    MissPressButton(lane, isNoteDownToUp);
}

// ---- What is where -----------------------------------------------------------------------------------

int GameController::GetLanePress(float x) const {
  // There is no limit on the distance, so -1 comes back only without lanes. On a tie the lower
  // lane stays: with lanes at -1 and 1, an x of 0 gives the one at -1.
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

// The lower half, and the row wherever it is.
bool GameController::IsPressLine(float /*x*/, float y) const {
  // With the row at 2 and half a box being 0.5, presses count up to 2.5; with the row at -3 they
  // count up to 0.
  return y <= std::max(0.f, GetPerfectAreaPosition(false).y + GameConfig::DEFAULT_BOX_SIZE / 2);
}

Vec3 GameController::GetPerfectAreaPosition(bool upward) const { return notes.Side(upward).tTapAreaPosition; }
Ref<SceneObject> GameController::GetPerfectArea(bool upward) const { return notes.Side(upward).tTapArea; }

// Only the lane counts, not the finger's height.
Vec3 GameController::ToJudgePoint(Vec3 point) const {
  return {point.x, GetPerfectAreaPosition(IsOnUpperSide(point)).y, point.z};
}

// Returns the shared foundBoxes, valid until the next call. With hold it looks for notes already
// touched, otherwise for untouched ones; ended notes are left out of both.
const std::vector<Ref<BoxBase>>& GameController::FindTouchedNotes(Vec3 point, bool hold) {
  const Vec3 place = ToJudgePoint(point);
  const bool upward = IsOnUpperSide(point);
  const auto find = [&](auto isFound) {
    notes.ForEachOf(upward, [&](BoxBase& note) {
      const bool isMeant = notes.Side(upward).Takes(note) && !note.isTouchEnded && note.isTouched == hold;
      if (isMeant && isFound(note)) touches.foundBoxes.push_back(&note);
    });
  };
  touches.foundBoxes.clear();
  find([&](const BoxBase& note) { return IsPointOnNote(place, note); });
  // Nearness is tried only when no note lies directly under the point, so a close neighbour cannot
  // compete with an exact hit. Notes that must be touched exactly are left out here.
  if (touches.foundBoxes.empty())
    find([&](const BoxBase& note) { return !note.isMustTouchExactly && IsPointNearNote(place, note); });
  // The smaller priority number wins before time does: priority 0 starting at 5 comes before
  // priority 1 starting at 4.
  std::ranges::sort(touches.foundBoxes, [](const Ref<BoxBase>& a, const Ref<BoxBase>& b) {
    if (a->priorityCheckTouch != b->priorityCheckTouch) return a->priorityCheckTouch < b->priorityCheckTouch;
    return a->noteStartTime < b->noteStartTime;
  });
  return touches.foundBoxes;
}

bool GameController::IsPointOnNote(Vec3 point, const BoxBase& note) const {
  return Judge::IsOn(point, BodyOf(note));
}

bool GameController::IsPointNearNote(Vec3 point, const BoxBase& note) const {
  return Judge::IsNear(point, BodyOf(note), GetMultiTouchArea(), notes.SideOf(note).late, note.IsLongNote());
}

bool GameController::IsPointInColliders(const std::vector<Ref<BoxCollider>>& colliders, Vec3 point) const {
  return std::ranges::any_of(colliders, [&](const Ref<BoxCollider>& collider) {
    if (!collider) return false;
    // Things on the map are seen through another camera, so the point goes by way of the screen
    // into that camera's world.
    const bool isOnStage = collider->Object()->Layer() == Layers::Index("Map");
    const Vec3 place =
        isOnStage && mapCamera ? mapCamera->ScreenToWorld(mainCamera->WorldToScreen(point)) : point;
    const Rect area = collider->WorldBounds();
    return area.x < place.x && place.x < area.Right() && area.y < place.y && place.y < area.Top();
  });
}

bool GameController::HasPlayerNoteBetweenLines() const {
  bool has = false;
  notes.ForEach([&](const BoxBase& note) {
    // Which of exit and top is higher depends on the side's direction, hence the sorting. Both
    // sides are searched and opponents' notes are passed over.
    const auto [low, high] = std::minmax(notes.SideOf(note).exit, notes.SideOf(note).top);
    const float y = note.boxPosition().y;
    if (!note.isOpponent && low <= y && y <= high) has = true;
  });
  return has;
}

// Tells a late press from one without cause. If several notes have passed, the last one found is
// named in the log.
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

// Not a pure question: a note that is over its line is also reported to OnNoteReachPerfectLine,
// which ignores notes already marked.
bool GameController::isTriggerPerfect(BoxBase& note) {
  if (!Judge::IsOver(BodyOf(note), LineOf(note))) return false;
  OnNoteReachPerfectLine(note);
  return true;
}

bool GameController::isTriggerEnterBottom1(const BoxBase& note) const {
  return Judge::IsOver(BodyOf(note), notes.SideOf(note).exit);
}

bool GameController::isTriggerExitBottom1(const BoxBase& note) const {
  // Uses the plain length instead of BodyOf, so the extra bit for holding does not delay a note's
  // exit.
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
  // The volume goes to 0 only when this note and the one before it are both untouched at this
  // moment. The first note has none before it and changes nothing.
  if (!note.isTouched && note.previousBox && !note.previousBox->isTouched)
    musicController->musicPlayer->SetVolume(true, 0);
  CheckFocusCharacterChange(note);
  note.OnTriggerPerfect();
}

void GameController::countBoxPass(bool isPlayers) {
  ++notes.passedBoxCount;
  if (isPlayers) ++run.totalPassedNoteCount;
}
