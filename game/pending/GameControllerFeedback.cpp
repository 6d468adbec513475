/*
 * Takes touch feedback requests without playing animations or effects.
 */
#include "game/play/GameController.h"

void GameController::PlayTouchAnim(int, bool) {}
void GameController::PlayTouchAnimMiss(int, bool) {}
void GameController::StartLoopTouchAnim(int, bool) {}
void GameController::StopLoopTouchAnime(int, bool) {}
void GameController::StartLoopTouchEffect(int, bool) {}
void GameController::StopLoopTouchEffect(int, bool) {}
void GameController::addTouchEffect(BoxBase&, Vec3, int, Ref<SceneObject>, bool) {}
bool GameController::IsTouchEffectFlipped(const BoxBase&) const { return false; }
// This is a null shared_ptr, not an empty Pool, so callers must test it before taking an object.
// GetTextEffectPool behaves the same way.
std::shared_ptr<Pool> GameController::GetTouchEffectPool(Ref<SceneObject>) { return {}; }
std::shared_ptr<Pool> GameController::GetTextEffectPool(Ref<TextScoreBonusEffect>) { return {}; }
// Gives null without consulting GetTextEffectPool, so callers must test the effect before setting
// it up.
Ref<TextScoreBonusEffect> GameController::TakeTextEffect(Ref<TextScoreBonusEffect>) { return nullptr; }
void GameController::ResetTextEffect(SceneObject*) {}
void GameController::TruePressButton(bool) {}
// AutoPlay and StopAutoPlay keep no flag, so repeating or reordering them makes no difference.
void GameController::AutoPlay() {}
void GameController::StopAutoPlay() {}
