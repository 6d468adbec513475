#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "game/modes/battle/MusicBattleGameController.h"

class AudioSource;
class LoopCharacter;
class Slider;
class Text;

// A place on the board: shows who fights there, and how they fare.
class BattleCharacterSlot : public Component, public HasNeeds {
 public:
  int slotIndex = 0;  // in its row
  Ref<LoopCharacter> character;
  Ref<AudioSource> audioSource;
  int offsetLayer = 0;  // over the places behind it
  Vec3 offsetPosition;  // of the feet
  Ref<Slider> healthSlider;
  Ref<Text> damageReceivedText;
  Ref<Text> healthText, attackText, defenseText;
  Ref<SceneObject> gSelected;  // the next card goes here
  bool isMyPlayer = false;     // the player's side, on the left

  void SetCharacter(Ref<LoopCharacter> next);
  void DestroyCharacter();
  BattleFighter Fighter() const;  // with no hp when there is none

  void PlayMusic(int loopIndex, float loopLength);
  void PlayAttackEffect(SceneObject* target);
  void PlayDamageReceived(int damage);
  void ShowHealth(int hp, float seconds);
  void Cheer();  // at the end, whoever is left

  FIELDS(offsetLayer, offsetPosition, healthSlider, damageReceivedText, healthText, attackText, defenseText,
         gSelected)
  NEEDS(InstanceFor<MusicBattleGameController>(*this))

 private:
  void Place(LoopCharacter& next);
  void ShowNumbers();
};
