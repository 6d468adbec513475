// What the buttons of a song do.

#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/core/Tween.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Analytics.h"
#include "engine/services/Desktop.h"
#include "engine/ui/Text.h"
#include "game/ads/AdsManager.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/packs/AssetDeliveryDownload.h"
#include "game/catalogue/packs/DownloadManager.h"
#include "game/catalogue/songs/GameStatic.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/scene/SceneController.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/foundation/widgets/Tabs.h"
#include "game/menus/songs/DownloadButtonUI.h"
#include "game/menus/songs/ListSongController.h"
#include "game/menus/songs/SelectMode.h"
#include "game/menus/songs/SelectTapAreaControlMode.h"
#include "game/menus/songs/SongUI.h"
#include "game/rewards/ResultRules.h"
#include "game/save/SaveStore.h"

namespace {

constexpr char kNoAd[] = "No ads or network is not available, please try again later";

void Toast(const char* english) { ToastManager::Instance()->showToast(Translated(english)); }

}  // namespace

// ---- Choosing ----------------------------------------------------------------------------------------

void SongUI::OnBtnPlayClick() {
  onClickSong.Invoke();
  SceneObject* name = songNameTxt->Object();
  Tweens::Kill(name->Self());
  Sequence()
      .Append(Tweens::Scale(name, {1.5f, 0.2f, 0}, 0.2f).Ease(Ease::InOutBounce))
      .Append(Tweens::Scale(name, 1, 0.2f).Ease(Ease::InOutBounce));
  if (listSongController) listSongController->Choose(song);
}

void SongUI::toggleLikeSong() {
  const bool likes = !SaveStore::IsSongFavorite(gameMode, song->id);
  SaveStore::SetSongFavorite(gameMode, song->id, likes);
  favoriteStar->setActive(likes);
}

// ---- Playing -----------------------------------------------------------------------------------------

void SongUI::Play() {
  if (song->songType == SongType::ADS) return OpenAdSongLink(*song);
  LevelController::ins->timeStartLoadGame = float(Time::real);
  StartRoutine(PrepareMapThen([this] {
    DebugLog::Log("Time CheckAndDownloadMapData : " +
                  ToText(float(Time::real) - LevelController::ins->timeStartLoadGame));
    StartSong();
  }));
}

void SongUI::OpenAdSongLink(const Song& song) {
  std::string url = song.songAdsUrl;
  if (const Ref<SongData>& ads = LevelController::ins->songDataAds; url.empty() && ads) {
    const auto isOfWeek = [&](const SongPtr& other) {
      return other->weekId == song.weekId && !other->songAdsUrl.empty();
    };
    const auto found = std::find_if(ads->listSong.begin(), ads->listSong.end(), isOfWeek);
    if (found != ads->listSong.end()) url = (*found)->songAdsUrl;
  }
  if (url.empty()) url = GameConfig::DEFAULT_SONG_ADS_TARGET_URL;
  if (url.empty()) return DebugLog::LogError("url của bài hát quảng cáo rỗng!");
  Desktop::OpenLink(url);
}

Routine<> SongUI::PrepareMapThen(std::function<void()> action) {
  const SongPtr wanted = song;
  if (wanted->isIncludeInBuild) {
    action();
    co_return;
  }
  SceneLoading::Instance()->StartLoading();
  co_await Seconds(0.5f);
  AssetDeliveryDownload& delivery = *AssetDeliveryDownload::Instance();
  const bool isPage = wanted->gameType == GameType::Tunklet_HTML;
  const bool hasAd = GameConfig::IS_SHOW_ADS_WHEN_DOWNLOAD_SONG >= 1 && !wanted->HasCachedAsset();
  const auto isAdOver = std::make_shared<bool>(!hasAd);
  RoutineHandle<> download =
      StartRoutine(isPage ? delivery.CheckAndDownloadMapHtml(wanted) : delivery.CheckAndDownloadMap(wanted));
  if (hasAd) AdsManager::ShowBetween(true, [isAdOver] { *isAdOver = true; });
  co_await download;
  while (!*isAdOver) co_await NextFrame();

  if (delivery.IsLoaded(*wanted)) {
    action();
  } else {
    SceneController::DownloadSongFailPopup(wanted->id);
    SceneLoading::Instance()->EndLoading();
  }
}

void SongUI::StartSong() {
  if (gameMode != GameMode::FreePlayLandscape || !SelectTapAreaControlMode::ins) return StartPlaySong();
  SceneLoading::Instance()->EndLoading();
  SelectTapAreaControlMode::ins->Show(this);
}

