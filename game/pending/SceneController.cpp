/*
 * Scene changes and sub-screen calls return at once, so the current scene stays as it is.
 */
#include "game/foundation/scene/SceneController.h"

void SceneController::Wake() {}
void SceneController::Start() {}
void SceneController::LoadScene(std::string) {}
void SceneController::ChangeScene(std::string) {}
void SceneController::ReloadScene() {}
void SceneController::GoToModeSelect() {}
void SceneController::GoToHome() {}
void SceneController::AllowActiveScene() {}
void SceneController::OpenSubScreen(std::string) {}
void SceneController::OnCloseSubScreen() {}
void SceneController::SetScreenOrientation(const std::string&) {}
bool SceneController::IsSceneCanGetRewardFromBannerAd(const std::string&) { return false; }
void SceneController::DownloadSongFailPopup(const std::string&) {}
// Reads none of its arguments and calls neither callback, so work placed in them does not run.
Routine<> SceneController::EnterGameCor(std::shared_ptr<Song>, GameMode, DifficultyMode, bool, bool, bool,
                                        std::function<void()>, bool, std::function<void(float)>) {
  // Makes this a coroutine; without it, a function that returns Routine<> would end with no return
  // value.
  co_return;
}
