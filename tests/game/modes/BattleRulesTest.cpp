// The rules of the music battle, and how hard each of the game's battles is.

#include <algorithm>

#include "engine/assets/Resources.h"
#include "engine/core/Random.h"
#include "game/loopmixer/mix/LoopCharacter.h"
#include "game/loopmixer/mix/MusicBattleCharacter.h"
#include "game/modes/battle/BattleRules.h"
#include "game/modes/battle/MusicBattleCharacterDeckUI.h"
#include "game/modes/battle/MusicBattleGameController.h"
#include "tests/game/GameTest.h"

using namespace BattleRules;

namespace {

// Rows in short: what each has of hp.
BattleRow Row(std::initializer_list<int> hps) {
  BattleRow row;
  // In the order of FightersOf: hp, attack, defense, speed. The last three are the same for all,
  // so only hp makes a difference in these rows.
  for (const int hp : hps) row.push_back({hp, 6, 2, 1});
  return row;
}

// Plays whole battles by the rules alone, with the fighters of a map.
class Simulation {
 public:
  enum Player {
    Sensible,  // looks who stands opposite
    Newcomer,  // sends whoever strikes hardest: two in a phase, and one in five by mistake
    ByChance,  // taps any card
    Idle,      // does nothing
  };

  explicit Simulation(const char* map) {
    const auto* battle = Resources::Load<SceneObject>(map)->GetInChildren<MusicBattleGameController>(true);
    pool_ = FightersOf(battle->listPlayerCharacters);
    enemyPool_ = FightersOf(battle->listEnemyCharacters);
    // Finds each rival singer's place among the player's cards. One who isn't there gets the size
    // of the player's pool, a number no card in the hand can have, and so is never held back.
    for (const auto& enemy : battle->listEnemyCharacters)
      cardOfEnemy_.push_back(
          int(std::ranges::find(battle->listPlayerCharacters, enemy) - battle->listPlayerCharacters.begin()));
    places_ = battle->listPlayerCharacterSlots.size();
    cards_ = int(battle->listCharacterDeckUI.size());
    myReserve_ = battle->numPlayerCharacterAvailable;
    enemyReserve_ = battle->numEnemyCharacterAvailable;
    doLateOnesStrike_ = battle->doLateOnesStrike;
  }

  int PercentWon(Player player) {
    constexpr int kBattles = 400;
    int won = 0;
    // A battle that is still undecided when Play gives up counts as not won. The division below
    // rounds down, so 399 wins of 400 are 99 per cent.
    for (int i = 0; i < kBattles; ++i) won += Play(player) == BattleEnd::Won;
    return 100 * won / kBattles;
  }

 private:
  // One battle from the first deal to its end. In each round the hand is filled, the rival fills
  // the empty places, the player answers, both sides strike, and only then is the end checked. The
  // hand holds indices into pool_, with -1 for a used card.
  BattleEnd Play(Player player) {
    BattleRow mine(places_), enemies(places_);
    std::vector<int> hand(cards_, -1);
    int my = myReserve_, others = enemyReserve_;
    // A limit for battles in which neither side can bring the other down; they end as None.
    for (int round = 0; round < 200; ++round) {
      Refill(hand, my);
      std::vector<int> held;  // a singer whose card the player holds doesn't come for the rival
      for (size_t i = 0; i < enemyPool_.size(); ++i)
        if (std::ranges::count(hand, cardOfEnemy_[i])) held.push_back(int(i));
      const auto drawn = DrawCharacters(int(enemyPool_.size()), held, cards_);
      // Only empty places and those of the fallen are filled. `next` moves on with each singer
      // placed, so nobody drawn comes twice in a round, and places stay empty when the draw or the
      // reserve runs out.
      for (size_t i = 0, next = 0; i < places_; ++i)
        if (!enemies[i].IsLiving() && others > 0 && next < drawn.size())
          enemies[i] = enemyPool_[drawn[next++]], --others;
      // How many cards the player lays before the time is up. The loop goes on after that, and
      // then takes the first card left in the hand for each empty place, as the game does for a
      // player who is late.
      int inTime = player == Idle ? 0 : player == Newcomer ? 2 : int(places_);
      for (int place; (place = GetEmptySlot(mine)) >= 0 && std::ranges::any_of(hand, IsCard); --inTime) {
        // A reference into the hand, so that setting it to -1 below uses up the very card that was
        // picked. The pickers return references for the same reason, and rely on the loop's check
        // that a card is left.
        int& card = inTime <= 0                                   ? *std::ranges::find_if(hand, IsCard)
                    : player == Sensible                          ? Best(hand, mine, place, enemies)
                    : player == Newcomer && Random::Int(0, 5) > 0 ? Strongest(hand)
                                                                  : Any(hand);
        mine[place] = pool_[card];
        mine[place].isReady = inTime > 0 || doLateOnesStrike_;
        card = -1;
        --my;
      }
      // Only the hp it changes in both rows matters here; the list of blows is for showing them.
      BuildAttackActions(mine, enemies);
      // Who came late sits out one fight at most, and strikes from the next round on.
      for (BattleFighter& fighter : mine) fighter.isReady = true;
      const BattleEnd end = CheckGameOver(mine, my, enemies, others);
      if (end != BattleEnd::None) return end;
    }
    return BattleEnd::None;
  }

