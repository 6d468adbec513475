/*
 * Keeps a separate health for the player and sets off the triggers whose range holds the new
 * value. Changes pass through SetHP, which ends the song at 0; RecoverFull bypasses it.
 */
#include "game/stage/actions/PlayerHealth2.h"

#include <algorithm>
#include <climits>

#include "engine/assets/PackClasses.h"
#include "game/foundation/scene/DoTrigger.h"
#include "game/play/song/GameController.h"

REGISTER_FOR_PACKS(PlayerHealth2);

void PlayerHealth2::Start() {
  ins = this;
  Show();
}

void PlayerHealth2::Change(int delta) {
  // Added in 64 bits, as a large delta could overflow an int.
  SetHP(int(std::clamp<int64_t>(int64_t(currentHealth) + delta, 0, INT_MAX)));
}

void PlayerHealth2::SetHP(int value) {
  GameController* game = GameController::THIS.Get();
  if (!game || !game->isPlaying()) return;
  // A negative maximum would put clamp's bounds in the wrong order, which is undefined.
  currentHealth = std::clamp(value, 0, std::max(0, maxHealth));
  Show();
  if (currentHealth < 1) game->PreGameOver();
}

void PlayerHealth2::RecoverFull() {
  currentHealth = maxHealth;
  Show();
}

void PlayerHealth2::Show() {
  const auto changes = listHealthChangeTrigger;  // a trigger may change the list, or end this
  const int health = currentHealth;
  for (const PlayerHealthChange& change : changes)
    if (change.animationTrigger && change.minHealth <= health && health <= change.maxHealth)
      change.animationTrigger->Trigger();
}
