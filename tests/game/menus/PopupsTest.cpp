/*
 * Covers the options of a song, the sale of boosts, the question before leaving, the choice of a
 * language and the scrolling of long titles. The option tests start in the list of free songs and
 * open the popup beside one title; what is chosen there reaches LevelController when the song
 * starts, and is read back from it. The remaining tests begin at home or in the hub, except the
 * one for titles, which builds its own window.
 */
#include "engine/app/Engine.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/widgets/TextScroller.h"
#include "game/menus/options/SongOptionPopup.h"
#include "game/menus/popups/LanguageSettingPopup.h"
#include "game/menus/songs/SelectMode.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/save/SaveStore.h"
#include "game/save/SettingController.h"
#include "tests/game/menus/MenuTest.h"

namespace {

using PopupsTest = MenuTest;

class SongOptionsTest : public MenuTest {
 protected:
  void SetUp() override {
    MenuTest::SetUp();
    // Set before the hub and the list are loaded, so that the rows are built with options in
    // force.
    GameConfig::CUSTOM_SONG_OPTION_ENABLE = 1;
    GoToHub();
    Tap("FreePlay");
    // Open looks for its button beside this title, so the title has to be there first.
    ASSERT_TRUE(Until([&] { return IsShown("Fresh Ice"); }));
    Step(30);
  }
  SongOptionPopup& Options() { return *SongOptionPopup::ins; }
  void Open() {
    UiFinder::ControlBeside("Options", "Fresh Ice")->Get<Button>()->Click();
    Step(30);
  }
};

}  // namespace

TEST_F(SongOptionsTest, ASongIsPlayedAsChosen) {
  Level().gameDifficultMode = DifficultyMode::hell;
  Open();
  Tap("Rival");
  Tap("Bot");
  Options().startTime->SetValue("10");
  // Not a number, and part of a first round of choices that Hide has to throw away. After
  // reopening, the player's side, the bot, the times and the mode must all be back at their
  // defaults.
  Options().endTime->SetValue("x");
  Options().selectMode->NextMode();
  Options().Hide();
  EXPECT_EQ(Level().gameDifficultMode, DifficultyMode::hell) << "that of the list";

  ads->available = {AdKind::Interstitial};  // it is too early for one, as without options
  ads->Load(AdKind::Interstitial);
  // Five seconds for the ad to load, so that its absence afterwards is due to the timing and not
  // to a missing ad.
  Step(300);
  Open();  // nothing of it is left
  Tap("Rival");
  Options().startTime->SetValue("10");
  Tap("Buttons/Play");
  ASSERT_TRUE(IsIn("Game"));
  EXPECT_TRUE(Level().isSwapCharacter);
  EXPECT_TRUE(Level().isCustomSong);
  EXPECT_FALSE(Level().isBotPlay);
  EXPECT_EQ(Level().startTimeCustom, 10);
  // No end was entered in this round, which gives 0.
  EXPECT_EQ(Level().endTimeCustom, 0);
  // The popup's own mode goes to the song, not the hell that was set for the list.
  EXPECT_EQ(Level().gameDifficultMode, DifficultyMode::normal);
}

TEST_F(SongOptionsTest, ASongBeginsThoughAnotherFingerLeavesThePage) {
  Open();
  // Both calls fall into the same frame: the song has been asked for when the change to the story
  // comes, and the song must win.
  Options().Play();
  Options().OpenStoryMode();
  EXPECT_TRUE(IsIn("Game"));
}

TEST_F(SongOptionsTest, ASongThatCantBeHadLeavesNothingBehind) {
  const SongPtr song = Level().GetSong("freshice");
  // Not in the build, the song has to be fetched first, and its address leads nowhere.
  song->isIncludeInBuild = false;
  song->songUrlCollection.songUrls[1].assetUrl = "https://nowhere.test/pack";
  Open();
  Tap("Bot");
  Options().selectMode->NextMode();
  Tap("Buttons/Play");
  ASSERT_TRUE(Until([] { return CommonPopup::ins()->container->IsActive(); }));
  EXPECT_FALSE(Level().isBotPlay) << "the next song is the player's";
  EXPECT_TRUE(AudioManager2::Instance()->IsPlayingBGM());
  Tap("OK");
  Step(60);
  Tap("Enter");  // at home
  ASSERT_TRUE(IsIn("ModeSelect5"));
  // NextMode had moved the popup to another mode; the failed start must not leave that in the
  // level.
  EXPECT_EQ(Level().gameDifficultMode, DifficultyMode::normal);
}

TEST_F(SongOptionsTest, AnAdOpensThemWhereTheyAreLocked) {
  // With 0 the options are locked: picking the rival swaps the play button for the one with an ad,
  // and going back to the player restores the free one.
  GameConfig::UNLOCK_CUSTOM_SONG_OPTION_DEFAULT = 0;
  Open();
  EXPECT_TRUE(Options().buttonPlay->IsActive());
  Tap("Rival");
  EXPECT_FALSE(Options().buttonPlay->IsActive());
  EXPECT_TRUE(Options().buttonPlayByAds->IsActive());
  Tap("Who/Player");
  EXPECT_TRUE(Options().buttonPlay->IsActive());
  // A stored 1 opens the options for this song, so the same choice no longer needs an ad.
  SaveStore::SetSongOption(GameMode::FreePlay, "freshice", 1);
  Tap("Rival");
  EXPECT_TRUE(Options().buttonPlay->IsActive());
}