  static bool IsCard(int card) { return card >= 0; }
  static BattleRow FightersOf(const std::vector<Ref<LoopCharacter>>& pool) {
    BattleRow row;
    for (const auto& character : pool) {
      const auto* numbers = character->Get<MusicBattleCharacter>();
      row.push_back({numbers->maxHp, numbers->attack, numbers->defense, numbers->speed});
    }
    return row;
  }

  void Refill(std::vector<int>& hand, int reserve) {
    // Works in two steps: `drawn` holds singers who aren't in the hand, and `taken` says for each
    // place which of the drawn goes there, or -1 to leave it. So taken[2] == 1 puts drawn[1] into
    // the third place.
    const auto drawn = DrawCharacters(int(pool_.size()), hand, cards_);
    std::vector<bool> isUsed;
    for (const int card : hand) isUsed.push_back(card < 0);
    const auto taken = RefillDeck(isUsed, reserve, int(drawn.size()));
    for (size_t i = 0; i < hand.size(); ++i)
      if (taken[i] >= 0) hand[i] = drawn[taken[i]];
  }

  static int& Any(std::vector<int>& hand) {
    int* card = nullptr;
    // Draws again until it hits a card that isn't used, so a hand without any would never end the
    // loop.
    do card = &Random::Pick(hand);
    while (*card < 0);
    return *card;
  }

  int& Strongest(std::vector<int>& hand) const {
    // A used card counts as -1, below the attack of a singer. Among equals the first in the hand
    // is taken.
    return *std::ranges::max_element(hand, {},
                                     [this](int card) { return card < 0 ? -1 : pool_[card].attack; });
  }

  // After whose coming the next fight ends best.
  int& Best(std::vector<int>& hand, const BattleRow& mine, int place, const BattleRow& enemies) const {
    int *best = nullptr, most = -1000;
    for (int& card : hand) {
      if (card < 0) continue;
      // Each card is tried on copies, since the fight changes the hp in both rows. Only the coming
      // fight is looked at, with places after this one still as they are, and of equal results the
      // first card stays.
      BattleRow my = mine, others = enemies;
      my[place] = pool_[card];
      BuildAttackActions(my, others);
      const int worth = Worth(my) - Worth(others);
      if (worth > most) most = worth, best = &card;
    }
    return *best;
  }
  static int Worth(const BattleRow& row) {
    int worth = 0;
    for (const BattleFighter& fighter : row)
      if (fighter.IsLiving()) worth += fighter.hp + 5;
    return worth;
  }

  BattleRow pool_, enemyPool_;
  std::vector<int> cardOfEnemy_;
  size_t places_;
  int cards_, myReserve_, enemyReserve_;
  bool doLateOnesStrike_;
};

}  // namespace

TEST(BattleRulesTest, AFighterStrikesWhoStandsNearest) {
  const struct {
    int from;
    BattleRow row;
    int target;
  } cases[] = {
      {2, Row({5, 5, 5, 5}), 2},   {2, Row({5, 5, 0, 5}), 1}, {2, Row({5, 0, 0, 5}), 0},
      {2, Row({0, 0, 0, 5}), 3},   {0, Row({0, 0, 5, 5}), 2}, {3, Row({0, 5}), 1},
      {1, Row({0, -3, 0, 0}), -1}, {0, Row({}), -1},
  };
  // The place opposite comes first, then the places below it going down, then those above going
  // up. So from 2 in {5, 0, 0, 5} the target is 0 and not 3. A striker may stand beyond the end of
  // the other row, and -1 means that nobody there is alive.
  for (const auto& one : cases) EXPECT_EQ(FindTarget(one.from, one.row), one.target);
}

