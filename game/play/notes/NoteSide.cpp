/*
 * Moves the arrows of a side's row when its notes are touched, missed or held. TakeUpRow has to
 * run first: it gathers the lane pictures and, where there is one, the row's controller. MoveArrow
 * then chooses by what was found: a controller gets the lane and direction and sets its own
 * triggers, otherwise the lane's picture is played and slid from here.
 */
#include "game/play/notes/NoteSide.h"

#include "engine/animation/Animator.h"
#include "engine/core/Tween.h"
#include "engine/scene/SceneObject.h"
#include "game/foundation/widgets/ImageAnimate.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/notes/TapAreaController.h"

bool NoteSide::Takes(const BoxBase& note) const { return takesOpponents || !note.isOpponent; }

void NoteSide::TakeUpRow() {
  if (!tTapArea) return;
  // Emptied first, so that taking up another row doesn't put its lanes behind the old ones: the
  // place in this list is the lane.
  listTouchEffect.clear();
  for (ImageAnimate* lane : tTapArea->GetAllInChildren<ImageAnimate>(true)) listTouchEffect.push_back(lane);
  tapAreaController = tTapArea->GetInChildren<Animator>(true) ? tTapArea->Get<TapAreaController>() : nullptr;
}

namespace {

using Move = NoteSide::Move;

void MoveLane(TapAreaController& row, int lane, bool isUpward, Move move) {
  switch (move) {
    case Move::Touch: return row.PlayTouchAnim(lane, isUpward);
    case Move::Miss: return row.PlayMissAnim(lane, isUpward);
    case Move::HoldStart: return row.StartLongTouchAnim(lane, isUpward);
    case Move::HoldEnd: return row.EndLongTouchAnim(lane, isUpward);
  }
}

// In a row without a controller the arrow gives way to the note by itself.
void MovePicture(ImageAnimate& arrow, bool isUpward, Move move) {
  const auto slide = [object = arrow.Object()](float height) {
    return Tweens::LocalMoveY(object, height, 0.1f);
  };
  const float depth = isUpward ? 0.18f : -0.18f;
  arrow.isLoop = move == Move::HoldStart;
  switch (move) {
    case Move::Touch:
      arrow.Play();
      // The callback keeps its own copy of the lambda, since the way back begins after this
      // function has returned.
      slide(depth).OnDone([slide] { slide(0); });
      break;
    case Move::Miss: arrow.Play("press"); break;
    case Move::HoldStart:
      arrow.Play();
      slide(depth);
      break;
    case Move::HoldEnd:
      arrow.Stop();
      slide(0);
      break;
  }
}

}  // namespace

void NoteSide::MoveArrow(int lane, Move move) {
  if (tapAreaController) {
    MoveLane(*tapAreaController, lane, isUpward, move);
  } else if (lane >= 0 && lane < int(listTouchEffect.size()) && listTouchEffect[lane]) {
    MovePicture(*listTouchEffect[lane], isUpward, move);
  }
}
