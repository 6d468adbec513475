/*
 * Shows the result scene of a duel with made-up scores and reads its texts, faces and buttons.
 * Finish decides a round, puts it where the scene finds it, starts the two-player mode and loads
 * the scene, so each case begins with a fresh result. One test goes through both winners and a
 * draw, the other pays with ads for another play until the song is unlocked.
 */
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/play/rules/TwoPlayerRound.h"
#include "game/save/SaveStore.h"
#include "tests/game/menus/MenuTest.h"

namespace {

class TwoPlayersResultTest : public MenuTest {
 protected:
  void Finish(int first, int second) {
    auto round =
        std::make_shared<TwoPlayerRound>(TwoPlayerRound{{2, 10, 10, nullptr, 1}, {1, 10, 10, nullptr, 1}});
    round->firstPlayer.score = first;
    round->secondPlayer.score = second;
    // The result is decided before the round is handed over, and that happens before the scene
    // loads, which shows the round it finds.
    round->DecideResult();
    DataTransaction::Instance()->twoVeskerGamePlay = round;
    GoHome();
    Level().StartGame(GameMode::TwoVesker, "freshice");
    Scenes::Load("TwoVeskerGameResult");
    Step(30, 0.1f);
  }
  // If it is shown.
  SceneObject* Part(const std::string& path) { return Scenes::Find("Canvas/Result/" + path); }
};

TEST_F(TwoPlayersResultTest, TellsWhoWonAndWhy) {
  const struct {
    int first, second;
    const char* result;
    bool hasFirstLost, hasSecondLost;
  } cases[] = {
      {30, 20, "WIN: P2", false, true}, {20, 30, "WIN: P1", true, false}, {20, 20, "DRAW", false, false}};
  for (const auto& [first, second, result, hasFirstLost, hasSecondLost] : cases) {
    Finish(first, second);
    EXPECT_EQ(Part("Title")->Get<Text>()->text, result);
    // Only the loser's face is tinted. Whatever differs from the default colour counts as a tint,
    // and a draw leaves both faces alone.
    EXPECT_EQ(Part("Players/First/Face")->Get<Image>()->color != Color(), hasFirstLost) << result;
    EXPECT_EQ(Part("Players/Second/Face")->Get<Image>()->color != Color(), hasSecondLost) << result;
    EXPECT_TRUE(
        Part("Players/First/Lines")->Get<Text>()->text.starts_with("Score: " + std::to_string(first)));
    EXPECT_TRUE(Part("Buttons"));
  }
}

TEST_F(TwoPlayersResultTest, AnAdBuysOneMorePlayAndEnoughOfThemTheSong) {
  ads->available = {AdKind::Rewarded};
  GameConfig::NUMBER_ADS_TO_UNLOCK_SONG = 2;
  // With a price of two, the first ad buys a single play and leaves the song locked. The second
  // unlocks it, and Replay is there with the next result.
  for (const int watched : {1, 2}) {
    Finish(1, 0);
    EXPECT_FALSE(Part("Buttons/Replay")) << "it is not theirs";
    Part("Buttons/ReplayForAd")->Get<Button>()->Click();
    Step(3);
    ads->Close(true);
    Step(3);
    EXPECT_EQ(SaveStore::GetSongAdsWatched(GameMode::TwoVesker, "freshice"), watched);
    EXPECT_EQ(SaveStore::IsSongUnlocked(GameMode::TwoVesker, *Level().GetCurrentSong()), watched == 2);
    Step(20, 0.1f);
    EXPECT_EQ(Scenes::ActiveName(), "GameTwoVesker");
  }
  Finish(1, 0);
  EXPECT_TRUE(Part("Buttons/Replay"));
}

}  // namespace
