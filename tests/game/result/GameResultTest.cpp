/*
 * Puts a finished song behind the result scene of a small catalogue and checks what the scene then
 * pays, shows and leads to. Finish builds that state and loads the scene, Press clicks its
 * buttons, Step lets time pass, and the outcome is read from level, SaveStore and the loaded
 * scene. These are shared with the game code, as are DataTransaction and GameConfig, so the order
 * of calls counts: prices, unlocks and week relations are set before Finish, and options that must
 * be kept or dropped on the way to another song are set before the press.
 */
#include "engine/assets/Resources.h"
#include "engine/platform/Window.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiRect.h"
#include "game/achievements/screens/AchievementNotification.h"
#include "game/ads/AdsManager.h"
#include "game/boards/SongPPRankingController.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/EnterGame.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/widgets/LinePathUI.h"
#include "game/menus/songs/SongUI.h"
#include "game/menus/weeks/WeekProgressionItem.h"
#include "game/menus/weeks/WeekProgressionUI.h"
#include "game/result/GameResultSceneController.h"
#include "game/result/VeskGameResult.h"
#include "game/rewards/CoinRewardInfo.h"
#include "game/rewards/ResultRules.h"
#include "game/rewards/RewardSystem.h"
#include "game/rewards/WeekClear.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/rewards/boosts/BoostOffer.h"
#include "game/save/SaveStore.h"
#include "game/save/SettingController.h"
#include "tests/game/catalogue/LevelTest.h"

namespace {

class GameResultTest : public LevelTest {
 protected:
  // Leaves the game as it is after a song. The outcome is set after InitDataForTestCase, so that
  // the one asked for stands. The score of 1200 turns up again in the week panel.
  void Finish(GameMode mode, const std::string& song, bool isWin, bool hasFeats = false) {
    GameConfig::IS_REWARD_ACHIEVEMENT_ENABLED = hasFeats;  // else there is only what the song earns
    level->StartGame(mode, song);
    // Taken from the song itself, so that a test names just the song and the week fits it.
    level->currentWeek = level->GetCurrentSong()->week;
    level->AddScore(1200, false);
    DataTransaction& result = *DataTransaction::Instance();
    result.InitDataForTestCase();
    result.gameResult = isWin ? GameResultType::WIN : GameResultType::LOSE;
    // The week is paid before the scene is there, so neither the coins nor the unlocks depend on a
    // button.
    RewardClearedWeek();
    Scenes::Load("GameResult");
    // Ten steps of 0.1 give the scene one second to come up before its controller is fetched.
    Step(10, 0.1f);
    scene = GameResultSceneController::ins.Get();
  }
  // The path starts below Canvas/Screen. A missing or hidden button is a failure, as a player
  // couldn't press it either. ASSERT_TRUE leaves this helper alone; the test that called it goes
  // on.
  void Press(const std::string& button) {
    SceneObject* object = Scenes::Find("Canvas/Screen/" + button);
    ASSERT_TRUE(object && object->IsActive()) << button;
    object->Get<Button>()->Click();
  }
  // Makes the given kind of ad the one on offer. The reference is taken before the move, because
  // AdNetwork owns the object afterwards, and the network is in place before AdsManager starts.
  // The test closes the ads by hand through the reference.
  static ScriptedAds& UseAds(AdKind kind) {
    auto network = std::make_unique<ScriptedAds>();
    ScriptedAds& ads = *network;
    ads.available = {kind};
    AdNetwork::Use(std::move(network));
    SceneObject::Make("ads")->Add<AdsManager>()->Init();
    return ads;
  }

  // Null until Finish has run; another Finish replaces it, along with the scene it belongs to.
  GameResultSceneController* scene = nullptr;
};

}  // namespace

// The second press comes while the first is still being carried out. If it counted as well, the
// song would be b1, two places after a1. The options set for a1 have to be gone when a2 begins,
// the borrowed difficulty included.
TEST_F(GameResultTest, TheNextSongFollowsOnce) {
  Finish(GameMode::FreePlay, "a1", true);
  level->isSwapCharacter = true;
  level->startTimeCustom = 20;
  level->BorrowDifficulty(DifficultyMode::hell);
  Press("Result/Buttons/Next");
  Press("Result/Buttons/Next");
  Step(10, 0.1f);
  EXPECT_EQ(level->GetCurrentSong()->id, "a2");
  EXPECT_FALSE(level->isSwapCharacter) << "the rival's part was chosen for one song";
  EXPECT_EQ(level->startTimeCustom, 0);
  EXPECT_EQ(level->gameDifficultMode, DifficultyMode::normal);
}

