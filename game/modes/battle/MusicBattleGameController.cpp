/*
 * Runs a battle whose loops alternate between filling the places and fighting. In a preparing
 * phase the deck is dealt and the enemies come; in an attacking one, unplayed cards are placed,
 * the whole fight is settled by BattleRules, and the blows are then played one by one. The hp in
 * the characters is therefore ahead of the bars on the screen until the last blow is shown. After
 * that the end is checked, and GAME_OVER stops further phases.
 */
#include "game/modes/battle/MusicBattleGameController.h"

#include <algorithm>
#include <utility>

#include "engine/assets/PackClasses.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/core/Tween.h"
#include "engine/graphics/Camera.h"
#include "game/ads/AppOpenAdsManager.h"
#include "game/basis/DebugLog.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/activity/PlayRecord.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/loopmixer/mix/FitCameras.h"
#include "game/loopmixer/mix/LoopCharacter.h"
#include "game/loopmixer/mix/MusicBattleCharacter.h"
#include "game/modes/battle/BattleCharacterSlot.h"
#include "game/modes/battle/MusicBattleCharacterDeckUI.h"
#include "game/modes/battle/MusicBattleController.h"
#include "game/modes/battle/MusicBattleGameUI.h"
#include "game/save/SaveStore.h"

REGISTER_FOR_PACKS(MusicBattleGameController);

namespace {

constexpr float kBeforeFight = 0.5f;  // seconds in which those who have just come take their places
constexpr float kStep = 0.2f;         // to the other side, and back
constexpr float kReach = 0.6f;        // so far from the target a fighter stops
constexpr int kInFront = 20;          // of everybody

// Place i of the row is slot i of the list, and empty slots keep their place with 0 hp. The row is
// a copy, so changes reach the singers only through SetHealth.
BattleRow RowOf(const MusicBattleGameController::Slots& slots) {
  BattleRow row;
  for (const auto& slot : slots) row.push_back(slot->Fighter());
  return row;
}

// Writes the numbers but leaves the bars alone; AttackRoutine moves those blow by blow. The row
// must be as long as the list.
void SetHealth(const MusicBattleGameController::Slots& slots, const BattleRow& row) {
  for (size_t i = 0; i < slots.size(); ++i)
    if (slots[i]->character) slots[i]->character->musicBattleCharacter->hp = row[i].hp;
}

// Both slots have to be occupied when this is used, as the name is read from the character.
std::string Described(const BattleCharacterSlot& slot) {
  return slot.character->Object()->name + " isMyPlayer :: " + (slot.isMyPlayer ? "True" : "False");
}

}  // namespace

MusicBattlePlayerData::MusicBattlePlayerData(std::vector<Ref<LoopCharacter>> pool, int available)
    : listCharacters(std::move(pool)), numCharacterAvailable(available) {
  // Goes over the member because pool has been moved from. SetCharacter calls PrepareForBattle
  // again on whoever takes a place, so it has to bear being repeated.
  for (const auto& character : listCharacters) character->PrepareForBattle();
}

// ---- The battle begins -------------------------------------------------------------------------------

void MusicBattleGameController::Start() {
  // In a pack some may sleep, and then nobody has looked at them.
  const auto isWhole = [](const auto& part) {
    // An empty string means that the part lacks nothing.
    const std::string lacking = part->Missing();
    if (!lacking.empty()) Log::Error(part->Object()->Path() + " lacks its " + lacking);
    return lacking.empty();
  };
  // And it may have two battles, of which each would take the other's part.
  const auto battles = Scenes::FindAll<MusicBattleGameController>(true);
  if (battles.size() > 1) Log::Error(Object()->Path() + " isn't the only battle");
  // The checks stop at the first part that isn't whole, so the log names one at a time.
  const bool canBegin = battles.size() == 1 && isWhole(gameUI) && std::ranges::all_of(AllSlots(), isWhole) &&
                        std::ranges::all_of(listCharacterDeckUI, isWhole);
  if (!canBegin) {
    // With two battles both are removed, since neither could tell which parts are its own.
    for (MusicBattleGameController* battle : battles) DestroyLater(battle);
    return;
  }
  InitBattle();
  StartBattle();
}

