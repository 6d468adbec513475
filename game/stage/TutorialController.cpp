/*
 * Stops the song where the player has something to learn, and lets it go on afterwards. While the
 * song runs, Frame looks through the notes in use. WaitForTap stops it for a note, and OnTouchBox
 * ends that stop once no hint waits for a tap. Explain stops it for a dialog, whose end calls
 * GoOn. Both ways share `hints`, which GoOn clears.
 */
#include "game/stage/TutorialController.h"

#include <algorithm>

#include "engine/animation/ClipPlayer.h"
#include "engine/assets/Resources.h"
#include "engine/core/Time.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/ui/Pointer.h"
#include "game/basis/GameConfig.h"
#include "game/basis/Pool.h"
#include "game/foundation/dialog/Dialog.h"
#include "game/hud/GameUI.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/song/GameController.h"

REGISTER(TutorialController);

static constexpr int kAboveDialog = 200;  // a sorting order

void TutorialController::Start() {
  GameController& game = *GameController::THIS;
  game.onTouchBox.Add(Bind([this](Ref<BoxBase> note) { OnTouchBox(note); }));
  game.onMissOrWrongTapBox.Add(Bind([this](Ref<BoxBase>) { OnMissOrWrongTap(); }));
}

void TutorialController::Frame() {
  GameController* game = GameController::THIS.Get();
  // This comes before the check of the state: the talk about a long note has paused the song, and
  // a held finger must be noticed just then.
  if (game && longNote_) TakeIfHeld(*longNote_);
  if (!game || game->gameState == GameState::PAUSE_TUTORIAL || game->gameState == GameState::PREPARING ||
      game->gameState == GameState::PAUSE)
    return;
  ShowKeys();
  const auto check = [this](const std::shared_ptr<Pool>& pool, void (TutorialController::*step)(BoxBase&)) {
    if (!pool) return;
    // A copy, so that the loop holds even if a step changes the pool's list. It goes on after a
    // pause, so notes that are due together each get a hint, and all of them must be tapped.
    for (const Ref<SceneObject>& object : std::vector(pool->usedItems))
      if (BoxBase* note = object ? object->Get<BoxBase>() : nullptr) (this->*step)(*note);
  };
  check(game->notes.boxSquarePool, &TutorialController::CheckTapNote);
  check(game->notes.boxSquareLongPool, &TutorialController::CheckLongNote);
  // The moment to learn is the one on the line, not the one that was missed.
  if (!hints.empty() && hints[0].note) game->GoToLine(*hints[0].note);
}

// The player's own notes stop the song each time. A rival's note does so once, and not before the
// player has tapped a note that the song waited for.
void TutorialController::CheckTapNote(BoxBase& note) {
  const Vec3 place = note.boxPosition();
  if (!note.isOpponent) {
    WaitForTap(note);
  } else if (note.isShowNote && !isOpponentNoteTipShown && hasTapped &&
             GameController::THIS->IsBoxTouchLine(note)) {
    isOpponentNoteTipShown = true;
    // Lifts the note above the dialog and keeps its old order, which the callback below puts back
    // if the icon still exists.
    const int order = std::exchange(note.icon->sortingOrder, kAboveDialog);
    // Above the note it would cover what is said, unless the window is upright.
    const Vec2 beside{place.x + (place.x < 0 ? 1.6f : -1.6f), place.y - 1.4f};
    // The hint stands toward the middle: for a note at x = -2 it is at -0.4, for one at 2 at 0.4.
    Explain("tutorial-opponent-note", "tutorial-warning", beside, [icon = note.icon, order] {
      if (icon) icon->sortingOrder = order;
    });
  }
}

void TutorialController::CheckLongNote(BoxBase& note) {
  if (note.isOpponent) return;
  // Until the tip was shown, an untouched note on the line gets the talk below instead of a plain
  // hint.
  if (note.isTouched || isLongNoteTipShown || !GameController::THIS->IsBoxTouchLine(note))
    return WaitForTap(note);
  isLongNoteTipShown = true;
  longNote_ = &note;
  // Clearing `longNote_` when the talk ends stops Frame from looking for a finger that holds the
  // lane.
  Explain("tutorial-long-note", "tutorial-hand", {note.boxPosition().x, RowHeight()},
          [this] { longNote_ = nullptr; });
}

void TutorialController::WaitForTap(BoxBase& note) {
  GameController& game = *GameController::THIS;
  // Touched notes are let through, or the song would stop again for a note that was already hit.
  if (note.isTouched || !game.IsBoxOverLine(note, GameConfig::OFFSET_BOX_TOUCHED * 0.5f)) return;
  game.PauseTutorial();
  if (auto* fading = note.Object()->Get<ClipPlayer>()) fading->Stop(), fading->Rewind();  // still to be hit
  ShowHint("tutorial-hand", {note.boxPosition().x, RowHeight()}, &note);
}

