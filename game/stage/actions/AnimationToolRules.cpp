// What a stage can do to health, score and singers.

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/GameStatic.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/hud/TextScoreBonusEffect.h"
#include "game/hud/bars/HealthBar.h"
#include "game/hud/over/PreGameOverController.h"
#include "game/play/song/GameController.h"
#include "game/stage/actions/AnimationTool.h"
#include "game/stage/actions/PlayerHealth2.h"
#include "game/stage/maps/MapData.h"

namespace {

// The floor given to DecreaseHP by changes that don't take the stage's minHPRemainWhenEnemyDamage.
constexpr int kNoFloor = -1;

GameController* Game() { return GameController::RunningSong(); }
// Null without a running song, so a check of Stage() covers the song too. Bar() works the same
// way, which is why Game() can be used unchecked after it.
MapData* Stage() { return Game() ? Game()->mapData.Get() : nullptr; }
HealthBar* Bar() { return Game() ? Game()->healthBar.Get() : nullptr; }
// When true, the player is on the opponent's side: what hurts the boyfriend heals the player, and
// the player's singer is the map's opPlayer.
bool IsSwapped() { return LevelController::ins->isSwapCharacter; }

// The song, where a stage may hurt and heal.
GameController* OpenGame() {
  // Bar() is tested first, so without a song the level isn't asked. On null the callers leave the
  // health as it is. Setters that test only Bar() still work while the level ignores changes from
  // tools.
  return Bar() && !LevelController::ins->IsIgnoreHealthChangeFromTool() ? Game() : nullptr;
}

// What the boyfriend loses, his opponent wins, and either may be the player.
void ChangeHealthOfBf(float change, int floor) {
  // DecreaseHP takes a loss as a positive number, hence the sign. A change of -10 passes 10 when
  // the player is the boyfriend, and -10, a gain, when the two are swapped.
  Game()->DecreaseHP(IsSwapped() ? change : -change, floor);
  // Runs after the change, so a reason set before this point gives way to NONE. The
  // ChangeMainPlayerHealth methods leave the reason alone.
  if (PreGameOverController::Instance) PreGameOverController::Instance->gameOverReason = GameOverReason::NONE;
}

void HurtOrHealBf(float change, bool hasFloor) {
  const GameController* song = OpenGame();
  if (!song) return;
  // Only a loss for the player is scaled, and the swap decides which sign that is. At a ratio of
  // 0.5, -10 unswapped and +10 swapped both cost the player 5, while +10 unswapped stays a gain of
  // 10.
  const bool hurtsPlayer = IsSwapped() ? change > 0 : change < 0;
  if (hurtsPlayer) change *= song->run.health.bfDamageReceivedRatio;
  ChangeHealthOfBf(change, hasFloor ? Stage()->minHPRemainWhenEnemyDamage : kNoFloor);
}

void ChangeShareOfBf(float share, bool hasFloor) {
  // The share is a signed part of the player's current health, even when swapped: at 40 health,
  // -0.25 makes a change of -10. Unlike in HurtOrHealBf, bfDamageReceivedRatio isn't applied.
  if (OpenGame())
    ChangeHealthOfBf(Game()->run.health.currentHealth * share,
                     hasFloor ? Stage()->minHPRemainWhenEnemyDamage : kNoFloor);
}

Ref<SceneObject> Below(const std::string& path) {
  // Without a stage this is null, but the overloads that take an object test Stage() again, so the
  // null goes no further.
  return Stage() ? Ref<SceneObject>(Stage()->Object()->Find(path)) : nullptr;
}

void Move(const Ref<Character>& character, const Ref<AnimationGraph>& moves) {
  if (character) character->ChangeAnimator(moves);
}

}  // namespace

// ---- Health ------------------------------------------------------------------------------------------

void AnimationTool::ChangeBfHealth(float change) { HurtOrHealBf(change, false); }
void AnimationTool::ChangeBfHealthHasMinHp(float change) { HurtOrHealBf(change, true); }
void AnimationTool::ChangeBfHealthPercent(float share) { ChangeShareOfBf(share, false); }
void AnimationTool::ChangeBfHealthPercentHasMinHp(float share) { ChangeShareOfBf(share, true); }

// Negative hurts the player and positive heals, whichever side the player is on. Only the loss is
// scaled: at a ratio of 0.5, -10 passes 5 to DecreaseHP and +10 passes -10.
void AnimationTool::ChangeMainPlayerHealth(float change) {
  GameController* song = OpenGame();
  if (song)
    song->DecreaseHP(change < 0 ? -change * song->run.health.bfDamageReceivedRatio : -change, kNoFloor);
}
void AnimationTool::ChangeMainPlayerHealth(int change) {
  GameController* song = OpenGame();
  if (!song) return;
  const float hurt = float(change) * song->run.health.bfDamageReceivedRatio;
  // A scaled loss is cut to a whole number: -5 at a ratio of 0.5 is -2.5, cut to -2, so 2 is lost.
  // A change of -1 then costs nothing.
  song->DecreaseHP(float(change < 0 ? -TruncToInt(hurt) : -change), kNoFloor);
}
// Here the share is what remains, not a difference: at 40 health, 0.25 sets it to 10 and 1 changes
// nothing.
void AnimationTool::ChangeMainPlayerHealthPercent(float share) {
  if (Bar()) Bar()->SetPlayerHealth(Game()->run.health.currentHealth * share);
}
void AnimationTool::SetPlayerHealth(float health) {
  if (Bar()) Bar()->SetPlayerHealth(health);
}
void AnimationTool::SetPlayerMaxHealth(float maximum) {
  if (Bar()) Bar()->SetMaxHealth(maximum);
}
void AnimationTool::ChangeHealthIncreaseRatio(float ratio) {
  if (Bar()) Bar()->ChangeHealthIncreaseRatio(ratio);
}
void AnimationTool::ResetHealthIncreaseRatio() {
  if (Bar()) Bar()->ResetHealthIncreaseRatio();
}
void AnimationTool::ChangeHpBonusByLongNoteRatio(float ratio) {
  if (Game()) Game()->run.health.hpBonusByLongNoteRatio = ratio;
}
void AnimationTool::ResetHpBonusByLongNoteRatio() {
  ChangeHpBonusByLongNoteRatio(GameConfig::HP_BONUS_BY_LONG_NOTE_RATIO);
}

