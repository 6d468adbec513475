/*
 * Keeps the login bonuses: how many days the player has come, which days are claimed, and which
 * bonus is current. All progress lives in the save under the bonus's id, which is why these
 * methods can be const and still change it. CalculateLoginBonusReward raises the day count, and
 * Claim then pays out days up to that count.
 */
#include "game/rewards/login/LoginBonusMaster.h"

#include <algorithm>

#include "game/rewards/GiveRewards.h"
#include "game/save/GameClock.h"
#include "game/save/SaveStore.h"

REGISTER(LoginBonusMaster);
REGISTER(LoginBonusCollection);

int LoginBonusMaster::DaysSoFar() const { return SaveStore::GetLoginDay(id); }
bool LoginBonusMaster::IsClaimed(const LoginBonusDayMaster& day) const {
  return SaveStore::IsLoginBonusRewardClaimed(id, day.day);
}
bool LoginBonusMaster::HasRewardToClaim(const LoginBonusDayMaster& day) const {
  // With a count of 3, days 1 to 3 are open, so a day left unclaimed can still be taken later.
  return !IsClaimed(day) && DaysSoFar() >= day.day;
}
bool LoginBonusMaster::HasRewardToClaim() const {
  return std::ranges::any_of(days, [this](const auto& day) { return HasRewardToClaim(day); });
}

bool LoginBonusMaster::IsOver() const {
  return std::ranges::all_of(days, [this](const auto& day) { return IsClaimed(day); });
}
void LoginBonusMaster::BeginAnew() const {
  SaveStore::SetLoginDay(id, 0);  // first, so that nothing can be claimed twice
  for (const LoginBonusDayMaster& day : days) SaveStore::SetLoginBonusRewardClaimed(id, day.day, 0);
}

void LoginBonusMaster::CalculateLoginBonusReward() const {
  const DateTime last = SaveStore::GetLastLoginTime(), today = GameClock::GetNow().Date();
  // Adds a single day however long the gap was. The last login time is only read here, so another
  // call before it is renewed would count again.
  if ((today - last).InDays() >= 1) SaveStore::SetLoginDay(id, DaysSoFar() + 1);
}

std::vector<RewardEntry> LoginBonusMaster::Claim(const LoginBonusDayMaster& day) const {
  if (!HasRewardToClaim(day)) return {};
  // Marked before giving, so a repeated call returns nothing.
  SaveStore::SetLoginBonusRewardClaimed(id, day.day, 1);
  return GiveRewards(day.rewards);
}

std::vector<Ref<LoginBonusMaster>> LoginBonusCollection::GetActiveLoginBonusMasters() const {
  std::vector<Ref<LoginBonusMaster>> active;
  for (const Ref<LoginBonusMaster>& master : listLoginBonusMasters)
    if (master && GameClock::IsBetween(master->startTime, master->endTime)) active.push_back(master);
  return active;
}

Ref<LoginBonusMaster> LoginBonusCollection::Current() const {
  const auto active = GetActiveLoginBonusMasters();
  for (const Ref<LoginBonusMaster>& master : active)
    if (!master->IsOver()) return master;
  if (active.empty()) return nullptr;
  // Once every active bonus is fully claimed, the last one starts over. Asking for the current
  // bonus can thus write to the save.
  active.back()->BeginAnew();
  return active.back();
}
