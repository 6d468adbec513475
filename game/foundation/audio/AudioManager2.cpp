/*
 * Plays music on one AudioSource, and effects and voices on two pools that grow as sounds overlap.
 * Volumes are stored settings, multiplied by gameVolume_ when they reach a source. New music
 * either starts at once or through the routine change_, while return_ brings the menu music back
 * after a moment; stopping or pausing has to cancel both. Wake creates the music source, so it
 * must run before the music and volume methods.
 */
#include "game/foundation/audio/AudioManager2.h"

#include "engine/assets/Resources.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Time.h"
#include "game/basis/CoroutineFunction.h"
#include "game/foundation/scene/SceneController.h"
#include "game/save/SettingController.h"

REGISTER(AudioManager2);

namespace {

const std::string kFolder = "Audio/";
constexpr float kMusicOn = 0.3f, kSoundsOn = 0.5f;
constexpr float kFadeSeconds = 0.3f;

// These are constants, yet they are assigned to further down: the value lives in storage under the
// key, not in the object.
constexpr Setting<float> musicVolume{"MUSIC_VOLUME_KEY", kMusicOn, 0, 1};
constexpr Setting<float> soundVolume{"SFX_VOLUME_KEY", kSoundsOn, 0, 1};
constexpr Setting<float> voiceVolume{"VOICES_VOLUME_KEY", kSoundsOn, 0, 1};
constexpr Setting<float> musicLoops{"BGM_ISLOOP_KEY", 1};

}  // namespace

void AudioManager2::Wake() {
  // A surplus instance leaves here, before it subscribes to the volume and scene events.
  if (!EnsureSingleInstance()) return;
  music_ = Object()->GetOrAdd<AudioSource>();
  // The event tells of changes only, so the present value is applied by hand. This writes to
  // music_, which must exist by now.
  SetGameVolume(SettingController::CurrentVolume);
  SettingController::onVolumeChange.Add(Bind([this](float volume) { SetGameVolume(volume); }));
  Scenes::OnLoaded().Add(Bind([this](const std::string& scene) {
    if (scene != SceneController::SCENE_MODE_SELECT() && scene != SceneController::SCENE_LEADERBOARD &&
        scene != SceneController::SCENE_EVENT_REGULAR)
      return;
    // Menu music that is already on goes on without a break.
    if (music_->clip != menuMusic_) StopBGM();  // it was a song's, or its result's
    ResumeMenuMusicSoon();
  }));
}

// ---- Short sounds ----

void AudioManager2::PlaySFX(const std::string& name, const std::string& path, float volume) {
  // The name is appended directly, so a path of one's own has to end in a slash.
  const std::string resource = (path.empty() ? kFolder : path) + name;
  auto* clip = Resources::Load<AudioClip>(resource);
  if (!clip) return Log::Warning("Not found: " + resource);
  AudioSource* source = GetAudioSourceSFX();
  // With a stored volume of 0.5 and a game volume of 0.8 the sound gets 0.4; a given volume of 1
  // makes that 0.8.
  source->volume = (volume > 0 ? volume : soundVolume) * gameVolume_;
  source->PlayOneShot(clip);
}

void AudioManager2::PlaySFX(Ref<AudioClip> clip) {
  if (!clip) return Log::Warning("Not found: a sound without a clip");
  AudioSource* source = GetAudioSourceSFX();
  source->volume = soundVolume * gameVolume_;
  source->PlayOneShot(clip);
}

void AudioManager2::PlayVoiceClip(const std::string& name) {
  auto* clip = Resources::Load<AudioClip>(kFolder + name);
  if (!clip) return Log::Warning("Not found: " + kFolder + name);
  AudioSource* source = GetAudioSourceVoice();
  source->volume = voiceVolume * gameVolume_;
  source->PlayOneShot(clip);
}

AudioSource* AudioManager2::GetAudioSourceSFX() { return Free(sounds_); }
AudioSource* AudioManager2::GetAudioSourceVoice() { return Free(voices_); }

AudioSource* AudioManager2::Free(Sources& sources) {
  for (const auto& source : sources.all)
    if (!source->IsPlaying()) return source.Get();
  // At the default limit of 6, a seventh sound at the same time cuts off the first source. The
  // test for an empty pool lets even a limit of 0 have one source.
  if (!sources.all.empty() && int(sources.all.size()) >= sources.limit) {
    sources.all[0]->Stop();
    return sources.all[0].Get();
  }
  return sources.all.emplace_back(Object()->Add<AudioSource>()).Get();
}

// ---- Music ----

float AudioManager2::MusicVolume() const { return musicVolume * gameVolume_; }

void AudioManager2::PlayBGMusic(const std::string& name) {
  auto* clip = Resources::Load<AudioClip>(kFolder + name);
  if (!clip) return Log::Warning("Not found BGMusic: " + name);
  PlayBGMusic(clip, true);
}

void AudioManager2::PlayBGMusic(Ref<AudioClip> clip, bool fade) {
  PlayBGMusicTemp(clip, fade);
  // Remembered even if the call above did nothing because other music plays, so that it can come
  // back later. A null clip does not erase the memory.
  if (clip) menuMusic_ = clip;
}

void AudioManager2::PlayBGMusicTemp(Ref<AudioClip> clip, bool fade) {
  if (otherMusic && otherMusic->IsPlaying()) return;
  const bool isChanging = change_.IsRunning();
  // During a change the source may still hold the old clip, so the request is compared with the
  // one that is coming. Asking for the same music twice doesn't restart it.
  if (isChanging ? nextMusic_ == clip : music_->clip == clip && music_->IsPlaying()) return;
  // A fade left running would go on to overwrite the clip and volume of the new music.
  change_.Stop();
  if (!fade) return StartMusic(clip);
  nextMusic_ = clip;
  change_ = StartRoutine(FadeTo(clip));
}

