/*
 * Connects the buttons of the test panel to the song that is on. Most go through Ask, which calls
 * one method of GameController; only the jump to another song also works without one.
 */
#include "game/stage/actions/InGameDebugController.h"

#include "engine/core/Numbers.h"
#include "engine/ui/InputField.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/play/song/GameController.h"
#include "game/save/SaveStore.h"

REGISTER(InGameDebugController);

// The mode is read once here, so a later change doesn't show or hide the panel by itself.
void InGameDebugController::Start() { Object()->SetActive(SaveStore::isDebugMode); }

// Outside a song the buttons do nothing.
template <class... T>
static void Ask(void (GameController::*operation)(T...), T... argument) {
  if (GameController* game = GameController::THIS.Get()) (game->*operation)(argument...);
}

void InGameDebugController::DebugSwapCharacter() { Ask(&GameController::DebugSwapCharacter); }
void InGameDebugController::DebugGameOver() { Ask(&GameController::DebugGameOver); }
void InGameDebugController::DebugSkipToNextEvent() { Ask(&GameController::DebugSkipToNextEvent); }
void InGameDebugController::DebugSkipTime(int seconds) {
  // The cast is needed: Ask deduces its types from both the method and the argument, and an int
  // against a float parameter wouldn't compile.
  Ask(&GameController::DebugSkipTime, float(seconds));
}
void InGameDebugController::DebugEndGame() { Ask(&GameController::EndSong); }
void InGameDebugController::DebugChangeCharacter() { Ask(&GameController::DebugChangeCharacter); }
void InGameDebugController::DebugFreePlayGame() { Ask(&GameController::DebugFreePlayGame); }
void InGameDebugController::DebugNoteUpGame() { Ask(&GameController::DebugNoteUpGame); }
void InGameDebugController::DebugShootingGame() { Ask(&GameController::DebugShootingGame); }
void InGameDebugController::DebugTwoVeskerGame() { Ask(&GameController::DebugTwoVeskerGame); }
void InGameDebugController::DebugLandscapeGame() { Ask(&GameController::DebugLandscapeGame); }

void InGameDebugController::DebugNextGame() {
  const auto index = ParseInt(inputFieldNextGameIndex ? inputFieldNextGameIndex->Value() : "");
  // Tests whether a number was read, not its value, so index 0 is accepted.
  if (!index) return;
  // A song that is on makes the change itself; otherwise the level is opened directly.
  if (GameController::THIS) {
    GameController::THIS->DebugNextGame(*index);
  } else if (LevelController::ins) {
    LevelController::ins->GoToLevel(*index);
  }
}
