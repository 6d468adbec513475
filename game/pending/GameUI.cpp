/*
 * Leaves the in-game screens as they are and lets button clicks pass without a response.
 */
#include "game/presentation/GameUI.h"

void GameUI::StartAnimation() {}
void GameUI::EndAnimation() {}
void GameUI::HideSkipButton() {}
void GameUI::StartGameCount() {}
void GameUI::UpdateScoreInfo() {}
void GameUI::ShowGameOverScreen(Ref<Animator>) {}
void GameUI::ShowReplayScreen() {}
void GameUI::ShowWeekClearScreen() {}
void GameUI::ShowResultScreen() {}
void GameUI::ApplySetting() {}
// The clicked object is ignored, so its value, null included, makes no difference.
void GameUI::OnPauseButtonClick(Ref<SceneObject>) {}
void GameUI::OnPauseScreenPlayButtonClick(Ref<SceneObject>) {}
void GameUI::OnPauseScreenExitButtonClick() {}
// Neither requests an ad nor starts a revival, so game over state is unchanged when it returns.
void GameUI::ShowAdsRewardToRevival() {}
void GameUI::OnBtnReplayClick() {}
void GameUI::OnBtnHomeClick() {}