// Asks RequestNextSong directly, without a result scene. In landscape it is enough that the song
// has the note-up mode; upright the mode must be unlocked as well, and isFreePlayOnly overrules
// even that. What isn't open falls back to the plain mode of the same orientation.
TEST_F(GameResultTest, TheNextSongRisesOnlyWhereThatWayIsOpenOrTheStageIsWide) {
  const SongPtr next = catalogue->listSong[1];
  level->SetGameMode(GameMode::FreePlayNoteUpLandscape);
  EXPECT_EQ(RequestNextSong(next).mode, GameMode::FreePlayNoteUpLandscape);
  next->hasNoteUpMode = false;
  EXPECT_EQ(RequestNextSong(next).mode, GameMode::FreePlayLandscape);
  next->hasNoteUpMode = true;
  level->SetGameMode(GameMode::FreePlayNoteUp);
  EXPECT_EQ(RequestNextSong(next).mode, GameMode::FreePlay);
  // The unlock is stored under FreePlay, the plain mode, though it is FreePlayNoteUp that it
  // opens.
  next->SetNoteUpUnlocked(GameMode::FreePlay);
  EXPECT_EQ(RequestNextSong(next).mode, GameMode::FreePlayNoteUp);
  next->isFreePlayOnly = true;
  EXPECT_EQ(RequestNextSong(next).mode, GameMode::FreePlay);
}

// A start that fails must not leave the buttons dead: the scene stays, and Home is still obeyed
// two seconds later.
TEST_F(GameResultTest, ASongThatCannotBePlayedLeavesTheWayHomeOpen) {
  Finish(GameMode::TilesHopFreePlay, "a1", true);  // there is no scene for it
  Press("Result/Buttons/Next");
  Step(20, 0.1f);
  ASSERT_EQ(Scenes::ActiveName(), "GameResult");
  Press("Result/Buttons/Home");
  Step(20, 0.1f);
  EXPECT_EQ(Scenes::ActiveName(), SceneController::SCENE_MODE_SELECT());
}

// The song after a2 is b1, which is made impossible to load. A successful change would have put
// FreePlay in place of FreePlayNoteUp, since b1's note-up mode isn't unlocked, and would have
// dropped the borrowed difficulty. After the failure both must be as they were for a2, or a replay
// would differ from the song just played.
TEST_F(GameResultTest, ASongThatCannotBeFetchedLeavesTheOneBeforeAsItWas) {
  for (const SongPtr& song : catalogue->listSong) song->hasNoteUpMode = song->id != "a1";
  const SongPtr next = catalogue->listSong[2];
  // Not in the build, the song has to be fetched, and the address below leads nowhere.
  next->isIncludeInBuild = false;
  next->songUrlCollection.songUrls[0].assetUrl = "https://nowhere.test/b1";
  Finish(GameMode::FreePlayNoteUp, "a2", true);
  level->BorrowDifficulty(DifficultyMode::hell);
  Press("Result/Buttons/Next");
  Step(20, 0.1f);
  ASSERT_EQ(Scenes::ActiveName(), "GameResult");
  EXPECT_EQ(level->gameMode, GameMode::FreePlayNoteUp) << "its notes rose, and do so again";
  EXPECT_EQ(level->gameDifficultMode, DifficultyMode::hell);
  EXPECT_EQ(level->GetCurrentSong()->id, "a2");
}

// c1 ends the catalogue, so Next has no song to go to and must not start over at a1.
TEST_F(GameResultTest, AfterTheLastSongComesTheMenu) {
  Finish(GameMode::FreePlay, "c1", true);
  Press("Result/Buttons/Next");
  Step(10, 0.1f);
  EXPECT_EQ(Scenes::ActiveName(), SceneController::SCENE_MODE_SELECT());
}

