/*
 * Completes the loading coroutines for characters, touch effects, health bars, combo text and
 * countdown without loading anything.
 */
#include "game/play/GameController.h"

// The map arrives as a Ref by value, so the coroutine frame holds its own handle and not a
// reference to the caller's variable.
Routine<> GameController::LoadMyPlayer(Ref<MapData>) { co_return; }
Routine<> GameController::LoadGFPlayer(Ref<MapData>) { co_return; }
Routine<> GameController::LoadOPPlayer(Ref<MapData>) { co_return; }
// Does not await the other loaders here, so awaiting this one does not stand in for them.
Routine<> GameController::LoadSelectedResourcesRoutine() { co_return; }
Routine<> GameController::LoadCustomTouchEffectRoutine() { co_return; }
Routine<> GameController::LoadCustomHealthBarRoutine(Ref<MapData>) { co_return; }
void GameController::LoadCustomCharacterHealthBar(Ref<Character>, Ref<Character>) {}
Routine<> GameController::LoadCustomComboTextRoutine(Ref<MapData>) { co_return; }
Routine<> GameController::LoadComboTextEachTurnRoutine() { co_return; }
Routine<> GameController::LoadCountDownRoutine(Ref<MapData>) { co_return; }
void GameController::SetupCustomTimeBar() {}
