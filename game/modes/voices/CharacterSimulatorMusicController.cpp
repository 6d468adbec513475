#include "game/modes/voices/CharacterSimulatorMusicController.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "game/play/song/GameController.h"
#include "game/play/song/LevelData.h"

REGISTER(CharacterSimulatorMusicController);

bool CharacterSimulatorMusicController::Init(SongPtr song, Ref<GameController> controller) {
  if (!MusicController::Init(song, controller) || levelData->boxesOriginal.empty()) return false;
  levelData->boxes.clear();  // an easy song would leave some out, but here they are the tune
  for (const NotePtr& note : levelData->boxesOriginal)
    levelData->boxes.push_back(std::make_shared<BoxBaseData>(*note));
  levelData->numNote = int(levelData->boxes.size());
  levelData->CaculateMidi();
  songLength = totalTimePlay = levelData->boxes.back()->end_time() + 1;
  return true;
}

void CharacterSimulatorMusicController::LoadMusic() {
  canStartGame = canGenerateNextNote = true;
  Log::Info("SongAudioLoadFinished");
  gameController->startGame(true);
  idleBeatIndex = beatIndex = 0;
}

// From where the notes are: nothing has to be heard ahead of them.
void CharacterSimulatorMusicController::PlayMusic() {
  simulatedTime = gameController->clock.Position();
  isRunning = true;
}

void CharacterSimulatorMusicController::Frame() {
  MusicController::Frame();
  if (isRunning) simulatedTime += Time::delta;
}
