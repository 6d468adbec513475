/*
 * Plays a song with a video from a video site, in one of two ways. With isVideoOnly the sound
 * comes from MusicPlayer's sources and the video is muted; without it the video is sound, time and
 * length in one. Fetch starts the load, which ends in OnVideoReadyToStart or, after an error or
 * too long a wait, in GiveUpVideo. A jump clears isVideoPlayerSeekComplete, and Play holds back
 * until it is set again, so that sound and picture start together.
 */
#include "game/play/music/YoutubeVideoPlayer.h"

#include "engine/assets/PackClasses.h"
#include "engine/scene/SceneObject.h"
#include "engine/video/VideoPlayer.h"
#include "engine/video/VideoSitePlayer.h"
#include "game/basis/CoroutineFunction.h"
#include "game/basis/GameConfig.h"
#include "game/stage/maps/MapData.h"

REGISTER_FOR_PACKS(YoutubeVideoPlayer);

// ---- Loading -----------------------------------------------------------------------------------------

void YoutubeVideoPlayer::Preload() {
  youtubePlayer = Get<VideoSitePlayer>();
  videoPlayer = Get<VideoPlayer>();
  Fetch();
}

void YoutubeVideoPlayer::LoadSongAudio(SongPtr song, Ref<AudioClip> clip) {
  if (isVideoOnly) MusicPlayer::LoadSongAudio(song, clip);
}

void YoutubeVideoPlayer::LoadSongAudio(SongPtr song, Ref<MapData> stage) {
  Object()->SetActive(true);
  isVideoOnly = stage->isYoutubeVideoOnly;
  if (isVideoOnly) {
    MusicPlayer::LoadSongAudio(song, stage);
  } else {
    // Only notes the song and allows a new report, as the sound will come with the video.
    Load(song);
  }
  videoPlayer = stage->videoPlayer;
  youtubePlayer = stage->videoPlayer->Get<VideoSitePlayer>();
  videoPlayer->mute = isVideoOnly;
  // An address set on this component goes before that of the stage.
  if (youtubeUrl.empty()) youtubeUrl = stage->youtubeUrl;
  Fetch();
}

void YoutubeVideoPlayer::Fetch() {
  if (!youtubePlayer || !videoPlayer) return GiveUpVideo();
  // GiveUpVideo may have switched it off in an earlier try.
  videoPlayer->SetEnabled(true);
  // Fetch can run twice, from Preload and from LoadSongAudio; without clearing, the callbacks
  // would be there twice.
  youtubePlayer->onReady.RemoveAll();
  youtubePlayer->onReady.Add(Bind([this] { OnVideoReadyToStart(); }));
  youtubePlayer->onLoadError.RemoveAll();
  youtubePlayer->onLoadError.Add(Bind([this] { GiveUpVideo(); }));
  youtubePlayer->onSeekCompleted.RemoveAll();
  youtubePlayer->onSeekCompleted.Add(Bind([this] { OnSeekComplete(); }));
  youtubePlayer->Preload(youtubeUrl);
  CoroutineFunction::Instance()->StartRoutine(WaitForVideo());
}

Routine<> YoutubeVideoPlayer::WaitForVideo() {
  co_await Seconds(GameConfig::TIME_WAIT_YOUTUBE_LOAD);
  // The flag is also set after giving up, so an error that came earlier isn't handled again.
  if (!isYoutubeReadyToStart) GiveUpVideo();
}

void YoutubeVideoPlayer::OnVideoReadyToStart() {
  if (isYoutubeReadyToStart) return;
  // Here the video is the song itself, so one without a length can't be played.
  if (!isVideoOnly && GetLength() <= 0) return GiveUpVideo();
  // Set before OnAudioClipLoaded, which asks IsAudioLoaded and would report nothing otherwise.
  isYoutubeReadyToStart = true;
  ChangeTime(0);
  OnAudioClipLoaded();
}

void YoutubeVideoPlayer::OnSeekComplete() {
  isVideoPlayerSeekComplete = true;
  if (gLoadingError) gLoadingError->SetActive(false);
}

// A song with sound of its own goes on without the picture.
void YoutubeVideoPlayer::GiveUpVideo() {
  // Each flag lets something go on: the error stops further seeks, ready lets IsAudioLoaded pass
  // for a song with its own sound, and the finished seek frees a Play that is waiting.
  isYoutubeLoadError = isYoutubeReadyToStart = isVideoPlayerSeekComplete = true;
  if (videoPlayer) videoPlayer->SetEnabled(false);  // it doesn't start in the middle of the song either
  if (gLoadingError) gLoadingError->SetActive(true);
  if (isVideoOnly) {
    OnAudioClipLoaded();
  } else {
    FailLoading();
  }
}

bool YoutubeVideoPlayer::IsAudioLoaded() const {
  return isYoutubeReadyToStart && (!isVideoOnly || MusicPlayer::IsAudioLoaded());
}

// ---- Playing -----------------------------------------------------------------------------------------

void YoutubeVideoPlayer::Play() {
  Object()->SetActive(true);
  isPlayed = true;
  CoroutineFunction::Instance()->StartRoutine(PlayWhenReady());
}

Routine<> YoutubeVideoPlayer::PlayWhenReady() {
  if (!isVideoPlayerSeekComplete) co_await Until([this] { return isVideoPlayerSeekComplete; });
  if (isVideoOnly) MusicPlayer::Play();
  if (youtubePlayer) youtubePlayer->Play();
}

void YoutubeVideoPlayer::Pause() {
  if (isVideoOnly) MusicPlayer::Pause();
  if (youtubePlayer) youtubePlayer->Pause();
}

void YoutubeVideoPlayer::ChangeTime(float seconds) {
  if (isVideoOnly) MusicPlayer::ChangeTime(seconds);
  // After an error no seek would finish, and a cleared flag would keep Play waiting for good.
  if (!youtubePlayer || isYoutubeLoadError) return;
  isVideoPlayerSeekComplete = false;
  // Song time 0 lies at startTime in the video: with 5, a jump to 10 s seeks to 15. GetTime takes
  // it off again.
  youtubePlayer->Seek(startTime + seconds);
}

float YoutubeVideoPlayer::GetTime() const {
  if (isVideoOnly) return MusicPlayer::GetTime();
  return videoPlayer ? videoPlayer->Time() - startTime : 0;
}

float YoutubeVideoPlayer::GetLength() const {
  if (isVideoOnly) return MusicPlayer::GetLength();
  const float length = videoPlayer ? videoPlayer->Length() : 0;
  // An endTime of 0, or one beyond the video, leaves the video's own length. With 200 s of video,
  // an end of 180 and a start of 5, the song lasts 175 s.
  return (endTime > 0 && length > endTime ? endTime : length) - startTime;
}

void YoutubeVideoPlayer::ChangePlaybackSpeed(float speed) {
  if (isVideoOnly) MusicPlayer::ChangePlaybackSpeed(speed);
  if (videoPlayer) videoPlayer->pitch = speed;
}

void YoutubeVideoPlayer::SetVolume(bool voice, float level) {
  // Without sources of its own there are no separate voices to turn down, so the call does
  // nothing.
  if (isVideoOnly) MusicPlayer::SetVolume(voice, level);
}