TEST_F(SongOptionsTest, BoostsAreSoldAndUsedAtOnce) {
  SaveStore::SetCoins(50);
  Open();
  Tap("Boosts/Health");
  // Two presses raise the amount from one to three. At 20 coins each that is 60, more than the 50
  // there are, so the purchase is refused. Less makes it two, which costs 40 and leaves 10.
  for (int i = 0; i < 2; ++i) Tap("Coins/More");
  Tap("Coins/Buy");
  EXPECT_EQ(SaveStore::GetCoins(), 50) << "three cost 60";
  Tap("Coins/Less");
  Tap("Coins/Buy");
  EXPECT_EQ(SaveStore::GetCoins(), 10);
  EXPECT_EQ(SaveStore::GetBoostItemCount(BoostItemType::Health), 1) << "one of two is in use";
  EXPECT_TRUE(BoostEffectState::isHealthActive);
  EXPECT_FALSE(UiFinder::Control("Coins/Buy"));
}

// ---- Leaving, and languages --------------------------------------------------------------------------

TEST_F(PopupsTest, EscapeAsksBeforeTheGameEnds) {
  GoToHub();
  const auto press = [this] {
    Input::FeedKey("escape", true);
    Step();
    Input::FeedKey("escape", false);
    Step(30);
  };
  Tap("MoreCoins");
  press();
  Tap("No");
  EXPECT_FALSE(IsShown("Do you want to leave the game?")) << "nobody saw it open behind another question";
  press();
  // The second press must not close the question that the first one opened.
  press();
  EXPECT_TRUE(IsShown("Do you want to leave the game?"));
  Tap("Stay");
  EXPECT_FALSE(IsShown("Do you want to leave the game?"));
  EXPECT_FALSE(Engine::WantsToQuit());
  press();
  Tap("Leave");
  EXPECT_TRUE(Engine::WantsToQuit());
}

TEST_F(PopupsTest, ALanguageIsFoundByItsFlagOrItsName) {
  GoHome();
  ASSERT_TRUE(Until([] { return UiFinder::Control("SkipIntro"); })) << "a film, the first time";
  EXPECT_FALSE(IsShown("Tap to start"));
  Tap("SkipIntro");
  EXPECT_TRUE(IsShown("Tap to start"));
  Tap("Languages/Current");
  Step(30);
  const auto* flags = Scenes::FindFirst<LanguageSettingPopupSmall>(false);
  // The first flag is the German one, as the text checked below shows.
  flags->container->GetAllInChildren<Button>()[0]->Click();
  EXPECT_FALSE(IsShown("Tap to start"));
  EXPECT_TRUE(IsShown("Tippen"));

  GoToHub();
  Tap("Settings");
  Tap("Content/Language");
  Step(30);
  EXPECT_TRUE(IsShown("Tiếng Việt"));
  // German is already set by its flag; here it is picked by name from the list in the settings.
  Tap("Deutsch");
  EXPECT_EQ(SettingController::CurrentLanguageCode(), "de");
  Tap("Frame/Close");
  EXPECT_TRUE(IsShown("Einstellungen"));
}

// ---- Long titles -------------------------------------------------------------------------------------

TEST_F(PopupsTest, OnlyATextThatIsTooLongRunsThroughItsWindow) {
  SceneObject* window = SceneObject::Make("Window");
  UiRect::Of(*window).SetSize({300, 60});
  SceneObject* object = SceneObject::Make("Label", window);
  // The label is as wide as its window, 300, so a text wider than that has to run.
  UiRect::Of(*object).Fill();
  auto* label = object->Add<Text>();
  auto* scroller = object->Add<TextScroller>();
  scroller->auToStart = scroller->moveRight = false;
  const auto moved = [&](const std::string& text) {
    scroller->ShowText(text);
    Step(30);
    return UiRect::Of(*object).AnchoredPosition().x;
  };
  EXPECT_EQ(moved("Short"), 0);
  // The position after half a second serves as the start for the next measurement.
  const float at = moved("A title that is far too long for its card");
  Step(30);
  // Another 30 steps are half a second, so 100 to the left is a speed of 200 a second; 5 allows
  // for the length of a step.
  EXPECT_NEAR(UiRect::Of(*object).AnchoredPosition().x, at - 100, 5);
  EXPECT_EQ(moved("Short"), 0);
  scroller->numberTextDupplicate = 3;
  scroller->OnTextChange();
  // Ten seconds in which the text must stay at three copies joined by spaces.
  Step(600);
  EXPECT_EQ(label->text, "Short Short Short");
}
