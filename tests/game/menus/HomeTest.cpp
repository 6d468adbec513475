/*
 * Walks the Home screen through starts, ads, the intro film and slow song data, then checks two
 * notices on their own. A case sets up stored counts, config or focus first, because GoHome loads
 * the scene and Home acts on them from there. Time passes in Step, so a wait is tested by stepping
 * to just before and just after its end. The ways on are read from the active scene and from
 * Home's isSceneLoadStarted flag.
 */
#include "engine/core/Stage.h"
#include "engine/core/Time.h"
#include "engine/platform/Window.h"
#include "engine/services/Analytics.h"
#include "engine/services/Desktop.h"
#include "engine/video/VideoPlayer.h"
#include "engine/video/VideoScreen.h"
#include "engine/video/VideoSitePlayer.h"
#include "game/ads/AdsManager.h"
#include "game/ads/MatchedGameEventModel.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/SongDataLoaderController.h"
#include "game/menus/title/GameIntroController.h"
#include "game/menus/title/HomeController.h"
#include "game/menus/title/HomeNotices.h"
#include "game/play/music/YoutubeVideoPlayer.h"
#include "game/save/GameIntroStorage.h"
#include "game/save/SaveStore.h"
#include "tests/game/menus/MenuTest.h"

namespace {

// Looks the controller up at every call, since loading Home again makes a new one and a kept
// reference would outlive its scene.
class HomeTest : public MenuTest {
 protected:
  HomeController& Home() { return *Scenes::FindFirst<HomeController>(); }
};

}  // namespace

TEST_F(HomeTest, LeadsToTheHubAndCountsStartsOnce) {
  GoToHub();
  EXPECT_EQ(SaveStore::GetPlayGameCount(), 1);
  EXPECT_EQ(std::ranges::count(Analytics::Sent(), AnalyticsEvent{"design:Application:Version:6.0.0"}), 1);
  // Coming back to Home is no new start, so the count has to stay at 1.
  GoHome();
  EXPECT_EQ(SaveStore::GetPlayGameCount(), 1);
  Tap("Enter");
  EXPECT_TRUE(IsIn("ModeSelect5"));
}

// From the fifth start on there may be an ad, for which it waits a second. The player need not.
TEST_F(HomeTest, WaitsForAnAdButNotForLong) {
  SaveStore::IncrementPlayGameCount();
  SaveStore::IncrementPlayGameCount();
  SaveStore::IncrementPlayGameCount();
  SaveStore::IncrementPlayGameCount();
  GoHome();
  Tap("Enter");
  EXPECT_FALSE(Home().isSceneLoadStarted);
  EXPECT_TRUE(IsIn("ModeSelect5"));
  // These steps outlast the wait for the ad. When it ends, the player is already on the hub, and
  // nothing may load a scene a second time.
  Step(70);
  EXPECT_EQ(Scenes::ActiveName(), "ModeSelect5");
  EXPECT_TRUE(AdsManager::ins->isInitAds) << "later ones can be had all the same";

  // Makes the next visit a first one again, this time without a tap. After 50 steps the wait must
  // still hold, and 15 more take it past its end, where Home goes on by itself.
  SaveStore::isFirstHomeLoad = true;
  GoHome();
  Step(50);
  EXPECT_FALSE(Home().isSceneLoadStarted);
  Step(15);
  EXPECT_TRUE(Home().isSceneLoadStarted);
}

TEST_F(HomeTest, AFilmThatCameTooLateIsShownTheNextTime) {
  Scenes::Load("Home");
  Step(2);
  // Preloading ends with a completed seek. With the listeners gone that news reaches nobody, so
  // IsPreloaded stays false however long the test steps.
  GameIntroController::ins->youtubeVideoPlayer->Get<VideoSitePlayer>()
      ->onSeekCompleted.RemoveAll();  // never ready
  Step(2);
  ASSERT_FALSE(GameIntroController::ins->IsPreloaded());
  EXPECT_FALSE(UiFinder::Control("Skip")) << "there is nothing to skip yet";
  // Going on without the film must not mark it as seen, or the player would never get it.
  Home().EnterGame();
  ASSERT_TRUE(IsIn("ModeSelect5"));
  EXPECT_FALSE(GameIntroStorage::IsIntroSeen("jar:file://!/assets/Video/HarbourNights.webm"));
}

