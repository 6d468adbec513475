#pragma once

#include <vector>

#include "engine/scene/Component.h"

class DoTrigger;

// Set off whenever the health changes to a value from `minHealth` to `maxHealth`.
struct PlayerHealthChange {
  int minHealth = 0;
  int maxHealth = 0;
  Ref<DoTrigger> animationTrigger;

  FIELDS(minHealth, maxHealth, animationTrigger)
};

// A second health that some stages give the player: their own rules take from it, and at 0 the song is lost.
class PlayerHealth2 : public Component {
 public:
  static inline Ref<PlayerHealth2> ins;

  int maxHealth = 20;
  int currentHealth = 20;
  std::vector<PlayerHealthChange> listHealthChangeTrigger;

  void Start() override;

  void Change(int delta);  // only while the song plays, as SetHP
  void SetHP(int value);
  void RecoverFull();

  FIELDS(maxHealth, currentHealth, listHealthChangeTrigger)
  ACTIONS(Change, SetHP, RecoverFull)

 private:
  void Show();
};
