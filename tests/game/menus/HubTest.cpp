/*
 * Drives the hub scene and the screens opened from it: weeks, free play, the fair, dares, feats
 * and settings. Every hub case starts on a freshly opened hub, changes the level state, stored
 * values or server answers, and often reloads the scene, since much is read only on opening. Taps
 * go through the visible controls, while direct calls on the controller reach a button's handler
 * without its screen. What follows is read from Level, the open sub-screen and the active scene.
 * The last case needs no hub and checks how numbers are drawn.
 */
#include "engine/assets/Resources.h"
#include "engine/graphics/Camera.h"
#include "engine/net/Http.h"
#include "engine/platform/Window.h"
#include "engine/scene/SceneObject.h"
#include "engine/services/Desktop.h"
#include "engine/services/RemoteValues.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/achievements/screens/AchievementList.h"
#include "game/ads/AdsManager.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/image/RenderUtil.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/widgets/NumberSprite.h"
#include "game/menus/hub/WeekSelect.h"
#include "game/menus/songs/SelectMode.h"
#include "game/online/Backend.h"
#include "game/singers/Character.h"
#include "tests/game/menus/MenuTest.h"

namespace {

// The controller is fetched through its static pointer at each call, because ReloadHub replaces
// it. ReloadHub loads the scene directly, without passing Home, and steps a little so that the new
// objects can start. GoToWeeks needs the hub's first screen, where the Story button is.
class HubTest : public MenuTest {
 protected:
  void SetUp() override {
    MenuTest::SetUp();
    GoToHub();
  }
  ModeSelectController& Hub() { return *ModeSelectController::ins; }
  void ReloadHub() {
    Scenes::Load("ModeSelect5");
    Step(3);
  }
  void GoToWeeks() {
    Tap("Story");
    Step();
  }
};

}  // namespace

TEST_F(HubTest, OpensWhereThePlayerLeftIt) {
  EXPECT_EQ(Level().gameMode, GameMode::StoryMode);
  EXPECT_TRUE(IsShown("Free play"));
  GoToWeeks();
  EXPECT_FALSE(IsShown("Free play"));
  // The open screen is remembered across a load: with the weeks open they come back, and after
  // Back the next load must not build them at all.
  ReloadHub();
  EXPECT_TRUE(IsShown("FIRST NIGHT"));
  Tap("Back");
  EXPECT_TRUE(IsShown("Free play"));
  ReloadHub();
  EXPECT_FALSE(WeekSelect::ins);
}

TEST_F(HubTest, AnyWindowShowsTheLogoBesideWaysToPlayThatCanBeRead) {
  const auto place = [](const char* name) { return UiRect::Of(*Scenes::Find(name)).ScreenRect(); };
  for (const Vec2 window : {Vec2{540, 960}, {1280, 1024}, {1366, 700}, {2560, 1080}}) {
    Screen::Simulate(int(window.x), int(window.y));
    Step(2);
    const Rect logo = place("Menu/Back/SafeArea/Logo"), modes = place("Menu/Front/SafeArea/Modes");
    // The logo's shorter side must exceed a fifth of the window's shorter side, so more than 108
    // in a window of 540 by 960.
    EXPECT_GT(std::min(logo.width, logo.height), 0.2f * std::min(window.x, window.y)) << window.x;
    const Rect both = logo.Intersection(modes);
    // An overlap without area is allowed, so the two may touch along an edge.
    EXPECT_EQ(both.width * both.height, 0) << window.x;
    EXPECT_LT(modes.width, window.y) << window.x;
  }
}