void SongUI::StartPlaySong() {
  LevelController& level = *LevelController::ins;
  if (song->gameType == GameType::Tunklet_HTML)
    level.html5GameData = {.isStreamming = song->isIncludeInBuild, .fileUrl = song->AssetUrl()};
  if (selectMode) level.gameDifficultMode = selectMode->currentDifficultMode;
  level.StartGame(gameMode, song->id);
  if (listSongController) listSongController->StopPreview();
  AudioManager2::Instance()->StopBGM();
  AudioManager2::Instance()->PlaySFX("confirmMenu");
  SceneLoading::Instance()->StartLoading();
  StartRoutine(AdThenLoadGameScene());
  const bool isWide = gameMode == GameMode::FreePlayLandscape;
  Analytics::Design((isWide ? "FreePlayLandscape:PlaySong:" : "FreePlay:PlaySong:") + song->id);
}

Routine<> SongUI::AdThenLoadGameScene() {
  co_await Seconds(GameConfig::ANIM_TIME);
  auto go = Bind([this] { LoadGameScene(); });
  const bool isAdDue = SaveStore::GetPlayGameCount() >= GameConfig::TIME_PLAY_GAME_SHOW_CHANGE_SCREEN_ADS;
  isAdDue ? AdsManager::ShowBetween(false, go) : go();
}

void SongUI::LoadGameScene() {
  const std::string scene = LevelController::GetSceneGameName();
  SceneController::SetScreenOrientation(scene);
  if (!Scenes::Load(scene)) SceneLoading::Instance()->EndLoading();
}

// ---- Unlocking ---------------------------------------------------------------------------------------

void SongUI::OnClickUnlockByCoin() {
  if (SaveStore::GetCoins() < song->GetCoinUnlockPrice()) return Toast("Not enough coin!");
  onClickSong.Invoke();
  StartRoutine(PrepareMapThen([this] { BuyAndStart(); }));
}

// Much may have happened since the player tapped.
void SongUI::BuyAndStart() {
  if (!SaveStore::IsSongUnlocked(gameMode, *song)) {
    const int price = song->GetCoinUnlockPrice();
    if (SaveStore::GetCoins() < price) {
      SceneLoading::Instance()->EndLoading();
      return Toast("Not enough coin!");
    }
    SaveStore::SpendCoins(price);
    MarkUnlocked();
    Toast("Unlocked successfully");
  }
  StartSong();
}

void SongUI::MarkUnlocked() {
  SaveStore::SetSongUnlocked(gameMode, song->id, 1);
  GameStatic::setLastSongsUnlock(song->id);
  GameStatic::countTotalNumberSongUnlock();
}

void SongUI::viewAdsToUnlock() {
  onClickSong.Invoke();
  StartRoutine(PrepareMapThen([this] { UnlockByAds(); }));
}

void SongUI::UnlockByAds() {
  if (GameConfig::AUTO_PLAY) {
    if (!CountWatchedAd()) return StartSong();
    if (listSongController) listSongController->reloadData();
    return;
  }
  const auto onFail = [] {
    DebugLog::Log("No ads avaiable now");
    SceneLoading::Instance()->EndLoading();
    Toast(kNoAd);
  };
  const auto onSkip = [] { SceneLoading::Instance()->EndLoading(); };
  AdsManager::ins->ShowRewardedAd(Bind([this] { OnAdsUnlockRewarded(); }), onFail, onSkip);
}

// Each ad is good for one play, also when more of them are needed to keep the song.
void SongUI::OnAdsUnlockRewarded() {
  if (CountWatchedAd()) Toast("Unlocked successfully");
  StartSong();
  Analytics::Design("FreePlay:WatchAds:" + song->id);
}

bool SongUI::CountWatchedAd() {
  const int watched = SaveStore::GetSongAdsWatched(gameMode, song->id) + 1;
  SaveStore::SetSongAdsWatched(gameMode, song->id, watched);
  const int needed = ResultRules::AdsToUnlock(*song);
  const bool isEnough = watched >= needed;
  if (isEnough) MarkUnlocked();
  updateSongStatus(isEnough, needed - watched);
  return isEnough;
}

// ---- For offline play --------------------------------------------------------------------------------

void SongUI::DownloadSong() {
  const auto watch = Bind([this] {
    AdsManager::ins->ShowRewardedAd(
        Bind([this] { StartDownload(); }), [] { Toast(kNoAd); }, [] { Toast("This ad is skipped"); });
    CommonPopup::ins()->Hide();
  });
  CommonPopup::ins()->Show(
      Translated("DOWNLOAD SONG"),
      Translated("Watch an ads to download song and play it offline? Thank for support us!"),
      {{Translated("Yes"), watch}, {Translated("No"), [] { CommonPopup::ins()->Hide(); }}}, true);
}

void SongUI::StartDownload() {
  const auto refresh = Bind([this](const SongPtr&) { downloadButton->Refresh(song); });
  DownloadManager::Instance->DownloadSong(song, refresh, refresh);
  downloadButton->Refresh(song);
}
