/*
 * Runs the title screen: it readies the next scene in the background while ads, song data and a
 * short film have their turn, and lets the player in on request. LoadNextScene is the main thread
 * of it and waits in turn for the open ad, for the song data and, once the scene is loading, for
 * the film. EnterGame can come at any point of this. It releases the scene that is loading, or
 * loads the mode selection itself if none is yet, and the waiting routines look at isLoadingScene
 * and isEnterRequested to see that.
 */
#include "game/menus/title/HomeController.h"

#include "engine/core/Time.h"
#include "engine/platform/Window.h"
#include "engine/services/Analytics.h"
#include "engine/services/Phone.h"
#include "game/ads/AdsManager.h"
#include "game/ads/AppOpenAdsManager.h"
#include "game/ads/MatchedGameEventModel.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SongDataLoaderController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/menus/hub/ModeSelectController.h"
#include "game/menus/title/GameIntroController.h"
#include "game/online/GeoCountry.h"
#include "game/save/SaveStore.h"
#include "game/save/SettingController.h"

REGISTER(HomeController);

void HomeController::Wake() {
  SceneController::Wake();
  SettingController::SettingDefaultLanguage();
}

void HomeController::Start() {
  SceneController::Start();
  SettingController::ApplySetting();
  if (textIntroPrefab && GameConfig::ENABLE_INTRO_TEXT > 0) Instantiate(textIntroPrefab);
  StartRoutine(LoadNextScene());
  LevelController::ins->previewRecordedData = nullptr;
}

// ---- Behind the title --------------------------------------------------------------------------------

Routine<> HomeController::LoadNextScene() {
  // Comes before the waits, because it sets what they look at: the play count, isOpenAdWaitOver
  // and the chosen film.
  const std::string next = FirstVisit();
  if (SaveStore::GetCountryCode().empty())
    StartRoutine(GeoCountry::GetCurrentGeoCountry([](bool isKnown, std::string code) {
      if (isKnown) SaveStore::SetCountryCode(code);
    }));
  // Before anything is waited for: a player who is faster wants ads, too.
  const auto startAds = [](bool consent) { AdsManager::ins->Init(consent); };
  GameConfig::IS_GDPR_ENABLE > 0 ? Phone::AskForConsent(startAds) : startAds(true);

  co_await WaitForOpenAd();
  if (auto* loader = SongDataLoaderController::ins.Get()) co_await WaitForSongData(loader);
  if (isLoadingScene) co_return;  // the player was faster
  loadingOperation = Scenes::LoadInBackground(next, true);
  isSceneLoadStarted = true;
  SceneLoading::Instance()->EndLoading();
  // The data may arrive while the question about skipping is still open. It has no meaning then,
  // and is taken away.
  if (skip_.isOpen) CommonPopup::ins()->Hide();

  if (!SaveStore::CheckEngineVersionUnchanged())
    Analytics::Design("Application:Version:" + GameConfig::GAME_VERSION_STR);
  co_await PlayIntro();
}

// What is done once after each start of the game. Returns the scene behind the title.
std::string HomeController::FirstVisit() {
  if (!SaveStore::isFirstHomeLoad) {
    SceneLoading::Instance()->ShowCustomLoadingText(Translated("Loading Config"));
    // No ad is requested on a later visit, so no callback would end the wait; it would run until
    // its time limit.
    isOpenAdWaitOver = true;
    return SCENE_MODE_SELECT();
  }
  SaveStore::isFirstHomeLoad = false;
  // Counted before it is read below, so 1 means the very first start of the game.
  SaveStore::IncrementPlayGameCount();
  LoadAndShowOpenAds();
  if (GameIntroController::ins) GameIntroController::ins->PreloadGameIntro();
  if (SaveStore::GetPlayGameCount() != 1 || GameConfig::IS_GO_TO_SCENE_GAME_IN_FIRST_TIME != 1)
    return SCENE_MODE_SELECT();

  LevelController& level = *LevelController::ins;
  const std::string& tutorial = GameConfig::TUTORIAL_SONG_ID;
  // An empty or unknown tutorial song leaves the level's current choice alone, but the game scene
  // is still the one returned.
  if (const int index = level.GetCurrentSongIndex(tutorial); !tutorial.empty() && index >= 0) {
    level.currentSongId = index;
    level.gameMode = GameMode::FreePlay;
    SaveStore::isFirstTutorialPlay = true;
  }
  return LevelController::GetSceneGameName();
}