TEST_F(HubTest, EachButtonSetsItsMode) {
  const std::pair<void (ModeSelectController::*)(), GameMode> cases[] = {
      {&ModeSelectController::OnClickFreePlay, GameMode::FreePlay},
      {&ModeSelectController::OnClickCharacterTestMode, GameMode::CharacterTestV2},
      {&ModeSelectController::OnClickFreePlayTilesHop, GameMode::FreePlay},
      {&ModeSelectController::OnClickStoryModeNoteUp, GameMode::StoryModeNoteUp},
      {&ModeSelectController::OnClickFreePlayHtml5, GameMode::FreePlayHtml5},
  };
  for (const auto& [click, mode] : cases) {
    (Hub().*click)();
    EXPECT_EQ(Level().gameMode, mode);
  }
  // While a game is being entered, clicks are ignored. The loop ended on FreePlayHtml5, so a click
  // that got through would show as FreePlay.
  Hub().isEnteringGame = true;
  Hub().OnClickFreePlay();
  EXPECT_EQ(Level().gameMode, GameMode::FreePlayHtml5);
}

TEST_F(HubTest, WhoPlayedOnTheFairFindsTheListOfSongsAsItWas) {
  // Both halves start a free play song, reload and open free play. They differ in the screen that
  // was open when the song began, and that decides which list comes back.
  Hub().OpenSubScreen("Fair");
  Level().StartGame(GameMode::FreePlay, "harbourmix");
  ReloadHub();
  Hub().OnClickFreePlay();
  Step(3);
  EXPECT_TRUE(IsShown("Lamp by Lamp"));

  Hub().CloseSubScreen();
  Level().StartGame(GameMode::FreePlay, "croakoclock");
  ReloadHub();
  Hub().OnClickFreePlay();
  Step(3);
  EXPECT_TRUE(IsShown("Croak o'Clock")) << "begun with the big button";
}

TEST_F(HubTest, TheBigButtonGoesOnWithTheStoryUntilASongWasSungInFreePlay) {
  GameConfig::MIN_WEEK_IN_MOD_TO_UNLOCK_FIRST_WEEK = 1;  // mods are open that the player hasn't reached
  // Week 1 is now the furthest one in the story and begins with freshice. So freshice is what the
  // button must start when the last free play song is missing, unknown or doesn't count as one;
  // longwave does count and is started again.
  Level().UnlockWeek(1, GameMode::StoryMode);
  const std::pair<const char*, const char*> cases[] = {{"", "freshice"},
                                                       {"tutorial", "freshice"},
                                                       {"quaybattle", "freshice"},
                                                       {"not listed any more", "freshice"},
                                                       {"longwave", "longwave"}};
  for (const auto& [last, next] : cases) {
    // Stored before the hub is opened, so that the new hub finds it.
    SaveStore::SetLastLevel(GameMode::FreePlay, last);
    GoToHub();
    Hub().OnClickPlay();
    ASSERT_TRUE(IsIn("Game"));
    EXPECT_EQ(Level().GetCurrentSong()->id, next) << last;
  }
}

TEST_F(HubTest, SongsReachDownToWhatIsBelowThem) {
  const auto place = [](const std::string& name) {
    return UiRect::Of(*Scenes::Find("FreePlay/SafeArea/" + name)).ScreenRect();
  };
  const std::pair<void (ModeSelectController::*)(), const char*> cases[] = {
      {&ModeSelectController::OnClickCharacterTestMode, "Footer"},
      {&ModeSelectController::OnClickPracticeFreePlay, "ForSongs"}};
  for (const auto& [click, below] : cases) {
    (Hub().*click)();
    Step(60);
    // y is the lower edge of the rows, and it may be at most 4 away from the upper edge of what
    // lies below. That is a different object for each of the two buttons, so a fixed height would
    // fail one of them.
    EXPECT_NEAR(place("Songs/Rows").y, place(below).Top(), 4) << below;
  }
}

TEST_F(HubTest, WhoHasTriedAVoicePractisesRealSongs) {
  Hub().OnClickCharacterTestMode();
  // GetSong looks in the songs of the current mode. This mode has a practice tune of its own,
  // which must be gone again once the button has changed the mode, with the real songs back in its
  // place.
  Level().SetGameMode(GameMode::CharacterTest);
  EXPECT_TRUE(Level().GetSong("twinkle"));
  Hub().OnClickPracticeFreePlay();
  EXPECT_EQ(Level().gameMode, GameMode::PracticeFreePlay);
  EXPECT_FALSE(Level().GetSong("twinkle"));
  EXPECT_TRUE(Level().GetSong("freshice"));
}