TEST_F(GameResultTest, ASongOfTheRankingIsInTheMenuBehindAnAd) {
  ScriptedAds& ads = UseAds(AdKind::Interstitial);
  Finish(GameMode::FreePlay, "a1", true);
  Step(50, 0.1f);  // no ad comes right at the start
  // The row finds its song through playerId, which holds a song id here.
  LeaderboardSongPP song;
  song.playerId = "a2";
  auto* row = Instantiate(Resources::Load<SongPPRankingItemUI>("Prefabs/Boards/SongRow"));
  row->SetInfo(song, 0, 100);
  row->OnClick();
  // The ad is open at this point, so the scene must not have changed yet. Closing the ad is what
  // lets the menu load.
  Step(3);
  ASSERT_EQ(Scenes::ActiveName(), "GameResult");
  ads.Close();
  Step(3);
  EXPECT_EQ(Scenes::ActiveName(), SceneController::SCENE_MODE_SELECT());
}

// After a loss, Replay prepares the next scene but holds it back until the offer is answered. The
// second press must not disturb this.
TEST_F(GameResultTest, BeforeAnotherTryComesAnOffer) {
  Finish(GameMode::FreePlay, "a1", false);
  // GhostTap and LuckyStar were used last, yet it is Health, with two in stock, that UseOwn spends
  // here: 2 - 1 = 1.
  BoostEffectState::usedInLastSong = {BoostItemType::GhostTap, BoostItemType::LuckyStar};
  SaveStore::SetBoostItemCount(BoostItemType::Health, 2);
  Press("Result/Buttons/Replay");
  Press("Result/Buttons/Replay");
  Step(10, 0.1f);
  ASSERT_TRUE(scene->itemBoostUseAutoPopup->IsActive());
  // Kept in a variable, so that the check after UseOwn looks at the very load that was held back.
  const auto next = scene->nextSceneLoad;
  EXPECT_FALSE(next->allowed);
  scene->itemBoostUseAutoPopup->Get<BoostOffer>()->UseOwn();
  EXPECT_TRUE(next->allowed);
  EXPECT_TRUE(BoostEffectState::isHealthActive);
  EXPECT_EQ(SaveStore::GetBoostItemCount(BoostItemType::Health), 1);
}

// The counterpart to the offer after a loss: here nothing has to be answered, and within a second
// the same song is running.
TEST_F(GameResultTest, AWonSongStartsAnewAtOnce) {
  Finish(GameMode::FreePlay, "a2", true);
  Press("Result/Buttons/Replay");
  Step(10, 0.1f);
  EXPECT_EQ(Scenes::ActiveName(), "Game");
  EXPECT_EQ(level->GetCurrentSong()->id, "a2");
}

// a2 is the end of week a, so Finish pays the bonus and opens b before any press. The coins are
// compared again at the end, since walking through the week panel must not pay a second time.
TEST_F(GameResultTest, AClearedWeekPaysOnceAndOpensTheNext) {
  const int before = SaveStore::GetCoins();
  Finish(GameMode::StoryMode, "a2", true);
  const int bonus = level->GetCoinBonusWhenClearWeek();
  EXPECT_EQ(SaveStore::GetCoins(), before + bonus);  // whatever the player does now
  EXPECT_TRUE(SaveStore::IsWeekComplete(GameMode::StoryMode, "a"));
  EXPECT_TRUE(SaveStore::IsWeekUnlocked(GameMode::StoryMode, "b"));
  Press("Result/Buttons/Next");
  // Half a second in, b is open in the save but its lock is still fully drawn. After five seconds
  // in all it has faded. The picture lags behind the data on purpose, so don't read the lock to
  // learn whether a week is open.
  Step(5, 0.1f);
  const Ref<Image> lock = WeekProgressionUI::ins->weekItems[1]->lockIcon;
  EXPECT_EQ(lock->color.a, 1) << "it opens before the player's eyes";
  Step(45, 0.1f);
  EXPECT_EQ(lock->color.a, 0);
  // The 1200 points from Finish are the high score too, as nothing was saved for this week before.
  EXPECT_EQ(Scenes::Find("Canvas/Screen/WeekClear/Body/Lines")->Get<Text>()->Plain(),
            "SINGER A - NORMAL\nScore: 1,200 - High score: 1,200");
  EXPECT_EQ(Scenes::Find("Canvas/Screen/WeekClear/Body/Next/NewWeek/Songs")->Get<Text>()->Plain(),
            "SINGER B\nSong b1 - Song b2");
  Press("WeekClear/Buttons/Next");
  // Home comes after Next has settled on b1 and must not undo that choice.
  Press("WeekClear/Buttons/Home");
  Step(10, 0.1f);
  EXPECT_EQ(SaveStore::GetCoins(), before + bonus);
  EXPECT_EQ(level->GetCurrentSong()->id, "b1");
}

