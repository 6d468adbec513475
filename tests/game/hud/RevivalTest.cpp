/*
 * Checks what a player is offered after losing: a countdown, an ad that starts by itself, and the
 * button for going on. The countdown is tried at several frame lengths, the ad against a scripted
 * network that the test opens and closes, and the button in two game modes.
 */
#include "engine/scene/SceneObject.h"
#include "game/ads/AdsManager.h"
#include "game/ads/RewardFullAutoShow.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/widgets/TimeCountDown.h"
#include "game/hud/over/ReplayGame.h"
#include "tests/game/stage/StageTest.h"

using RevivalTest = GameTest;

TEST_F(RevivalTest, ThreeSecondsAreThreeSeconds) {
  // With long frames, what is left of a frame must carry over, or every second would be rounded up
  // to whole frames.
  for (float frame : {1 / 60.f, 0.02f, 0.1f, 0.25f}) {
    auto* countDown = SceneObject::Make("seconds")->Add<TimeCountDown>();
    std::string ticks;
    bool isOver = false;
    countDown->StartRun(
        3, [&] { isOver = true; }, [&](int second) { ticks += std::to_string(second); });
    float passed = 0;
    for (; !isOver && passed < 10; passed += frame) Step(1, frame);
    EXPECT_NEAR(passed, 3, 0.5f) << frame;
    // Each second is told once, also when frames are long; the 3 at the start is not told.
    EXPECT_EQ(ticks, "210") << frame;
  }
}

TEST_F(RevivalTest, AnAdThatComesByItselfEndsEitherWay) {
  auto network = std::make_unique<ScriptedAds>();
  // Taken before the move: the network then belongs to AdNetwork, but the test still steers it.
  ScriptedAds& ads = *network;
  AdNetwork::Use(std::move(network));
  SceneObject::Make("ads")->Add<AdsManager>()->Init();
  Step(3);
  std::string outcomes;
  const auto show = [&] {
    outcomes.clear();
    SceneObject* object = SceneObject::Make("offer");
    // Inactive until the countdown and the listeners are in place, because activating it starts
    // the offer. Without an ad it ends within that very call, and a listener added later would
    // miss it.
    object->SetActive(false);
    auto* offer = object->Add<RewardFullAutoShow>();
    offer->txtCountDown = SceneObject::Make("seconds")->Add<TimeCountDown>();
    offer->onAutoRun.Add([&] { outcomes += "on "; });
    offer->onSkip.Add([&] { outcomes += "over "; });
    object->SetActive(true);
    return outcomes;
  };
  EXPECT_EQ(show(), "over ") << "there is none";
  ads.available = {AdKind::RewardedInterstitial};
  for (const char* expected : {"on ", "over "}) {
    ads.Load(AdKind::RewardedInterstitial);
    Step(3);
    EXPECT_EQ(show(), "");
    // Four seconds are enough for the countdown to run out and the ad to open.
    Step(40, 0.1f);
    // Closed as earned for "on " and as broken off for "over ". The std::string makes this compare
    // the text and not the pointers.
    ads.Close(expected == std::string("on "));
    Step(3);
    EXPECT_EQ(outcomes, expected);
  }
}

using RevivalOfferTest = StageTest;

TEST_F(RevivalOfferTest, NobodyHasToWatchAnAdInAPractice) {
  GameConfig::TIME_PLAY_GAME_FREE_REVIVAL = -1;
  clock->time = 60;
  for (const GameMode mode : {GameMode::FreePlay, GameMode::PracticeFreePlay}) {
    LevelController::ins->gameMode = mode;
    const ReplayGame* offer = Instantiate(Resources::Load<ReplayGame>("Prefabs/Play/Revival"));
    EXPECT_TRUE(offer->btnRevival->IsActive());
    // The icon stands for the ad, so in a practice the button stays but loses it.
    EXPECT_EQ(offer->btnRevival->Find("Icon")->IsActive(), mode == GameMode::FreePlay);
  }
}
