/*
 * Plays the leaderboard screens as a player would, by taps and by the text on screen, against a
 * fake backend that holds the posted scores. Play stands for one person on one device: it
 * registers them with the backend, saves their bests, goes to the hub and posts their points. The
 * tests then open the story, song or points board from there and wait frame by frame for the
 * replies. Since the backend outlives each call of Play, a second player finds what the first one
 * left there.
 */
#include "engine/ui/ScrollList.h"
#include "engine/ui/Text.h"
#include "game/boards/GameModeLeaderboard.h"
#include "game/boards/PlayerPPRankingController.h"
#include "game/boards/SongLeaderboardController.h"
#include "game/online/PlayCounts.h"
#include "game/online/services/LeaderboardServiceClient.h"
#include "game/save/PlayerStorage.h"
#include "tests/game/menus/MenuTest.h"
#include "tests/game/online/FakeBackend.h"

namespace {

using Fault = FakeBackend::Fault;

class BoardsTest : public MenuTest {
 protected:
  void TearDown() override {
    MenuTest::TearDown();
    GameConfig::Reset();
  }

  // Somebody with a name, a run of the story, a best in Fresh Ice, and as many points for it.
  void Play(const std::string& name, int score) {
    // The name's hash serves as the id, so playing again under the same name means the same id.
    server.Play(options, std::to_string(std::hash<std::string>()(name)));
    PlayerStorage::SetPlayerName(name);
    // The story gets ten times the song's score, so the text tells the boards apart: 700 shows as
    // 7,000 in the story and as 700 in Fresh Ice.
    SaveStore::TrySetHighScore(GameMode::StoryMode, "mode-story", score * 10);
    SaveStore::TrySetHighScore(GameMode::FreePlay, "freshice", score);
    PlayerPPStore::UpdateTopList("freshice", score);
    GoToHub();
    // Twice the score is given as the most that could be had, hence the 50.00% looked for later
    // (700 of 1400). Hard and 1.5 come back in the row as "HARD - Speed: x1.5".
    LeaderboardServiceClient::PostPlayerPP({"freshice", score, score * 2, DifficultyMode::hard, 1.5f}, {});
    LeaderboardServiceClient::PostTotalPP(PostTotalPPRequest(score));
  }

  bool WaitFor(const std::function<bool()>& test) {
    return FakeBackend::Await([this] { Step(); }, test);
  }
  bool Appears(const std::string& text) {
    return WaitFor([&] { return IsShown(text); });
  }
  void OpenStoryBoard() {
    Tap("Story");
    Tap("Champions");
  }
  static void OpenSongBoard() { SongLeaderboardController::Open(Level().GetSong("freshice")); }
  // Asks about this very score, not about whether the song was ever posted.
  static bool IsPosted(int score) {
    return SaveStore::IsHighScorePosted(GameMode::FreePlay, "freshice", score);
  }

