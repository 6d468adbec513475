/*
 * Loads one app-open ad ahead of need and shows it when the player returns, if the limits on
 * count, age and spacing allow. AdsManager passes the network's news to OnNews; once an ad is
 * over, OnOver restarts the clock, resumes the music and loads the next.
 */
#include "game/ads/AppOpenAdsManager.h"

#include <algorithm>
#include <utility>

#include "engine/core/Time.h"
#include "game/ads/AdsManager.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/save/SaveStore.h"

REGISTER(AppOpenAdsManager);

constexpr double kHoursKept = 4;

// Not by who has paid for a game without ads.
bool AppOpenAdsManager::IsWanted() {
  return !SaveStore::IsAdsRemoved() &&
         SaveStore::GetPlayGameCount() >= GameConfig::NUMBER_TIME_PLAY_GAME_CAN_SHOW_OPEN_ADS;
}

void AppOpenAdsManager::AppOpen_LoadAds(std::function<void()> onLoaded) {
  if (!IsWanted()) return;
  // Replaces a callback still waiting from an earlier load.
  onLoaded_ = std::move(onLoaded);
  AdNetwork::Get().Load(AdKind::AppOpen);
}

bool AppOpenAdsManager::AppOpen_IsAdAvailable(bool checkOtherAds) const {
  if (!AdNetwork::Get().CanShow(AdKind::AppOpen)) return false;
  // Age counts from the arrival of the ad: one loaded at 10:00 is refused from 14:00 on.
  if ((DateTime::UtcNow() - loadedAt_).InHours() >= kHoursKept) return false;
  if (!checkOtherAds) return true;
  float last = lastTimeShowAppOpenAd;
  if (const AdsManager* others = AdsManager::ins.Get()) {
    if (others->isShowingRewardAds || others->isShowingFullVideoAds) return false;
    // The latest of the four times counts. Two of the others start at 0, so the pause also applies
    // from real time 0 on.
    last = std::max({last, others->LastTimeShowAdsFullVideo, others->LastTimeShowAdsFullVideo2,
                     others->lastTimeShowAdsReward});
  }
  return float(Time::real) - last >= float(GameConfig::TIME_BETWEEN_NORMAL_ADS_AND_APP_OPEN_ADS);
}

void AppOpenAdsManager::AppOpen_ShowAdIfAvailable(bool checkOtherAds) {
  if (isShowing_ || !IsWanted() || showCount_ >= GameConfig::NUMBER_TIME_SHOW_APP_OPEN_ADS) return;
  if (!AppOpen_IsAdAvailable(checkOtherAds)) return;
  // Set before Show, so that a return to the game while the ad is up doesn't start another.
  isShowing_ = true;
  // Counts attempts: one that fails to show isn't taken off again.
  ++showCount_;
  // The result decides whether OnOver plays the music again.
  isMusicPaused_ = AudioManager2::Instance()->PauseBGM();
  AdNetwork::Get().Show(AdKind::AppOpen);
}

void AppOpenAdsManager::Away(bool isAway) {
  if (isAway) return;
  DebugLog::Log("App State is False");
  AppOpen_ShowAdIfAvailable(true);
}

void AppOpenAdsManager::OnNews(AdNews news, const std::string& reason) {
  switch (news) {
    case AdNews::LoadFailed:
      onLoaded_ = {};
      return DebugLog::Log("Failed to load the ad. (reason: " + reason + ")");
    case AdNews::Loaded:
      loadedAt_ = DateTime::UtcNow();
      DebugLog::Log("Load app open ad at " + DateTime::Now().Text());
      // Emptied before the call, so that onLoaded may itself start another load.
      if (const auto onLoaded = std::exchange(onLoaded_, {})) onLoaded();
      return;
    case AdNews::Opened: return DebugLog::Log("Displayed app open ad");
    case AdNews::Closed: DebugLog::Log("Closed app open ad"); return OnOver();
    case AdNews::FailedToShow:
      DebugLog::Log("Failed to present the ad (reason: " + reason + ")");
      return OnOver();
    default: return;
  }
}

void AppOpenAdsManager::OnOver() {
  isShowing_ = false;
  lastTimeShowAppOpenAd = float(Time::real);
  if (std::exchange(isMusicPaused_, false)) AudioManager2::Instance()->PlayBGM();
  AppOpen_LoadAds();
}
