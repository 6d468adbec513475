/*
 * Shows and hides the banner and keeps BannerArea informed of its shape. showBannerView settles
 * whether and which banner may appear, ShowBanner puts it up, and hideBannerView takes both kinds
 * down. isBannerWanted_ joins this to the loading: it stays set while nothing could be shown, and
 * OnNews then calls showBannerView once a banner arrives.
 */
#include "engine/core/Numbers.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Analytics.h"
#include "game/ads/AdsManager.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/scene/SceneController.h"
#include "game/foundation/widgets/BannerArea.h"
#include "game/save/SaveStore.h"

static bool IsBannerWantedInGame() {
  return GameConfig::IS_SHOW_BANNER_IN_GAME > 0 &&
         SaveStore::GetPlaySongCount() >= GameConfig::NUM_LEVEL_SHOW_BANNER_IN_GAME;
}

void AdsManager::SetBanner(bool shown) {
  if (ins) shown ? ins->showBannerView() : ins->hideBannerView();
}

void AdsManager::showBannerView(bool checkGameScene) {
  // Only callers that pass true obey the in-game setting; with false the banner also comes up
  // during songs.
  if (checkGameScene && SceneController::IsSongScene(Scenes::ActiveName()) && !IsBannerWantedInGame()) {
    DebugLog::Log("Skip show banner ads in game because of config");
    return;
  }
  if (!isInitAds || adsRemoved) return;
  isBannerWanted_ = true;
  const AdKind wanted = BannerInUse();
  if (AdNetwork::Get().CanShow(wanted)) return ShowBanner(wanted);
  Analytics::Design(wanted == AdKind::Banner ? "Ads:FailedShow:bannerView"
                                             : "Ads:FailedShow:bannerViewNoRefresh");
  DebugLog::Log(wanted == AdKind::Banner ? "No banner available"
                                         : "banner no refresh in game not avaiable, call show normal banner");
  Request(wanted);
  // The ordinary banner fills in at once. ShowBanner clears isBannerWanted_, so the other kind
  // doesn't replace it on arrival but waits for the next showBannerView.
  if (wanted != AdKind::Banner && AdNetwork::Get().CanShow(AdKind::Banner)) ShowBanner(AdKind::Banner);
}

void AdsManager::ShowBanner(AdKind kind) {
  DebugLog::Log(kind == AdKind::Banner ? "call show banner normal" : "call show banner no refresh in game");
  AdNetwork& network = AdNetwork::Get();
  network.Hide(kind == AdKind::Banner ? AdKind::BannerNoRefresh : AdKind::Banner);
  network.Show(kind);
  isBannerWanted_ = false;
  isShowBanner = true;
  MeasureBanner(kind);
}

void AdsManager::MeasureBanner(AdKind kind) {
  const Vec2 size = AdNetwork::Get().Size(kind);
  DebugLog::Log("Banner size " + ToText(size.x) + "x" + ToText(size.y));
  // Height over width: 320 by 50 gives 0.15625. A width of 0 would divide by zero, so the last
  // ratio stays.
  if (size.x > 0) BannerArea::heightDevideWidth = size.y / size.x;
}

void AdsManager::hideBannerView(bool force) {
  // Without force the call does nothing while banners are allowed during songs, in whatever scene.
  if (!force && IsBannerWantedInGame()) return;
  DebugLog::Log("hideBannerView");
  AdNetwork::Get().Hide(AdKind::Banner);
  AdNetwork::Get().Hide(AdKind::BannerNoRefresh);
  BannerArea::heightDevideWidth = 0;
  // Clearing isBannerWanted_ too keeps a banner that is still loading from appearing after it was
  // hidden.
  isShowBanner = isBannerWanted_ = false;
}

// One that doesn't change by itself, so that nothing moves beside the notes.
AdKind AdsManager::BannerInUse() const {
  const std::string& scene = Scenes::ActiveName();
  const bool isInGame = SceneController::IsSceneCanGetRewardFromBannerAd(scene) ||
                        scene == SceneController::SCENE_GAME_TWO_VESKER;
  return isInGame && IsBannerNoRefreshInGameEnable() ? AdKind::BannerNoRefresh : AdKind::Banner;
}
bool AdsManager::IsBannerNoRefreshInGameEnable() const {
  return GameConfig::USE_BANNER_ADS_NO_REFRESH_IN_GAME > 0;
}
bool AdsManager::IsBannerDisplayed() const { return isShowBanner && BannerArea::heightDevideWidth > 0; }
float AdsManager::GetBannerWidth() const { return AdNetwork::Get().Size(BannerInUse()).x; }
float AdsManager::GetBannerHeight() const { return AdNetwork::Get().Size(BannerInUse()).y; }