// With the event on, WeekClearXmas takes the place of the plain panel. It holds an object called
// WeekClear with the buttons inside, so the path gets one step longer, and no WeekClear may stand
// directly under Screen.
TEST_F(GameResultTest, AroundChristmasAWeekEndsInSnow) {
  GameConfig::EVENT_XMAS = 1;
  Finish(GameMode::StoryMode, "b2", true);
  Press("Result/Buttons/Next");
  Step();
  EXPECT_FALSE(Scenes::Find("Canvas/Screen/WeekClear"));
  Press("WeekClearXmas/WeekClear/Buttons/Next");
  Step(10, 0.1f);
  EXPECT_EQ(level->GetCurrentSong()->id, "c1");
}

// The bonus belongs to a run, not to a call. After ReplaySong another RewardClearedWeek pays
// nothing and sets weekCoinBonus to 0, while the second Finish starts a new run and pays again,
// which makes 2 * bonus.
TEST_F(GameResultTest, AWeekPaysOnceInEachRunThroughIt) {
  // Starting from nothing, the balance after Finish is the bonus itself; without feats no other
  // reward gets mixed in.
  SaveStore::SetCoins(0);
  Finish(GameMode::StoryMode, "a2", true);
  const int bonus = SaveStore::GetCoins();
  ASSERT_GT(bonus, 0);
  level->ReplaySong();
  RewardClearedWeek();
  EXPECT_EQ(SaveStore::GetCoins(), bonus);
  EXPECT_EQ(DataTransaction::Instance()->weekCoinBonus, 0);
  Finish(GameMode::StoryMode, "a2", true);
  EXPECT_EQ(SaveStore::GetCoins(), 2 * bonus);
}

TEST_F(GameResultTest, AWeekOpensAllThatFollowIt) {
  // The relations are replaced in the catalogue and then built anew. Both must happen before
  // Finish, which is where the weeks are opened.
  catalogue->weeksRelationships = {{.weekId = "a", .nextWeeksIdCanUnlock = {"b", "c"}}};
  level->BuildWeekRelationships();
  Finish(GameMode::StoryMode, "a2", true);
  for (const char* week : {"b", "c"})
    EXPECT_TRUE(SaveStore::IsWeekUnlocked(GameMode::StoryMode, week)) << week;
  EXPECT_EQ(DataTransaction::Instance()->openedWeek.size(), 3u);
}

// b is already open and complete when a is cleared. On the map it must show its clear mark and no
// lock from the start, while c still plays its opening.
TEST_F(GameResultTest, AWeekThatWasOpenBeforeStaysSo) {
  catalogue->weeksRelationships = {{.weekId = "a", .nextWeeksIdCanUnlock = {"b", "c"}}};
  level->BuildWeekRelationships();
  level->UnlockWeek(level->GetWeekByWeekId("b"), GameMode::StoryMode);
  SaveStore::SetWeekComplete(GameMode::StoryMode, "b", 1);
  Finish(GameMode::StoryMode, "a2", true);
  Press("Result/Buttons/Next");
  // The first round looks after 0.5 seconds, when the lock of c is still there (1), the second
  // after 5 + 0.5 seconds, when it is gone (0). What is expected of b is the same in both.
  for (const float lock : {1.f, 0.f}) {
    Step(5, 0.1f);
    const auto& weeks = WeekProgressionUI::ins->weekItems;
    EXPECT_EQ(weeks[1]->lockIcon->color.a, 0);
    EXPECT_EQ(weeks[1]->clearIcon->color.a, 1);
    EXPECT_EQ(weeks[2]->lockIcon->color.a, lock);
    Step(45, 0.1f);
  }
}

