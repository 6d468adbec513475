/*
 * Decides a music battle on plain rows of numbers: who strikes whom, what it costs, who has lost,
 * and which cards are dealt. Places are indices into the rows, and an index of -1 means none. A
 * phase is settled in one go on the rows passed in, and the blows it returns are a record for
 * showing it later.
 */
#include "game/modes/battle/BattleRules.h"

#include <algorithm>
#include <numeric>

#include "engine/core/Random.h"

// An index past the end starts at the last place. With index 1 and hp {0, 0, 5} it looks at 1,
// then 0, then 2, and returns 2. An empty row gives -1.
int BattleRules::FindTarget(int index, const BattleRow& row) {
  const int size = int(row.size());
  for (int i = std::min(index, size - 1); i >= 0; --i)
    if (row[i].IsLiving()) return i;
  for (int i = index + 1; i < size; ++i)
    if (row[i].IsLiving()) return i;
  return -1;
}

int BattleRules::CalculateDamage(const BattleFighter& attacker, const BattleFighter& target) {
  return attacker.attack - target.defense;
}

std::vector<BattleBlow> BattleRules::BuildAttackActions(
    BattleRow& mine, BattleRow& enemies, const std::function<int(int, const BattleRow&)>& find,
    const std::function<int(const BattleFighter&, const BattleFighter&)>& damage) {
  struct Turn {
    bool isMyPlayer;
    int place, speed;
  };
  std::vector<Turn> turns;
  for (const bool isMyPlayer : {true, false}) {
    const BattleRow& row = isMyPlayer ? mine : enemies;
    for (int i = 0; i < int(row.size()); ++i) turns.push_back({isMyPlayer, i, row[i].speed});
  }
  // The sort has to be stable: the player's turns were added first and so stay ahead at equal
  // speed. Speeds {1, 2} against {2} give the player's place 1, the enemy, then the player's place
  // 0.
  std::ranges::stable_sort(turns, std::greater(), &Turn::speed);

  std::vector<BattleBlow> blows;
  for (const Turn& turn : turns) {
    // A reference into the row, so hp lost to earlier blows of this phase counts. Attack 5 on
    // defense 2 with 3 hp leaves 0, and that target's later turn is skipped.
    const BattleFighter& attacker = (turn.isMyPlayer ? mine : enemies)[turn.place];
    BattleRow& others = turn.isMyPlayer ? enemies : mine;
    const int at = attacker.IsLiving() && attacker.isReady ? find(turn.place, others) : -1;
    if (at < 0 || !others[at].IsLiving()) continue;
    const int loss = damage(attacker, others[at]);
    others[at].hp -= loss;
    blows.push_back({turn.isMyPlayer, turn.place, at, loss, others[at].hp});
  }
  return blows;
}

BattleEnd BattleRules::CheckGameOver(const BattleRow& mine, int myReserve, const BattleRow& enemies,
                                     int enemyReserve) {
  const auto isBeaten = [](const BattleRow& row, int reserve) {
    return reserve <= 0 && std::ranges::none_of(row, &BattleFighter::IsLiving);
  };
  // The player's side is tested first, which makes it a loss when both are beaten.
  if (isBeaten(mine, myReserve)) return BattleEnd::Lost;
  return isBeaten(enemies, enemyReserve) ? BattleEnd::Won : BattleEnd::None;
}

int BattleRules::GetEmptySlot(const BattleRow& row) {
  const auto free = std::ranges::find_if_not(row, &BattleFighter::IsLiving);
  return free == row.end() ? -1 : int(free - row.begin());
}

std::vector<int> BattleRules::DrawCharacters(int pool, const std::vector<int>& hand, int cards) {
  std::vector<int> drawn(pool);
  std::iota(drawn.begin(), drawn.end(), 0);
  // Entries in hand that match no place of the pool exclude nobody. A pool of 5 with hand {1, 3}
  // leaves 0, 2 and 4 to shuffle.
  std::erase_if(drawn, [&](int character) { return std::ranges::count(hand, character) > 0; });
  Random::Shuffle(drawn);
  drawn.resize(std::min(int(drawn.size()), cards));
  return drawn;
}

std::vector<int> BattleRules::RefillDeck(const std::vector<bool>& isUsed, int reserve, int drawn) {
  std::vector<int> taken;
  int next = 0;
  // Used cards {yes, no, yes, yes} with a reserve of 2 and 4 drawn give {0, -1, 1, -1}: the last
  // card finds the reserve spent.
  for (const bool used : isUsed) taken.push_back(used && next < std::min(reserve, drawn) ? next++ : -1);
  return taken;
}
