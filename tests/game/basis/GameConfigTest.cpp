/*
 * Checks how a version text becomes a number and how a settings file in the assets folder replaces
 * built-in values.
 */
#include "game/basis/GameConfig.h"

#include <filesystem>

#include "engine/storage/Files.h"
#include "tests/game/GameTest.h"

using GameConfigTest = GameTest;

TEST_F(GameConfigTest, VersionsAreNumbersToo) {
  // The parts weigh 100, 10 and 1, and a part above 9 carries over: 1.2.10 gives 100 + 20 + 10 =
  // 130.
  const std::pair<const char*, int> cases[] = {{"6.0.0", 600}, {"1.2.10", 130}};
  for (const auto& [text, number] : cases) {
    GameConfig::GAME_VERSION_STR = text;
    EXPECT_EQ(GameConfig::GAME_VERSION_INT(), number);
  }
}

TEST_F(GameConfigTest, ADeploymentSetsItsOwnLinksAndKeys) {
  GameConfig::LoadSettings();  // those that ship
  EXPECT_TRUE(log.Lines().empty());

  options.assets = testing::TempDir() + "deployment";
  Files::Write(options.assets + "/settings/game.json",
               R"({"GUIDE_USE_VPN_URL": "https://a.b", "LIST_KEYS": ["k1"], "NOWHERE": 1})");
  Engine::Stop();
  // The engine receives its assets folder on start, hence the restart.
  Engine::Start(options);
  GameConfig::LoadSettings();
  EXPECT_EQ(GameConfig::GUIDE_USE_VPN_URL, "https://a.b");
  EXPECT_EQ(GameConfig::LIST_KEYS, std::vector<std::string>{"k1"});
  // An unknown key is logged and doesn't keep the others from being set.
  EXPECT_TRUE(log.Has("NOWHERE can't be set"));
  std::filesystem::remove_all(options.assets);
}