// Week b has no song with the note-up mode, so the map holds just a and c, and c moves up to index
// 1. The line from a then has two points, its start and its end, with no stop for b.
TEST_F(GameResultTest, TheWayLeavesOutWeeksThatTheModeLacks) {
  for (const SongPtr& song : catalogue->listSong) song->hasNoteUpMode = song->weekId != "b";
  Finish(GameMode::StoryModeNoteUp, "a2", true);
  Press("Result/Buttons/Next");
  Step(50, 0.1f);
  const auto& weeks = WeekProgressionUI::ins->weekItems;
  ASSERT_EQ(weeks.size(), 2u);
  EXPECT_EQ(weeks[1]->weekId, "c");
  EXPECT_EQ(weeks[1]->lockIcon->color.a, 0);
  EXPECT_EQ(weeks[0]->linePaths[0]->points.size(), 2u) << "it leads straight there";
}

TEST_F(GameResultTest, FeatsAndTheirRewardsLieOnNothingThatIsReadOrPressed) {
  // Compares the card with the panels in five window shapes, from upright to very wide. The card
  // pointer has to stay valid throughout, so the two steps per shape must not outlast its time on
  // screen.
  const auto expectFree = [this](const Component* card) {
    ASSERT_TRUE(card);
    for (const auto& [width, height] :
         {std::pair{540, 960}, {450, 1000}, {960, 800}, {1280, 800}, {2560, 1080}}) {
      Screen::Simulate(width, height);
      Step(2);
      const Rect news = UiRect::Of(*card->Object()).WorldRect();
      for (const char* panel : {"Purse", "Boards", "Body/Head", "Body/Score", "Body/Notes", "Buttons"}) {
        const UiRect& other = UiRect::Of(*Scenes::Find(std::string("Canvas/Screen/Result/") + panel));
        // The area decides, so a card may touch the edge of a panel: a shared edge has a width or
        // height of 0.
        const Rect common = other.WorldRect().Intersection(news);
        EXPECT_EQ(common.width * common.height, 0) << panel << " at " << width << "x" << height;
      }
    }
  };
  // The last argument switches the feats on, without which neither card would appear. The feat is
  // told first; ten seconds later the reward has its card.
  Finish(GameMode::FreePlay, "a1", true, true);
  expectFree(Scenes::FindFirst<AchievementNotificationItemController>());
  Step(100, 0.1f);
  expectFree(Scenes::FindFirst<RewardReceivedPopup>());

  // Where songs to play next stand, too, but later.
  const CanvasGroup* songs = Scenes::Find("Canvas/Screen/Result/Body/Room/More")->Get<CanvasGroup>();
  EXPECT_FALSE(songs->blocksInput);
  // Taking one card can bring up another, so this goes on until none is found. It ends because a
  // clicked card is gone at the next search.
  while (const auto* reward = Scenes::FindFirst<RewardReceivedPopup>())
    reward->Object()->GetInChildren<Button>()->Click();
  // One step after the last card the songs still take no input; a second later they do. The pause
  // catches a player who taps once too often.
  Step();
  EXPECT_FALSE(songs->blocksInput) << "a second tap would start one";
  Step(10, 0.1f);
  EXPECT_TRUE(songs->blocksInput);
}

// The panels must lie inside the window and apart from each other in five shapes.
TEST_F(GameResultTest, PanelsShareAnyWindow) {
  Finish(GameMode::FreePlay, "a1", true);
  for (const auto& [width, height] :
       {std::pair{540, 960}, {800, 800}, {1024, 768}, {1366, 700}, {2560, 1080}}) {
    Screen::Simulate(width, height);
    // The layout needs these steps to follow the new window size; rectangles read before would
    // belong to the old one.
    Step(2);
    std::vector<Rect> panels;
    for (const char* name : {"Body/Head", "Body/Score", "Body/Notes", "Body/CoinReward", "Buttons"}) {
      SceneObject* panel = Scenes::Find(std::string("Canvas/Screen/Result/") + name);
      ASSERT_TRUE(panel && panel->IsActive()) << name;
      const Rect rect = UiRect::Of(*panel).WorldRect();
      EXPECT_TRUE(rect.x >= 0 && rect.y >= 0 && rect.Right() <= width && rect.Top() <= height)
          << name << " at " << width << "x" << height;
      // Looking just at the panels placed before covers each pair once. An overlap with an area
      // below 1 is let pass.
      for (const Rect& other : panels)
        EXPECT_LT(rect.Intersection(other).width * rect.Intersection(other).height, 1)
            << name << " at " << width << "x" << height;
      panels.push_back(rect);
    }
  }
}

