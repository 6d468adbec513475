/*
 * Reads achievement filters from JSON text and feeds them a finished play to see which conditions
 * hold. SetUp fills one record, and the tests change its fields between calls. Make turns the text
 * into a filter, and Holds makes a new one per call before handing it the record. What has to
 * survive from one call to the next therefore lives in AchievementStorage and not in the filter.
 */
#include "engine/storage/JsonFields.h"
#include "game/achievements/ActionEvent.h"
#include "game/achievements/filters/CombiningFilters.h"
#include "game/achievements/filters/ContextFilters.h"
#include "game/save/AchievementStorage.h"
#include "tests/game/catalogue/LevelTest.h"

namespace {

class FiltersTest : public LevelTest {
 protected:
  // Wraps the filters in a field, so that they are read as a member of a larger object and the
  // "is" entry picks the class.
  struct List {
    Filters filters;
    FIELDS(filters)
  };
  FilterPtr Make(const std::string& json) {
    List list;
    JsonReading reading{.authored = true};
    EXPECT_TRUE(FromJson(Json::Parse(R"({"filters":[)" + json + "]}"), list, reading)) << json;
    // at() throws when the JSON gave no filter. The id is the key under which a counting filter
    // keeps its number.
    list.filters.at(0)->achievementId = "test";
    return list.filters[0];
  }
  bool Holds(const std::string& json) { return Make(json)->HandleActivity(FinishedSongActivity(record)); }

  void SetUp() override {
    LevelTest::SetUp();
    record = std::make_shared<PlayRecord>("a2", 0, "a", DifficultyMode::hard);
    record->hits.missCount = 3;
    record->score = 500;
    record->accuracy = 91.5f;
    record->rating = 10;
    // The minute before 23:00 tests the hour range: toHour 22 still includes it, fromHour 23 does
    // not.
    record->date = *DateTime::Parse("2026-03-01 22:59");  // a Sunday
    // Three presses on two different lanes, which a limitLane of 2 accepts.
    for (const int lane : {0, 2, 2}) record->AddPressedLane(lane);
  }

  PlayRecordPtr record;
};

}  // namespace

TEST_F(FiltersTest, ConditionsOfAPlay) {
  // Values sit right at the limits. Without compareModes a MissFilter asks for less: 3 < 3 fails
  // and 3 < 4 holds. Empty groups differ: a CombinedFilter without members holds, a MultipleFilter
  // or an OrFilter without them doesn't.
  const std::pair<const char*, bool> cases[] = {
      {R"({"is":"MissFilter","totalMiss":3})", false},
      {R"({"is":"MissFilter","totalMiss":4})", true},
      {R"({"is":"MissFilter","totalMiss":3,"compareModes":"EQUALS"})", true},
      {R"({"is":"ScoreFilter","score":500,"compareModes":"MORE_THAN"})", false},
      {R"({"is":"AccuracyFilter","accuracy":91.4,"compareModes":"MORE_THAN"})", true},
      {R"({"is":"TopPercentFilter","rating":10})", false},
      {R"({"is":"TopPercentFilter","rating":10.5})", true},
      {R"({"is":"MaxTopPercentFilter"})", false},
      {R"({"is":"SongFilter","songId":"a2"})", true},
      {R"({"is":"SongFilter","songId":"x"})", false},
      {R"({"is":"SongFilter","targetSpecificSong":false,"songIndex":1})", true},
      {R"({"is":"WeekFilter","useWeekId":true,"weekId":"a"})", true},
      {R"({"is":"WeekFilter","week":99})", false},
      {R"({"is":"DifficultyModeFilter","difficultMode":"hard"})", true},
      {R"({"is":"GameModeFilter","gameMode":"StoryMode"})", false},
      {R"({"is":"GameModeFilter","gameMode":"StoryMode","playedInMode":false})", true},
      {R"({"is":"LimitLaneFilter","limitLane":2})", true},
      {R"({"is":"PlayAtDayOfWeekFilter","dayOfWeek":"Sunday","fromHour":18,"toHour":22})", true},
      {R"({"is":"PlayAtDayOfWeekFilter","dayOfWeek":"Sunday","fromHour":23,"toHour":23})", false},
      {R"({"is":"ActionEventFilter","eventId":"gull"})", false},
      {R"({"is":"MultipleFilter"})", false},
      {R"({"is":"CombinedFilter"})", true},
      {R"({"is":"OrFilter"})", false},
      {R"({"is":"OrFilter","orCollection":[{"filters":[{"is":"MissFilter"}]},{}]})", true},
  };
  for (const auto& [json, holds] : cases) EXPECT_EQ(Holds(json), holds) << json;
}

