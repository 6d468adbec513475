// For whoever tests a song.

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/video/VideoPlayer.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/hud/bars/HealthBar.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/GameController.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"
#include "game/stage/actions/DataEventHandler.h"
#include "game/stage/maps/MapData.h"
#include "game/stage/triggers/TimeMusicTrigger.h"

void GameController::DebugGameOver() {
  // Goes by way of the health bar instead of calling gameOver itself.
  if (SaveStore::isDebugMode) healthBar->Decrease(999);
}

void GameController::DebugSkipTime(float seconds) {
  SkipTime(seconds);
  // Looked up only after the jump, so a video that the jump itself has started is stopped and
  // hidden too.
  for (auto* video : mapData->Object()->GetAllInChildren<VideoPlayer>()) {
    if (!video->IsPlaying()) continue;
    video->Stop();
    video->Object()->SetActive(false);
  }
}
// Leaves playing videos alone, unlike DebugSkipTime, and does nothing while THIS is empty.
void GameController::DebugSkipTimeStatic(float seconds) {
  if (THIS) THIS->SkipTime(seconds);
}

// To shortly before the next thing that happens on the stage.
void GameController::DebugSkipToNextEvent() {
  const auto* events = mapData->Object()->GetInChildren<DataEventHandler>(true);
  const NoteEventData* next = events ? events->GetNextEvent() : nullptr;
  if (!next) return;
  const float now = musicController->GetCurrentTimePlay();
  // A negative value means that the event isn't timed that way. With startTime -1 and curStep 64,
  // the time of step 64 counts and curBeat isn't looked at.
  float time = next->startTime >= 0 ? next->startTime
               : next->curStep >= 0 ? events->GetTimeByCurStep(float(next->curStep))
                                    : events->GetTimeByCurBeat(float(next->curBeat));
  // A trigger still ahead wins if it comes sooner. With now at 20, the event at 40, a trigger at
  // 30 and an offset of 2, the way is 30 - 20 - 2 = 8. A target nearer than the offset gives no
  // positive way, and nothing is skipped.
  for (const auto* trigger : Scenes::FindAll<TimeMusicTrigger>())
    if (trigger->timeTrigger > now) time = std::min(time, trigger->timeTrigger);
  const float before = events->testGameConfig ? events->testGameConfig->timeOffsetEventSkip : 0;
  const float way = time - now - before;
  if (way > 0) DebugSkipTime(way);
}

// ---- Other songs, modes and characters ---------------------------------------------------------------

void GameController::DebugNextGame(int index) {
  Halt(GameState::PRE_GAME_OVER);
  EnterSong(LevelController::ins->GetSongByIndex(index));
}

void GameController::PlayAgainAs(GameMode mode) {
  // The mode has to be set first, since the orientation and the scene to load are asked of
  // LevelController right after it.
  LevelController::ins->StartGame(mode, songID);
  SetScreenOrientation(LevelController::GetSceneGameName());
  StartLoadNextLevel();
  ReplayLevel();
}
void GameController::DebugFreePlayGame() { PlayAgainAs(GameMode::FreePlay); }
void GameController::DebugNoteUpGame() { PlayAgainAs(GameMode::FreePlayNoteUp); }
void GameController::DebugShootingGame() { PlayAgainAs(GameMode::FreePlayShottingGame); }
void GameController::DebugLandscapeGame() { PlayAgainAs(GameMode::FreePlayLandscape); }
void GameController::DebugTwoVeskerGame() { PlayAgainAs(GameMode::TwoVesker); }

void GameController::DebugSwapCharacter() {
  LevelController::ins->isSwapCharacter = !LevelController::ins->isSwapCharacter;
  mapData->SwapCharacter();
  healthBar->UpdateBar();
}

// In turns another set of characters, and the usual ones.
void GameController::DebugChangeCharacter() {
  // Both static values outlive the reload below. The first call picks by index 0, the second
  // clears the choice, the third picks by index 1.
  if (debugChangeCharacter) {
    PlayerStorage::ClearCharactersInUse();
  } else {
    const int index = debugCharacterIndex++;
    Log::Info("Random character index " + std::to_string(index));
    SelectedCharacterResource* characters = SelectedCharacterResource::Instance();
    characters->RandomBoyfriendSelect(index);
    characters->RandomGirlfriendSelect(index);
    characters->RandomOPSelect(index);
  }
  debugChangeCharacter = !debugChangeCharacter;
  ReloadScene();
}
