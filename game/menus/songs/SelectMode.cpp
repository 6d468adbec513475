/*
 * Steps through the difficulties in a ring and keeps this selector, its labels and LevelController
 * in agreement.
 */
#include "game/menus/songs/SelectMode.h"

#include "engine/scene/SceneObject.h"
#include "game/ads/AdsManager.h"
#include "game/catalogue/songs/LevelController.h"

REGISTER(SelectMode);

void SelectMode::Enable() {
  // Read first, because UpdateTextDifficultMode writes the value back to LevelController.
  if (LevelController::ins) currentDifficultMode = LevelController::ins->gameDifficultMode;
  UpdateTextDifficultMode();
  TellOwner();
}

void SelectMode::Step(int by) {
  constexpr int kCount = int(DifficultyMode::hell) + 1;
  // Adding kCount keeps the sum from going negative: from 0, a step of -1 gives kCount - 1, the
  // last difficulty, where % alone would give -1.
  currentDifficultMode = DifficultyMode((int(currentDifficultMode) + by + kCount) % kCount);
  UpdateTextDifficultMode();
  TellOwner();
  if (canShowAds) AdsManager::ShowBetween(false, [] {});
}

void SelectMode::TellOwner() const {
  if (onValueChanged) onValueChanged();
}

void SelectMode::UpdateTextDifficultMode() {
  for (size_t i = 0; i < listDifficultMode.size(); ++i)
    listDifficultMode[i]->SetActive(int(i) == int(currentDifficultMode));
  if (LevelController::ins) LevelController::ins->gameDifficultMode = currentDifficultMode;
}