TEST_F(HomeTest, AFilmWaitsForAPlayerWhoTurnsAway) {
  Window::SetFocus(false);
  GoHome();
  VideoPlayer& film = *GameIntroController::ins->youtubeVideoPlayer->videoPlayer;
  Step(60);
  EXPECT_EQ(film.Time(), 0) << "nobody would see its beginning";
  EXPECT_FALSE(film.Get<VideoScreen>()->IsEnabled()) << "its first picture hides the town";
  Window::SetFocus(true);
  Step(30);
  ASSERT_TRUE(UiFinder::Control("Skip"));
  Window::SetFocus(false);
  // The same hundred long steps are taken twice: without focus they must leave the film
  // unfinished, with focus they run it to its end.
  Step(100, 1);
  Window::SetFocus(true);
  Step(10);
  EXPECT_TRUE(UiFinder::Control("Skip"));
  Step(100, 1);
  EXPECT_FALSE(UiFinder::Control("Skip")) << "it is over";
}

TEST_F(HomeTest, TheTownIsSeenBesideAFilm) {
  GoHome();
  Step(30);
  ASSERT_TRUE(UiFinder::Control("Skip"));
  // A film leaves no room in a 540 by 960 window, but does in a wider one and in a narrower,
  // taller one. The first entry names the tuple type, which the bare braces after it need.
  for (const auto& [width, height, hasRoom] :
       {std::tuple{540, 960, false}, {960, 540, true}, {450, 1000, true}}) {
    Screen::Simulate(width, height);
    Step(2);
    EXPECT_EQ(Scenes::Find("Back") != nullptr, hasRoom) << width;
  }
}

TEST_F(HomeTest, TheVeryFirstTapCanLeadIntoTheTutorial) {
  // Both values must be in place before Home loads, because the tutorial is already the current
  // song before anybody taps.
  GameConfig::IS_GO_TO_SCENE_GAME_IN_FIRST_TIME = 1;
  GameConfig::TUTORIAL_SONG_ID = "tutorial";
  GoHome();
  EXPECT_TRUE(SaveStore::isFirstTutorialPlay);
  EXPECT_EQ(Level().GetCurrentSong()->id, "tutorial");
  Tap("Enter");
  EXPECT_TRUE(IsIn("Game"));
}

TEST_F(HomeTest, NewSongsAreWaitedForUntilThePlayerHasEnough) {
  SceneObject* loader = SceneObject::Make("loader");
  // The loader has to outlive the scene change in GoHome, or Home would not find the one that
  // never finishes.
  Scenes::KeepForever(loader);
  loader->Add<SongDataLoaderController>()->SetEnabled(false);  // as if the answer took for ever
  GoHome();
  Step(30);
  EXPECT_TRUE(IsShown("Loading songs"));
  Tap("Skip");
  // Skip asks first. No keeps the player waiting, while Yes further down starts the load although
  // the songs haven't come.
  Tap("No");
  EXPECT_FALSE(Home().isSceneLoadStarted);
  // Losing and regaining focus sets a waiting film going, but it must not do so while songs are
  // still awaited.
  for (const bool isFocused : {false, true}) Window::SetFocus(isFocused);
  Step(5);
  EXPECT_EQ(GameIntroController::ins->youtubeVideoPlayer->videoPlayer->Time(), 0) << "the film comes later";
  Tap("Skip");
  Tap("Yes");
  EXPECT_TRUE(Home().isSceneLoadStarted);
  Step(30);
  EXPECT_FALSE(IsShown("Loading songs"));

  GoHome();
  // Now the data arrives by itself, and Home has to go on without a tap.
  SongDataLoaderController::ins->isDownloadedSongData = true;
  Step(2);
  EXPECT_TRUE(Home().isSceneLoadStarted);
}