// Takes a finger that rests on the dialog as a press of the note below it, if it is in the note's
// lane and on the press line. The first one that fits ends the talk.
void TutorialController::TakeIfHeld(BoxBase& note) {
  constexpr double kTap = 0.3;  // seconds: whatever is shorter is meant for the talk
  GameController& game = *GameController::THIS;
  if (!game.touches.canTouchedNote) return;  // the menu lies over both
  for (const Touch& touch : Input::Touches()) {
    const Vec3 point = game.mainCamera->ScreenToWorld(touch.position);
    // A finger that has been down for 0.2 seconds is passed over; from 0.3 on it counts.
    if (touch.IsOver() || Time::real - touch.time < kTap || !UiPointer::IsOnUi(touch.finger) ||
        game.GetLanePress(point.x) != note.lane || !game.IsPressLine(point.x, point.y))
      continue;
    // The finger leaves the dialog first, then the note is put on the line, and only then pressed.
    UiPointer::LetGo(touch.finger);
    game.GoToLine(note);
    game.PressNote(note, touch.finger, point);
    game.touches.laneByTouch[touch.finger] = note.lane;  // or it would press once more as the tail ends
    return talk_->End();
  }
}

void TutorialController::OnTouchBox(Ref<BoxBase> note) {
  const GameController& game = *GameController::THIS;
  // Only taps during a tutorial pause count, so notes hit while the song runs don't set
  // `hasTapped`.
  if (game.gameState != GameState::PAUSE_TUTORIAL || !game.touches.canTouchedNote) return;
  hasTapped = true;
  std::erase_if(hints, [note](const Hint& hint) {
    if (hint.note != note) return false;
    if (hint.object) DestroyLater(hint.object.Get());
    return true;
  });
  // With two notes due together, the first tap removes its own hint and the song still waits for
  // the other.
  if (std::ranges::none_of(hints, [](const Hint& hint) { return bool(hint.note); })) GoOn();
}

void TutorialController::OnMissOrWrongTap() {
  const GameController& game = *GameController::THIS;
  // Misses count only while the song plays, and only the first is explained.
  if (!game.isPlaying() || !game.touches.canTouchedNote || isWrongTapTipShown) return;
  isWrongTapTipShown = true;
  Explain("tutorial-wrong-tap", "tutorial-warning", {0, RowHeight()});
}

void TutorialController::ShowKeys() {
  const Ref<SceneObject>& row = GameController::THIS->notes.first.tTapArea;
  if (Input::WasTouched()) {
    if (keys) DestroyLater(keys.Get());
  } else if (!keys && row) {
    keys = Instantiate(Resources::Load<SceneObject>("tutorial-keys"), row.Get());
  }
}

float TutorialController::RowHeight() const {
  const Ref<SceneObject>& row = GameController::THIS->notes.first.tTapArea;
  return row ? row->Position().y : 0;
}

void TutorialController::ShowHint(const char* hint, Vec2 place, Ref<BoxBase> note) {
  // With the row, which moves when the window takes another shape.
  SceneObject* object =
      Instantiate(Resources::Load<SceneObject>(hint), GameController::THIS->notes.first.tTapArea.Get());
  if (object) object->SetPosition({place.x, place.y});
  // Kept even if no object could be made, as the entry is what makes the song wait for the note.
  hints.push_back({object, note});
}

void TutorialController::Explain(const char* dialog, const char* hint, Vec2 place,
                                 std::function<void()> then) {
  GameController::THIS->PauseTutorial();
  GameController::THIS->gameUI->ShowScore(false);
  ShowHint(hint, place);
  talk_ = Instantiate(Resources::Load<Dialog>(dialog));
  // Holds its own reference to the dialog, since `talk_` names whichever was opened last. `then`
  // runs before the song goes on, so what was changed for the talk is put back by then.
  const auto onRead = Bind([this, box = talk_, then] {
    if (then) then();
    if (box) DestroyLater(box->Object());
    GoOn();
  });
  // If the dialog can't be made, the callback runs at once; otherwise the song would stay paused.
  talk_ ? talk_->Load("", onRead) : std::function<void()>(onRead)();
}

void TutorialController::GoOn() {
  if (GameController* game = GameController::THIS.Get()) {
    game->ResumeTutorial();
    if (game->gameUI) game->gameUI->ShowScore(true);
  }
  // The list is emptied before its objects go, so a second call finds nothing to destroy.
  for (const Hint& hint : std::exchange(hints, {}))
    if (hint.object) DestroyLater(hint.object.Get());
}
