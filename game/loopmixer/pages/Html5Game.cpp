/*
 * Runs one web game in a web view. Start takes the chosen game from LevelController, makes the
 * view, hooks up its events and starts Load, which downloads the page, hands it to the view and
 * shows it. After that the view's events drive the scene: a finished load may run a start script,
 * taps count towards an ad, and hiding the view leads through an ad back to mode select. The
 * routines share webView_, which is null once the player is on the way out.
 */
#include "game/loopmixer/pages/Html5Game.h"

#include "engine/assets/Asset.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/platform/Window.h"
#include "engine/services/WebView.h"
#include "engine/storage/Files.h"
#include "game/ads/AdsManager.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/overlay/SceneLoadingIcon.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/loopmixer/pages/WebGames.h"

REGISTER(Html5Game);

void Html5Game::Start() {
  SceneController::Start();
  // Without a LevelController the scene keeps the html5GameData it already has.
  if (LevelController::ins) html5GameData = LevelController::ins->html5GameData;
  SceneLoadingIcon::Instance()->EndLoading();
  AudioManager2::Instance()->StopBGM();
  webView_ = WebView::Make();
  // The handlers go in before Load starts, so no event of the page can come too early for them.
  Listen();
  StartRoutine(Load());
}

void Html5Game::Destroy() { webView_ = nullptr; }

// ---- The page ----------------------------------------------------------------------------------------

std::string Html5Game::ReadPage() const {
  const std::string path = WebGames::PathOf(html5GameData);
  const auto text = Files::Read(path);
  // A missing file is logged, but Load gets the same empty text as for an empty file.
  if (!text) Log::Error("File not found: " + path);
  return text.value_or("");
}

Routine<> Html5Game::Load() {
  auto download = WebGames::Download(html5GameData);
  // False means the player cancelled. A failed download still gives true and shows up below as an
  // empty page.
  if (!co_await std::move(download)) {
    co_return co_await ReturnToHub();
  }
  const std::string page = ReadPage();
  if (page.empty()) {
    SceneController::DownloadSongFailPopup(html5GameData.bannerId);
    co_return SceneLoading::Instance()->EndLoading();
  }
  webView_->LoadPage(page);
  while (webView_->Progress() < 1) {
    // Cut, not rounded: 0.456 shows as 45%.
    const std::string percent = std::to_string(TruncToInt(webView_->Progress() * 100)) + "%";
    SceneLoading::Instance()->ShowCustomLoadingText(Translated("Loading webview") + " " + percent);
    co_await NextFixedStep();
  }
  SceneLoading::Instance()->EndLoading();
  webView_->Show();
}

void Html5Game::Listen() {
  webView_->onLoadStart.Add([] { DebugLog::Log("WebView Load Start"); });
  webView_->onLoadFinish.Add([this](const std::string& error) { OnLoadFinished(error); });
  webView_->onMessage.Add([this](const std::string& url) { OnMessage(url); });
  webView_->onHide.Add([this] { OnHidden(); });
}

void Html5Game::OnLoadFinished(const std::string& error) {
  if (!error.empty()) return Log::Error("Webview failed to load requested content. Error: " + error);
  DebugLog::Log("Webview finished loading requested content successfully.");
  if (jsStartGame) StartRoutine(RunStartScript());
}

Routine<> Html5Game::RunStartScript() {
  co_await Seconds(1);
  // The player may have left during that second, and then there is no view to run the script in.
  if (!webView_) co_return;
  webView_->RunScript(jsStartGame->text, [](const std::string& result, const std::string& error) {
    DebugLog::Log(error.empty() ? "Javascript was executed successfully. Result: " + result
                                : "Could not run javascript. Error: " + error);
  });
}

// ---- What it tells -----------------------------------------------------------------------------------

// Pages may come from afar: a tap is all that they can tell.
void Html5Game::OnMessage(const std::string& url) {
  DebugLog::Log("Found a url scheme match : " + url);
  if (WebGames::ActionOf(url) == "tap") OnTapScreen();
}

void Html5Game::OnTapScreen() {
  DebugLog::Log("OnTapScreen " + std::to_string(tapCounter));
  // With a limit of 3, the first two taps return here; the third sets the count back to 0 and
  // shows an ad.
  if (++tapCounter < GameConfig::NUM_LOOP_CHARACTER_SHOW_ADS) return;
  tapCounter = 0;
  AdsManager::ShowBetween(true, [] {});
}

// ---- Back --------------------------------------------------------------------------------------------

void Html5Game::OnHidden() {
  // ReturnToHub clears webView_, so a hide event that comes later can't start the way out a second
  // time.
  if (!webView_) return;
  webView_->RunScript("vm.runtime.stopAll()", [](const std::string&, const std::string&) {});
  OnGoToHome();
}

void Html5Game::OnGoToHome() {
  AdsManager::ShowBetween(true, Bind([this] {
                            StopRoutines();  // the page may still be loading
                            // Must come after StopRoutines, which would otherwise end this routine
                            // too.
                            StartRoutine(ReturnToHub());
                          }));
}

Routine<> Html5Game::ReturnToHub() {
  co_await EndOfFrame();
  webView_ = nullptr;
  const bool turns = Screen::SetOrientation(ScreenOrientation::Portrait);
  const double start = Time::real;
  // Waits only if SetOrientation reported a turn, and only while the screen is still wider than
  // high. The loop gives up after one second, so a screen that doesn't turn can't hold the player
  // here.
  const auto isTurning = [turns] { return turns && Screen::Height() < Screen::Width(); };
  while (isTurning() && Time::real - start < 1) co_await NextFrame();
  if (isTurning()) Log::Warning("Orientation change timeout - proceeding anyway");
  GoToModeSelect();
}
