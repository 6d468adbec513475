/*
 * Pushes activities into GameActivityCenter and checks who hears them during later steps. An
 * activity without a taker may wait in the center, and a handler that registers afterwards still
 * gets it. Judge takes two kinds and notes them in order; its `onHandle` lets a test change the
 * center in the middle of a delivery.
 */
#include "game/foundation/activity/GameActivityCenter.h"

#include "tests/game/GameTest.h"

namespace {

class Judge : public Component, public HandlesActivities<FinishedSongActivity, ChallengeActivity> {
 public:
  std::vector<GameActivityPtr> heard;
  std::function<void()> onHandle;

  void Handle(const GameActivityPtr& activity) override {
    // Noted before the callback runs, since that may unregister handlers or destroy objects.
    heard.push_back(activity);
    if (onHandle) onHandle();
  }
};

class GameActivityCenterTest : public GameTest {
 protected:
  Judge* AddJudge() {
    auto* judge = SceneObject::Make("judge")->Add<Judge>();
    center().Register(judge);
    return judge;
  }
  GameActivityCenter& center() { return *GameActivityCenter::Instance(); }

  PlayRecordPtr record = std::make_shared<PlayRecord>();
};

TEST_F(GameActivityCenterTest, ActivitiesWaitForWhoeverWantsThem) {
  const auto finished = std::make_shared<FinishedSongActivity>(record);
  center().PushActivity(finished);
  center().PushActivity(finished);  // once is enough
  center().PushActivity(std::make_shared<GameOverActivity>(record));
  center().PushActivity(std::make_shared<ChallengeProgressActivity>(record));
  Step(3);
  Judge* judge = AddJudge();
  // Registered twice, yet it must hear the activity once.
  center().Register(judge);
  Step(3);
  EXPECT_EQ(judge->heard, std::vector<GameActivityPtr>{finished});

  // The lost game was forgotten in between, the progress wasn't.
  class Chronicler : public Judge {
   public:
    // Takes every kind, which shows what is still waiting. Just the progress is left: the finished
    // song was used up by the judge.
    bool Handles(const GameActivity&) const override { return true; }
  };
  auto* chronicler = SceneObject::Make("chronicler")->Add<Chronicler>();
  center().Register(chronicler);
  Step();
  ASSERT_EQ(chronicler->heard.size(), 1u);
  EXPECT_EQ(chronicler->heard[0]->As<ChallengeProgressPayload>()->Record, record);
  EXPECT_FALSE(chronicler->heard[0]->As<GameContextPayload>());
}

TEST_F(GameActivityCenterTest, HandlersMayChangeEverythingWhileTheyHandle) {
  Judge* first = AddJudge();
  Judge* second = AddJudge();
  Judge* third = nullptr;
  first->onHandle = [&] {
    // Once is enough, or each later activity would add 50 more judges.
    if (third) return;
    // So many that a list of handlers has to grow while it is being walked through.
    for (int i = 0; i < 50; ++i) third = AddJudge();
    center().PushActivity(std::make_shared<ChallengeActivity>(nullptr, record));
    center().Unregister(first);
    // The second judge goes before its turn, so the delivery must not touch it any more.
    DestroyNow(second->Object());
  };
  center().PushActivity(std::make_shared<FinishedSongActivity>(record));
  Step();
  EXPECT_EQ(first->heard.size(), 1u);
  // Newcomers have no part in the delivery under way; the activity pushed meanwhile reaches them
  // in the next step.
  EXPECT_TRUE(third->heard.empty());
  Step();
  EXPECT_EQ(first->heard.size(), 1u);
  EXPECT_EQ(third->heard.size(), 1u);
}

}  // namespace
