#pragma once

#include <vector>

#include "engine/scene/Needs.h"
#include "game/foundation/scene/SceneController.h"
#include "game/modes/battle/BattleRules.h"

class BattleCharacterSlot;
class Camera;
class LoopCharacter;
class MusicBattleCharacterDeckUI;
class MusicBattleController;
class MusicBattleGameUI;

NAMED_ENUM(BattleState, PREPARING, ATTACKING, GAME_OVER)

// Whom a side can send into battle, and how many of them still.
struct MusicBattlePlayerData {
  std::vector<Ref<LoopCharacter>> listCharacters;
  int numCharacterAvailable = 0;

  MusicBattlePlayerData() = default;
  MusicBattlePlayerData(std::vector<Ref<LoopCharacter>> pool, int available);
};

// One blow of an attack phase.
struct BattleAttackAction {
  Ref<BattleCharacterSlot> attacker, target;
  int damage = 0, targetHp = 0;
};

// A battle of singers, played with cards. Two loops make a round: in the first both sides fill their places,
// in the second all fighters strike. It stands on the map of a battle song.
class MusicBattleGameController : public SceneController, public HasNeeds {
 public:
  using Slots = std::vector<Ref<BattleCharacterSlot>>;

  static constexpr int order = -1;  // its places and cards look for it when they wake
  static inline Ref<MusicBattleGameController> instance;

  Ref<Camera> mainCamera, mapCamera;
  BattleState gameState = BattleState::PREPARING;
  Slots listPlayerCharacterSlots, listEnemyCharacterSlots;
  std::vector<Ref<MusicBattleCharacterDeckUI>> listCharacterDeckUI;
  std::vector<Ref<LoopCharacter>> listPlayerCharacters, listEnemyCharacters;
  MusicBattlePlayerData playerData, enemyData;
  Ref<MusicBattleController> battleMusicLoopController;
  int numPlayerCharacterAvailable = 20, numEnemyCharacterAvailable = 20;
  Ref<MusicBattleGameUI> gameUI;
  Ref<SceneObject> iconHand;     // points at the place to fill
  bool doLateOnesStrike = true;  // singers who come by themselves since no card was played in time
  Ref<BattleCharacterSlot> currentSlotSelected;

  void Wake() override {
    if (!instance) instance = this;
  }
  void Start() override;
  void Frame() override;
  void Disable() override;
  std::vector<BattleCharacterSlot*> AllSlots() const;  // the player's first

  // ---- Cards ----
  void SelectNextSlot();
  Ref<BattleCharacterSlot> GetEmptySlot(const Slots& slots) const;
  bool CanPickCharacter(const MusicBattleCharacterDeckUI& card, const Ref<BattleCharacterSlot>& slot) const;
  void PickCharacter(const MusicBattleCharacterDeckUI& card, Ref<BattleCharacterSlot> slot);

  FIELDS_OF(SceneController, listPlayerCharacterSlots, listEnemyCharacterSlots, listCharacterDeckUI,
            listPlayerCharacters, listEnemyCharacters, battleMusicLoopController, numPlayerCharacterAvailable,
            numEnemyCharacterAvailable, gameUI, iconHand, doLateOnesStrike)
  NEEDS(listPlayerCharacterSlots, listEnemyCharacterSlots, listCharacterDeckUI, listPlayerCharacters,
        listEnemyCharacters, battleMusicLoopController, gameUI)

 protected:
  // ---- What kinds of battle may do in their own way ----
  virtual int FindTarget(int index, const BattleRow& row) const;
  virtual int CalculateDamage(const BattleFighter& attacker, const BattleFighter& target) const;
  virtual Routine<> AttackRoutine(Ref<BattleCharacterSlot> attacker, Ref<BattleCharacterSlot> target,
                                  int damage, int targetHp);
  virtual Routine<> PlayAttackActionsRoutine(std::vector<BattleAttackAction> actions);

 private:
  void InitBattle();
  void StartBattle();
  void OnLoop(int loopIndex);

  void StartPreparePhase();
  void RefillDeck();
  std::vector<Ref<LoopCharacter>> DrawCharacters(const MusicBattlePlayerData& data) const;
  Routine<> PlaceEnemiesRoutine();

  void StartAttackPhase();
  std::vector<int> AutoPlaceDeckCharacters();  // where
  std::vector<BattleAttackAction> BuildAttackActions(const std::vector<int>& late);
  void CheckGameOver();
  void RememberVictory();

  bool wasAway_ = false;
};
