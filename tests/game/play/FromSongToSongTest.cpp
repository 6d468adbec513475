// Whatever was played before, a song begins as in a game that was just started.

#include <sstream>

#include "engine/net/Http.h"
#include "engine/ui/InputField.h"
#include "game/basis/GameConfig.h"
#include "game/hud/GameUI.h"
#include "game/menus/options/SongOptionPopup.h"
#include "game/menus/songs/SelectMode.h"
#include "game/menus/songs/SongUI.h"
#include "game/play/song/GameController.h"
#include "tests/engine/net/LocalServer.h"
#include "tests/game/menus/MenuTest.h"

namespace {

// Enters songs by four ways from the hub and compares the state in which they begin.
// LevelController outlives the single song, so whatever one way sets there could reach the next.
// Each way is a method without arguments, which lets BeginAndLeave take it as a pointer and lets
// the test go through them in different orders.
class FromSongToSongTest : public MenuTest {
 public:
  void SetUp() override {
    MenuTest::SetUp();
    GameConfig::NUMBER_ADS_TO_UNLOCK_SONG = 0;
    GoToHub();
  }
  static ModeSelectController& Hub() { return *ModeSelectController::ins; }

  // Sets as much as the popup allows, such as the other singer, the bot, another mode and a
  // stretch from 10 to 20, so that there is plenty to be left behind.
  void PlayWithAllOptions() {
    Hub().OnClickFreePlay();
    Step(5);
    SongOptionPopup& options = *SongOptionPopup::ins;
    options.Show(Level().GetSong("freshice"), Level().gameMode);
    options.OnSelectCharacter2();
    options.OnSelectNoteUp();
    options.OnSelectBotPlay();
    options.selectMode->NextMode();
    options.startTime->SetValue("10");
    options.endTime->SetValue("20");
    options.Play();
  }
  void PlayStory() {
    Hub().OnClickStoryMode();
    Hub().OnClickStartStoryMode();
  }
  void PlayOtherSide() {
    Hub().OnClickCharacterTestV2Mode();
    Step(5);
    Scenes::FindFirst<SongUI>()->Play();
  }
  void PlayEvent() {
    Hub().OnCloseSubScreen();
    Hub().OpenSubScreen("");
    Step(20);
    Tap("Event");
    ASSERT_TRUE(IsIn("EventRegular"));
    Tap("Next");
  }

  // Plays by one way, writes down how the song begins and returns to the hub. The text is empty if
  // the song hasn't begun in time, and then the hub isn't reached either.
  std::string BeginAndLeave(void (FromSongToSongTest::*play)()) {
    (this->*play)();
    const Ref<GameController>& game = GameController::THIS;
    const bool hasBegun = Until([&] { return game && game->isLoadDone; });
    EXPECT_TRUE(hasBegun);
    if (!hasBegun) return "";
    const LevelController& level = Level();
    std::ostringstream state;
    state << NameOf(level.gameMode) << " " << NameOf(level.gameDifficultMode) << " event:" << level.eventId
          << " try:" << level.isTryWeek << " rival:" << level.isSwapCharacter << " bot:" << level.isBotPlay
          << " from:" << level.startTimeCustom << " to:" << level.endTimeCustom
          << " custom:" << level.isCustomSong << " revivals:" << level.numRevival
          << " score:" << level.currentScore << "," << level.weekScore << " songs:" << level.listSong.size()
          << " speed:" << game->clock.boxSpeed << " health:" << game->run.health.currentHealth;
    // The score and the revival are added after the state was written down, as traces that the
    // next song must not show.
    level.ins->AddScore(100, true);
    ++level.ins->numRevival;
    game->gameUI->OnPauseScreenExitButtonClick();
    EXPECT_TRUE(Until([&] { return !game; }));
    Step(20);
    // An event's song leads back to the event's screen, one step short of the hub.
    if (Scenes::ActiveName() == "EventRegular") Tap("Back");
    EXPECT_TRUE(IsIn("ModeSelect5"));
    Step(20);
    return state.str();
  }
};

}  // namespace

TEST_F(FromSongToSongTest, NothingIsLeftOfTheOneBefore) {
  using Test = FromSongToSongTest;
  const auto ways = {&Test::PlayWithAllOptions, &Test::PlayStory, &Test::PlayOtherSide, &Test::PlayEvent};
  std::vector<std::string> fresh;
  for (const auto way : ways) {
    fresh.push_back(BeginAndLeave(way));
    // A fixture set up anew stands for a game just started, so each entry of fresh is free of the
    // ways before it.
    TearDown();
    SetUp();
  }
  for (size_t shift = 1; shift < ways.size(); ++shift)
    for (size_t i = 0; i < ways.size(); ++i) {
      // With four ways, a shift of 1 gives 0 1 2 3, a shift of 2 gives 0 2 0 2 and a shift of 3
      // gives 0 3 2 1. The game isn't set up anew between them, so each way follows different
      // ones.
      const size_t next = i * shift % ways.size();
      EXPECT_EQ(BeginAndLeave(ways.begin()[next]), fresh[next]);
    }
}

TEST_F(FromSongToSongTest, WhoeverDoesNotWaitForTheNextOneIsHome) {
  const LocalServer server([](const std::string&) { return std::string(LocalServer::kThenNothing); });
  Http::UseNetwork();
  PlayStory();
  ASSERT_TRUE(Until([] { return GameController::THIS && GameController::THIS->isLoadDone; }));
  const SongPtr next = Level().GetNextSong();
  // Not being in the build, the next song has to be fetched, and its server accepts the request
  // without an answer. The wait would last, so Cancel has to be offered and lead home.
  next->isIncludeInBuild = false;
  next->songUrlCollection.songUrls[1].assetUrl = server.url + "/next";
  GameController::THIS->SkipTutorial();
  ASSERT_TRUE(Until([] { return UiFinder::Control("Cancel"); }));
  Tap("Cancel");
  EXPECT_TRUE(IsIn("ModeSelect5"));
}
