#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/achievements/filters/Filter.h"
#include "game/catalogue/RewardData.h"

// A goal that is reached once, for good: when all its filters hold for something that the player did.
class BaseAchievement : public DataObject {
 public:
  std::string id;  // stored
  Ref<Sprite> icon;
  std::vector<RewardData> rewards;
  bool usedSongOrWeekSprite = false;  // shows who sings there as well
  bool needsSkill = false;            // see AchievementCollection
  std::string title;                  // in English
  std::string content;                // what to do, in English …
  std::vector<std::string> contents;  // … and by language
  Filters filters;

  bool Collected() const;
  std::string Title() const;
  std::string Content() const;
  bool UseAvatarAchievementFilter() const;
  Ref<Sprite> SecondaryIcon() const;  // may be none
  FilterProgress Progress() const;

  virtual bool Show() const = 0;  // in the list
  // Marks it as collected, and is true, when this reaches it.
  virtual bool HandleActivity(const GameActivity& activity);

  FIELDS(id, icon, rewards, usedSongOrWeekSprite, needsSkill, title, content, contents, filters)

 protected:
  virtual bool Takes(const GameActivity& activity) const = 0;
  virtual std::string ReplaceKeywords(std::string text) const { return ::ReplaceKeywords(filters, text); }
  // Asks every filter, so that all counters count.
  bool DoAllHold(const GameActivity& activity);
};
using AchievementPtr = std::shared_ptr<BaseAchievement>;

// For songs to their end, and for what happens on a stage.
class GeneralAchievement : public BaseAchievement {
 public:
  bool show = true;

  // "Challenge mode is unlocked": collected with the week that opens the mode.
  static std::vector<AchievementPtr> OfModes();
  bool Show() const override { return show; }

  FIELDS_OF(BaseAchievement, show)

 protected:
  bool Takes(const GameActivity& activity) const override;
};

// Nobody knows of it before it is reached.
class HiddenAchievement : public BaseAchievement {
 public:
  bool Show() const override { return Collected(); }

 protected:
  bool Takes(const GameActivity& activity) const override;
};

// For songs that were lost.
class LostGameAchievement : public BaseAchievement {
 public:
  bool show = true;

  bool Show() const override { return show; }

  FIELDS_OF(BaseAchievement, show)

 protected:
  bool Takes(const GameActivity& activity) const override;
};
