/*
 * Turns records described by FIELDS into Json and back. Chart and Note cover plain values, lists
 * and maps; the prizes and Wheel cover lists of mixed classes, references and the calls of an
 * event. FromJson fills a record in place, while a JsonReading says how strict to be and how to
 * find references, and gathers the errors with the path to each.
 */
#include "engine/storage/JsonFields.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/assets/Asset.h"
#include "engine/core/Class.h"
#include "engine/core/Event.h"

using testing::ElementsAre;

namespace {

// With values 1 and 5, a stored number can't be mistaken for a position in the list.
NAMED_ENUM(Hardness, Easy = 1, Hard = 5)

struct Note {
  float time = 0;
  // Other than 0, so that a field left at its default can be told from one that was cleared.
  int lane = 2;
  FIELDS(time, lane)
};

struct Chart {
  std::string song = "none";
  Hardness hardness = Hardness::Easy;
  std::vector<Note> notes;
  std::optional<std::string> author;
  std::map<std::string, int> counts;
  std::array<int, 3> scores{};
  Vec2 offset;
  Color color;
  bool isNew = false;
  int64_t stamp = 0;
  FIELDS(song, hardness, notes, author, counts, scores, offset, color, isNew, stamp)
};

struct Prize : DataObject {
  int weight = 1;
  FIELDS(weight)
};
// The fields of Prize come before its own, so "weight" is printed ahead of "coins".
struct CoinPrize : Prize {
  int coins = 0;
  FIELDS_OF(Prize, coins)
};
// Registered like the prizes but not one of them, so a list of prizes has to refuse it.
struct Stranger : DataObject {};
REGISTER(Prize);
REGISTER(CoinPrize);
REGISTER(Stranger);

struct Wheel {
  std::vector<std::shared_ptr<Prize>> prizes;
  Ref<TextAsset> rules;
  Event<> onStop;
  FIELDS(prizes, rules, onStop)
};

}  // namespace

TEST(JsonFields, RecordsComeBackAsTheyWere) {
  Chart chart;
  chart.song = "Tide";
  chart.hardness = Hardness::Hard;
  chart.notes = {{0.1f, 3}, {1, 0}};
  chart.counts = {{"b", 2}, {"a", 1}};
  chart.scores = {7, 8, 9};
  chart.offset = {1.5f, -2};
  // Above 2^53, so the last digit would be lost on a way through a double.
  chart.stamp = 637500000000000001;
  const Json json = ToJson(chart);
  // Members follow the order in FIELDS and map entries that of their keys. The author, which was
  // never set, is left out.
  EXPECT_EQ(json.Print(),
            R"({"song":"Tide","hardness":5,"notes":[{"time":0.1,"lane":3},{"time":1,"lane":0}],)"
            R"("counts":{"a":1,"b":2},"scores":[7,8,9],"offset":[1.5,-2],"color":[1,1,1,1],"isNew":false,)"
            R"("stamp":637500000000000001})");
  Chart back;
  EXPECT_TRUE(FromJson(Json::Parse(json.Print()), back));
  EXPECT_EQ(ToJson(back), json);

  std::vector<Note> notes;
  EXPECT_TRUE(FromJson(ToJson(chart.notes), notes));
  EXPECT_EQ(notes.size(), 2u);
}

TEST(JsonFields, StoredRecordsAreReadForgivingly) {
  Chart chart;
  JsonReading reading;
  const Json json =
      Json::Parse(R"({"song":true,"hardness":"Hard","notes":[{"lane":157.5,"new":1},{"lane":[1]}],
                                    "author":"","isNew":1,"scores":[5],"stamp":null,"later":{}})");
  EXPECT_FALSE(FromJson(json, chart, reading));
  // One error among many oddities: true becomes a text, 157.5 is cut to 157, and unknown fields
  // and the null are passed over without complaint.
  EXPECT_THAT(reading.errors, ElementsAre("notes[1].lane: a list instead of a whole number"));
  EXPECT_EQ(chart.song, "true");
  EXPECT_EQ(chart.hardness, Hardness::Hard);
  EXPECT_EQ(chart.notes[0].lane, 157);
  // What couldn't be read keeps its default.
  EXPECT_EQ(chart.notes[1].lane, 2);
  EXPECT_EQ(chart.author, "");
  EXPECT_TRUE(chart.isNew);
  EXPECT_EQ(chart.scores[0], 5);
}

TEST(JsonFields, AuthoredContentIsReadStrictly) {
  Chart chart;
  JsonReading reading{.authored = true};
  const Json json =
      Json::Parse(R"({"song":5,"hardness":"hard","notes":[{"lane":1.5,"lanes":2}],"color":"#FF000080",
                                    "scores":[1,2]})");
  EXPECT_FALSE(FromJson(json, chart, reading));
  // The same kinds of oddities are errors here, and the names of an enum have to match in case. An
  // error doesn't end the reading: each one is listed, and the color is still taken.
  EXPECT_THAT(reading.errors,
              ElementsAre("song: a number instead of a text", "hardness: \"hard\" is none of its names",
                          "notes[0].lane: a number instead of a whole number",
                          "notes[0].lanes: there is no such field", "scores: 2 items instead of 3"));
  EXPECT_EQ(chart.color.r, 1);
  // Hex 80 is 128 of 255, about 0.502.
  EXPECT_NEAR(chart.color.a, 0.5f, 0.01f);
}

TEST(JsonFields, MixedClassesReferencesAndCalls) {
  TextAsset rules;
  rules.path = "texts/rules";
  // Looks up references by their text; an empty answer makes the reference an error.
  JsonReading reading{.authored = true, .ref = [&](const Json& json, const void*) {
                        return json.AsText() == rules.path ? rules.Self() : AnyRef{};
                      }};
  const std::string text =
      R"({"prizes":[{"is":")" + ClassOf<CoinPrize>().name +
      R"(","weight":3,"coins":50},null],)"
      R"("rules":"texts/rules","onStop":[["texts/rules","Show",0.5],["texts/rules","Say","$"],)"
      R"(["texts/rules","Read",{"asset":"texts/rules"}]]})";
  Wheel wheel;
  FromJson(Json::Parse(text), wheel, reading);
  EXPECT_THAT(reading.errors, ElementsAre());
  EXPECT_EQ(dynamic_cast<CoinPrize&>(*wheel.prizes[0]).coins, 50);
  // "$" in place of an argument isn't taken as a text but sets passOn.
  EXPECT_TRUE(wheel.onStop.Authored()[1].passOn);
  // Printing gives the very text again, with the null among the prizes and the class name of each
  // prize.
  EXPECT_EQ(ToJson(wheel).Print(), text);

  const Json bad = Json::Parse(R"({"prizes":[{"is":")" + ClassOf<Stranger>().name +
                               R"("},{"is":"Nobody"}],"rules":"texts/gone"})");
  EXPECT_FALSE(FromJson(bad, wheel, reading));
  // One for a class that is no Prize, one for an unknown class and one for a reference that isn't
  // found.
  EXPECT_EQ(reading.errors.size(), 3u);
  // The reference found by the first reading is cleared, not kept.
  EXPECT_FALSE(wheel.rules);
}
