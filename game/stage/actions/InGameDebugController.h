#pragma once

#include "engine/scene/Component.h"

class GameController;
class InputField;

// The panel for whoever tests a song. Players don't see it.
class InGameDebugController : public Component {
 public:
  Ref<InputField> inputFieldNextGameIndex;  // of a song in the list

  void Start() override;

  void DebugSwapCharacter();
  void DebugGameOver();
  void DebugNextGame();
  void DebugSkipToNextEvent();
  void DebugSkipTime(int seconds);
  void DebugEndGame();
  void DebugChangeCharacter();
  // The same song in another mode.
  void DebugFreePlayGame();
  void DebugNoteUpGame();
  void DebugShootingGame();
  void DebugTwoVeskerGame();
  void DebugLandscapeGame();

  FIELDS(inputFieldNextGameIndex)
  ACTIONS(DebugSwapCharacter, DebugGameOver, DebugNextGame, DebugSkipToNextEvent, DebugSkipTime, DebugEndGame,
          DebugChangeCharacter, DebugFreePlayGame, DebugNoteUpGame, DebugShootingGame, DebugTwoVeskerGame,
          DebugLandscapeGame)
};
