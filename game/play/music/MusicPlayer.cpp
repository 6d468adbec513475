/*
 * Loads the clips of a song into two audio sources and plays them side by side, the instruments
 * giving time and length. Clips come from the caller, from the stage or from files, and each way
 * ends in OnAudioClipLoaded or FailLoading, which share loadReported_ so that one load gives one
 * event. Subclasses put a video beside the sound or in its place. Wake must have made the sources
 * before anything is loaded or played.
 */
#include "game/play/music/MusicPlayer.h"

#include "engine/assets/Resources.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Files.h"
#include "game/basis/DebugLog.h"
#include "game/save/SettingController.h"
#include "game/stage/maps/MapData.h"

REGISTER(MusicPlayer);

void MusicPlayer::Wake() {
  instSource = SceneObject::Make("Instruments", Object())->Add<AudioSource>();
  voiceSource = SceneObject::Make("Voices", Object())->Add<AudioSource>();
  // Called by class name to pass by the overrides: that of YoutubeVideoPlayer sets no volume
  // unless isVideoOnly.
  MusicPlayer::SetVolume(true, 1);
  MusicPlayer::SetVolume(false, 1);
  DebugLog::Log("Init audio source");
}

// ---- Loading -----------------------------------------------------------------------------------------

void MusicPlayer::Load(SongPtr song) {
  song_ = std::move(song);
  loadReported_ = false;
}

void MusicPlayer::LoadSongAudio(SongPtr song, Ref<AudioClip> clip) {
  // A copy, because hasVocal is cleared for the single clip and the caller's song must keep its
  // own.
  Load(std::make_shared<Song>(*song));
  song_->hasVocal = false;
  instSource->clip = clip;
  OnAudioClipLoaded();
}

void MusicPlayer::LoadSongAudio(SongPtr song, Ref<MapData> stage) {
  Load(song);
  if (stage && stage->musicInst) {
    instSource->clip = stage->musicInst;
    // Without vocals the voice clip is emptied, so that none is left over from a song before.
    voiceSource->clip = song->hasVocal ? stage->musicVoice : nullptr;
    StartRoutine(TakeClipsOfStage());
    return;
  }
  // The two files load independently, and whichever comes last completes the song.
  StartRoutine(LoadFile(instSource, song->GetInstFileName()));
  if (song->hasVocal) StartRoutine(LoadFile(voiceSource, song->GetVoicesFileName()));
}

Routine<> MusicPlayer::TakeClipsOfStage() {
  co_await NextFrame();  // a song can be tried while another one is paused
  OnAudioClipLoaded();
}

// What the player has downloaded comes before what ships with the game.
Routine<> MusicPlayer::LoadFile(Ref<AudioSource> source, std::string name) {
  co_await NextFrame();
  const std::string path = "/MusicData/" + name + ".mp3";
  std::string address = "file://" + Files::Data() + path;
  if (!Files::Exists(Files::Data() + path)) address = "jar:file://game!/assets" + path;
  Log::Info("load from directory :: path :: " + address);
  // A name that isn't plain gives no clip, and so ends as a failed load.
  source->clip = Files::IsPlainName(name) ? AudioClip::FromFile(address) : nullptr;
  if (!source->clip) {
    FailLoading();
    co_return;
  }
  // Set for files alone: clips of the stage or the caller are not this player's to unload.
  ownsClips_ = true;
  OnAudioClipLoaded();
}

bool MusicPlayer::IsAudioLoaded() const {
  return song_ && instSource->clip && (!song_->hasVocal || voiceSource->clip);
}

void MusicPlayer::OnAudioClipLoaded() {
  DebugLog::Log(std::string("Load song complete ") + (instSource->clip ? " audio 1 " : " ") +
                (voiceSource->clip ? " audio 2" : ""));
  // With vocals the first clip to arrive stops here and the second reports. After a failure the
  // clip that still arrives reports nothing.
  if (loadReported_ || !IsAudioLoaded()) return;
  loadReported_ = true;
  onLoadMusicCompleted.Invoke();
}

void MusicPlayer::FailLoading() {
  if (loadReported_) return;
  loadReported_ = true;
  onLoadMusicError.Invoke();
}

void MusicPlayer::Dispose() {
  if (!ownsClips_) return;
  // Cleared first, so a second call unloads nothing.
  ownsClips_ = false;
  for (const Ref<AudioSource>& source : {instSource, voiceSource}) {
    if (!source || !source->clip) continue;
    source->Stop();
    Resources::Unload(source->clip.Get());
  }
}

// ---- Playing -----------------------------------------------------------------------------------------

void MusicPlayer::Play() {
  if (!instSource->IsPlaying()) instSource->Play();
  GoOnWithVoices();
}

void MusicPlayer::Pause() {
  instSource->Pause();
  voiceSource->Pause();
}

void MusicPlayer::ChangeTime(float seconds) {
  instSource->SetTime(seconds);
  if (!song_ || !song_->hasVocal) return;
  voiceSource->SetTime(seconds);
  // After a jump back, voices that had already run out have to be started again. In a pause they
  // wait for Play().
  if (instSource->IsPlaying()) GoOnWithVoices();
}

// The voices may end before the song, and must not start over then.
void MusicPlayer::GoOnWithVoices() {
  if (!song_ || !song_->hasVocal || !voiceSource->clip || voiceSource->IsPlaying()) return;
  if (voiceSource->Time() < voiceSource->clip->Length()) voiceSource->Play();
}

float MusicPlayer::GetTime() const { return instSource->Time(); }

float MusicPlayer::GetLength() const { return instSource->clip ? instSource->clip->Length() : 0; }

void MusicPlayer::ChangePlaybackSpeed(float speed) { instSource->pitch = voiceSource->pitch = speed; }

void MusicPlayer::SetVolume(bool voice, float level) {
  (voice ? voiceSource : instSource)->volume = SettingController::CurrentVolume * level;
}