// Nobody is sent to fight while the player is away.
void MusicBattleGameController::Frame() {
  const bool isAway = AppOpenAdsManager::Instance()->IsPlayerAway();
  // Acts on a change alone: exchange stores the new value and returns the old one, so Time::scale
  // isn't written in every frame.
  if (std::exchange(wasAway_, isAway) == isAway) return;
  Time::scale = isAway ? 0 : 1;
  for (const Ref<AudioSource>& source : battleMusicLoopController->audioSources)
    isAway ? source->Pause() : source->UnPause();
}
// The time scale is shared beyond the battle. Left while the player is away, it would otherwise
// stay at 0.
void MusicBattleGameController::Disable() { Time::scale = 1; }

void MusicBattleGameController::InitBattle() {
  constexpr float kBoard = 4.25f;  // half of what has to be seen, with the cards below it
  mainCamera = Camera::Main();
  // The map camera is optional, and FitCameras gets whatever mapCamera then holds.
  if (SceneObject* camera = Scenes::Find("MapCamera")) mapCamera = camera->Get<Camera>();
  FitCameras(*Object(), *mainCamera, mapCamera.Get(), kBoard);
  battleMusicLoopController->onLoop.Add([this](int loopIndex) { OnLoop(loopIndex); });
  // Numbers and sides follow from the lists and must be set before anybody is placed: Place uses
  // the side for direction and entrance, and AutoPlaceDeckCharacters reports places by slotIndex.
  for (auto* slots : {&listPlayerCharacterSlots, &listEnemyCharacterSlots}) {
    for (size_t i = 0; i < slots->size(); ++i) {
      (*slots)[i]->slotIndex = int(i);
      (*slots)[i]->isMyPlayer = slots == &listPlayerCharacterSlots;
    }
  }
}

// PickCharacter and PlaceEnemiesRoutine count down the controller's own two numbers, not the ones
// copied into playerData and enemyData here.
void MusicBattleGameController::StartBattle() {
  playerData = {listPlayerCharacters, numPlayerCharacterAvailable};
  enemyData = {listEnemyCharacters, numEnemyCharacterAvailable};
  gameUI->UpdateNumPlayerCharacterAvailable(numPlayerCharacterAvailable);
  gameUI->UpdateNumEnemyCharacterAvailable(numEnemyCharacterAvailable);
}

std::vector<BattleCharacterSlot*> MusicBattleGameController::AllSlots() const {
  std::vector<BattleCharacterSlot*> all;
  for (const auto* slots : {&listPlayerCharacterSlots, &listEnemyCharacterSlots})
    for (const auto& slot : *slots) all.push_back(slot.Get());
  return all;
}

void MusicBattleGameController::OnLoop(int loopIndex) {
  if (gameState == BattleState::GAME_OVER) return;
  // Odd loops prepare and even ones attack: loop 1 fills the places, loop 2 fights, loop 3 fills
  // them again.
  loopIndex % 2 != 0 ? StartPreparePhase() : StartAttackPhase();
  // Comes after the phase has begun, so that singers placed just now by AutoPlaceDeckCharacters
  // move with this loop too.
  for (BattleCharacterSlot* slot : AllSlots())
    if (slot->character) slot->character->PlayAnimationLoop(loopIndex);
}

// ---- Both sides fill their places --------------------------------------------------------------------

void MusicBattleGameController::StartPreparePhase() {
  gameUI->ShowPreparePhase(battleMusicLoopController->TIME_LOOP);
  // Set before SelectNextSlot, which marks a place only while the state is PREPARING.
  gameState = BattleState::PREPARING;
  DebugLog::Log("Prepare phase");
  RefillDeck();
  StartRoutine(PlaceEnemiesRoutine());
  SelectNextSlot();
}

