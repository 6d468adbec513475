#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "game/catalogue/RewardData.h"

struct LoginBonusDayMaster {
  int day = 1;          // can be claimed from this day of playing on
  std::string dayText;  // empty: "DAY 1"
  std::vector<RewardData> rewards;
  Ref<Sprite> iconReward;  // may be missing

  FIELDS(day, dayText, rewards, iconReward)
};

// Rewards for coming back. What counts are days on which the player was there, in a row or not.
class LoginBonusMaster : public Asset {
 public:
  std::string id;
  std::vector<LoginBonusDayMaster> days;  // in the order shown
  std::string startTime, endTime;         // empty leaves that side open

  int DaysSoFar() const;
  bool IsClaimed(const LoginBonusDayMaster& day) const;
  bool HasRewardToClaim(const LoginBonusDayMaster& day) const;
  bool HasRewardToClaim() const;
  bool IsOver() const;     // all was claimed
  void BeginAnew() const;  // with the next day
  // At each start: counts today, once.
  void CalculateLoginBonusReward() const;
  // Gives the day's rewards, once.
  std::vector<struct RewardEntry> Claim(const LoginBonusDayMaster& day) const;

  FIELDS(id, days, startTime, endTime)
};

class LoginBonusCollection : public Asset {
 public:
  std::vector<Ref<LoginBonusMaster>> listLoginBonusMasters;

  std::vector<Ref<LoginBonusMaster>> GetActiveLoginBonusMasters() const;
  // The first of them that isn't over. When all are, the last begins anew.
  Ref<LoginBonusMaster> Current() const;

  FIELDS(listLoginBonusMasters)
};
