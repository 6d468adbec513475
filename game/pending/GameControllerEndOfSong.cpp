/*
 * Leaves the end-of-song path without effect. The steps do not call one another, so EndSong does
 * not lead on to FinishWin, a result screen or the next level.
 */
#include "game/play/GameController.h"

void GameController::EndSong() {}
// Completes without suspending in its body, so a caller that awaits it goes on with no animation
// delay.
Routine<> GameController::EndAnimationRoutine() { co_return; }
void GameController::FinishWin() {}
void GameController::ShowWinResult() {}
void GameController::GoToResultScreen(GameResultType) {}
void GameController::NextLevel() {}
void GameController::OnBtnNextClick() {}
void GameController::OnBtnClearWeekClick() {}
void GameController::LogSongComplete() {}
void GameController::ReplayLevel() {}
void GameController::PreviousLevel() {}
// Finishes without calling ReloadScene, so code that runs after it is still in the same scene.
Routine<> GameController::ReloadRoutine() { co_return; }
void GameController::StartLoadNextLevel() {}
void GameController::NextLevelCorFinish() {}
void GameController::GoToHome() {}
Routine<> GameController::GoToHomeRoutine() { co_return; }
void GameController::ReloadScene() {}
