/*
 * Declares the display of a battle, which is told the length of a phase, the counts and the
 * outcome from outside. It keeps references to the objects it changes, but no state of the battle
 * itself. The home button leaves through the controller's shared instance, so that controller is
 * among the needs.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/modes/battle/MusicBattleGameController.h"

class AudioClip;
class Image;
class Text;

// What a battle shows over its board: whose turn it is, who is left, and how it ended.
class MusicBattleGameUI : public Component, public HasNeeds {
 public:
  Ref<SceneObject> preparePhaseStatus, attackPhaseStatus;
  Ref<Image> preparePhaseImage, attackPhaseImage;  // run out with the phase
  Ref<Text> numPlayerCharacterAvailableText, numEnemyCharacterAvailableText;
  Ref<SceneObject> gameOverPopup, winPopup, losePopup;
  // Not among the needs below: a missing clip is simply not played.
  Ref<AudioClip> soundWin, soundLose;

  void ShowPreparePhase(float seconds);
  void ShowAttackPhase(float seconds);
  void UpdateNumPlayerCharacterAvailable(int count);
  void UpdateNumEnemyCharacterAvailable(int count);
  void ShowGameOverPopup(bool win);
  void OnClickButtonHome();

  FIELDS(preparePhaseStatus, attackPhaseStatus, preparePhaseImage, attackPhaseImage,
         numPlayerCharacterAvailableText, numEnemyCharacterAvailableText, gameOverPopup, winPopup, losePopup,
         soundWin, soundLose)
  NEEDS(preparePhaseStatus, attackPhaseStatus, preparePhaseImage, attackPhaseImage,
        numPlayerCharacterAvailableText, numEnemyCharacterAvailableText, gameOverPopup, winPopup, losePopup,
        InstanceFor<MusicBattleGameController>(*this))
  ACTIONS(OnClickButtonHome)
};
