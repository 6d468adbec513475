/*
 * Drives the battle's time: it starts a new loop whenever the current one has run its length,
 * tells listeners of each new beat, and has the slots play their part of the loop. It stands still
 * once the battle is over.
 */
#include "game/modes/battle/MusicBattleController.h"

#include "engine/assets/PackClasses.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Time.h"
#include "game/modes/battle/BattleCharacterSlot.h"
#include "game/modes/battle/MusicBattleGameController.h"

REGISTER_FOR_PACKS(MusicBattleController);

void MusicBattleController::Start() {
  // Sources come before Restart, since a slot without one plays nothing.
  for (BattleCharacterSlot* slot : MusicBattleGameController::instance->AllSlots())
    slot->audioSource = MakeSource();
  SetTimeLoop(DEFAULT_TIME_LOOP);
  Restart();
}

void MusicBattleController::StepLoop() {
  if (MusicBattleGameController::instance->gameState == BattleState::GAME_OVER) return;
  loopElapsed += Time::delta;
  if (loopElapsed >= TIME_LOOP) BeginLoop();
  // Frames come faster than beats, so a beat is announced once, when its index changes.
  if (beatIndex == lastBeatShown) return;
  lastBeatShown = beatIndex;
  onBeat.Invoke();
}

void MusicBattleController::PlaySlots() {
  for (BattleCharacterSlot* slot : MusicBattleGameController::instance->AllSlots())
    slot->PlayMusic(loopIndex, TIME_LOOP);
}