TEST_F(FiltersTest, AChallengeKnowsWhenItIsOutOfReach) {
  const auto isBroken = [&](const char* json) {
    // The cast to a reference throws std::bad_cast if a filter can't be used in a challenge, so
    // such a case fails loudly.
    return dynamic_cast<IChallengeCondition&>(*Make(json)).IsBroken(*record);
  };
  // Broken means that playing on can't mend it. Misses only add up, so three of them rule out
  // "fewer than 3" and "exactly 2", while "exactly 3" can still come true.
  EXPECT_TRUE(isBroken(R"({"is":"MissFilter","totalMiss":3})"));
  EXPECT_FALSE(isBroken(R"({"is":"MissFilter","totalMiss":3,"compareModes":"EQUALS"})"));
  EXPECT_TRUE(isBroken(R"({"is":"MissFilter","totalMiss":2,"compareModes":"EQUALS"})"));
  EXPECT_FALSE(isBroken(R"({"is":"ScoreFilter","score":1,"compareModes":"MORE_THAN"})"));
  EXPECT_FALSE(isBroken(R"({"is":"AccuracyFilter","accuracy":50})"));
  const auto miss = Make(R"({"is":"MissFilter","totalMiss":3})");
  // The description colours just the operator; the record text is coloured as a whole, here for a
  // goal that is already lost.
  EXPECT_EQ(miss->Description(), "Misses <color=#FF0000><</color> 3");
  EXPECT_EQ(dynamic_cast<MissFilter&>(*miss).GetRecordText(*record), "<color=#FF0000>Misses < 3: 3</color>");
  EXPECT_EQ(Make(R"({"is":"MissFilter","compareModes":"EQUALS"})")->Description(), "No miss");
}

TEST_F(FiltersTest, CountersCountWhatAllTheirTargetsHoldFor) {
  // The first play has 3 < 4 misses and brings the counter to 1. Nine misses add nothing. With
  // none, the counter reaches 2 and the filter holds, and the next play makes it 3, which is no
  // longer the count asked for.
  const std::string json =
      R"({"is":"NoneVolatineCountableFilter","count":2,"targets":[{"is":"MissFilter","totalMiss":4}]})";
  EXPECT_FALSE(Holds(json));
  record->hits.missCount = 9;
  EXPECT_FALSE(Holds(json));
  record->hits.missCount = 0;
  EXPECT_EQ(Make(json)->Progress(), (FilterProgress{1, 2}));
  EXPECT_TRUE(Holds(json));
  EXPECT_FALSE(Holds(json));  // exactly two
  EXPECT_EQ(AchievementStorage::GetCounter("test"), 3);
  EXPECT_EQ(Make(json)->Description(), "2 times: Misses <color=#FF0000><</color> 4");
  auto nameless = Make(json);
  nameless->achievementId = "";
  // Without an id there is no key to count under, and the filter throws instead of mixing its
  // number with another's.
  EXPECT_THROW(nameless->HandleActivity(FinishedSongActivity(record)), std::logic_error);
}

TEST_F(FiltersTest, AWeekWithoutAMissIsTheLastPlayOfEachSong) {
  const std::string json =
      R"({"is":"StoryModeWeekFilter","weekFilter":{"useWeekId":true,"weekId":"a"},"missFilter":{"totalMiss":1}})";
  record->SetGameMode(GameMode::StoryMode);
  // Returns whether the week's goal holds after this play. Just a2 carries clearWeek, so a play of
  // a1 can change what is remembered but can't fulfil the goal itself.
  const auto play = [&](const char* song, int misses) {
    record->songId = song;
    record->hits.missCount = misses;
    record->clearWeek = record->songId == "a2";
    return Holds(json);
  };
  // A leftover entry under the number 0 must not count for the week with the id "a".
  AchievementStorage::AddNoMissedSongInWeek(0, "of the week that once had this number");
  EXPECT_FALSE(play("a1", 0));
  EXPECT_TRUE(play("a2", 0));
  // Five misses take back the clean play of a1, so a clean a2 no longer completes the week.
  // Another clean a1 restores it, and the next a2 holds.
  EXPECT_FALSE(play("a1", 5));
  EXPECT_FALSE(play("a2", 0));
  EXPECT_FALSE(play("a1", 0));
  EXPECT_TRUE(play("a2", 0));
  // The same clean play stops counting once it is marked as tryWeek.
  record->tryWeek = true;
  EXPECT_FALSE(play("a2", 0));
}
