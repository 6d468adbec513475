/*
 * Chooses a random stretch of the song, moves its start and then its end to a note if one is
 * found, and stores both in currentSong before the base goes on.
 */
#include "game/modes/otherside/CharacterTestSimulatorMusicControllerV2.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "game/basis/GameConfig.h"
#include "game/play/music/MusicPlayer.h"

REGISTER(CharacterTestSimulatorMusicControllerV2);

void CharacterTestSimulatorMusicControllerV2::OnMusicLoaded() {
  const float length = musicPlayer->GetLength(), part = GameConfig::TIME_CHARACTER_TEST_SONG;
  float start = Random::Float(0, std::max(0.f, length - part));
  Log::Info("FoodMusicController : startTime " + ToText(start));
  if (const NotePtr note = GetNoteByTime(start, 1)) start = note->start_time;
  float end = start + part;
  Log::Info("FoodMusicController : endTime " + ToText(end));
  if (const NotePtr note = GetNoteByTime(end, 0)) end = note->start_time;
  // A moved start can push the end past the music: with 90 seconds, a part of 30 and a start moved
  // from 58 to 62, 92 is cut to 90.
  end = std::min(end, length);
  Log::Info("FoodMusicController : correct startTime " + ToText(start) + " endTime " + ToText(end));
  currentSong->startTime = start;
  currentSong->endTime = end;
  MusicController::OnMusicLoaded();
}