void MusicBattleGameController::RefillDeck() {
  const auto drawn = DrawCharacters(playerData);
  std::vector<bool> isUsed;
  for (const auto& card : listCharacterDeckUI) isUsed.push_back(card->isUsed);
  // The result has one entry per card: a place in drawn, or -1 for a card that keeps what it has.
  // Cards still in hand aren't replaced.
  const auto taken = BattleRules::RefillDeck(isUsed, numPlayerCharacterAvailable, int(drawn.size()));
  for (size_t i = 0; i < taken.size(); ++i)
    if (taken[i] >= 0) listCharacterDeckUI[i]->SetCharacter(drawn[taken[i]]);
}

// Nobody comes twice while the player still holds their card.
std::vector<Ref<LoopCharacter>> MusicBattleGameController::DrawCharacters(
    const MusicBattlePlayerData& data) const {
  const auto& pool = data.listCharacters;
  std::vector<int> hand;
  // The hand is turned into places in this pool. A card whose singer isn't in it gives the pool's
  // size, which matches no place, so in a draw for the enemies such cards exclude nobody.
  for (const auto& card : listCharacterDeckUI)
    if (!card->isUsed) hand.push_back(int(std::ranges::find(pool, card->character) - pool.begin()));
  std::vector<Ref<LoopCharacter>> drawn;
  for (const int index : BattleRules::DrawCharacters(int(pool.size()), hand, int(listCharacterDeckUI.size())))
    drawn.push_back(pool[index]);
  return drawn;
}

// The draw doesn't look at who is already on the board. If the same singer is drawn again while
// fighting, SetCharacter makes a copy.
Routine<> MusicBattleGameController::PlaceEnemiesRoutine() {
  co_await Seconds(0.5f);
  const auto drawn = DrawCharacters(enemyData);
  auto next = drawn.begin();
  for (const auto& slot : listEnemyCharacterSlots) {
    // A slot counts as full while its singer is there, even with no hp left, so one whose last
    // blow is still to be shown isn't replaced. The iterator moves on only when a singer is used,
    // so nobody drawn comes twice in a phase.
    if (slot->character || next == drawn.end() || numEnemyCharacterAvailable <= 0) continue;
    slot->SetCharacter(*next++);
    gameUI->UpdateNumEnemyCharacterAvailable(--numEnemyCharacterAvailable);
  }
}

// Needed after every change of the player's row or of the state. Outside the preparing phase it
// still chooses a place, which AutoPlaceDeckCharacters relies on, but marks none.
void MusicBattleGameController::SelectNextSlot() {
  currentSlotSelected = GetEmptySlot(listPlayerCharacterSlots);
  const bool isOpen = gameState == BattleState::PREPARING;
  for (const auto& slot : listPlayerCharacterSlots)
    if (slot->gSelected) slot->gSelected->SetActive(isOpen && slot == currentSlotSelected);
  if (!iconHand) return;
  // With a full row no slot equals the null selection, so the loop above has cleared the marks,
  // and the hand has nowhere to point.
  if (!currentSlotSelected) return iconHand->SetActive(false);
  iconHand->SetPosition(currentSlotSelected->Object()->Position());
}

// Judged by hp: a place whose singer has fallen is free even before the singer is gone, and
// SetCharacter then sends the fallen one away.
Ref<BattleCharacterSlot> MusicBattleGameController::GetEmptySlot(const Slots& slots) const {
  const int index = BattleRules::GetEmptySlot(RowOf(slots));
  return index < 0 ? nullptr : slots[index];
}

bool MusicBattleGameController::CanPickCharacter(const MusicBattleCharacterDeckUI& card,
                                                 const Ref<BattleCharacterSlot>& slot) const {
  // During an attack the blows are already settled, so a tap may not bring in anybody.
  // AutoPlaceDeckCharacters runs before that and calls PickCharacter without asking here.
  return gameState != BattleState::ATTACKING && card.character && slot;
}

