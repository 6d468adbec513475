#pragma once
// Plays a song together with the video of its stage.

#include "game/play/music/MusicPlayer.h"

class VideoPlayer;

class MusicVideoPlayer : public MusicPlayer {
 public:
  Ref<VideoPlayer> videoPlayer;

  using MusicPlayer::LoadSongAudio;
  void LoadSongAudio(SongPtr song, Ref<MapData> stage) override;
  void Play() override;
  void Pause() override;
  void ChangeTime(float seconds) override;
  void ChangePlaybackSpeed(float speed) override;
};