TEST(BattleRulesTest, BlowsAreSettledBeforeAnybodyMoves) {
  BattleRow mine = {{5, 7, 1, 1}, {}, {6, 9, 2, 2}}, enemies = {{4, 8, 2, 1}, {9, 6, 3, 2}, {}};
  // The faster strike first, and damage is attack less defense: 9 - 3 = 6 leaves 3 of 9 hp, 6 - 1
  // = 5 leaves 0 of 5, and 8 - 2 = 6 leaves 0 of 6.
  const std::vector<BattleBlow> blows = {
      {true, 2, 1, 6, 3},   // nobody opposite: the nearest. As fast as the next, but the player's
      {false, 1, 0, 5, 0},  // falls, and does not strike any more
      {false, 0, 2, 6, 0},  // who stood opposite has just fallen
  };
  // The call also writes the new hp into both rows, which the next two checks read.
  EXPECT_EQ(BuildAttackActions(mine, enemies), blows);
  EXPECT_EQ(mine[0].hp, 0);
  EXPECT_EQ(enemies[1].hp, 3);
}

TEST(BattleRulesTest, ASideIsBeatenWhenNobodyCanComeAnyMore) {
  const BattleRow some = Row({0, 2}), none = Row({0, -1});
  const struct {
    BattleRow mine;
    int myReserve;
    BattleRow enemies;
    int enemyReserve;
    BattleEnd end;
  } cases[] = {
      {some, 0, some, 0, BattleEnd::None},  {some, 0, none, 1, BattleEnd::None},
      {none, 3, some, 0, BattleEnd::None},  {some, 0, none, 0, BattleEnd::Won},
      {none, -2, some, 9, BattleEnd::Lost}, {none, 0, none, 0, BattleEnd::Lost},
  };
  // A side lasts while somebody stands or its reserve is above zero; a negative reserve counts as
  // none. When both are beaten at once, the player has lost.
  for (const auto& one : cases)
    EXPECT_EQ(CheckGameOver(one.mine, one.myReserve, one.enemies, one.enemyReserve), one.end);
}

TEST(BattleRulesTest, UsedCardsAreDealtAnewWhileTheReserveLasts) {
  const std::vector<bool> isUsed = {true, false, true, true};
  // The numbers are indices into the drawn cards, handed out from the left to used places only.
  // The second place still has its card and gets -1, as do places for which the reserve or the
  // draw is too small.
  EXPECT_EQ(RefillDeck(isUsed, 20, 4), (std::vector{0, -1, 1, 2}));
  EXPECT_EQ(RefillDeck(isUsed, 2, 4), (std::vector{0, -1, 1, -1}));
  EXPECT_EQ(RefillDeck(isUsed, 20, 1), (std::vector{0, -1, -1, -1}));
  EXPECT_EQ(RefillDeck(isUsed, -1, 4), (std::vector{-1, -1, -1, -1}));

  // Five are asked for, but only four of the six are left once 1 and 4 are taken out.
  std::vector<int> drawn = DrawCharacters(6, {1, 4}, 5);  // not who is in the hand already
  // The order of a draw is random, so it is sorted before comparing.
  std::ranges::sort(drawn);
  EXPECT_EQ(drawn, (std::vector{0, 2, 3, 5}));
  EXPECT_EQ(DrawCharacters(20, {}, 5).size(), 5u);
}

class BattleBalanceTest : public GameTest {};

TEST_F(BattleBalanceTest, EachRivalIsHarderToBeatAndNoneByDoingNothing) {
  // The sensible player's ranges touch only at 65, so no map can be easier than the one before it.
  // A least of 0 for the newcomer sets no limit.
  const struct {
    const char* map;
    int least, most;  // per cent of the battles that a sensible player wins
    int leastOfNewcomer, mostByChance;
  } rivals[] = {{"maps/quaybattle", 95, 100, 75, 40},
                {"maps/roofbattle", 65, 85, 0, 20},
                {"maps/nightbattle", 45, 65, 0, 25}};
  for (const auto& rival : rivals) {
    Simulation battle(rival.map);
    const int sensibly = battle.PercentWon(Simulation::Sensible);
    const int asNewcomer = battle.PercentWon(Simulation::Newcomer);
    const int byChance = battle.PercentWon(Simulation::ByChance);
    EXPECT_GE(sensibly, rival.least) << rival.map;
    EXPECT_LE(sensibly, rival.most) << rival.map;
    EXPECT_GE(asNewcomer, rival.leastOfNewcomer) << rival.map;
    EXPECT_LE(byChance, rival.mostByChance) << rival.map;
    EXPECT_EQ(battle.PercentWon(Simulation::Idle), 0) << rival.map;
    // Prints the measured numbers when this variable is set, which helps when the fighters or
    // these limits are changed.
    if (std::getenv("SHOW_BALANCE"))
      std::printf("%s: %d %% sensibly, %d %% as a newcomer, %d %% by chance\n", rival.map, sensibly,
                  asNewcomer, byChance);
  }
}
