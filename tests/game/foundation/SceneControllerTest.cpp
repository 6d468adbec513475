/*
 * Drives the scene controller through changes of scene, sub-screens and the start of songs, and
 * reads the outcome from the overlay, the popup and the screen's orientation. The fixture puts a
 * level controller, a counting trigger and a controller into an empty scene. Enter starts a song
 * in place and gathers what the callbacks report, while the other tests call the controller
 * directly and let time pass with Step. Much of the state is static, such as LevelController::ins
 * and the GameConfig values, so it has to be set before the call that reads it.
 */
#include "game/foundation/scene/SceneController.h"

#include "engine/platform/Window.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/EnterGame.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/Song.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/scene/DoTrigger.h"
#include "tests/game/GameTest.h"

namespace {

// Counts how often the controller fires its triggers, so that a second LoadScene during a change
// shows up as a second fall.
class Curtain : public DoTrigger {
 public:
  int falls = 0;
  void Trigger() override { ++falls; }
};

class SceneControllerTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    LevelController::ins = SceneObject::Make("level")->Add<LevelController>();
    curtain = SceneObject::Make("curtain")->Add<Curtain>();
    controller = SceneObject::Make("controller")->Add<SceneController>();
    controller->listTrigger = {curtain};
  }

  // Into a song, without leaving the scene. Returns whether the song began.
  bool Enter(SongPtr song) {
    bool hasBegun = false;
    EnterGame(*controller, {.song = song,
                            .difficulty = DifficultyMode::hard,
                            .isShowShortAds = false,
                            .isChangeSceneAfterLoaded = false,
                            .onLoaded = [&] { hasBegun = true; },
                            .onProgress = [this](float share) { progress.push_back(share); }});
    // Gives the song one second to load; if onLoaded has not come by then, the answer is false.
    Step(10, 0.1f);
    return hasBegun;
  }

  Ref<SceneController> controller;
  Ref<Curtain> curtain;
  std::vector<float> progress;
};

TEST_F(SceneControllerTest, LeavesOnceBehindTheOverlay) {
  controller->delayTimeBeforeLoading = 0.5f;
  controller->LoadScene("Design");
  controller->LoadScene("Design");
  EXPECT_EQ(curtain->falls, 1);
  // 25 steps of 0.02 s make 0.5 s, exactly the delay, and the overlay is still hidden. Four more,
  // at 0.58 s, must show it.
  Step(25, 0.02f);
  EXPECT_FALSE(SceneLoading::Instance()->content->IsActive());
  Step(4, 0.02f);
  EXPECT_TRUE(SceneLoading::Instance()->content->IsActive());
  // The controller belongs to the old scene, so its Ref is empty once that scene is gone. Still
  // set here, it proves that the overlay comes before the change.
  EXPECT_TRUE(controller);
  Step(3, 0.1f);
  EXPECT_FALSE(controller);
  EXPECT_EQ(Scenes::ActiveName(), "Design");
  EXPECT_TRUE(SceneLoading::Instance()->content->IsActive());  // the new scene takes it away
}

TEST_F(SceneControllerTest, AnUnknownSceneLocksNobodyIn) {
  controller->LoadScene("Nowhere");
  Step(5, 0.1f);
  EXPECT_TRUE(log.Has("Nowhere"));
  // A second call during a change is ignored, as the test above shows. A load that fails has to
  // lift that block, or this one would do nothing.
  controller->LoadScene("Design");
  Step(5, 0.1f);
  EXPECT_EQ(Scenes::ActiveName(), "Design");
}

TEST_F(SceneControllerTest, OpensTheSubScreenThatWasOpen) {
  // Plays one visit to a scene: a new controller with two hidden sub-screens starts, then act does
  // what the player does there. Returns what was open right after the start.
  const auto visit = [](const auto& act) {
    auto* controller = SceneObject::Make("again")->Add<SceneController>();
    for (const char* name : {"Shop", "Bag"}) {
      controller->subScenes.push_back(SceneObject::Make(name));
      controller->subScenes.back()->SetActive(false);
    }
    // Called by hand, as no Step runs here, and only after the sub-screens are listed, since Start
    // looks for the one to open among them.
    controller->Start();
    // A copy, because act changes the controller's own value before the return.
    const std::string open = controller->currentSubScreen;
    EXPECT_EQ(controller->subScenes[1]->IsActive(), open == "Bag");
    act(*controller);
    return open;
  };
  // The order of these three matters, as each visit finds what the one before has left: the first
  // opens Bag, the second finds it open and closes it, and the third must not open it again.
  EXPECT_EQ(visit([](SceneController& c) { c.OpenSubScreen("Bag"); }), "");
  EXPECT_EQ(visit([](SceneController& c) { c.OnCloseSubScreen(); }), "Bag");
  EXPECT_EQ(visit([](SceneController&) {}), "");
}

