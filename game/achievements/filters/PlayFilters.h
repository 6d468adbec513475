/*
 * Conditions that compare what a play record holds with a limit set in content. PlayFigureFilter
 * does the judging and the wording, while a subclass supplies label, limit and figure, and may add
 * a unit or say that its figure can fall. Simple counts come from a macro; misses and accuracy are
 * written out because they need more than it offers. TopPercentFilter stands apart, since it goes
 * by a rating and has nothing to compare while the song runs.
 */
#pragma once
// Conditions on how well a song was played.

#include "game/achievements/filters/Filter.h"

// Compares one figure of the play.
template <class T>
class PlayFigureFilter : public BaseAchievementFilter, public IChallengeCondition {
 public:
  // The figure stands on the left and the limit on the right: by default a limit of 5 holds for 4
  // and fails for 5.
  CompareMode compareModes = CompareMode::LESS_THAN;

  bool HandleActivity(const GameActivity& activity) override;
  std::string Description() const override;
  bool IsBroken(const PlayRecord& record) const override;
  std::string GetRecordText(const PlayRecord& record) const override;
  std::string GetResultText(const GameActivity& activity) override;

  FIELDS_OF(BaseAchievementFilter, compareModes)

 protected:
  // Goes through Translated before it is shown, so return the untranslated word.
  virtual const char* Label() const = 0;
  virtual T Limit() const = 0;
  virtual T Figure(const PlayRecord& record) const = 0;
  // A subclass whose figure can fall must return false, or IsBroken would give up a play that can
  // still recover.
  virtual bool OnlyGrows() const { return true; }  // so that it can be too high before the end
  virtual const char* Unit() const { return ""; }

 private:
  // The caller passes the verdict in, so this only words and colours it.
  std::string Line(const PlayRecord& record, bool holds, const char* unit) const;
};

// The limit argument names both the public member and the entry in FIELDS_OF, so renaming it
// renames the field too. The figure argument is a path inside the record, such as hits.coolCount.
#define PLAY_FILTER(Filter, type, limit, label, figure)                            \
  class Filter : public PlayFigureFilter<type> {                                   \
   public:                                                                         \
    type limit = 0;                                                                \
    FIELDS_OF(PlayFigureFilter<type>, limit)                                       \
                                                                                   \
   protected:                                                                      \
    const char* Label() const override { return label; }                           \
    type Limit() const override { return limit; }                                  \
    type Figure(const PlayRecord& record) const override { return record.figure; } \
  }

PLAY_FILTER(CoolFilter, int, cool, "Cool", hits.coolCount);
PLAY_FILTER(GoodFilter, int, good, "Good", hits.goodCount);
PLAY_FILTER(PerfectFilter, int, perfect, "Perfect", hits.perfectCount);
PLAY_FILTER(ScoreFilter, int, score, "Score", score);

#undef PLAY_FILTER

class MissFilter : public PlayFigureFilter<int> {
 public:
  int totalMiss = 0;

  static std::shared_ptr<MissFilter> UnlimitMissFilter();  // holds for every play
  bool IsUnlimited() const;
  std::string Description() const override;

  FIELDS_OF(PlayFigureFilter<int>, totalMiss)

 protected:
  const char* Label() const override { return "Miss"; }
  int Limit() const override { return totalMiss; }
  int Figure(const PlayRecord& record) const override { return record.hits.missCount; }
};

class AccuracyFilter : public PlayFigureFilter<float> {
 public:
  float accuracy = 0;  // in percent

  FIELDS_OF(PlayFigureFilter<float>, accuracy)

 protected:
  const char* Label() const override { return "Accuracy"; }
  float Limit() const override { return accuracy; }
  float Figure(const PlayRecord& record) const override { return record.accuracy; }
  // Accuracy can drop and climb again during a song, so passing the limit settles nothing early.
  bool OnlyGrows() const override { return false; }
  const char* Unit() const override { return "%"; }
};

// Better than that share of all players; not for two on one device.
class TopPercentFilter : public BaseAchievementFilter, public IChallengeCondition {
 public:
  float rating = 0;

  bool HandleActivity(const GameActivity& activity) override;
  std::string Description() const override;
  bool IsBroken(const PlayRecord&) const override { return false; }
  std::string GetRecordText(const PlayRecord&) const override { return Line(false); }  // known at the end
  std::string GetResultText(const GameActivity& activity) override { return Line(HandleActivity(activity)); }

  FIELDS_OF(BaseAchievementFilter, rating)

 protected:
  // Lower is better and the limit itself is not enough: a rating of 5 is reached with 4, but not
  // with 5.
  virtual bool IsReached(int topPercent) const { return rating > float(topPercent); }

 private:
  std::string Line(bool holds) const;
};

class MaxTopPercentFilter : public TopPercentFilter {
 public:
  // Only fills the number in the texts. The check has its own rule, because the strict one of the
  // base would refuse a topPercent of exactly 1.
  MaxTopPercentFilter() { rating = 1; }

 protected:
  bool IsReached(int topPercent) const override { return topPercent <= 1; }
};