void HomeController::LoadAndShowOpenAds() {
  AppOpenAdsManager::Instance()->AppOpen_LoadAds(Bind([this] {
    isOpenAdWaitOver = true;
    // An ad that is ready too late, after the next scene has begun to load, isn't shown.
    if (!isSceneLoadStarted) AppOpenAdsManager::Instance()->AppOpen_ShowAdIfAvailable(false);
  }));
}

Routine<> HomeController::WaitForOpenAd() {
  // Early starts don't wait for an ad: with a configured number of 3, starts 1 and 2 go straight
  // on.
  if (SaveStore::GetPlayGameCount() < GameConfig::NUMBER_TIME_PLAY_GAME_CAN_SHOW_OPEN_ADS)
    isOpenAdWaitOver = true;
  for (float time = 0; !isOpenAdWaitOver && time < GameConfig::TIME_WAIT_LOAD_APP_OPEN_ADS;
       time += Time::fixedDelta)
    co_await NextFixedStep();
}

Routine<> HomeController::WaitForSongData(Ref<SongDataLoaderController> loader) {
  // The loader is held by a Ref and checked again after each wait, since it may be gone by the
  // next frame.
  co_await NextFrame();  // where there is nothing to fetch, nobody sees an overlay
  if (!loader || loader->isDownloadedSongData) co_return;
  skip_ = {};
  SceneLoading::Instance()->StartLoading();
  SceneLoading::Instance()->ShowCustomLoadingTextWithSkipButton(Translated("Loading Song Data"),
                                                                Bind([this] { AskToSkipSongData(); }), false);
  while (loader && !loader->isDownloadedSongData && !skip_.isSkipped) co_await NextFrame();
}

void HomeController::AskToSkipSongData() {
  // Makes the handler for either answer. Yes sets isSkipped, which ends the loop in
  // WaitForSongData; No just closes the question, and the loop waits on.
  const auto answer = [this](bool isSkipped) {
    return Bind([this, isSkipped] {
      CommonPopup::ins()->Hide();
      skip_ = {.isOpen = false, .isSkipped = isSkipped};
    });
  };
  skip_.isOpen = true;
  CommonPopup::ins()->Show(
      "", Translated("Skip download data will be missing latest song or character data, are you sure?"),
      {{Translated("Yes"), answer(true)}, {Translated("No"), answer(false)}}, true);
}

// Waits for a loaded film and a focused window together, so that the film doesn't start unseen. A
// player who enters first ends the wait, and the film isn't played or marked as seen.
Routine<> HomeController::PlayIntro() {
  const Ref<GameIntroController> intro = GameIntroController::ins;
  if (!intro || !intro->HasGameIntroAvailable()) co_return;
  while (!(intro->IsPreloaded() && Window::IsFocused()) && !isEnterRequested) co_await NextFrame();
  if (!isEnterRequested) intro->PlayGameIntro();
}

// ---- On -----------------------------------------------------------------------------------------------

void HomeController::EnterGame() {
  isEnterRequested = true;
  // Before the background load has begun there is nothing to release, so the mode selection is
  // loaded directly, whatever scene FirstVisit chose.
  if (!loadingOperation) return LoadScene(SCENE_MODE_SELECT());
  loadingOperation->allowed = true;
  AudioManager2::Instance()->PlaySFX("clickText");
}

void HomeController::OnLoadFreePlayScene(const MatchedGameEventModel& event) {
  // The target is set before EnterGame, which may start loading the scene at once.
  LevelController::ins->SetTarget(event.screenId, event.screenType);
  ModeSelectController::preSubscene = event.screenType;
  EnterGame();
}
