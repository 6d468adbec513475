/*
 * Runs a song as a test of one character's voice: each of the player's notes that is touched plays
 * a sound, and nothing else has to be heard. Start picks the character and stage before the base
 * game starts, LoadMyPlayer brings the singer in, and OnLoadDone gives the piano its voice.
 * Prepare may then shift a note's pitch by the lane of the finger, and OnTouchedBox plays the
 * result.
 */
#include "game/modes/voices/CharacterTestSimulatorGameController.h"

#include "game/basis/AnalyticsService.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/play/music/MusicController.h"
#include "game/play/notes/BoxBase.h"
#include "game/singers/PianoSoundController.h"
#include "game/stage/maps/MapData.h"

REGISTER(CharacterTestSimulatorGameController);

// ---- Loading -----------------------------------------------------------------------------------------

void CharacterTestSimulatorGameController::Start() {
  LevelController& level = *LevelController::ins;
  // Without a usable config, currentCharacter keeps its default values.
  if (const CharacterData* data = TestSinger::Current()) currentCharacter = *data;
  level.isSwapCharacter = false;
  // CharacterTestSongUI looks its high scores up with the same prefix of character id and
  // underscore.
  level.eventId = currentCharacter.characterID + "_";  // each has high scores of their own
  if (const SongPtr song = level.GetCurrentSong()) {
    level.mapPreload = stage;
    level.mapPreloadId = song->id;
  }
  WaitingGameController::Start();
}

Routine<> CharacterTestSimulatorGameController::LoadMyPlayer(Ref<MapData>) {
  return TestSinger::Enter(currentCharacter, mapData, defaultCharacterPrefab);
}

void CharacterTestSimulatorGameController::OnLoadDone() {
  // Needs the singer that LoadMyPlayer put into the map, and the chart for a singer with a sound
  // font.
  TestSinger::PrepareVoice(currentCharacter, songID, mapData->myPlayer, musicController->levelData);
}

void CharacterTestSimulatorGameController::AddTick(MapData& map) {
  if (map.myPlayer) musicController->Add(map.myPlayer->Object());
  musicController->Add(map.Object());
  musicController->AddRange(map.listTick);
}

// ---- Notes -------------------------------------------------------------------------------------------

bool CharacterTestSimulatorGameController::ComesBefore(const BoxBase& a, const BoxBase& b) const {
  // The lower note is the earlier one.
  return a.Object()->LocalPosition().y < b.Object()->LocalPosition().y;
}

void CharacterTestSimulatorGameController::Prepare(BoxBase& note, float x) {
  const int lane = GetLanePress(x);
  auto data = std::make_shared<BoxBaseData>(*note.boxBaseData);  // the chart stays as it is
  // Each lane beside the note shifts the pitch by one offset: a note in lane 1 pressed in lane 3
  // gets +2 offsets, in lane 0 it gets -1. A negative lane leaves the pitch alone.
  if (lane >= 0) data->midi += (lane - note.lane) * GameConfig::OFFSET_MIDI_NOTE_ID_WRONG;
  note.boxBaseData = data;
}

// Wherever the finger is.
void CharacterTestSimulatorGameController::PressNote(BoxBase& note, int /*finger*/, Vec3 /*point*/) {
  // Neither finger nor point is used here; the place of the tap matters only for the pitch set in
  // Prepare.
  note.touchedBox();
  touches.lastTouchedBox = &note;
  ResumeTutorial();
}

void CharacterTestSimulatorGameController::OnTouchedBox(Ref<BoxBase> note) {
  WaitingGameController::OnTouchedBox(note);
  // The sound is taken from the note's own data, so a pitch shifted by Prepare is what is heard.
  if (note && !note->isOpponent)
    PianoSoundController::Instance()->PlaySound(*note->boxBaseData, mapData->myPlayer.Get(), note->lane);
}

// A miss costs the combo but no health: the damage is ignored. The tutorial waits until PressNote
// resumes it.
void CharacterTestSimulatorGameController::MissNote(int, int, const std::string&) {
  run.comboInRow = 0;
  PauseTutorial();
}

// ---- The course of the song --------------------------------------------------------------------------

void CharacterTestSimulatorGameController::PauseGame() {
  WaitingGameController::PauseGame();
  // Notes already sounding come from the piano, so it is stopped separately.
  PianoSoundController::Instance()->StopSound();
}

void CharacterTestSimulatorGameController::NextLevel() {
  gameState = GameState::PRE_GAME_OVER;
  AnalyticsService::Instance().GameEvents.ProgressionComplete(
      "song_index_" + std::to_string(LevelController::ins->currentSongId), run.score);
  GoToHome();
}

void CharacterTestSimulatorGameController::Destroy() {
  WaitingGameController::Destroy();
  // The piano may already be gone when the scene is torn down, hence the check that PauseGame does
  // without.
  if (auto* piano = PianoSoundController::Instance()) piano->StopSound();
}
