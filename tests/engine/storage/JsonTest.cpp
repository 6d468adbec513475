/*
 * Takes Json through text and back, and checks its printing options, its lenient conversions,
 * changes to its members and the messages for bad text. Json needs no started engine, so these are
 * plain tests.
 */
#include "engine/storage/Json.h"

#include <gtest/gtest.h>

TEST(Json, KeepsOrderAndKindsThroughText) {
  // The last number is 2^53 + 1, which a double would round to an even neighbour, so whole numbers
  // have to be kept as such.
  const std::string text =
      R"({"z":1,"a":[250,0.6,1E+20,-0.5,true,null,"é\n\""],"m":{},"n":9007199254740993})";
  std::string error;
  const Json json = Json::Parse(text, &error);
  EXPECT_EQ(error, "");
  EXPECT_EQ(json.Print(), text);
  EXPECT_EQ(Json::Parse(json.Print({.indented = true})), json);
  EXPECT_EQ(json["a"].Print({.ascii = true}), R"([250,0.6,1E+20,-0.5,true,null,"\u00e9\n\""])");
}

TEST(Json, PrintsSinglePrecisionInItsShortestForm) {
  // 1.1f widened to a double would print as 1.10000002384...; the shortest digits that lead back
  // to the same float are wanted.
  const Json json = Json::Object({{"speed", 1.f}, {"bpm", 1.1f}, {"count", 1}});
  EXPECT_EQ(json.Print(), R"({"speed":1,"bpm":1.1,"count":1})");
  // The point marks floats: "count" is a whole number and stays 1.
  EXPECT_EQ(json.Print({.pointInFloats = true}), R"({"speed":1.0,"bpm":1.1,"count":1})");
}

TEST(Json, ReadsWhatIsMissingOrOfAnotherKind) {
  const Json json = Json::Parse(R"({"list":[" 12 ","x",157.9,"False",0,3e10],"name":null})");
  const Json& list = json["list"];
  EXPECT_EQ(list[0].AsInt(), 12);
  EXPECT_EQ(list[1].AsFloat(), 0);
  EXPECT_EQ(list[2].AsInt(), 157);
  EXPECT_EQ(list[2].AsText(), "157.9");
  EXPECT_FALSE(list[3].AsBool());
  EXPECT_TRUE(list[1].AsBool());
  // 3e10 is beyond 32 bits and ends at the largest int instead of wrapping around.
  EXPECT_EQ(list[5].AsInt(), INT32_MAX);
  // A missing item answers like an empty value, so a chain of lookups needs no checks between.
  EXPECT_EQ(list[99]["deeper"][3].AsText(), "");
  EXPECT_FALSE(json["missing"].AsBool());
  EXPECT_EQ(json["name"].AsText(), "");
  EXPECT_TRUE(json.Has("name"));
}

TEST(Json, ChangesMembersInPlace) {
  Json json = Json::Parse(R"({"a":1,"b":{"c":[1]},"a":2})");  // of two, the last counts
  json.Find("b")->Find("c")->Add("x");
  json.Set("d", 4);
  // A member that exists keeps its place, here the first, while the new "d" went to the end.
  json.Set("a", 3);
  EXPECT_EQ(json.Print(), R"({"a":3,"b":{"c":[1,"x"]},"d":4})");
  json.Remove("b");
  EXPECT_EQ(json.Print(), R"({"a":3,"d":4})");
}

TEST(Json, SaysWhereBadTextIsBad) {
  std::string endless = "[0";
  for (int i = 0; i < 2'100'000; ++i) endless += ",0";
  const struct {
    std::string text, place;
  } cases[] = {
      {endless + "]", "too many values"},
      {"", "line 1, column 1"},
      {"{\"a\": 1,\n \"b\": [1, }", "line 2, column 11"},
      {"{\"a\": 1", "line 1"},
      {"[1] 2", "line 1, column 5"},
      {"\"\xff\xfe\"", "line 1, column 2"},
      {"\n[" + std::string(100000, '['), "line 2, column 101"},
      {std::string(100000, '{'), "line 1"},
  };
  for (const auto& [text, place] : cases) {
    std::string error;
    EXPECT_TRUE(Json::Parse(text, &error).IsNull());
    EXPECT_NE(error.find(place), error.npos) << text.substr(0, 30) << " gave: " << error;
  }
  // A depth of 100 is the most that is taken: above, the 101st bracket of the line was the one
  // refused.
  EXPECT_EQ(Json::Parse(std::string(100, '[') + std::string(100, ']')).Size(), 1u);
}
