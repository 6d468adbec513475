#include "game/modes/rising/DTUGameController.h"

#include "engine/animation/Animator.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/platform/Window.h"
#include "game/ads/AdsManager.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/play/notes/BoxBase.h"
#include "game/singers/AnimationTrigger.h"

REGISTER(DTUGameController);

void DTUGameController::Wake() {
  GameController::Wake();
  // All ways to this scene turn the screen upright, also from the songs for a wide one.
  if (LevelController::ins && LevelController::ins->IsPCMode())
    Screen::SetOrientation(ScreenOrientation::LandscapeLeft);
}

void DTUGameController::ResetTapAreaLayer() {
  GameController::ResetTapAreaLayer();
  SceneObject* buttons = notes.first.tTapArea.Get();
  if (!buttons) return;
  constexpr int kBeforeNotes = 100;  // which pass them on their way
  for (auto* part : buttons->GetAllInChildren<SpriteRenderer>(true)) {
    if (part->sortingOrder >= kBeforeNotes) continue;
    part->sortingOrder += kBeforeNotes;
    part->color.a *= 0.3f;  // notes are hit above, not here
  }
  // The line that beats is where notes are hit, and that is not here.
  if (const auto* beat = buttons->Get<AnimationTick>())
    for (const Ref<Animator>& line : beat->animators)
      if (line) line->Object()->SetActive(false);
}

Routine<> DTUGameController::GoToHomeRoutine() {
  co_await Seconds(GameConfig::ANIM_TIME);
  AdsManager::ShowBetween(true, Bind([this] { ChangeScene(SCENE_MODE_SELECT()); }));
}
