/*
 * Loads no configuration and leaves note order, tap area and layers as they are.
 */
#include "game/play/GameController.h"

void GameController::LoadConfig() {}
void GameController::LoadNoteTimeDelayConfig() {}
void GameController::ApplyDifficultyConfig(DifficultyMode) {}
void GameController::PrepareNoteSortingOrder(LevelData&) {}
// Returns 0 without reading any setting, so the result does not depend on LoadConfig having run
// first. CalculateTapAreaPositionY is the same.
float GameController::GetStartSpeed() const { return 0; }
void GameController::LoadTapAreaPositionConfig() {}
float GameController::CalculateTapAreaPositionY() { return 0; }
void GameController::RefreshTapAreaPosition() {}
void GameController::SetPerfectAreaFromTapArea() {}
void GameController::ResetTapAreaLayer() {}
// The object is not kept, so RefreshTapAreaPosition has no new area to work on afterwards.
void GameController::ChangeTapArea(Ref<SceneObject>) {}
