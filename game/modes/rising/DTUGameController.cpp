#include "game/modes/rising/DTUGameController.h"

#include "engine/animation/Animator.h"
#include "engine/graphics/SpriteRenderer.h"
#include "game/ads/AdsManager.h"
#include "game/basis/GameConfig.h"
#include "game/play/notes/BoxBase.h"
#include "game/singers/AnimationTrigger.h"

REGISTER(DTUGameController);

void DTUGameController::ResetTapAreaLayer() {
  GameController::ResetTapAreaLayer();
  SceneObject* buttons = notes.first.tTapArea.Get();
  if (!buttons) return;
  constexpr int kBeforeNotes = 100;  // which pass them on their way
  for (auto* part : buttons->GetAllInChildren<SpriteRenderer>(true))
    if (part->sortingOrder < kBeforeNotes) part->sortingOrder += kBeforeNotes;
  // The line that beats is where notes are hit, and that is not here.
  if (const auto* beat = buttons->Get<AnimationTick>())
    for (const Ref<Animator>& line : beat->animators) line->Object()->SetActive(false);
}

Routine<> DTUGameController::GoToHomeRoutine() {
  co_await Seconds(GameConfig::ANIM_TIME);
  AdsManager::ShowBetween(true, Bind([this] { ChangeScene(SCENE_MODE_SELECT()); }));
}