// The caller has to mark the card as used and select the next place afterwards.
void MusicBattleGameController::PickCharacter(const MusicBattleCharacterDeckUI& card,
                                              Ref<BattleCharacterSlot> slot) {
  slot->SetCharacter(card.character);
  gameUI->UpdateNumPlayerCharacterAvailable(--numPlayerCharacterAvailable);
}

// ---- All strike --------------------------------------------------------------------------------------

void MusicBattleGameController::StartAttackPhase() {
  gameState = BattleState::ATTACKING;
  gameUI->ShowAttackPhase(battleMusicLoopController->TIME_LOOP);
  DebugLog::Log("Attack phase");
  if (iconHand) iconHand->SetActive(false);
  // The state is already ATTACKING, so this clears the marks and refreshes the free place for the
  // cards below.
  SelectNextSlot();
  // Late cards are placed before the blows are built, so that their singers are in the rows and
  // can be struck.
  const std::vector<int> late = AutoPlaceDeckCharacters();
  StartRoutine(PlayAttackActionsRoutine(BuildAttackActions(late)));
}

// Cards that were not played in time.
std::vector<int> MusicBattleGameController::AutoPlaceDeckCharacters() {
  std::vector<int> places;
  for (const auto& card : listCharacterDeckUI) {
    // Once the row is full the selection is null, and the remaining cards stay in hand for the
    // next phase.
    if (card->isUsed || !card->character || !currentSlotSelected) continue;
    // Noted before SelectNextSlot moves the selection on.
    places.push_back(currentSlotSelected->slotIndex);
    PickCharacter(*card, currentSlotSelected);
    SelectNextSlot();
    card->isUsed = true;
    card->UpdateIconState();
  }
  return places;
}

int MusicBattleGameController::FindTarget(int index, const BattleRow& row) const {
  return BattleRules::FindTarget(index, row);
}
int MusicBattleGameController::CalculateDamage(const BattleFighter& attacker,
                                               const BattleFighter& target) const {
  return BattleRules::CalculateDamage(attacker, target);
}

// The whole fight is worked out here, before anything moves. Late ones can be hit in any case, but
// strike only if doLateOnesStrike is set.
std::vector<BattleAttackAction> MusicBattleGameController::BuildAttackActions(const std::vector<int>& late) {
  BattleRow mine = RowOf(listPlayerCharacterSlots), enemies = RowOf(listEnemyCharacterSlots);
  for (const int place : late) mine[place].isReady = doLateOnesStrike;
  const auto blows = BattleRules::BuildAttackActions(
      mine, enemies, [this](int index, const BattleRow& row) { return FindTarget(index, row); },
      [this](const BattleFighter& attacker, const BattleFighter& target) {
        return CalculateDamage(attacker, target);
      });
  // From here on the singers have the hp they will have after the last blow. If 10 hp take blows
  // of 4 and 3, the singer already has 3, while the actions carry 6 and then 3 for the bar.
  SetHealth(listPlayerCharacterSlots, mine);
  SetHealth(listEnemyCharacterSlots, enemies);
  std::vector<BattleAttackAction> actions;
  for (const BattleBlow& blow : blows) {
    const Slots& from = blow.isMyPlayer ? listPlayerCharacterSlots : listEnemyCharacterSlots;
    const Slots& to = blow.isMyPlayer ? listEnemyCharacterSlots : listPlayerCharacterSlots;
    actions.push_back({from[blow.attacker], to[blow.target], blow.damage, blow.targetHp});
  }
  return actions;
}

