#pragma once

#include "game/play/music/MusicController.h"

// The clock of a song without music: the player's notes are all there is to hear, and it waits for them.
class CharacterSimulatorMusicController : public MusicController {
 public:
  float simulatedTime = 0;
  bool isRunning = false;
  float songLength = 0;

  bool Init(SongPtr song, Ref<GameController> controller) override;
  void LoadMusic() override;
  void Frame() override;

  void PlayMusic() override;
  void PauseMusic() override { isRunning = false; }
  float GetCurrentTimePlay() const override { return simulatedTime; }
  void SetTimePlayMusic(float seconds) override { simulatedTime = seconds; }
  float GetTotalTimePlay() const override { return songLength; }
  bool CheckEndSong() override { return songLength < simulatedTime; }
};
