/*
 * Plays the sound through MusicPlayer and passes play, pause, jumps and speed on to the stage's
 * video, if there is one. The sound stays the measure of time: the video is set to it when it is
 * prepared and at each jump.
 */
#include "game/play/music/MusicVideoPlayer.h"

#include "engine/video/VideoPlayer.h"
#include "game/stage/maps/MapData.h"

REGISTER(MusicVideoPlayer);

void MusicVideoPlayer::LoadSongAudio(SongPtr song, Ref<MapData> stage) {
  MusicPlayer::LoadSongAudio(song, stage);
  videoPlayer = stage ? stage->videoPlayer : nullptr;
  if (!videoPlayer) return;
  // The picture waits for Play(), as the sound does.
  videoPlayer->playOnWake = false;
  videoPlayer->onPrepared.Add(
      Bind([this] { videoPlayer->SetTime(GetTime()); }));  // the song may be under way
}

void MusicVideoPlayer::Play() {
  MusicPlayer::Play();
  if (videoPlayer && !videoPlayer->IsPlaying()) videoPlayer->Play();
}

void MusicVideoPlayer::Pause() {
  MusicPlayer::Pause();
  if (videoPlayer) videoPlayer->Pause();
}

void MusicVideoPlayer::ChangeTime(float seconds) {
  MusicPlayer::ChangeTime(seconds);
  if (videoPlayer) videoPlayer->SetTime(seconds);
}

void MusicVideoPlayer::ChangePlaybackSpeed(float speed) {
  MusicPlayer::ChangePlaybackSpeed(speed);
  if (videoPlayer) videoPlayer->pitch = speed;
}
