#pragma once
// Conditions of achievements and challenges. Content puts them together:
//
//   "filters": [{ "is": "SongFilter", "songId": "freshice" }, { "is": "MissFilter", "totalMiss": 5 }]
//
// Each is asked about everything that the player does, and is false for what it can't read.

#include <memory>
#include <string>
#include <vector>

#include "game/basis/CommonUtil.h"
#include "game/foundation/activity/GameActivities.h"

class Sprite;

struct FilterProgress {
  int Current = 0, Target = 0;
  bool operator==(const FilterProgress&) const = default;
};

class BaseAchievementFilter : public DataObject {
 public:
  std::string achievementId;  // of the achievement that asks; counters are kept under it

  virtual bool HandleActivity(const GameActivity& activity) = 0;
  virtual FilterProgress Progress() const { return {}; }
  virtual std::string Description() const { return ""; }
  virtual bool IsAvatarAchievementFilter() const;  // has a face to show
  // How a play went that was judged already: a line in green or red. Nothing is counted again.
  virtual std::string GetResultText(const GameActivity& activity);

  FIELDS(achievementId)
};
using FilterPtr = std::shared_ptr<BaseAchievementFilter>;
using Filters = std::vector<FilterPtr>;

// ---- What some of them can do besides ----

class IKeywordFilter {
 public:
  virtual ~IKeywordFilter() = default;
  virtual std::string ReplaceKeywords(std::string text) const = 0;  // "~songName~" …
};

class IAvatarAchievementFilter {
 public:
  virtual ~IAvatarAchievementFilter() = default;
  virtual Ref<Sprite> Icon() const = 0;  // of who sings there; may be none
};

// Can be judged while the song still runs, and shown beside it.
class IChallengeCondition {
 public:
  virtual ~IChallengeCondition() = default;
  virtual bool IsBroken(const PlayRecord& record) const = 0;  // whatever comes
  // A line in green or red.
  virtual std::string GetRecordText(const PlayRecord& record) const = 0;
};

// Of a song that is over; none for anything else.
const PlayRecord* RecordOf(const GameActivity& activity);
std::string ReplaceKeywords(const Filters& filters, std::string text);
std::string Judged(const std::string& text, bool holds);  // in green or red
Ref<Sprite> FirstIcon(const Filters& filters);
