/*
 * Leaves starting, pausing, slow motion and replay without effect. The methods do not call one
 * another: startGame does not begin the countdown, and pause and resume calls need no pairing.
 */
#include "game/play/GameController.h"

void GameController::startGame(bool) {}
// Ends without awaiting CountDownRoutine or calling OnPlayStarted, so its completion does not show
// that play has begun.
Routine<> GameController::BeginCountDownRoutine(bool) { co_return; }
Routine<> GameController::CountDownRoutine(float, bool) { co_return; }
Routine<> GameController::IntroZoomRoutine() { co_return; }
void GameController::OnPlayStarted() {}
void GameController::PauseGame() {}
void GameController::ResumeGame() {}
void GameController::PauseTutorial() {}
void GameController::ResumeTutorial() {}
void GameController::ResetPlay() {}
void GameController::ClearNotes(bool) {}
void GameController::replay() {}
// False for any speed, and the speed is not changed, so callers should not assume the requested
// value applies.
bool GameController::changeGameSpeed(float) { return false; }
void GameController::StartSlowMotion() {}
void GameController::FinishSlowMotion() {}
void GameController::SetSlowMotionInTime(float) {}
Routine<> GameController::PlayMapAnimationRoutine(Ref<SceneObject>) { co_return; }
void GameController::SkipAnimation() {}
void GameController::SkipAnimationOld() {}
