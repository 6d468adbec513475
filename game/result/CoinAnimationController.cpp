/*
 * Flies pooled coins from one point to another. The overloads build on each other: a count alone
 * waits a frame and reads the two positions, a count with positions sends the coins one interval
 * apart, and positions alone send a single coin.
 */
#include "game/result/CoinAnimationController.h"

#include "engine/core/Tween.h"
#include "game/rewards/CoinRewardInfo.h"

REGISTER(CoinAnimationController);

void CoinAnimationController::ShowReward(CoinRewardInfo& reward) {
  PlayAnimation(reward.coinAmount);
  // Earlier listeners go first, so that showing the same reward again doesn't fly the boosted
  // coins twice.
  reward.OnBoostCoinCallback.RemoveAll();
  reward.OnBoostCoinCallback.Add(Bind([this, &reward] { PlayAnimation(reward.numCoinBoosted); }));
}

void CoinAnimationController::PlayAnimation(int count) { StartRoutine(FlyCoins(count)); }
void CoinAnimationController::PlayAnimation(Vec3 from, Vec3 to, int count) {
  StartRoutine(FlyCoins(from, to, count));
}

// A panel that just came up has its place from the next frame on.
Routine<> CoinAnimationController::FlyCoins(int count) {
  co_await NextFrame();
  PlayAnimation(fromPosition->Position(), toPosition->Position(), count);
}

Routine<> CoinAnimationController::FlyCoins(Vec3 from, Vec3 to, int count) {
  for (int i = 0; i < count; ++i) {
    PlayAnimation(from, to);
    // With the default interval, five coins set off at 0, 0.1, 0.2, 0.3 and 0.4 seconds.
    co_await Seconds(interval);
  }
}

void CoinAnimationController::PlayAnimation(Vec3 from, Vec3 to) {
  SceneObject* coin = pool_->Get();
  if (!coin) {
    coin = Instantiate(coinPrefab, Object());
    coin->SetLocalScale(1);
    pool_->MarkInUse(coin);
  }
  coin->SetPosition(from);
  coin->SetActive(true);
  // The closure shares ownership of the pool, so the pool is still there when the coin lands.
  Tweens::Move(coin, to, 0.5f).OnDone([pool = pool_, coin] { pool->Release(coin, false); });
}