  FakeBackend server;
};

TEST_F(BoardsTest, PlayersMeetOnEachOfThem) {
  // The name carries a size tag, a line break and a character that turns the writing direction.
  // The board has to drop the last two and show the tag as plain letters.
  Play("Ngọc <size=900>\n\u202eさくら", 700);
  OpenStoryBoard();
  EXPECT_TRUE(Appears("7,000"));
  OpenSongBoard();
  // Opening the song's board is what posts the score. The wait matters, as the next player must
  // find 700 there.
  EXPECT_TRUE(WaitFor([] { return IsPosted(700); }));

  Play("Fennel", 500);
  OpenStoryBoard();
  EXPECT_TRUE(Appears("5,000")) << "the own run goes there by itself";
  EXPECT_TRUE(IsShown("7,000"));
  EXPECT_TRUE(IsShown("Ngọc <size=900>さくら")) << "a name is one line, and no markup";
  Tap("Back");
  OpenSongBoard();
  EXPECT_TRUE(Appears("700"));
  EXPECT_TRUE(IsShown("Fennel"));
  Tap("Back");

  Tap("Back");
  Tap("Ranking");
  ASSERT_TRUE(Appears("700 pp"));
  EXPECT_TRUE(IsShown("500 pp"));
  Tap("First/Leader");
  EXPECT_TRUE(Appears("HARD - Speed: x1.5"));
  EXPECT_TRUE(IsShown("50.00%"));
  Step(30);  // the songs come in
  // The jump to the song also has to close the ranking, which the last check looks for.
  Tap("SongRow(Clone)/Body");
  EXPECT_TRUE(Appears("Free play")) << "where the song is";
  EXPECT_FALSE(Scenes::FindFirst<PlayerPPRankingController>());
}

TEST_F(BoardsTest, WideNamesAreCutToTheirRoom) {
  Play(std::string(20, 'W'), 700);
  OpenStoryBoard();
  ASSERT_TRUE(Appears("7,000"));
  // At least eight letters must be left, so cutting the name down to nothing would not pass as
  // fitting.
  Text& name = *Scenes::FindFirst<LeaderboardItemController>()->txtPlayerName;
  EXPECT_TRUE(name.text.starts_with("WWWWWWWW"));
  EXPECT_LE(name.Layout().size.x, UiRect::Of(*name.Object()).Size().x);
}

TEST_F(BoardsTest, WithoutAServerTheyShowWhatThisDeviceKnows) {
  Play("Fennel", 500);
  // Emptied only after Play, so the bests are already saved on the device.
  Backend().host = "";
  const std::string why = "Boards need a server";
  OpenStoryBoard();
  EXPECT_TRUE(IsShown("5,000") && IsShown(why));
  Tap("Back");
  OpenSongBoard();
  Step();
  EXPECT_TRUE(IsShown("500") && IsShown(why));
  Tap("Back");
  Tap("Back");
  Tap("Ranking");
  EXPECT_TRUE(IsShown("500 pp") && IsShown(why));
  Tap("PointsRow(Clone)/Body");
  EXPECT_TRUE(IsShown("Fresh Ice") && IsShown("500pp/500pp"));
}

TEST_F(BoardsTest, WhatGoesWrongIsToldAndNothingCountsAsPosted) {
  Play("Fennel", 500);
  // Keeps the silent server from holding up the test for the usual wait.
  Backend().patience = 0.3f;
  const std::string message = "Could not load the leaderboard";
  for (const Fault fault :
       {Fault::WrongReply, Fault::Silence, Fault::CutConnection, Fault::ServerError, Fault::ShortLength}) {
    server.Set(fault);
    OpenSongBoard();
    EXPECT_TRUE(Appears(message)) << int(fault);
    EXPECT_FALSE(IsPosted(500)) << int(fault);
    Tap("Back");
    // Without this the next round would find the old message and pass whatever its own fault did.
    Step(300);  // the message goes
  }
  // The last fault of the loop, ShortLength, is still set here.
  Tap("Ranking");
  EXPECT_TRUE(Appears(message));
  EXPECT_FALSE(UiFinder::Control("First/Leader")) << "nobody knows who leads";
  server.Set(Fault::Refusal);
  bool isRefused = false;
  GameModeLeaderboard& board = *GameModeLeaderboard::Of(GameMode::StoryMode);
  // The last argument is called on failure. 5000 is the story best that Play saved, 500 times ten.
  board.PostScore(5000, {}, [&] { isRefused = true; });
  EXPECT_TRUE(WaitFor([&] { return isRefused; }));
  EXPECT_FALSE(board.HasPostedScore(5000));
}

TEST_F(BoardsTest, ASongListThatFailedIsAskedForAgain) {
  Play("Heron", 700);
  Tap("Ranking");
  // Waits until Heron's points have reached the server, so that Heron leads when Fennel comes.
  ASSERT_TRUE(Appears("700 pp"));
  Play("Fennel", 500);
  Tap("Ranking");
  ASSERT_TRUE(Appears("700 pp"));
  // Set after the ranking has loaded, so only the leader's list of songs fails.
  server.Set(Fault::ServerError);
  Tap("First/Leader");
  EXPECT_TRUE(Appears("Could not load"));
  EXPECT_FALSE(IsShown("No songs"));
  Tap("Songs/SafeArea/TopBar/Back");
  server.Set(Fault::None);
  Tap("First/Leader");
  EXPECT_TRUE(Appears("Fresh Ice"));
}

TEST_F(BoardsTest, TheOwnRowIsNeverLost) {
  Play("Fennel", 500);
  // The rivals score 1000 to 1059, which puts the own 500 last, in row 61.
  for (int i = 0; i < 60; ++i)
    server.AddPlayer("org.tunefray.game_FreePlay_freshice", "id" + std::to_string(i) + "_Rival_", 1000 + i);
  OpenSongBoard();
  ASSERT_TRUE(Appears("1,059"));
  const auto* board = Scenes::FindFirst<SongLeaderboardController>();
  EXPECT_EQ(board->scroller->RowCount(), 61);
  // The separate own item stands in for the row while that is out of sight, and a tap on it
  // scrolls there.
  ASSERT_TRUE(board->myPlayerItem->IsActive());
  Step(30);  // the board comes in
  Tap("Own/Body");
  Step(40);
  EXPECT_FALSE(board->myPlayerItem->IsActive()) << "it is in sight";
  // Rows count from zero, so 60 is the last of the 61.
  EXPECT_EQ(board->scroller->LastVisibleRow(), 60);

  for (int i = 0; i < 60; ++i)
    server.AddPlayer("org.tunefray.game_pp10", "id" + std::to_string(i) + "_Rival_", 1000 + i);
  Tap("Back");
  PlayerStorage::SetPlayerName("Anonymous");  // as after a backup
  Tap("Ranking");
  Tap("Close");
  ASSERT_TRUE(Appears("1,059 pp"));
  Step(30);
  EXPECT_FALSE(Scenes::FindFirst<PlayerPPRankingController>()->myPlayerItem->IsActive())
      << "a button for the name stands there";
}

}  // namespace