TEST_F(GameResultTest, RatingsStayInTheirBoxInAllLanguages) {
  Finish(GameMode::FreePlay, "a1", true);
  DataTransaction& result = *DataTransaction::Instance();
  // Five digits stretch the lines. The counts not named here go back to their defaults with this
  // assignment.
  result.hits = {.perfectCount = 12345, .missCount = 12345};
  Text* lines = Scenes::Find("Canvas/Screen/Result/Body/Notes/Sheet/Lines")->Get<Text>();
  for (int language = 0; language < int(GameConfig::LANGUAGES_CODE.size()); ++language) {
    // Has to come before ResultLines, which puts the text together in the language that is current
    // at that moment.
    SettingController::CurrentLanguage = language;
    for (const char* rating : {"SFC", "GFC", "FC", "SDCB", "Clear"}) {
      result.ratingFC = rating;
      lines->text = "";
      // The first flag asks for the practice heading as well, so that it is measured along with
      // the rest. The lines go into the real text object, whose font and box decide.
      for (const std::string& line : ResultRules::ResultLines(result, true, false, true)) lines->text += line;
      EXPECT_LE(lines->PreferredWidth(), UiRect::Of(*lines->Object()).Size().x) << lines->Plain();
    }
  }
}

TEST_F(GameResultTest, OtherSongsAreOfferedOnceEach) {
  Finish(GameMode::FreePlay, "a1", true);
  // The cards with other songs come late, so six more seconds pass before they are counted.
  Step(60, 0.1f);
  std::set<std::string> offered;
  // insert tells in second whether the id was new, so a song with two cards fails here. The
  // comparison below then shows that none is missing and that a1, just played, is not among them.
  for (const SongUI* card : Scenes::FindAll<SongUI>()) EXPECT_TRUE(offered.insert(card->song->id).second);
  EXPECT_EQ(offered, (std::set<std::string>{"a2", "b1", "b2", "c1"}));
}

// The options are set before Finish, as if a1 had been played with them. Choosing another song
// from a card has to clear them just as the Next button does.
TEST_F(GameResultTest, AnotherSongHasNoOptionsOfThisOne) {
  level->isBotPlay = level->isCustomSong = true;
  level->endTimeCustom = 20;
  level->BorrowDifficulty(DifficultyMode::hell);
  Finish(GameMode::FreePlayNoteUp, "a1", true);
  Step(60, 0.1f);
  // The first card found is the one for a2.
  Scenes::FindFirst<SongUI>()->Play();
  Step(10, 0.1f);
  EXPECT_EQ(level->GetCurrentSong()->id, "a2");
  EXPECT_EQ(level->gameMode, GameMode::FreePlay) << "its way up is closed";
  EXPECT_EQ(level->gameDifficultMode, DifficultyMode::normal);
  EXPECT_FALSE(level->isBotPlay);
  EXPECT_EQ(level->endTimeCustom, 0);
}

// a2 costs 60 coins. With 50 the press changes nothing; with 200 two presses in a row take the
// price once, 200 - 60 = 140, and the song starts.
TEST_F(GameResultTest, CoinsOpenASongAndAreSpentOnce) {
  catalogue->listSong[1]->unlockType = SongUnlockType::BY_COIN;
  catalogue->listSong[1]->NumCoinUnlockRuntime = 60;
  SaveStore::SetCoins(50);
  Finish(GameMode::FreePlay, "a1", true);
  Press("Result/Buttons/NextForCoins");
  EXPECT_EQ(SaveStore::GetCoins(), 50);
  SaveStore::SetCoins(200);
  Press("Result/Buttons/NextForCoins");
  Press("Result/Buttons/NextForCoins");
  EXPECT_EQ(SaveStore::GetCoins(), 140);
  EXPECT_TRUE(SaveStore::IsSongUnlocked(GameMode::FreePlay, *catalogue->listSong[1]));
  Step(10, 0.1f);
  EXPECT_EQ(level->GetCurrentSong()->id, "a2");
}

// Two ads per song are asked for in general, but a1 is online without a price of its own and a2 is
// marked as unlocked. Neither needs an ad, so the plain Replay and Next buttons must be there.
TEST_F(GameResultTest, WhatIsFreeInTheListsIsFreeHere) {
  GameConfig::NUMBER_ADS_TO_UNLOCK_SONG = 2;
  catalogue->listSong[0]->IsOnline = true;  // and asks for no ads of its own
  catalogue->listSong[1]->unlock = true;
  Finish(GameMode::FreePlay, "a1", true);
  EXPECT_TRUE(Scenes::Find("Canvas/Screen/Result/Buttons/Replay"));
  Press("Result/Buttons/Next");
}

