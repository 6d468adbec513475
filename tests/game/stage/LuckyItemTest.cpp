/*
 * Covers the lucky items that fall or wait during a song, and the star given to a player who comes
 * back after tapping the ad banner. The manager keeps one controller for each type of item, and
 * the controller decides on chance and number and holds the items for reuse. A touch goes to the
 * manager, which activates an item; for a while that item raises the score and keeps health from
 * falling. The reward sets a flag in BoostEffectState, which is cleared when the running song
 * takes up the star.
 */
#include "game/stage/lucky/LuckyItemManager.h"

#include "engine/platform/Window.h"
#include "engine/ui/UiRect.h"
#include "game/achievements/challenges/Challenge.h"
#include "game/ads/AdsManager.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/EnterGame.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/stage/lucky/LuckyStarItem.h"
#include "tests/game/menus/MenuTest.h"
#include "tests/game/play/PlayTest.h"

namespace {

class LuckyItemTest : public PlayTest {
 protected:
  void SetUp() override {
    PlayTest::SetUp();
    GameController::THIS = game;
    manager = Instantiate(Resources::Load<SceneObject>("Prefabs/Play/LuckyItems"))->Get<LuckyItemManager>();
    stars =
        dynamic_cast<LuckyStarItemController*>(manager->GetListLuckyItemsByType(LuckyItemType::LuckyStar));
    game->run.health.currentHealth = 15;
  }
  // Places a star by hand for the touch tests. It takes the last of the list, which is the new one
  // only as long as GenerateItem adds to the list; a star that is used again keeps its old place.
  LuckyStarItem* MakeStar(float x, float y) {
    stars->GenerateItem();
    auto* star = dynamic_cast<LuckyStarItem*>(stars->luckyItems.back().Get());
    star->Object()->SetPosition({x, y});
    return star;
  }

  LuckyItemManager* manager;
  LuckyStarItemController* stars;
};

}  // namespace

TEST_F(LuckyItemTest, TheLessHealthTheLikelierIsAStar) {
  // The steps lie somewhere between 18 and 15, and at 6: 6.1 still gives 5 percent, 6 itself gives
  // 10.
  const std::pair<float, int> cases[] = {{18, 2}, {15, 5}, {6.1f, 5}, {6, 10}, {0, 10}};
  for (const auto& [health, percent] : cases) {
    game->run.health.currentHealth = health;
    EXPECT_EQ(stars->GetProbability(), percent) << health;
  }
  // A health of 10 falls into the middle range, so 100 there makes every attempt succeed. Of five
  // attempts only three may count.
  stars->probability_hp2 = 100;
  game->run.health.currentHealth = 10;
  for (int i = 0; i < 5; ++i) manager->GenerateLuckyItem(LuckyItemType::LuckyStar);
  EXPECT_EQ(stars->generatedCount, 3) << "no more in a song";
}

TEST_F(LuckyItemTest, ACaughtStarWorksForAWhileAndFallsAgain) {
  Play({{0, 30}});
  LuckyStarItem *high = MakeStar(0, -2), *low = MakeStar(0.3f, -3);
  Step();
  EXPECT_LT(low->Object()->Position().y, -3) << "it falls";
  // The touch two units to the side hits nothing and is left for others to handle, which the
  // result of false tells.
  EXPECT_FALSE(manager->HandleTouch({2, -3}, false));
  EXPECT_TRUE(manager->HandleTouch({0, -2.9f}, false));
  EXPECT_TRUE(low->IsActivating() && !high->IsActivating()) << "the lower one";
  EXPECT_EQ(manager->GetScoreBoost(), 1.5f);

  const float health = game->run.health.currentHealth;
  // While the star works, the loss is swallowed; the same call after it has run out takes the full
  // 5.
  game->DecreaseHP(5, 0);
  EXPECT_EQ(game->run.health.currentHealth, health);
  Step(60 * 9);
  EXPECT_EQ(manager->GetScoreBoost(), 1);
  EXPECT_FALSE(low->Object()->IsActive());
  game->DecreaseHP(5, 0);
  EXPECT_EQ(game->run.health.currentHealth, health - 5);

  // The list keeps its two stars, so an idle one was taken. It has to be back at full scale,
  // whatever its earlier fall did to it.
  stars->GenerateItem();
  EXPECT_EQ(stars->luckyItems.size(), 2u) << "used again";
  Step(2);
  EXPECT_TRUE(high->Object()->IsActive());
  EXPECT_EQ(high->Object()->LocalScale().x, 1);
}