void AnimationTool::ChangeHPReduceWhenMissNote(float damage) {
  if (Game()) Game()->run.health.damageReceivedWhenMissNote = damage;
}
// The normal damage depends on the difficulty, so the song restores it from the level's mode
// instead of from one constant, as the long note bonus does.
void AnimationTool::ResetHPReduceWhenMissNote() {
  if (Game()) Game()->ResetHpReduceWhenMissNote(LevelController::ins->gameDifficultMode);
}
void AnimationTool::ChangeHPReduceWhenPressWrongNote(float damage) {
  if (Game()) Game()->run.health.damageReceivedWhenPressWrongNote = damage;
}
void AnimationTool::ResetHPReduceWhenPressWrongNote() {
  if (Game()) Game()->ResetHPReduceWhenPressWrongNote(LevelController::ins->gameDifficultMode);
}
void AnimationTool::ChangeEnemyDamage(float damage) {
  if (Stage()) Stage()->enemyDamage = damage;
}
// The HasMinHp methods read this floor at each call, so a new value counts from the next change
// on.
void AnimationTool::ChangeMinHPRemainWhenEnemyDamage(int health) {
  if (Stage()) Stage()->minHPRemainWhenEnemyDamage = health;
}
void AnimationTool::ChangePlayerHealth2(int change) {
  if (PlayerHealth2::ins) PlayerHealth2::ins->Change(change);
}
void AnimationTool::SetPlayerHealth2(int health) {
  if (PlayerHealth2::ins) PlayerHealth2::ins->SetHP(health);
}

// ---- Score -------------------------------------------------------------------------------------------

void AnimationTool::AddGameScore(int points) {
  // A plain int sum would be undefined in C++ if it overflowed.
  if (Game()) Game()->updateScore(WrappedSum(Game()->run.score, points));
}
void AnimationTool::AddGameScore(float ratio) {
  // Multiplies the whole score: 1000 becomes 1500 with 1.5 and 500 with 0.5. A float holds whole
  // numbers exactly only up to 16777216, so larger scores may be rounded. The argument's type
  // alone picks between the two overloads.
  if (Game()) Game()->updateScore(TruncToInt(float(Game()->run.score) * ratio));
}

// ---- Singers -----------------------------------------------------------------------------------------

void AnimationTool::ChangeMyPlayerInMap(Ref<SceneObject> character) {
  if (Stage()) Stage()->ChangeMyPlayerInMap(character);
}
void AnimationTool::ChangeMyPlayerInMap(const std::string& path) { ChangeMyPlayerInMap(Below(path)); }
void AnimationTool::ChangeOpPlayerInMap(Ref<SceneObject> character) {
  if (Stage()) Stage()->ChangeOpPlayerInMap(character);
}
void AnimationTool::ChangeOpPlayerInMap(const std::string& path) { ChangeOpPlayerInMap(Below(path)); }
void AnimationTool::ChangeGirlFriendInMap(Ref<SceneObject> character) {
  if (Stage()) Stage()->ChangeGirlfriendInMap(character);
}

void AnimationTool::ChangeMyPlayer(Ref<AnimationGraph> moves) {
  DebugLog::Log("Change my player");
  // The map keeps its two singers in fixed places, so when swapped the player's singer is
  // opPlayer. ChangeOpponentPlayer mirrors this, and both must agree or one singer would get the
  // moves of the other.
  if (Stage()) Move(IsSwapped() ? Stage()->opPlayer : Stage()->myPlayer, moves);
}
void AnimationTool::ChangeOpponentPlayer(Ref<AnimationGraph> moves) {
  DebugLog::Log("ChangeOpponentPlayer");
  if (Stage()) Move(IsSwapped() ? Stage()->myPlayer : Stage()->opPlayer, moves);
}
void AnimationTool::ChangeGirlfriendPlayer(Ref<AnimationGraph> moves) {
  DebugLog::Log("ChangeGirlfriendPlayer");
  if (Stage()) Move(Stage()->girlFriendPlayer, moves);
}

void AnimationTool::ChangeCustomGameOver(Ref<Animator> animator) {
  if (Stage()) Stage()->animCustomGameOver = animator;
}
void AnimationTool::ChangeTextScoreBonusEffect_48(Ref<TextScoreBonusEffect> effect) {
  if (Stage()) Stage()->textScoreBonusEffect = effect;
}
