/*
 * Lists the loop mixes and the web games and leads into the web game that is tapped. Start shows
 * the mixes, then LoadList fills the banners from the built-in list and, if there is a better one,
 * from the configured address. Each SetData rebuilds all banners and starts loading their images
 * one after another. A tap goes from the banner to the screen's OnClickBanner and on to Enter,
 * which leaves the game in LevelController for the next scene to pick up.
 */
#include "game/loopmixer/pages/LoopBannerListScreen.h"

#include "engine/assets/Asset.h"
#include "engine/core/Time.h"
#include "engine/net/Url.h"
#include "engine/services/Analytics.h"
#include "engine/ui/Text.h"
#include "game/ads/AdsManager.h"
#include "game/basis/CommonUtil.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/image/ImageLoader.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/loopmixer/pages/WebGames.h"
#include "game/menus/songs/SongUI.h"
#include "game/online/AssetServiceClient.h"
#include "game/online/FileDownloaderServiceClient.h"

REGISTER(LoopGameBanner);
REGISTER(LoopBannerListScreen);

// ---- A banner ----------------------------------------------------------------------------------------

void LoopGameBanner::SetData(const Html5GameData& game) {
  html5GameData = game;
  text->text = game.bannerText;
  gDownloaded->SetActive(!WebGames::IsAvailable(game));
}

Routine<> LoopGameBanner::LoadImageFromUrl() {
  const std::string url = html5GameData.bannerUrl;
  std::string file;  // for what comes from the web
  // Other addresses go to the loader with an empty cache path.
  if (Url::IsWeb(url)) file = CommonUtil::GetCachePathForUrl(url, "CloudBannerImage");
  co_await imageLoader->LoadFromUrlCoroutine(url, file);
}

void LoopGameBanner::OnClickBanner() { loopBannerListScreen->OnClickBanner(html5GameData); }

// ---- The list ----------------------------------------------------------------------------------------

void LoopBannerListScreen::Start() {
  SceneController::Start();
  SceneLoading::Instance()->EndLoading();
  ShowMixes();
  StartRoutine(LoadList());
  AdsManager::ShowBetween(true, [] {});
}

void LoopBannerListScreen::ShowMixes() {
  LevelController* level = LevelController::ins.Get();
  if (!mixPrefab || !level) return;
  // A change of mode calls UpdateListSong, so listSong is read only after this.
  level->SetGameMode(GameMode::FreePlay);
  for (const SongPtr& song : level->listSong)
    if (song->gameType == GameType::Tunklet) Instantiate(mixPrefab, mixParent)->SetInfo("", song);
}

Routine<> LoopBannerListScreen::LoadList() {
  // The built-in list shows at once. The downloaded one replaces it only if it names at least one
  // game, so a failed or empty download leaves these banners standing.
  if (html5GameJson) SetData(WebGames::Read(html5GameJson->text));
  if (GameConfig::HTML5_GAME_URL.empty()) co_return;
  AssetDownload list;
  list.url = GameConfig::HTML5_GAME_URL;
  list.path = FileDownloaderServiceClient::GetLocalPath(list.url);
  list.cachedHours = float(GameConfig::NUM_HOUR_EXPIRE_SONGDATA);
  list.isLoadData = true;
  list.check = &AssetServiceClient::CheckRecord;
  const AssetDownloadResult loaded = co_await AssetServiceClient::Download(list);
  auto found = WebGames::Read(loaded.data);
  if (!found.empty()) SetData(std::move(found));
}

void LoopBannerListScreen::SetData(std::vector<Html5GameData> newGames) {
  games = std::move(newGames);
  CommonUtil::DestroyChildren(loopGameBannerParent.Get());
  banners.clear();
  for (const Html5GameData& game : games) {
    banners.push_back(Instantiate(loopGameBannerPrefab, loopGameBannerParent));
    // The banner passes its clicks on through this reference.
    banners.back()->loopBannerListScreen = this;
    banners.back()->SetData(game);
  }
  StartRoutine(LoadImages());
}

Routine<> LoopBannerListScreen::LoadImages() {
  co_await NextFixedStep();
  // Goes through a copy, because SetData may clear and refill banners while an image is loading.
  for (const auto& banner : std::vector(banners)) {
    // A newer list may have destroyed this banner in the meantime.
    if (!banner) continue;
    DebugLog::Log("Load banner image from url: " + banner->html5GameData.bannerUrl);
    co_await banner->LoadImageFromUrl();
  }
}

// ---- Into a game -------------------------------------------------------------------------------------

void LoopBannerListScreen::OnClickBanner(const Html5GameData& game) {
  if (isLoadingScene) return;
  // Set before Enter runs, so a second tap can't start another download. Enter clears it only when
  // the player stays here.
  isLoadingScene = true;
  StartRoutine(Enter(game));
  Analytics::Design("Tunklet_Start:" + game.bannerText);
}

// Takes the game by value: the routine goes on after the click has returned, and SetData may
// replace the banners and their data by then.
Routine<> LoopBannerListScreen::Enter(Html5GameData game) {
  constexpr double kLongestAd = 10;  // seconds; some never report their end
  LevelController::ins->html5GameData = game;
  // Shared with the callback, which may still be called after this routine has given up waiting.
  const auto isAdOver = std::make_shared<bool>(false);
  AdsManager::ShowBetween(true, [isAdOver] { *isAdOver = true; });
  // The clock starts before the download, so both run side by side: after a download of 4 seconds
  // the ad gets at most 6 more.
  const double start = Time::real;
  if (!game.isStreamming) SceneLoading::Instance()->StartLoading();
  const bool isWanted = co_await WebGames::Download(game);
  // A cancelled download goes back quietly; one that ended without a page on disk also tells the
  // player.
  if (!isWanted || !WebGames::IsAvailable(game)) {
    if (isWanted) DownloadSongFailPopup(game.bannerId);
    SceneLoading::Instance()->EndLoading();
    isLoadingScene = false;
    co_return;
  }
  while (!*isAdOver && Time::real - start < kLongestAd) co_await NextFrame();
  ChangeScene(SCENE_GAME_HTML5);
}
