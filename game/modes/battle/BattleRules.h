#pragma once
// The rules of a music battle, without a scene: two rows of fighters face each other and strike in turn.

#include <functional>
#include <vector>

// In a row, whoever has no hp left stands for an empty place too.
struct BattleFighter {
  int hp = 0, attack = 0, defense = 0, speed = 0;
  bool isReady = true;  // else others strike, and not this one

  bool IsLiving() const { return hp >= 1; }
};
using BattleRow = std::vector<BattleFighter>;

// From one row to the other.
struct BattleBlow {
  bool isMyPlayer = false;       // the attacker's side
  int attacker = 0, target = 0;  // places in their rows
  int damage = 0, targetHp = 0;  // what is left after it

  bool operator==(const BattleBlow&) const = default;
};

enum class BattleEnd { None, Won, Lost };

namespace BattleRules {

// Whoever stands opposite, else the nearest before, else the nearest behind; -1 when nobody lives.
int FindTarget(int index, const BattleRow& row);
int CalculateDamage(const BattleFighter& attacker, const BattleFighter& target);

// All blows of a phase, the fastest first, and the player's before others as fast. They are settled here: who
// falls does not strike any more, and the next ones find another target.
std::vector<BattleBlow> BuildAttackActions(
    BattleRow& mine, BattleRow& enemies, const std::function<int(int, const BattleRow&)>& find = FindTarget,
    const std::function<int(const BattleFighter&, const BattleFighter&)>& damage = CalculateDamage);

// A side loses with its last fighter when nobody can come any more; when both do, the player does.
BattleEnd CheckGameOver(const BattleRow& mine, int myReserve, const BattleRow& enemies, int enemyReserve);

// The first place that is free; -1: none.
int GetEmptySlot(const BattleRow& row);

// Shuffled places in a pool, without those in the player's hand; no more than there are cards.
std::vector<int> DrawCharacters(int pool, const std::vector<int>& hand, int cards);

// For each card which of the drawn it takes; -1: it stays as it is.
std::vector<int> RefillDeck(const std::vector<bool>& isUsed, int reserve, int drawn);

}  // namespace BattleRules
