/*
 * Shows in slow motion what cost the last health, then calls the given function. Whoever dealt the
 * damage has left the reason, and the note or lane, in this object; ShowCause makes of it a copy
 * of the guilty note, a new note for a wrong tap, or no note at all. That note throbs and bursts
 * while the player's character plays its miss. Only afterwards do normal speed and the health bar
 * follow, and last the callback.
 */
#include "game/hud/over/PreGameOverController.h"

#include "engine/core/Random.h"
#include "engine/core/Tween.h"
#include "engine/graphics/SpriteRenderer.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/widgets/ImageAnimate.h"
#include "game/hud/bars/HealthBar.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/song/GameController.h"
#include "game/stage/maps/MapData.h"

REGISTER(PreGameOverController);

namespace {

// Works on a copy under the same parent, so the note in play keeps its state and BurstNote may
// destroy what it is given.
SceneObject* CopyNote(const BoxBase& note) {
  BoxBase* copy = Instantiate(&note, note.Object()->Parent());
  if (!note.IsLongNote()) copy->icon->Object()->SetActive(true);  // a touched one hides it
  copy->Object()->SetActive(true);
  return copy->Object();
}

// There was none where the player has tapped.
SceneObject* MakeNote(GameController& game, int lane) {
  BoxBase* note = Instantiate(game.boxSquarePrefab)->Get<BoxBase>();
  note->Object()->SetLayer(game.boxsContainer->Layer(), true);  // the original may stand on the stage, hidden
  note->Object()->SetActive(true);
  note->SetInfo(&game);
  auto data = std::make_shared<BoxBaseData>();
  data->note_id = lane;
  data->mustHitSection = true;
  note->initBox(data, 0, {}, true);
  note->setScaleBox(GameConfig::NOTE_SCALE_RATIO);
  const auto arrows = game.GetListTouchEffect();  // it looks like its lane's
  // There may be fewer arrows than lanes, or an arrow without sprites; then the note keeps the
  // sprite it has.
  if (lane < int(arrows.size()) && arrows[lane] && !arrows[lane]->spriteList.empty())
    note->icon->sprite = arrows[lane]->spriteList[0];
  const Ref<SceneObject>& start = game.GetDefaultBoxPos(game.isNoteDownToUp, false)[lane];
  // The x is that of the lane's start and the y that of the perfect area, so the note appears in
  // its lane at the height where notes are hit.
  note->Object()->SetPosition({start->Position().x, game.GetPerfectAreaPosition(game.isNoteDownToUp).y});
  return note->Object();
}

// Throbs above all others, and bursts.
Routine<> BurstNote(Ref<SceneObject> note) {
  for (SpriteRenderer* part : note->GetAllInChildren<SpriteRenderer>(true)) {
    part->sortingOrder += 100;
    part->color.a = 1;  // a missed one has faded
  }
  const Vec3 size = note->LocalScale();
  Sequence()
      .Append(Tweens::Scale(note.Get(), size * 1.3f, 0.15f).ThereAndBack().Repeat(10))
      .Append(Tweens::Scale(note.Get(), size * 3, 0.2f));
  // As long as the tweens above: ten legs of 0.15 s and one of 0.2 s make 1.7 s.
  co_await Seconds(1.7f);
  // The note can be gone by the end of the wait, hence the test.
  if (note) DestroyLater(note.Get());
}

}  // namespace

void PreGameOverController::PreGameOver(std::function<void()> onFinish) {
  onFinishPreGameOver = std::move(onFinish);
  StartRoutine(ShowCause());
}

Routine<> PreGameOverController::ShowCause() {
  GameController& game = *GameController::THIS;
  const bool isMiss = gameOverReason == GameOverReason::MISS_NOTE,
             isWrongTap = gameOverReason == GameOverReason::WRONG_NOTE;
  // Damage by the opponent has no culprit, and neither has a miss or a touch whose target is not
  // set. The lane is then random and serves only the flinch.
  const Ref<BoxBase> culprit = isMiss                                        ? missNoteTarget
                               : gameOverReason == GameOverReason::HURT_NOTE ? touchNoteTarget
                                                                             : nullptr;
  const int lane = isWrongTap ? wrongTouchedLane : culprit ? culprit->lane : Random::Int(0, 4);
  const Ref<SceneObject> note = isWrongTap ? MakeNote(game, lane) : culprit ? CopyNote(*culprit) : nullptr;
  const auto flinch = [&game, lane] {
    AudioManager2::Instance()->PlaySFX("missnote1", "", 0.1f);
    if (game.mapData->myPlayer) game.mapData->myPlayer->MissNote(lane);
  };

  game.StartSlowMotion();
  if (isMiss && note) {  // back to where it was to be hit: further on, the health bar lies
    Tweens::MoveY(note.Get(), game.GetPerfectAreaPosition(culprit->isNoteDownToUp).y, 0.2f);
    co_await Seconds(0.2f);
  }
  flinch();
  if (note) {
    // Waits until the burst is over, so the character flinches twice: as the throbbing begins and
    // after the burst. Without a note it flinches once.
    co_await BurstNote(note);
    flinch();
  } else {
    co_await Seconds(1);
  }
  game.FinishSlowMotion();
  game.healthBar->UpdateBar();
  // The health bar has just been updated; this pause leaves it in view before the song ends.
  co_await Seconds(note ? 1 : 0.5f);
  if (onFinishPreGameOver) onFinishPreGameOver();
}
