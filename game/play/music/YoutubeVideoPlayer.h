#pragma once
// Plays a video of a video site: as a picture behind the song, or as the song itself. Intros use it too, by
// Preload and Play.

#include <string>

#include "game/play/music/MusicPlayer.h"

class VideoPlayer;
class VideoSitePlayer;

class YoutubeVideoPlayer : public MusicPlayer {
 public:
  Ref<VideoSitePlayer> youtubePlayer;
  Ref<VideoPlayer> videoPlayer;  // what the other one renders to
  std::string youtubeUrl;
  int startTime = 0;  // the part of the video that is the song, in seconds …
  int endTime = 0;    // … 0: to its end
  Ref<SceneObject> gLoadingError;
  bool isVideoOnly = false;  // the sound comes from the stage

  // Both are set as well when the video can't be had, so that nobody waits for it.
  bool isYoutubeReadyToStart = false;
  bool isVideoPlayerSeekComplete = false;
  bool isYoutubeLoadError = false;
  bool isPlayed = false;

  void Preload();

  void LoadSongAudio(SongPtr song, Ref<AudioClip> clip) override;
  void LoadSongAudio(SongPtr song, Ref<MapData> stage) override;
  bool IsAudioLoaded() const override;
  void Play() override;
  void Pause() override;
  void ChangeTime(float seconds) override;
  float GetTime() const override;
  float GetLength() const override;
  void ChangePlaybackSpeed(float speed) override;
  void SetVolume(bool voice, float level) override;

  FIELDS(youtubePlayer, videoPlayer, youtubeUrl, startTime, endTime, gLoadingError)

 private:
  void Fetch();
  void OnVideoReadyToStart();
  void OnSeekComplete();
  void GiveUpVideo();
  Routine<> WaitForVideo();
  Routine<> PlayWhenReady();
};