TEST_F(HubTest, WhoHasTriedAVoiceIsStillToldOfTheStory) {
  Hub().OpenSubScreen("Fair");
  // The mode left over from trying a voice must not decide what the dares say, as their condition
  // is about the story.
  Level().SetGameMode(GameMode::CharacterTest);
  ReloadHub();
  Tap("Back");
  Tap("Dares");
  EXPECT_TRUE(IsShown("Beat Captain Pinch in the story"));
}

TEST_F(HubTest, NobodyIsOfferedWhatAServerHasSwitchedOff) {
  // Visits the screens in turn and expects every control to be there, or none of them. It reloads
  // first, because the switches have to be applied to newly built screens, and goes back after
  // each screen so that the next button can be tapped.
  const auto check = [this](bool isOn) {
    const auto expect = [isOn](std::initializer_list<const char*> controls) {
      for (const char* control : controls) EXPECT_EQ(UiFinder::Control(control) != nullptr, isOn) << control;
    };
    ReloadHub();
    expect({"Wide", "Dares"});
    Tap("Fair");
    expect({"Voices", "Practice", "OtherSide"});
    Tap("Back");
    Tap("Settings");
    expect({"Language", "OwnTapLine", "settingMultiNoteHitEffect"});
    Tap("Back");
  };
  // The round with everything on comes first to prove the names: a misspelt control would pass as
  // switched off in the second round.
  check(true);
  for (const char* key : {"OFPLMODE", "OCHALLEGE", "OCHARTEST", "PRACMODEE", "OCHARTEST2", "SLANGUAGEE",
                          "CTAPAREAPE", "MNHFEE"})
    RemoteValues::Set(key, "0");
  check(false);
}

TEST_F(HubTest, ASearchIsDoneOnce) {
  Preferences::SetText("ModeSelect5subScene", "search_Long Wave");
  // An empty name opens what was stored. A stored search is used up by this, otherwise each later
  // visit would land in the same search again.
  Hub().OpenSubScreen("");
  EXPECT_EQ(Hub().currentSubScreen, "search_Long Wave");
  EXPECT_EQ(Preferences::GetText("ModeSelect5subScene"), "");
}

TEST_F(HubTest, EachFeatLeadsToSongs) {
  Tap("Feats");
  for (const auto& feat : Scenes::FindAll<AchievementItemController>()) {
    // Clears what the feat before has opened, so that the name checked below can only come from
    // this click.
    Hub().CloseSubScreen();
    feat->OnClick();
    EXPECT_NE(Hub().currentSubScreen, "") << feat->achievement->id;
  }
}

// ---- Weeks -------------------------------------------------------------------------------------------

TEST_F(HubTest, InWideWindowsAWeeksSingerStandsBesideTheCard) {
  for (const Vec2 window : {Vec2{1280, 1024}, {1440, 900}, {2560, 1080}}) {
    Screen::Simulate(int(window.x), int(window.y));
    ReloadHub();
    GoToWeeks();
    const auto* week = Scenes::FindFirst<WeekSelectItem>();
    const Rect singer = RenderUtil::GetSpriteBounds(*week->character->Object());
    const Rect card = UiRect::Of(*Scenes::Find("StoryMode/Front/SafeArea/Card")).ScreenRect();
    // The singer stands in the world and the card on the screen, so the singer's right edge is
    // converted before the two are compared. Only x matters, hence the 0 for y.
    EXPECT_LT(Camera::Main()->WorldToScreen(Vec2{singer.Right(), 0}).x, card.x) << window.x;
    // Without this the next reload would open on the weeks again, where GoToWeeks finds no Story
    // button.
    Tap("Back");
  }
}

