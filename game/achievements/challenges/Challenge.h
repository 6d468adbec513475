#pragma once
// The road of challenges. Each has goals; passing any of them opens what lies behind it.

#include "engine/assets/Asset.h"
#include "game/achievements/Achievement.h"
#include "game/achievements/filters/ContextFilters.h"

// One way to pass a challenge: a song, how hard it is, and what is asked for.
class ChallengeAchievement : public BaseAchievement, public IChallengeCondition {
 public:
  std::shared_ptr<SongFilter> songFilter;
  DifficultyMode difficultMode = DifficultyMode::normal;
  std::vector<GameMode> gameModes;  // empty: free play

  std::string SongId() const;
  std::vector<GameMode> GameModes() const;
  std::string Description() const;  // all that it asks for, a line each

  bool Show() const override { return true; }
  bool HandleActivity(const GameActivity& activity) override;
  bool IsBroken(const PlayRecord& record) const override;
  std::string GetRecordText(const PlayRecord& record) const override;
  std::string GetResultText(const GameActivity& activity);  // of a play that was judged
  FilterProgress Plays() const;  // how many were good, and are asked for; 0 of 0 where it is only one

  // ---- Stored for each challenge that has this goal ----
  bool IsGotOver(const std::string& challengeId) const;
  bool IsGotOverByAds(const std::string& challengeId) const;
  void SetGotOver(const std::string& challengeId) const;
  void SetGotOverByAds(const std::string& challengeId) const;

  FIELDS_OF(BaseAchievement, songFilter, difficultMode, gameModes)

 protected:
  bool Takes(const GameActivity& activity) const override;
  std::string ReplaceKeywords(std::string text) const override;

 private:
  std::vector<IChallengeCondition*> ChallengeConditions() const;
};
using ChallengeGoalPtr = std::shared_ptr<ChallengeAchievement>;

class BaseChallenge : public Asset {
 public:
  std::string id;
  std::vector<ChallengeGoalPtr> challengeAchievements;
  std::vector<Ref<BaseChallenge>> nextChallenges;
  bool CanPlay = false;  // as of the last look at the road

  // ---- What is being played ----
  static inline Ref<BaseChallenge> PlayingChallenge;
  static inline ChallengeGoalPtr PlayingChallengeAchievement;
  static inline float VerticalMapScrollValue = 0;
  void SetPlaying(ChallengeGoalPtr goal);
  // Did this play reach the goal? Whoever asks about the same play gets the same answer, and it counts once.
  static bool IsPassedBy(const GameActivityPtr& play);
  static bool WasGood(const GameActivityPtr& play);  // but a goal may ask for several such plays

  std::vector<Ref<BaseChallenge>> NextChallenges() const;  // without gaps
  bool HasNextChallenge() const { return !NextChallenges().empty(); }
  bool IsGotOver() const;
  bool Locked() const { return !CanPlay && !IsGotOver(); }
  bool IsBroken(const PlayRecord& record) const;
  virtual bool HandleActivity(const GameActivityPtr& activity);  // stores it when it is passed

  FIELDS(id, challengeAchievements, nextChallenges)
};

class GeneralChallenge : public BaseChallenge {};

// Can't be passed by playing.
class EmptyChallenge : public BaseChallenge {
 public:
  bool HandleActivity(const GameActivityPtr&) override { return false; }
};

class ChallengeRoadMap : public Asset {
 public:
  Ref<BaseChallenge> start;

  FIELDS(start)
};
