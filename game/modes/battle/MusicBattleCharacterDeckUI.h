#pragma once

#include "engine/scene/Component.h"
#include "game/modes/battle/MusicBattleGameController.h"

class Image;
class LoopCharacter;
class Text;

// One of the player's cards: a tap sends its singer into battle.
class MusicBattleCharacterDeckUI : public Component, public HasNeeds {
 public:
  Ref<Image> icon;
  Ref<Text> healthText, attackText, defenseText;
  Ref<SceneObject> gFast;  // shown for those who strike first
  Ref<LoopCharacter> character;
  bool isUsed = true;  // empty until it is dealt

  void SetCharacter(Ref<LoopCharacter> next);
  void UpdateIconState();
  void OnClick();

  FIELDS(icon, healthText, attackText, defenseText, gFast)
  NEEDS(icon, InstanceFor<MusicBattleGameController>(*this))
  ACTIONS(OnClick)
};