TEST_F(HubTest, WeeksFollowOneAnotherInACircle) {
  GoToWeeks();
  std::string seen;
  // Weeks count from 0, so this taps once for each week, and the last tap leads from the final
  // week round to the first. One step back from there must then show the final week's songs.
  for (int i = 0; i <= Level().GetMaxWeek(); ++i) {
    seen += WeekSelect::ins->currentWeek->text +
            (WeekSelect::ins->gStartGame->IsActive() ? " open, " : " locked, ");
    Tap("NextWeek");
  }
  EXPECT_TRUE(seen.starts_with("FIRST NIGHT open, CAPTAIN PINCH locked, DOCTOR STATIC locked, ")) << seen;
  EXPECT_TRUE(IsShown("FIRST NIGHT"));
  EXPECT_FALSE(WeekSelect::ins->listTracks[2]->Object()->IsActive());  // it has one song
  Tap("PreviousWeek");
  for (const SongPtr& song : Level().GetWeekSong(Level().GetMaxWeek())) EXPECT_TRUE(IsShown(song->songName));

  Level().UnlockWeek(2, GameMode::StoryMode);
  // Points at the first week on purpose: the reload must go by what is unlocked and not by this
  // value.
  Level().currentWeek = 0;
  ReloadHub();
  EXPECT_TRUE(IsShown("DOCTOR STATIC"));  // the last one that is open
}

TEST_F(HubTest, EachStoryOpensWhereItsPlayerIs) {
  Level().UnlockWeek(2, GameMode::StoryMode);
  // That week belongs to no story, so the weeks can't simply open at the current one.
  Level().currentWeek = Level().listAllSongs.back()->week;  // a battle was played
  GoToWeeks();
  EXPECT_TRUE(IsShown("DOCTOR STATIC"));
  Tap("Back");
  Tap("Fair");
  Tap("Upstream");
  EXPECT_TRUE(IsShown("FIRST NIGHT")) << "there is more to come";

  Tap("Back");
  // Without a song for this mode the first week drops out of the upstream story, and the second
  // takes its place as the beginning. Nothing was unlocked in this mode, yet it has to be open.
  Level().listAllSongs[0]->hasNoteUpMode = false;
  Tap("Upstream");
  EXPECT_TRUE(IsShown("CAPTAIN PINCH"));
  EXPECT_TRUE(WeekSelect::ins->gStartGame->IsActive()) << "each story can be begun";
}

TEST_F(HubTest, AWeekIsPlayedAsHardAsChosen) {
  GoToWeeks();
  const auto* difficulty = Scenes::FindFirst<SelectMode>();
  // The name in the path keeps the taps to the arrows of this control.
  const std::string path = difficulty->Object()->name;
  for (const char* name : {"HARD", "HELL", "EASY"}) {
    Tap(path + "/Next");
    EXPECT_TRUE(IsShown(name));
  }
  // The list is a circle: the loop ended on EASY, and one step back is HELL, which the song must
  // then have.
  Tap(path + "/Previous");
  Tap("Start");
  // An impatient second tap must not disturb the start: it is still the week's first song that
  // comes.
  Tap("Start");
  ASSERT_TRUE(IsIn("Game"));
  EXPECT_EQ(Level().GetCurrentSong()->id, "tutorial");
  EXPECT_EQ(Level().gameDifficultMode, DifficultyMode::hell);
}

TEST_F(HubTest, AfterAChallengeSongsAreAsHardAsBefore) {
  Level().gameDifficultMode = DifficultyMode::hard;
  // Borrowing twice must keep the player's own choice. If the second call saved what it found, the
  // reload would bring back easy, not hard.
  for (const DifficultyMode own : {DifficultyMode::easy, DifficultyMode::normal})
    Level().BorrowDifficulty(own);
  EXPECT_EQ(Level().gameDifficultMode, DifficultyMode::normal);
  ReloadHub();
  EXPECT_EQ(Level().gameDifficultMode, DifficultyMode::hard);
}

