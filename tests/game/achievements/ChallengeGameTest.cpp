/*
 * Plays a song under a challenge that allows fewer than two misses and checks that the play stops
 * once this is out of reach. SetUp builds the goal by hand, registers the game for activities and
 * adds the handler that judges them. The outcome is read back from DataTransaction. A second test
 * checks which scene the way back opens.
 */
#include "game/achievements/challenges/ChallengeGame.h"

#include "game/achievements/challenges/Challenge.h"
#include "game/achievements/filters/PlayFilters.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/foundation/scene/SceneController.h"
#include "tests/game/play/PlayTest.h"

namespace {

class ChallengeGameTest : public PlayTestOf<ChallengeGameController> {
 protected:
  void SetUp() override {
    PlayTestOf::SetUp();
    auto goal = std::make_shared<ChallengeAchievement>();
    auto misses = std::make_shared<MissFilter>();
    misses->totalMiss = 2;
    misses->compareModes = CompareMode::LESS_THAN;
    goal->filters = {misses};
    challenge.SetPlaying(goal);
    GameActivityCenter::Instance()->Register(game);
    SceneObject::Make("Judge")->Add<ChallengeEventHandler>();
  }
  GameResultType Result() const { return DataTransaction::Instance()->gameResult; }

  GeneralChallenge challenge;
};

TEST_F(ChallengeGameTest, ItEndsAsSoonAsItCannotBePassedAnyMore) {
  // WIN is a marker here: as long as it stands, nothing has declared the challenge broken, not
  // even the nine misses of the foreign record below.
  DataTransaction::Instance()->gameResult = GameResultType::WIN;
  const auto earlier = std::make_shared<PlayRecord>();  // the last word of another song
  earlier->hits.missCount = 9;
  GameActivityCenter::Instance()->PushActivity(std::make_shared<ChallengeProgressActivity>(earlier));
  Play({{0, 1}, {1, 1.5f}, {2, 2}, {3, 10}});
  StepTo(1);
  Tap(0);
  StepTo(2);  // one is missed
  EXPECT_TRUE(game->isPlaying());
  EXPECT_EQ(Result(), GameResultType::WIN);
  // The untapped notes at 1.5 and 2 make two misses, and 2 < 2 is false. The note at 10 keeps the
  // song from running out meanwhile.
  for (int i = 0; i < 60 && game->isPlaying(); ++i) Step();
  EXPECT_EQ(game->gameState, GameState::PAUSE);
  EXPECT_EQ(Result(), GameResultType::CHALLENGE_BROKEN);
  EXPECT_EQ(DataTransaction::Instance()->onBrokeChallengeContext->Record, game->CurrentPlayRecord());
}

TEST_F(ChallengeGameTest, TheWayBackLeadsToTheEventOnlyWhenItHasAScene) {
  for (const auto& [event, scene] : {std::pair{"regatta", "ModeSelect5"}, {"EventRegular", "EventRegular"}}) {
    LevelController::ins->eventId = event;
    game->GoToModeSelect();
    while (Scenes::ActiveName().empty()) Step();
    EXPECT_EQ(Scenes::ActiveName(), scene);
    // The second event needs a fresh game and no active scene name left over from the first.
    TearDown();
    SetUp();
  }
}

}  // namespace
