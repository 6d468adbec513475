/*
 * Awards nothing for touches: the bonus is zero, and AddScore and updateScore keep no total.
 */
#include "game/play/GameController.h"

TouchGrade GameController::GetTouchGrade(const BoxBase&) const { return {}; }
// Builds its own value instead of calling GetTouchGrade, so both must change together if their
// grades are to agree.
TouchGrade GameController::PlayBoxTouchedEffectText(BoxBase&) { return {}; }
void GameController::PlayBoxTouchedEffectTextByState(TouchGrade) {}
int GameController::GetScoreTouchedBonus(TouchGrade) const { return 0; }
void GameController::AddScore(int) {}
void GameController::updateScore(int) {}
void GameController::OnTouchedBox(Ref<BoxBase>) {}
void GameController::CheckAndShowComboInTurn(BoxBase&) {}
