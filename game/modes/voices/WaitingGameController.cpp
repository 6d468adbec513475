/*
 * Runs a song at the player's pace: whichever free note comes first answers a new tap, wherever
 * the tap lands. HandleTouch goes through the fingers and sends each through CollectTouchableNotes
 * to a press, a hold or a release. A press that counts lets a stopped song go on and, if it was
 * early, moves music and clock up to the note. The check for notes at the line comes last in the
 * frame, so that a note that has just been pressed no longer stops the song.
 */
#include "game/modes/voices/WaitingGameController.h"

#include <algorithm>

#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/ui/Pointer.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/play/music/MusicController.h"

int WaitingGameController::ComputeCoinBonus(GameResultType result) {
  const int coins = GameController::ComputeCoinBonus(result);
  // The multiplier is divided out and set back to 1 in one step, after the base class has worked
  // with it. With 60 coins and a multiplier of 3 this gives 20; a multiplier of 0 divides by 1.
  return coins / std::max(1, std::exchange(DataTransaction::Instance()->xCoinTimes, 1));
}

int WaitingGameController::GetDefaultCoinBonus(DifficultyMode) const {
  return GameConfig::NUM_COIN_BONUS_EACH_SONG_CHARACTER_TEST;
}

std::vector<Ref<BoxBase>> WaitingGameController::CollectTouchableNotes(bool holding, bool releasing,
                                                                       int touchIndex) const {
  std::vector<Ref<BoxBase>> found;
  notes.ForEach([&](BoxBase& note) {
    const bool isHeldOut = note.IsLongNote() && note.isTouchEnded;
    // `releasing` picks the touched notes, otherwise only untouched ones pass; `holding` leaves
    // out short notes.
    if (note.isOpponent || isHeldOut || note.isTouched != releasing || (holding && !note.IsLongNote()))
      return;
    // A note with -1 belongs to no finger yet, so any finger may have it. One that is taken
    // answers only to its own.
    if (note.touchIndex == -1 || note.touchIndex == touchIndex) found.push_back(&note);
  });
  std::ranges::sort(found, [this](const auto& a, const auto& b) { return ComesBefore(*a, *b); });
  return found;
}

void WaitingGameController::HandleTouch() {
  if (run.IsPlayedByGame()) return;
  // Notes that still run in can't be pulled forward.
  for (const Touch& touch : Input::Touches()) {
    if (UiPointer::IsOnUi(touch.finger) || clock.LeadInLeft() > 0) continue;
    const Vec3 point = mainCamera->ScreenToWorld(touch.position);
    if (touch.phase == TouchPhase::Began) {
      // Collected anew for each finger: of two that tap in the same frame, the second no longer
      // finds the note that the first one got.
      const auto waiting = CollectTouchableNotes(false, false, touch.finger);
      if (waiting.empty()) continue;
      BoxBase& next = *waiting[0];
      Prepare(next, point.x);
      PressNote(next, touch.finger, point);
      if (!next.isTouched) continue;  // beside the line, where it counts: the song still waits
      next.touchIndex = touch.finger;
      JumpToNote(next);
    } else if (touch.IsOver()) {
      for (const auto& note : CollectTouchableNotes(false, true, touch.finger))
        ReleaseNote(*note, touch.finger);
    } else {
      for (const auto& note : CollectTouchableNotes(true, true, touch.finger))
        HoldNote(*note, touch.finger, point);
    }
  }
  CheckNoteWaitAtLine();
}

void WaitingGameController::PressNote(BoxBase& note, int finger, Vec3 point) {
  GameController::PressNote(note, finger, point);
  ResumeTutorial();
}

void WaitingGameController::JumpToNote(const BoxBase& note) {
  const float due = note.noteStartTime + GetSpawnTimeOffset();
  // With a due time of 12 s and a margin of 0.25 s, a tap at 11.6 s jumps to 12 s, while one at
  // 11.8 s leaves the song alone.
  if (clock.Position() >= due - JumpMargin()) return;
  musicController->SetTimePlayMusic(due);
  clock.SeekTo(due);
  MoveNoteContainer();
}

void WaitingGameController::CheckNoteWaitAtLine() {
  if (!isPlaying()) return;
  for (const auto& note : CollectTouchableNotes(false, false, -1))
    if (IsBoxOverLine(*note, waitLineOffset)) return PauseTutorial();
}
