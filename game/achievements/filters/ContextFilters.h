/*
 * Conditions that compare one activity with set values, and fail when it carries nothing to
 * compare. SongFilter and WeekFilter find their song anew on each call and take the icon and the
 * keywords from it, so nothing has to be refreshed when the settings change. StoryModeWeekFilter
 * is built from a WeekFilter and a MissFilter, and is the only one here whose HandleActivity
 * writes to storage.
 */
#pragma once
// Conditions on where, when and how a song was played.

#include "game/achievements/filters/PlayFilters.h"
#include "game/catalogue/songs/Song.h"

class SongFilter : public BaseAchievementFilter, public IKeywordFilter, public IAvatarAchievementFilter {
 public:
  bool targetSpecificSong = true;  // by id; else by its place in the list
  // Counts from 0 and is read only when targetSpecificSong is false. Out of range it means the
  // last song.
  int songIndex = 0;
  std::string songId;

  SongPtr TargetSong() const;  // may be none
  bool HandleActivity(const GameActivity& activity) override;
  std::string Description() const override;
  Ref<Sprite> Icon() const override;
  std::string ReplaceKeywords(std::string text) const override;

  FIELDS_OF(BaseAchievementFilter, targetSpecificSong, songIndex, songId)
};

class WeekFilter : public BaseAchievementFilter, public IKeywordFilter, public IAvatarAchievementFilter {
 public:
  // Matched against the record only while useWeekId is false, otherwise weekId is.
  int week = 0;
  std::string weekId;
  bool useWeekId = false;

  SongPtr FirstSongOfWeek() const;  // may be none
  // The number of the week, also when the week is given by id.
  int Week() const;
  bool HandleActivity(const GameActivity& activity) override;
  std::string Description() const override;
  Ref<Sprite> Icon() const override;
  std::string ReplaceKeywords(std::string text) const override;

  FIELDS_OF(BaseAchievementFilter, week, weekId, useWeekId)
};

// A whole week of the story, each of its songs within the limit the last time it was played.
class StoryModeWeekFilter : public BaseAchievementFilter,
                            public IKeywordFilter,
                            public IAvatarAchievementFilter {
 public:
  // Has no default and is used unchecked, so it must be set, by ForWeek or from the fields, before
  // any other method is called.
  std::shared_ptr<::WeekFilter> weekFilter;
  // Without a limit, clearing the week is all that is asked and no songs are stored.
  std::shared_ptr<MissFilter> missFilter = MissFilter::UnlimitMissFilter();

  // At most the last one there is.
  static std::shared_ptr<StoryModeWeekFilter> ForWeek(int week);
  // With a limit, each story play of the week changes the stored list, also when the answer is
  // false. Plays must therefore be handed in as they happen and in their order.
  bool HandleActivity(const GameActivity& activity) override;
  std::string Description() const override;
  Ref<Sprite> Icon() const override { return weekFilter->Icon(); }
  std::string ReplaceKeywords(std::string text) const override { return weekFilter->ReplaceKeywords(text); }

  FIELDS_OF(BaseAchievementFilter, weekFilter, missFilter)
};

// Holds for exactly this difficulty, a harder one does not count in its place.
class DifficultyModeFilter : public BaseAchievementFilter {
 public:
  DifficultyMode difficultMode = DifficultyMode::normal;

  bool HandleActivity(const GameActivity& activity) override;
  std::string Description() const override;

  FIELDS_OF(BaseAchievementFilter, difficultMode)
};

class GameModeFilter : public BaseAchievementFilter, public IKeywordFilter {
 public:
  GameMode gameMode = GameMode::FreePlay;
  bool playedInMode = true;  // false: in any other

  bool HandleActivity(const GameActivity& activity) override;
  std::string Description() const override;
  std::string ReplaceKeywords(std::string text) const override;

  FIELDS_OF(BaseAchievementFilter, gameMode, playedInMode)
};

class LimitLaneFilter : public BaseAchievementFilter {
 public:
  // An exact number, not an upper bound.
  int limitLane = 4;  // lanes that the player pressed

  bool HandleActivity(const GameActivity& activity) override;
  std::string Description() const override;

  FIELDS_OF(BaseAchievementFilter, limitLane)
};

// The order carries meaning: the position of each name, from Sunday as 0, is compared with the day
// number of the record.
NAMED_ENUM(Weekday, Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday)

class PlayAtDayOfWeekFilter : public BaseAchievementFilter {
 public:
  Weekday dayOfWeek = Weekday::Sunday;
  // Compared with the hour alone, so the defaults take in the whole day, up to 23:59.
  float fromHour = 0, toHour = 23;  // both included

  bool HandleActivity(const GameActivity& activity) override;
  std::string Description() const override;

  FIELDS_OF(BaseAchievementFilter, dayOfWeek, fromHour, toHour)
};

// Looks at events on the stage and not at the play record, so a finished song alone never meets
// it.
class ActionEventFilter : public BaseAchievementFilter {
 public:
  // Must equal the id of the event exactly, and is also shown to the player as it stands in the
  // description.
  std::string eventId;

  bool HandleActivity(const GameActivity& activity) override;
  std::string Description() const override;

  FIELDS_OF(BaseAchievementFilter, eventId)
};