TEST_F(LuckyItemTest, ABoostWaitsToBeTapped) {
  Play({{0, 1}});
  StepTo(0.5f);
  game->healthBar = Instantiate(Resources::Load<SceneObject>("Prefabs/Play/HealthBar"))->Get<HealthBar>();
  manager->GenerateLuckyItem(LuckyItemType::LuckyStarItemBoost);
  const Ref<LuckyItem> item =
      manager->GetListLuckyItemsByType(LuckyItemType::LuckyStarItemBoost)->luckyItems[0];
  const float height = item->Object()->Position().y;
  UiRect::Of(*game->healthBar->Object()).SetAnchoredPosition({-100, 100});
  // The item follows the health bar in the next frame, so its place is read only after this step.
  // The tap below would otherwise go to where it was before.
  Step();
  const Vec3 place = item->Object()->Position();
  EXPECT_GT(place.y, height) << "it goes with the health bar";
  // A real touch in screen coordinates, unlike the direct calls to HandleTouch above, so it passes
  // through the game's own input and could also count as a tap on a lane.
  Input::FeedTouch(0, TouchPhase::Began, camera->WorldToScreen(place));
  Step(2);
  EXPECT_TRUE(item->IsActivating());
  EXPECT_EQ(game->run.hits.missCount, 0) << "it is no tap on the lanes";
}

// ---- After a tap on the ad banner --------------------------------------------------------------------

class BannerRewardTest : public MenuTest {
 protected:
  // Leaves the game by the banner for so long. What does it say to that?
  std::string ComeBackAfter(float seconds) {
    // The click is reported before the focus is lost, as the absence counts only after a tap on
    // the banner. The time away is made by moving the clock, not by running frames.
    AdsManager::ins->onBannerClicked.Invoke();
    Window::SetFocus(false);
    Step(2);
    DateTime::SetNow(DateTime::Now() + Duration::Seconds(seconds));
    Window::SetFocus(true);
    Step(2);
    // An empty answer means that neither message was shown. Otherwise the message is closed, but
    // the song stays paused until GoOn.
    const std::string said = IsShown("lucky star") ? "star" : IsShown("You were away") ? "away" : "";
    if (!said.empty()) Tap("OK");
    return said;
  }
  void GoOn() {
    Tap("Continue");
    // ASSERT_TRUE returns from the function it stands in, so it needs one without a result, and a
    // failure ends only GoOn and not the test.
    ASSERT_TRUE(Until([] { return GameController::THIS->isPlaying(); }));
  }
};

TEST_F(BannerRewardTest, WhoStaysAwayForAWhileGetsAStar) {
  GoToHub();
  GameConfig::NUMBER_TIME_PLAY_GAME_TO_SHOW_BANNER_REWARD = 0;
  SongRequest request{.song = Level().GetSong("freshice"), .mode = GameMode::FreePlay};
  EnterGame(*ModeSelectController::ins, request);
  ASSERT_TRUE(IsIn("Game"));
  ASSERT_TRUE(Until([] { return GameController::THIS->isPlaying(); }));
  // Five seconds away are too short for a star and fifteen are enough. After the star has been
  // given, the same fifteen bring no message at all.
  EXPECT_EQ(ComeBackAfter(5), "away");
  GoOn();
  EXPECT_EQ(ComeBackAfter(15), "star");
  EXPECT_TRUE(BoostEffectState::isLuckyStarActive);
  GoOn();
  EXPECT_TRUE(Until([] { return !BoostEffectState::isLuckyStarActive; })) << "it flies";
  EXPECT_EQ(ComeBackAfter(15), "") << "once in a song";
}

TEST_F(BannerRewardTest, ThereAreStarsInDaresToo) {
  GeneralChallenge dare;
  dare.SetPlaying(std::make_shared<ChallengeAchievement>());
  // Each mode has a challenge scene of its own, and each must be able to take up a waiting star.
  // The flag is set by hand in place of the banner, and its clearing shows that the scene used it.
  for (const GameMode mode : {GameMode::FreePlay, GameMode::FreePlayNoteUp, GameMode::FreePlayShottingGame}) {
    GoToHub();
    Level().gameModeChallenge = mode;
    BoostEffectState::isLuckyStarActive = true;
    EnterGame(*ModeSelectController::ins, {.song = Level().GetSong("freshice"), .mode = GameMode::Challenge});
    ASSERT_TRUE(IsIn(InfoOf(mode).challengeScene));
    EXPECT_TRUE(Until([] { return !BoostEffectState::isLuckyStarActive; })) << InfoOf(mode).challengeScene;
  }
}