TEST_F(SceneControllerTest, BeginsASong) {
  const SongPtr song = LevelController::ins->GetSong("tutorial");
  EXPECT_TRUE(Enter(song));
  // Progress is kept over both calls of Enter, so this is checked before the second: one report,
  // already the full share.
  EXPECT_EQ(progress, std::vector<float>{1});
  EXPECT_EQ(LevelController::ins->gameDifficultMode, DifficultyMode::hard);
  EXPECT_TRUE(Enter(song));  // the scene stays, and so may begin another one
}

TEST_F(SceneControllerTest, SaysThatASongCannotBeFetched) {
  GameConfig::DISCORD_URL = "https://example.org/chat";
  const auto song = std::make_shared<Song>();
  song->id = "dusk";
  // Outside the build the song would have to be fetched. That fails here, so onLoaded stays out
  // and the popup takes its place.
  song->isIncludeInBuild = false;
  EXPECT_FALSE(Enter(song));
  EXPECT_FALSE(SceneLoading::Instance()->content->IsActive());
  CommonPopup* popup = CommonPopup::ins();
  EXPECT_TRUE(popup->container->IsActive());
  // Reads the label anew at each call, so it also serves for the second popup below.
  const auto says = [popup](const char* text) {
    return popup->messageText->text.find(text) != std::string::npos;
  };
  EXPECT_TRUE(says("sId: dusk</color>"));
  EXPECT_TRUE(says("Discord"));
  EXPECT_TRUE(popup->button2->IsActive());
  EXPECT_FALSE(popup->button3->IsActive());  // nobody has said where its page is
  // Turned aside first, so that button1 has something to turn back.
  SceneController::SetScreenOrientation("GameLandscape");
  popup->button1->Click();
  EXPECT_FALSE(popup->container->IsActive());
  EXPECT_EQ(Screen::Orientation(), ScreenOrientation::Portrait) << "home stands upright";

  GameConfig::DISCORD_URL = "";
  SceneController::DownloadSongFailPopup("dusk");
  EXPECT_TRUE(says("internet connection"));
  EXPECT_FALSE(says("Discord")) << "nobody is there";
}

TEST_F(SceneControllerTest, KnowsItsScenes) {
  // Scene, whether it lies in landscape, and whether its banner gives a reward. The name alone
  // does not tell: GameDownToUpLandscape stands upright, while GameMusicLoopHtml lies on its side.
  const std::tuple<const char*, bool, bool> cases[] = {{"Game", false, true},
                                                       {"GameLandscape", true, true},
                                                       {"GameDownToUpLandscape", false, true},
                                                       {"GameContainer", false, false},
                                                       {"GameContainerLandscape", true, false},
                                                       {"GameMusicLoopHtml", true, false},
                                                       {"Home", false, false}};
  for (const auto& [scene, isLandscape, givesReward] : cases) {
    SceneController::SetScreenOrientation(scene);
    EXPECT_EQ(Screen::IsLandscape(Screen::Orientation()), isLandscape) << scene;
    EXPECT_EQ(SceneController::IsSceneCanGetRewardFromBannerAd(scene), givesReward) << scene;
  }
  // There is no variant 7, so both getters must fall back to a scene that exists and not build a
  // name like ModeSelect7.
  GameConfig::MODE_SELECT_3 = GameConfig::GAME_RESULT = 7;  // a server's mistake
  EXPECT_EQ(SceneController::SCENE_MODE_SELECT(), "ModeSelect5");
  EXPECT_EQ(SceneController::SCENE_GAME_RESULT(), "GameResult");
}

}  // namespace
