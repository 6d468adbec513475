#pragma once

#include "engine/core/Math.h"
#include "game/basis/Pool.h"

class CoinRewardInfo;

// Coins that fly from where they were earned to the purse, one after another.
class CoinAnimationController : public Component {
 public:
  Ref<SceneObject> coinPrefab;
  float interval = 0.1f;  // seconds between two coins
  Ref<SceneObject> fromPosition, toPosition;

  // The coins of a panel that just came up, and later those that an ad adds.
  void ShowReward(CoinRewardInfo& reward);
  void PlayAnimation(int count);
  void PlayAnimation(Vec3 from, Vec3 to, int count);
  void PlayAnimation(Vec3 from, Vec3 to);  // one

  FIELDS(coinPrefab, interval, fromPosition, toPosition)

 private:
  Routine<> FlyCoins(int count);
  Routine<> FlyCoins(Vec3 from, Vec3 to, int count);

  std::shared_ptr<Pool> pool_ = Pool::Make();
};
