/*
 * Composite filters that hold child filters and merge their answers. The countable base does the
 * counting and comparing, and its two subclasses decide where the count lives: in the object or in
 * storage under the achievement id. MultipleFilter joins any filters in one flat list, while an
 * OrFilter over CombinedFilters means at least one group met in full, and can also be judged while
 * the song is running.
 */
#pragma once
// Conditions made of others.

#include "game/achievements/filters/Filter.h"

// ---- Several times -----------------------------------------------------------------------------------

// Counts what all its targets hold for.
class BaseCountableFilter : public BaseAchievementFilter,
                            public IKeywordFilter,
                            public IAvatarAchievementFilter {
 public:
  // The number that the counter is compared with. It is not always the number shown, see
  // WantedCount.
  int count = 1;
  CompareMode compareModes = CompareMode::EQUALS;
  Filters targets;

  // More than a question: each call with a matching activity moves the counter, so an activity
  // must be handed in once.
  bool HandleActivity(const GameActivity& activity) override;
  FilterProgress Progress() const override { return {GetCount(), count}; }
  std::string Description() const override;
  std::string GetResultText(const GameActivity& activity) override;
  bool IsAvatarAchievementFilter() const override;
  Ref<Sprite> Icon() const override { return FirstIcon(targets); }
  // The leading :: picks the free function, since the method of the same name hides it here.
  std::string ReplaceKeywords(std::string text) const override { return ::ReplaceKeywords(targets, text); }
  virtual void IncrementCount() = 0;
  virtual int GetCount() const = 0;
  // The first count that meets the goal: MORE_THAN 2 wants 3, EQUALS 3 wants 3.
  int WantedCount() const { return count + (compareModes == CompareMode::MORE_THAN ? 1 : 0); }

  FIELDS_OF(BaseAchievementFilter, count, compareModes, targets)
};

// Until the game ends.
class VolatineCountableFilter : public BaseCountableFilter {
 public:
  void IncrementCount() override { ++currentCount; }
  int GetCount() const override { return currentCount; }

  // Not among the fields, so it is running state and no setting. A new object starts from 0.
  int currentCount = 0;
};

// For good. All those of one achievement share the counter.
class NoneVolatineCountableFilter : public BaseCountableFilter {
 public:
  // The count is kept under achievementId, so changing the id of an achievement starts a new
  // counter.
  void IncrementCount() override;
  int GetCount() const override;
};

// ---- All or any --------------------------------------------------------------------------------------

NAMED_ENUM(ConditionMode, AND, OR)

class MultipleFilter : public BaseAchievementFilter, public IKeywordFilter, public IAvatarAchievementFilter {
 public:
  ::ConditionMode ConditionMode = ::ConditionMode::AND;
  Filters targets;  // without any it never holds

  bool HandleActivity(const GameActivity& activity) override;
  std::string Description() const override;
  std::string GetResultText(const GameActivity& activity) override;
  bool IsAvatarAchievementFilter() const override;
  Ref<Sprite> Icon() const override { return FirstIcon(targets); }
  std::string ReplaceKeywords(std::string text) const override { return ::ReplaceKeywords(targets, text); }

  FIELDS_OF(BaseAchievementFilter, ConditionMode, targets)
};

// All of them.
class CombinedFilter : public BaseAchievementFilter, public IChallengeCondition {
 public:
  // May mix kinds. Those that are challenge conditions can break the song early, the rest count
  // only in HandleActivity.
  Filters filters;

  bool HandleActivity(const GameActivity& activity) override;
  std::string Description() const override;
  // Changes nothing, so it can be asked at each change of the record, unlike HandleActivity, which
  // may move counters in the children.
  bool IsBroken(const PlayRecord& record) const override;
  std::string GetRecordText(const PlayRecord& record) const override;
  std::string GetResultText(const GameActivity& activity) override;

  FIELDS_OF(BaseAchievementFilter, filters)
};

// Any of them.
class OrFilter : public BaseAchievementFilter, public IChallengeCondition {
 public:
  // Held by their concrete type, so IsBroken and GetRecordText can be called on each without a
  // cast.
  std::vector<std::shared_ptr<CombinedFilter>> orCollection;

  bool HandleActivity(const GameActivity& activity) override;
  std::string Description() const override;
  bool IsBroken(const PlayRecord& record) const override;
  std::string GetRecordText(const PlayRecord& record) const override;
  std::string GetResultText(const GameActivity& activity) override;

  FIELDS_OF(BaseAchievementFilter, orCollection)
};
