/*
 * Checks that toasts run in a paused game, report when they are gone, are used again and wrap long
 * messages.
 */
#include "game/foundation/overlay/ToastManager.h"

#include "engine/core/Time.h"
#include "engine/ui/UiRect.h"
#include "game/foundation/overlay/Toast.h"
#include "tests/game/GameTest.h"

using ToastManagerTest = GameTest;

TEST_F(ToastManagerTest, ToastsRiseGoAndComeAgain) {
  int done = 0;
  Time::scale = 0;  // a paused game too
  for (int i = 0; i < 3; ++i)
    ToastManager::Instance()->showToast("Saved", [&] {
      // A toast is out of sight before its callback runs: of three, the callbacks see 2, 1 and 0
      // left.
      EXPECT_EQ(Scenes::FindAll<Toast>().size(), 2u - done);
      ++done;
    });
  const std::vector<Toast*> toasts = Scenes::FindAll<Toast>();
  ASSERT_EQ(toasts.size(), 3u);
  const float start = toasts[0]->Get<UiRect>()->AnchoredPosition().y;
  // At 2.4 s they have risen by 50 and are still there; at 2.6 s all have gone.
  Step(24, 0.1f);
  EXPECT_NEAR(toasts[0]->Get<UiRect>()->AnchoredPosition().y, start + 50, 1);
  EXPECT_EQ(done, 0);
  Step(2, 0.1f);
  EXPECT_EQ(done, 3);

  ToastManager::Instance()->showToast("Again");
  // Hidden toasts count here, so three means that "Again" took an old one.
  EXPECT_EQ(Scenes::FindAll<Toast>(true).size(), 3u);
}

TEST_F(ToastManagerTest, LongMessagesGrowDownwardsNotAside) {
  ToastManager::Instance()->showToast("Saved");
  // Without a space to break at, the word itself must be split.
  ToastManager::Instance()->showToast(std::string(300, 'w'));
  const std::vector<Toast*> toasts = Scenes::FindAll<Toast>();
  const Vec2 small = toasts[0]->Get<UiRect>()->Size(), large = toasts[1]->Get<UiRect>()->Size();
  EXPECT_LT(small.x, 300);
  EXPECT_LT(large.x, 900);
  EXPECT_GT(large.y, small.y * 3);
}