TEST_F(HubTest, WhatWasChosenForOneSongIsNotForTheNext) {
  // Set straight on the level, as if left over from an earlier song. The next song has to begin
  // with its full length, the player singing and the sides unchanged.
  Level().endTimeCustom = 12;
  Level().isBotPlay = Level().isCustomSong = Level().isSwapCharacter = true;
  ReloadHub();
  Tap("Play");
  ASSERT_TRUE(IsIn("Game"));
  EXPECT_EQ(Level().endTimeCustom, 0);
  EXPECT_FALSE(Level().isBotPlay || Level().isSwapCharacter);
}

TEST_F(HubTest, AWeekThatCantBeHadLeavesThePlayerOnTheHub) {
  GoToWeeks();
  const SongPtr song = Level().GetWeekSong(Level().currentWeek)[0];
  // Neither the build nor the address can supply the song, so the start has to fail.
  song->isIncludeInBuild = false;
  song->songUrlCollection.songUrls[1].assetUrl = "https://nowhere.test/pack";
  Tap("Start");
  ASSERT_TRUE(Until([] { return CommonPopup::ins()->container->IsActive(); }));
  Step(5);
  // If this stayed true the hub would ignore its buttons from here on, as it does while a game is
  // entered.
  EXPECT_FALSE(Hub().isEnteringGame);
  EXPECT_TRUE(AudioManager2::Instance()->IsPlayingBGM());
}

TEST_F(HubTest, AnAdOpensALockedWeek) {
  GoToWeeks();
  Tap("NextWeek");
  // Calls the handler directly, since a locked week doesn't show the start button. The handler has
  // to refuse by itself.
  Hub().OnClickStartStoryMode();
  EXPECT_FALSE(Hub().isEnteringGame);

  Tap("Unlock");
  Step(60);
  EXPECT_TRUE(Until([&] { return !Hub().isEnteringGame; }));  // there are no ads
  EXPECT_FALSE(Level().IsWeekUnlocked(GameMode::StoryMode, 1));

  // The unwatched ad comes first, because a watched one leaves the hub for the game.
  for (const bool isWatched : {false, true}) {
    ads->available = {AdKind::Rewarded};
    // Init is to run afresh, so that the manager learns of the ad that has just become available.
    AdsManager::ins->isInitAds = false;
    AdsManager::ins->Init();
    Step(3);
    Tap("Unlock");
    Step(60);
    ads->Close(isWatched);
    Step(30);
    EXPECT_EQ(Level().IsWeekUnlocked(GameMode::StoryMode, 1), isWatched);
    if (!isWatched) {
      EXPECT_FALSE(Hub().isEnteringGame);
      // A start that came to nothing must give back a borrowed difficulty. Only then does one step
      // on from normal change the player's own choice to hard.
      Scenes::FindFirst<SelectMode>()->NextMode();
      EXPECT_EQ(Level().OwnDifficulty(), DifficultyMode::hard) << "free play is as hard as chosen now";
    }
  }
  ASSERT_TRUE(IsIn("Game"));
  EXPECT_EQ(Level().GetCurrentSong()->id, "freshice");
}

TEST_F(HubTest, NoAdIsWatchedForAWeekThatCantBeHad) {
  // An ad is at hand throughout, so the empty list of shown ads below comes from the order of
  // steps: the songs are fetched first, and the ad follows once they are there.
  ads->available = {AdKind::Rewarded};
  AdsManager::ins->isInitAds = false;
  AdsManager::ins->Init();
  GoToWeeks();
  Tap("NextWeek");
  const SongPtr song = Level().GetWeekSong(1)[0];
  song->isIncludeInBuild = false;
  song->songUrlCollection.songUrls[1].assetUrl = "https://nowhere.test/pack";
  Tap("Unlock");
  ASSERT_TRUE(Until([] { return CommonPopup::ins()->container->IsActive(); }));
  Step(5);
  EXPECT_TRUE(ads->shown.empty());
  EXPECT_FALSE(Hub().isEnteringGame);

  CommonPopup::ins()->Hide();
  // Puts an old file where the song's own would lie. With something to fall back on, the loading
  // screen offers to skip the download.
  Http::Answer("*", {.status = 200, .body = "an old one"});
  Http::Download({.url = song->AssetUrl(), .saveTo = song->GetLocalAssetPath(DifficultyMode::normal)});
  Step(2);
  Tap("Unlock");
  ASSERT_TRUE(Until([] { return SceneLoading::Instance()->btnSkip->IsActive(); }));
  // Skipping calls off the whole unlocking, so the ad must not follow, and the hub has to become
  // usable again.
  SceneLoading::Instance()->OnClickSkip();
  ASSERT_TRUE(Until([this] { return !Hub().isEnteringGame; }));
  EXPECT_TRUE(ads->shown.empty()) << "it was called off";
}

