/*
 * Runs the defeat screen in one of two ways, depending on the map's animCustomGameOver. Without
 * it, the player's picture glides to the origin and the next button then grows; with it, the
 * screen's own objects are hidden and a click triggers the animation's end. Both ways finish by
 * hiding this object and asking the GameController for the revival popup.
 */
#include "game/hud/over/GameOverController.h"

#include "engine/animation/Animator.h"
#include "engine/core/Tween.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/basis/CoroutineFunction.h"
#include "game/play/song/GameController.h"
#include "game/stage/maps/MapData.h"

REGISTER(GameOverController);

void GameOverController::Enable() {
  const Ref<GameController> game = GameController::THIS;
  if (!game || !game->mapData) return;
  if (game->mapData->animCustomGameOver) {
    for (const Ref<SceneObject>& object : listGameOverObject) object->SetActive(false);
    if (auto* shade = Get<Image>()) shade->color.a = 0;
  } else if (charSprite) {
    // charPosStart is not among the FIELDS, so it must be set before this object is enabled.
    charSprite->SetPosition(charPosStart);
    // At scale 0 the button stays out of sight until the move of one second is done.
    btnNext->SetLocalScale(0);
    Tweens::Move(charSprite.Get(), {}, 1).OnDone(Bind([this] { ShowNextButton(); }));
  }
  game->mapData->DisableAllInGameTextAnimation();
}

void GameOverController::ShowNextButton() { Tweens::Scale(btnNext.Get(), 0.6f, 0.5f); }

void GameOverController::OnClickNextBtn() {
  if (GameController::THIS->mapData->animCustomGameOver) {
    animator->SetTrigger("Confirm");
    // Both objects stay active for this second, which gives the animation time to react to the
    // trigger.
    StartRoutine(CoroutineUtil::WaitThenInvoke(1, [this] { FinishCustomGameOver(); }));
    return;
  }
  Object()->SetActive(false);
  GameController::THIS->CheckAndShowRevivalPopup();
}

void GameOverController::FinishCustomGameOver() {
  animator->Object()->SetActive(false);
  Object()->SetActive(false);
  GameController::THIS->CheckAndShowRevivalPopup();
}
