/*
 * Groups the statistics calls by subject, one adapter struct each, and bundles them in
 * AnalyticsService. Callers take the shared instance, pick an adapter and pass the variable parts
 * of a name; the fixed parts are written in the methods.
 */
#pragma once
// What the game tells about its players, by the names that the statistics know.
//
//   AnalyticsService::Instance().NavigationMenuEvents.OnMenuClick("StoryMode");

#include <string>

// The methods are const because Instance gives a constant object; one without const couldn't be
// called through it.
struct GameEventsAdapter {
  void DesignEvent(const std::string& name, int value) const;
  void OnCollectedAchievement(const std::string& achievementId) const;
  void ProgressionStart(const std::string& name) const;
  void ProgressionComplete(const std::string& name, int score) const;
  void ProgressionFail(const std::string& name, int score) const;
  void SongDataFromBackup(const std::string& file) const;
};

struct BannerAdEventsAdapter {
  void OnBannerClick(const std::string& adId) const;
};

// `step` is the challenge's achievement.
struct ChallengeEventsAdapter {
  void OnStartedChallenge(const std::string& challenge, const std::string& step) const;
  void OnChallengeCollected(const std::string& challenge, const std::string& step) const;
  void OnWatchAdsToGetOver(const std::string& challenge, const std::string& step) const;
  void OnWatchAdsToPlay(const std::string& challenge, const std::string& step) const;
  void OnChallengeFailed(const std::string& challenge, const std::string& step) const;
  void OnBrokeChallengePlaying(const std::string& challenge, const std::string& step) const;
  void OnBrokeChallengeEndGame(const std::string& challenge, const std::string& step) const;
};

// Both take ready text, which ends the event's name unchanged.
struct FreePlayEventsAdapter {
  void BotPlay(const std::string& text) const;
  void CustomTime(const std::string& text) const;
};

struct NavigationMenuEventsAdapter {
  void OnMenuClick(const std::string& entry) const;
};

// Holds the adapters by value. They have no fields, so no call affects a later one.
class AnalyticsService {
 public:
  static const AnalyticsService& Instance();

  GameEventsAdapter GameEvents;
  BannerAdEventsAdapter BannerAdEvents;
  ChallengeEventsAdapter ChallengeEvents;
  FreePlayEventsAdapter FreePlayEvents;
  NavigationMenuEventsAdapter NavigationMenuEvents;
};
