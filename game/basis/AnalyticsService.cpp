/*
 * Turns calls of the game into event names with colons between their parts, and hands them to
 * Analytics, as Design events or as Progression with a status. The adapters keep nothing between
 * calls, so one shared constant instance is enough and no order of calls is needed here. Names are
 * built by plain joining: arguments are neither checked nor changed.
 */
#include "game/basis/AnalyticsService.h"

#include "engine/services/Analytics.h"

using Analytics::Design;
using Analytics::Progression;

// Built at the first call and kept until the program ends; C++ guarantees a single construction
// even if threads call together.
const AnalyticsService& AnalyticsService::Instance() {
  static const AnalyticsService service;
  return service;
}

// The value goes on as a float, which holds whole numbers exactly up to 16777216.
void GameEventsAdapter::DesignEvent(const std::string& name, int value) const { Design(name, float(value)); }
void GameEventsAdapter::OnCollectedAchievement(const std::string& achievementId) const {
  Design("ICustomGameEvent:OnCollectedAchievement:" + achievementId);
}
void GameEventsAdapter::ProgressionStart(const std::string& name) const {
  Progression(ProgressionStatus::Start, name);
}
void GameEventsAdapter::ProgressionComplete(const std::string& name, int score) const {
  Progression(ProgressionStatus::Complete, name, float(score));
}
void GameEventsAdapter::ProgressionFail(const std::string& name, int score) const {
  Progression(ProgressionStatus::Fail, name, float(score));
}
void GameEventsAdapter::SongDataFromBackup(const std::string& file) const {
  Design("Download:SongData:FromBackup:" + file);
}

// A hyphen joins the id to the click: "x7" gives "BannerAds:Click-x7", two parts and not three.
void BannerAdEventsAdapter::OnBannerClick(const std::string& adId) const {
  Design("BannerAds:Click-" + adId);
}

// "Boss" and "NoMiss" give "IChallengeEvent:OnStartedChallenge:Boss:NoMiss"; the other challenge
// events keep this order.
void ChallengeEventsAdapter::OnStartedChallenge(const std::string& challenge, const std::string& step) const {
  Design("IChallengeEvent:OnStartedChallenge:" + challenge + ":" + step);
}
void ChallengeEventsAdapter::OnChallengeCollected(const std::string& challenge,
                                                  const std::string& step) const {
  Design("IChallengeEvent:OnChallengeCollected:" + challenge + ":" + step);
}
void ChallengeEventsAdapter::OnWatchAdsToGetOver(const std::string& challenge,
                                                 const std::string& step) const {
  Design("IChallengeEvent:OnWatchAdsToGetOver:" + challenge + ":" + step);
}
void ChallengeEventsAdapter::OnWatchAdsToPlay(const std::string& challenge, const std::string& step) const {
  Design("IChallengeEvent:OnWatchAdsToPlay:" + challenge + ":" + step);
}
void ChallengeEventsAdapter::OnChallengeFailed(const std::string& challenge, const std::string& step) const {
  Design("IChallengeEvent:OnChallengeFailed:" + challenge + ":" + step);
}
// Shares the name OnBrokeChallenge with the method below; the last part, "playing" or "endGame",
// tells them apart.
void ChallengeEventsAdapter::OnBrokeChallengePlaying(const std::string& challenge,
                                                     const std::string& step) const {
  Design("IChallengeEvent:OnBrokeChallenge:" + challenge + ":" + step + ":playing");
}
void ChallengeEventsAdapter::OnBrokeChallengeEndGame(const std::string& challenge,
                                                     const std::string& step) const {
  Design("IChallengeEvent:OnBrokeChallenge:" + challenge + ":" + step + ":endGame");
}

// Two colons, the statistics know them so.
void FreePlayEventsAdapter::BotPlay(const std::string& text) const { Design("FreePlay:BotPlay::" + text); }
void FreePlayEventsAdapter::CustomTime(const std::string& text) const {
  Design("FreePlay:CustomTime::" + text);
}

// The entry comes last: "StoryMode" gives "INavigationMenu:click:StoryMode".
void NavigationMenuEventsAdapter::OnMenuClick(const std::string& entry) const {
  Design("INavigationMenu:click:" + entry);
}
