/*
 * Feeds values to RemoteValues, lets a RemoteConfig copy them, and looks at what arrives in the
 * fields of GameConfig and in Preferences. Values have to be set before the object is made, as
 * several tests look at the fields right after Make, without a step. Other tests call the static
 * getters directly and need no object.
 */
#include "game/online/RemoteConfig.h"

#include "engine/core/DateTime.h"
#include "engine/scene/SceneObject.h"
#include "engine/services/Device.h"
#include "engine/services/RemoteValues.h"
#include "engine/storage/Preferences.h"
#include "game/basis/GameConfig.h"
#include "tests/game/GameTest.h"

namespace {

class RemoteConfigTest : public GameTest {
 protected:
  RemoteConfig* Make() { return SceneObject::Make("Config")->Add<RemoteConfig>(); }
};

TEST_F(RemoteConfigTest, ValuesOfEveryKindReachTheirFields) {
  RemoteValues::Set("MNBGEN", "20");
  RemoteValues::Set("DBSPEED", "7.5");
  RemoteValues::Set("CSDISU", "https://tunefray.example");
  RemoteValues::Set("maColor", "#ff000080");
  // The blanks are skipped and the x, which is no number, is left out, so two rates remain.
  RemoteValues::Set("LCOINBRBA", "2, 3.5,x");
  RemoteValues::Set("ADSVOLUME", "0.1");  // its field has two names
  RemoteValues::Set("MAXHEL", "many");
  Make();
  EXPECT_EQ(GameConfig::MAX_NUM_BOX_GEN, 20);
  EXPECT_EQ(GameConfig::DEFAULT_BOX_SPEED, 7.5f);
  EXPECT_EQ(GameConfig::DISCORD_URL, "https://tunefray.example");
  // The last two digits are the alpha: 0x80 is 128 of 255, about 0.502.
  EXPECT_NEAR(GameConfig::mainColor.a, 0.5f, 0.01f);
  EXPECT_EQ(GameConfig::LIST_COIN_BOOST_RATE_BY_ADS, (std::vector{2, 3.5f}));
  EXPECT_EQ(GameConfig::ADNET_ADS_VOLUME, 0.1f);
  // "many" cannot be read as a number, so the field keeps its 30.
  EXPECT_EQ(GameConfig::MAX_HEALTH, 30);
  EXPECT_EQ(GameConfig::DELAY_TIME_PLAY_MUSIC, 0);  // shipped so
}

TEST_F(RemoteConfigTest, TheTwoPlayerModeHasASwitchOfTwoNames) {
  const auto isOn = [] {
    return RemoteConfig::GetRemoteInt(RemoteConfig::KeyText(RemoteKey::TWO_VESKER_MODE), 1);
  };
  for (const char* name : {"OTWOFK", "OTWOVK"}) {
    RemoteValues::Set(name, "0");
    EXPECT_EQ(isOn(), 0) << name;
    RemoteValues::Set(name, "");
    EXPECT_EQ(isOn(), 1) << name;
  }
}

TEST_F(RemoteConfigTest, ChristmasComesEachYear) {
  // The days lie on both sides of each end: the event runs from 1 December to 6 January, both
  // included, across the turn of the year.
  const std::pair<const char*, const char*> days[] = {{"2026-11-30", "0"}, {"2026-12-01", "1"},
                                                      {"2027-01-06", "1"}, {"2027-01-07", "0"},
                                                      {"2027-06-01", "0"}, {"2031-12-24", "1"}};
  for (const auto& [day, value] : days) {
    DateTime::SetNow(*DateTime::Parse(day));
    EXPECT_EQ(RemoteValues::Get("EVENT_XMAS"), value) << day;
  }
}

TEST_F(RemoteConfigTest, TheLastValuesHoldUntilNewOnesAreFetched) {
  RemoteValues::SetFetched(false);
  Preferences::SetText("MNBGEN", "20");
  int loads = 0;
  RemoteConfig* config = Make();
  config->onRemoteConfigLoad.Add([&] { ++loads; });
  Step(2);
  EXPECT_EQ(GameConfig::MAX_NUM_BOX_GEN, 20);
  // Falling back on saved values must not write the others, or defaults would later pass for
  // fetched values.
  EXPECT_FALSE(Preferences::Has("MAXHEL"));
  EXPECT_EQ(loads, 0);
  RemoteValues::Set("MNBGEN", "24");
  RemoteValues::SetFetched(true);
  Step(3);
  EXPECT_EQ(loads, 1);
  EXPECT_EQ(GameConfig::MAX_NUM_BOX_GEN, 24);
  // The fetched value replaces the saved one, ready for a start without a fetch.
  EXPECT_EQ(Preferences::GetText("MNBGEN"), "24");
}

TEST_F(RemoteConfigTest, OneObjectOverridesManyKeys) {
  RemoteValues::Set("MNBGEN", "20");
  RemoteValues::Set("MULTI_CONFIG", R"({"MNBGEN": 5})");
  EXPECT_EQ(RemoteConfig::GetRemoteInt("MNBGEN", 1), 5);
  // The store keeps the key's own value, not the 5 that overrides it, so the 20 is still there
  // when the object cannot be parsed.
  EXPECT_EQ(Preferences::GetText("MNBGEN"), "20");
  RemoteValues::Set("MULTI_CONFIG", "{ broken");
  EXPECT_EQ(RemoteConfig::GetRemoteInt("MNBGEN", 1), 20);
}

TEST_F(RemoteConfigTest, WhatIsMissingFallsBack) {
  Preferences::SetText("MNBGEN", "20");
  EXPECT_EQ(RemoteConfig::GetRemoteInt("MNBGEN", 1), 1);
  // Set again so that the second read does not depend on what the first one left in the store.
  Preferences::SetText("MNBGEN", "20");
  GameConfig::LOAD_LAST_REMOTE_CONFIG_FROM_MEMORY = 1;
  EXPECT_EQ(RemoteConfig::GetRemoteInt("MNBGEN", 1), 20);
  EXPECT_EQ(RemoteConfig::GetRemoteString("NOWHERE", "x"), "x");
}

TEST_F(RemoteConfigTest, LatencyGoesByTheDevice) {
  Device().model = "Quay 3";
  RemoteValues::Set("DLATENCYT", "10");
  RemoteValues::Set("ADJLATIMED", R"({"Roof 1": 30, "Quay 3": 40})");
  Make();
  // The entry for this model, 40, wins over the general 10.
  EXPECT_EQ(GameConfig::DEFAULT_LATENCY_TIME, 40);
  EXPECT_EQ(GameConfig::DEFAULT_LATENCY_BLUETOOTH_TIME, 400);
}

TEST_F(RemoteConfigTest, ThereIsOneOfIt) {
  RemoteConfig* first = Make();
  // A Ref turns false once its object is gone, so it can still be asked after the step that
  // removes the second one.
  const Ref<SceneObject> second = Make()->Object();
  Step();
  EXPECT_EQ(RemoteConfig::ins, first);
  EXPECT_FALSE(second);
}

}  // namespace