TEST_F(HubTest, AWideSongAsksWhereToTap) {
  GoToHub();
  Tap("Wide");
  Step(30);
  Tap("Random");
  Step(60);
  // Closing the question chooses nothing, so the same song has to ask again at the next tap.
  Tap("Close");
  Tap("Random");
  Step(60);
  EXPECT_TRUE(IsShown("On the notes"));
  Tap("Ways/3");
  EXPECT_TRUE(IsShown("Anywhere in four strips"));
  Tap("Go");
  ASSERT_TRUE(IsIn("GameLandscape"));
  EXPECT_EQ(Level().tapAreaControlMode, 3);
}

TEST_F(HubTest, ANoticeThatAnUpdateIsNeededCoversEverything) {
  Backend().callback = {"games.test", "key", "me", "hush"};
  Http::Answer("*/callback/*", [](const HttpRequest& request) {
    // JSON may be written with or without a space after the colon, so both forms count. Any other
    // request gets an empty body, which leaves this notice as the only one offered.
    const bool isAsked = request.body.find(R"("adsId": "FrcUpdt")") != request.body.npos ||
                         request.body.find(R"("adsId":"FrcUpdt")") != request.body.npos;
    return HttpReply{.body =
                         isAsked ? R"({"list":[{"adsId":"FrcUpdt","url":"https://games.test/new"}]})" : ""};
  });
  Screen::Simulate(450, 1000);
  ReloadHub();
  Step(3);
  ASSERT_TRUE(IsShown("Please download the new version!"));
  // The cover has to fill the whole window, margins outside the safe area included, so that
  // nothing beneath it can be tapped.
  EXPECT_EQ(UiRect::Of(*UiFinder::Control("Cover")).WorldRect().Size(), Vec2(450, 1000));
  Tap("Cover");
  EXPECT_EQ(Desktop::Opened().back(), "https://games.test/new");
}

// ---- Numbers -----------------------------------------------------------------------------------------

TEST_F(HubTest, NumbersInDrawnDigits) {
  auto* number = SceneObject::Make("number")->Add<NumberSprite>();
  number->SetNumber(5);  // without pictures it has nothing to do
  // The place in the list is the digit, so the pictures have to be added from 0 to 9.
  for (int i = 0; i < 10; ++i)
    number->numberSprites.push_back(Resources::Load<Sprite>("Play/Digits/" + std::to_string(i)));
  for (int i = 0; i < 3; ++i) number->numberImages.push_back(SceneObject::Make("digit")->Add<Image>());

  // Three images hold at most 999, so 1234 is cut to that. 7 takes one image and hides the others
  // without leading zeros, while 0 and negative numbers show nothing.
  const std::pair<int, std::string> cases[] = {{1234, "999"}, {120, "120"}, {7, "7"}, {0, ""}, {-5, ""}};
  for (const auto& [value, shown] : cases) {
    number->SetNumber(value);
    std::string text;
    // Hidden images may still carry a picture from the number before, so just the active ones are
    // read. Each picture is named after its digit, which makes the names in order the number seen.
    for (const Ref<Image>& image : number->numberImages)
      if (image->Object()->IsActive()) text += image->sprite->name;
    EXPECT_EQ(text, shown) << value;
  }
}