// The actions are taken by value, as the routine outlives the call that started it. It waits half
// a second and then about 0.4 seconds a blow, so six blows end after about 2.9 seconds. With more
// blows or shorter loops, the next phase may begin in the meantime.
Routine<> MusicBattleGameController::PlayAttackActionsRoutine(std::vector<BattleAttackAction> actions) {
  co_await Seconds(kBeforeFight);
  for (const BattleAttackAction& action : actions) {
    // A place may have been emptied since the blows were settled, and AttackRoutine needs both
    // singers.
    if (!action.attacker->character || !action.target->character) continue;
    DebugLog::Log("attacker :: " + Described(*action.attacker) + " target :: " + Described(*action.target) +
                  " damage :: " + std::to_string(action.damage));
    co_await AttackRoutine(action.attacker, action.target, action.damage, action.targetHp);
  }
  // After the last blow, so that the result doesn't appear while singers are still striking.
  CheckGameOver();
}

Routine<> MusicBattleGameController::AttackRoutine(Ref<BattleCharacterSlot> attacker,
                                                   Ref<BattleCharacterSlot> target, int damage,
                                                   int targetHp) {
  // Held separately from the slot, which may have another singer by the time the waits are over.
  // The way back and the sorting order belong to the one who set out.
  const Ref<LoopCharacter> fighter = attacker->character;
  const Vec3 place = fighter->Object()->Position();
  // Stops on the attacker's own side of the target: with the target at x 2, a player's singer
  // halts at 1.4 and an enemy at 2.6.
  const Vec3 reach(attacker->isMyPlayer ? -kReach : kReach, 0);
  fighter->SetSortingOrder(fighter->GetSortingOrder() + kInFront);
  Tweens::Move(fighter->Object(), target->character->Object()->Position() + reach, kStep);
  co_await Seconds(kStep);

  AudioManager2::Instance()->PlaySFX(targetHp >= 1 ? "strike" : "knockOut");
  attacker->PlayAttackEffect(target->Object());
  target->PlayDamageReceived(damage);
  // Late blows may find somebody new there, who stays.
  if (target->character) {
    // The bar takes the hp after this very blow, not the final hp in the singer. For a deadly blow
    // IsDead is asked of whoever stands there now, because a newcomer has full hp and mustn't be
    // removed for the one who fell.
    if (targetHp >= 1)
      target->ShowHealth(targetHp, kStep);
    else if (target->character->musicBattleCharacter->IsDead())
      target->DestroyCharacter();
  }
  if (fighter) Tweens::Move(fighter->Object(), place, kStep);
  co_await Seconds(kStep);
  // Takes back exactly what was added before the attack; otherwise the singer would rise by 20
  // with every blow.
  if (fighter) fighter->SetSortingOrder(fighter->GetSortingOrder() - kInFront);
}

// A side is beaten when nobody on it lives and its reserve is spent, so an empty board with
// singers left to come goes on.
void MusicBattleGameController::CheckGameOver() {
  const BattleEnd end =
      BattleRules::CheckGameOver(RowOf(listPlayerCharacterSlots), numPlayerCharacterAvailable,
                                 RowOf(listEnemyCharacterSlots), numEnemyCharacterAvailable);
  if (end == BattleEnd::None) return;
  // This state makes OnLoop and the clock's StepLoop return early, so no further phase starts.
  gameState = BattleState::GAME_OVER;
  battleMusicLoopController->StopAllMusic();
  // Empty places ignore the call, so those still standing cheer, on either side.
  for (BattleCharacterSlot* slot : AllSlots()) slot->Cheer();
  gameUI->ShowGameOverPopup(end == BattleEnd::Won);
  if (end == BattleEnd::Won) RememberVictory();
}

// The list of rivals shows a badge for it, whatever difficulty is chosen for songs.
void MusicBattleGameController::RememberVictory() {
  const LevelController* level = LevelController::ins.Get();
  const SongPtr song = level ? level->GetCurrentSong() : nullptr;
  // Without a level controller or a current song there is nothing to attach the rating to.
  if (!song) return;
  // The Perfect rating is stored under each difficulty, so the badge doesn't depend on the one
  // chosen.
  for (const auto& [name, difficulty] : NamesOf(DifficultyMode{}).All())
    SaveStore::TrySetRating(song->id, DifficultyMode(difficulty), int(RatingLevel::Perfect), level->gameMode);
}