TEST_F(HomeTest, BannersLeadToAScreenOfTheHub) {
  GoHome();
  // The screen id is that of a week here, so the hub must open the story at that week and not at
  // its first one.
  Home().OnLoadFreePlayScene({.screenType = "StoryMode", .screenId = "radio"});
  ASSERT_TRUE(IsIn("ModeSelect5"));
  Step(3);
  EXPECT_TRUE(IsShown("DOCTOR STATIC"));
}

// ---- Notices -----------------------------------------------------------------------------------------

TEST_F(HomeTest, AskedToUpdateOnceEnoughWeeksAreCleared) {
  struct Case {
    int configured, cleared;
    bool isAsked;
  };
  GameConfig::IS_SHOW_FORCE_UPDATE_WHEN_CLEAR_WEEK = 1;
  GameConfig::NEW_VERSION_GAME_URL_FORCE_UPDATE = "https://tunefray.example";
  GoHome();
  const int all = int(Level().weeksInfo.size());
  // A count of 0 or more asks once more weeks than that are cleared: 0 with 1 cleared asks, 2 with
  // 2 doesn't. -1 stands for all weeks, so one short of all isn't enough. A count above the number
  // of weeks is not cut down to it, so it never asks.
  for (const Case& c : {Case{-1, all - 1, false},
                        {-1, all, true},
                        {0, 0, false},
                        {0, 1, true},
                        {2, 2, false},
                        {all + 5, all, false}}) {
    GameConfig::NUM_WEEK_CLEARED_WILL_SHOW_FORCE_UPDATE = c.configured;
    // Writes false as well as true, so that weeks cleared in the case before don't count in this
    // one.
    for (int i = 0; i < all; ++i)
      SaveStore::SetWeekComplete(GameMode::StoryMode, Level().weeksInfo[i].weekId, i < c.cleared);
    SceneObject* notice = SceneObject::Make("notice");
    auto* controller = notice->Add<NoticeForceUpdateController>();
    controller->container = SceneObject::Make("container", notice);
    // Hidden beforehand, so that a visible container can only be the controller's doing.
    controller->container->SetActive(false);
    Step();
    EXPECT_EQ(controller->container->IsActive(), c.isAsked) << c.configured << " " << c.cleared;
    DestroyNow(notice);
  }
}

TEST_F(HomeTest, OffersAnotherVersionForItsWeeks) {
  GoHome();
  GameConfig::WEEK_ID_HAS_NEW_VERSION = "market2,radio";
  // Ids must match whole: "market" is the beginning of "market2", and an empty id is found in any
  // text, so a plain text search would say yes to both.
  EXPECT_FALSE(NoticeNewVersionController::HasNewVersionOfWeek("market"));
  EXPECT_FALSE(NoticeNewVersionController::HasNewVersionOfWeek(""));

  int done = 0;
  auto* notice = SceneObject::Make("notice")->Add<NoticeNewVersionController>();
  const auto check = [&](const char* id) {
    notice->CheckAndShowNewGameVersionPopup(Level().GetSong(id), "https://tunefray.example", [&] { ++done; });
    Step(2);
  };
  // The week of this song isn't listed, so the callback runs at once. For a listed one it has to
  // wait for the answer No: Yes opens the page and leaves the popup up, with the count still at 1.
  check("freshice");
  EXPECT_EQ(done, 1);
  check("longwave");
  EXPECT_TRUE(IsShown("new version of Long Wave of Doctor Static"));
  Tap("Yes");
  EXPECT_EQ(Desktop::Opened(), std::vector<std::string>{"https://tunefray.example"});
  EXPECT_EQ(done, 1);
  Tap("No");
  EXPECT_EQ(done, 2);
}