// From 0.9 on the pointer is at the last of the three rates, so 100 coins become 300. The ad adds
// just the difference, 300 - 100 = 200, while the text shows the whole sum.
TEST_F(GameResultTest, AnAdMultipliesTheCoinsAtThePointer) {
  ScriptedAds& ads = UseAds(AdKind::Rewarded);
  GameConfig::LIST_COIN_BOOST_RATE_BY_ADS = {1.5f, 2, 3};
  SaveStore::SetCoins(0);
  Finish(GameMode::FreePlay, "a1", true);
  auto* coins = Scenes::FindFirst<CoinRewardInfo>();
  ASSERT_EQ(coins->coinAmount, 100);
  while (coins->boostCoinSlider->Value() < 0.9f) Step();

  // This ad is closed without a reward. Nothing may be paid, and the button must remain for
  // another try.
  coins->OnBoostCoin();
  Step(3);
  ads.Close(false);
  Step(3);
  EXPECT_EQ(SaveStore::GetCoins(), 0);
  while (coins->boostCoinSlider->Value() < 0.9f) Step();  // the pointer runs again
  coins->OnBoostCoin();
  Step(3);
  // Now the ad was watched: the rate is paid, and the button goes so that it can't be used again.
  ads.Close(true);
  Step(3);
  EXPECT_EQ(SaveStore::GetCoins(), 200);
  EXPECT_EQ(coins->coinText->text, "300");
  EXPECT_FALSE(coins->boostCoinButton->IsActiveSelf());
}

// Rewards put off with ShowLater wait for a quiet moment on the result scene, while those given to
// Show come as soon as a scene allows it. A card counts as told when it was up long enough, not
// when it first appeared.
TEST_F(GameResultTest, EachRewardIsToldOnceHoweverThePlayerGoesOn) {
  const auto card = [] {
    const auto* shown = Scenes::FindFirst<RewardReceivedPopup>();
    return shown ? shown->numText->text : "none";
  };
  // Goes to a scene, waits and reads the card. Finish brings a second of its own, so 35 tenths on
  // GameResult mean 4.5 seconds after the load.
  const auto cardIn = [&](const std::string& next, int tenths) {
    if (next == "GameResult") Finish(GameMode::FreePlay, "a1", true);
    if (next != "GameResult") Scenes::Load(next);
    CommonPopup::ins()->Hide();  // there are no such songs
    Step(tenths, 0.1f);
    return card();
  };
  // No step lies between Hide and the second look, so the next card has to follow at once.
  const auto cardAfter = [&](const char* told) {
    EXPECT_EQ(card(), told);
    Scenes::FindFirst<RewardReceivedPopup>()->Hide();
    return card();
  };
  RewardSystem& rewards = *RewardSystem::ins();
  for (const int amount : {1, 2, 3}) rewards.ShowLater({.amount = amount, .feats = {"Feat"}});
  EXPECT_EQ(cardIn("GameResult", 20), "none") << "the result is read first";
  EXPECT_EQ(cardIn("Game", 10), "none");
  // The card for 1 has just come up when the song begins. It must return on the next result, where
  // it then stays long enough.
  EXPECT_EQ(cardIn("GameResult", 35), "x1");
  EXPECT_EQ(cardIn("Game", 10), "none");
  EXPECT_EQ(cardIn("GameResult", 60), "x1") << "it was gone before anybody could read it";
  // These go ahead of 2 and 3, which are still waiting, and are not lost when a song comes in
  // between.
  rewards.Show({{.amount = 8}, {.amount = 9}});
  EXPECT_TRUE(rewards.IsInFront());
  EXPECT_EQ(cardIn("Game", 1), "none");
  EXPECT_EQ(cardIn("ModeSelect5", 10), "x8");
  EXPECT_EQ(cardAfter("x8"), "x9");
  EXPECT_EQ(cardAfter("x9"), "none") << "these were asked for, the others have time";
  // The card for 1 has had its time on the last result, so the waiting ones go on with 2.
  Step(2, 0.1f);
  EXPECT_EQ(card(), "x2");
}