void AudioManager2::StartMusic(Ref<AudioClip> clip) {
  music_->clip = clip;
  music_->volume = MusicVolume();
  music_->loop = musicLoops == 1;
  music_->Play();
}

// In the dark of a paused game too.
Routine<> AudioManager2::FadeTo(Ref<AudioClip> clip) {
  if (music_->clip) {
    for (float t = kFadeSeconds; t > 0; t -= Time::realDelta) {
      // The volume is asked for in each frame, so a change of the setting takes effect during the
      // fade.
      music_->volume = t * MusicVolume();
      co_await NextFrame();
    }
  }
  music_->clip = clip;
  // Fading to null is how music is faded out.
  if (!clip) {
    music_->Stop();
    co_return;
  }
  if (!music_->IsPlaying()) music_->Play();
  for (float t = 0; t < kFadeSeconds; t += Time::realDelta) {
    music_->volume = t * MusicVolume();
    co_await NextFrame();
  }
  music_->volume = MusicVolume();
  music_->loop = musicLoops == 1;
}

void AudioManager2::ResumeMenuMusic() {
  const bool isOtherHeard = otherMusic && otherMusic->IsPlaying();
  if (!isOtherHeard && !music_->IsPlaying() && menuMusic_) StartMusic(menuMusic_);
}

void AudioManager2::ResumeMenuMusicSoon() {
  // Each call starts the second anew, so several scenes in a row lead to one return.
  return_.Stop();
  return_ = StartRoutine(CoroutineUtil::WaitThenInvoke(1, [this] { ResumeMenuMusic(); }));
}

void AudioManager2::PlayBGM() {
  if (music_->clip && !music_->IsPlaying()) music_->Play();
}
bool AudioManager2::PauseBGM() {
  // What was about to play is what goes on later.
  if (change_.IsRunning()) {
    // Cuts the fade short and makes its target the current clip, which PlayBGM can then continue.
    StartMusic(nextMusic_);
  } else if (return_.IsRunning()) {
    ResumeMenuMusic();
  }
  // Only after the tests above, since they ask whether these routines run. Left alive, they could
  // sound during the pause.
  DropPlans();
  // Asked before Pause, after which the answer would be lost.
  const bool wasPlaying = IsPlayingBGM();
  music_->Pause();
  return wasPlaying;
}
void AudioManager2::StopBGM() {
  DropPlans();
  music_->Stop();
  // PlayBGM now has nothing to continue, but menuMusic_ is kept for ResumeMenuMusic.
  music_->clip = nullptr;
}
void AudioManager2::DropPlans() {
  return_.Stop();
  change_.Stop();
}
bool AudioManager2::IsPlayingBGM() const { return music_->IsPlaying(); }
Ref<AudioClip> AudioManager2::GetBgmClip() const { return music_->clip; }

void AudioManager2::SetBGMLoop(bool loop) {
  musicLoops = loop;
  music_->loop = loop;
}

Routine<> AudioManager2::SetRangeBGMMusic(bool isLoop, float loopStart, float loopEnd) {
  if (!IsPlayingBGM()) co_return;
  // Two zeros stand for the whole piece: it is rewound and the routine ends.
  if (loopStart == 0 && loopEnd == 0) {
    music_->SetTime(0);
    music_->loop = musicLoops == 1;
    co_return;
  }
  musicLoops = isLoop;
  do {
    music_->SetTime(loopStart);
    // From 10 to 25 this waits 15 seconds, then jumps back to 10 if it is to loop.
    co_await Seconds(loopEnd - loopStart);
    // Music that was stopped or paused meanwhile ends the routine without a further StopBGM.
    if (!IsPlayingBGM()) co_return;
  } while (musicLoops == 1);
  StopBGM();
}

// ---- Volumes ----

void AudioManager2::ChangeBGMusicVolume(float volume) {
  musicVolume = volume;
  music_->volume = MusicVolume();
}

void AudioManager2::ChangeSFXVolume(float volume) {
  soundVolume = volume;
  // Reaches sounds that are playing too, including those begun with a volume of their own.
  for (const auto& source : sounds_.all) source->volume = volume * gameVolume_;
}

void AudioManager2::ChangeVoiceVolume(float volume) {
  voiceVolume = volume;
  for (const auto& source : voices_.all) source->volume = volume * gameVolume_;
}

void AudioManager2::ChangeMasterVolume(float volume) {
  ChangeBGMusicVolume(volume);
  ChangeSFXVolume(volume);
  ChangeVoiceVolume(volume);
}

// Sends the stored values through the setters again: they stay the same, but the sources get them
// with the present gameVolume_.
void AudioManager2::UpdateVolume() {
  ChangeBGMusicVolume(musicVolume);
  ChangeSFXVolume(soundVolume);
  ChangeVoiceVolume(voiceVolume);
}

void AudioManager2::SetGameVolume(float factor) {
  gameVolume_ = factor;
  UpdateVolume();
}

// Switching on gives the fixed 0.3, not the volume from before it was switched off.
void AudioManager2::MusicOn(bool on) { ChangeBGMusicVolume(on ? kMusicOn : 0); }
void AudioManager2::EffectOn(bool on) { ChangeSFXVolume(on ? kSoundsOn : 0); }

void AudioManager2::Mute(bool mute) {
  if (mute) {
    ChangeMasterVolume(0);
  } else {
    UpdateVolume();
  }
}

// Looks at the stored volumes only; a game volume of 0 doesn't count as mute.
bool AudioManager2::IsMute() const { return musicVolume == 0 && soundVolume == 0 && voiceVolume == 0; }
