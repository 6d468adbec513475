/*
 * Takes sound, music and volume requests without acting on them, and reports no audio source, no
 * clip and nothing playing. The setters store nothing, so the getters answer the same whatever was
 * called before.
 */
#include "game/foundation/audio/AudioManager2.h"

#include "engine/audio/AudioClip.h"

REGISTER(AudioManager2);

void AudioManager2::PlaySFX(const std::string&, const std::string&, float) {}
void AudioManager2::PlaySFX(Ref<AudioClip>) {}
void AudioManager2::PlayVoiceClip(const std::string&) {}
// Null here and in GetAudioSourceVoice, so callers must test the pointer before using the source.
AudioSource* AudioManager2::GetAudioSourceSFX() { return nullptr; }
AudioSource* AudioManager2::GetAudioSourceVoice() { return nullptr; }
void AudioManager2::SetAudioSourceSFXMax(int) {}
void AudioManager2::SetAudioSourceVoiceMax(int) {}
void AudioManager2::PlayBGMusic(const std::string&) {}
void AudioManager2::PlayBGMusic(Ref<AudioClip>, bool) {}
void AudioManager2::PlayBGMusicTemp(Ref<AudioClip>, bool) {}
void AudioManager2::PlayBGM() {}
void AudioManager2::PauseBGM() {}
void AudioManager2::StopBGM() {}
bool AudioManager2::IsPlayingBGM() const { return false; }
Ref<AudioClip> AudioManager2::GetBgmClip() const { return nullptr; }
void AudioManager2::SetBGMLoop(bool) {}
// Finishes without waiting on its float arguments, so code sequenced after it continues straight
// away.
Routine<> AudioManager2::SetRangeBGMMusic(bool, float, float) { co_return; }
void AudioManager2::ChangeMasterVolume(float) {}
void AudioManager2::ChangeBGMusicVolume(float) {}
void AudioManager2::ChangeSFXVolume(float) {}
void AudioManager2::ChangeVoiceVolume(float) {}
void AudioManager2::MusicOn(bool) {}
void AudioManager2::EffectOn(bool) {}
void AudioManager2::Mute(bool) {}
// Stays false even after Mute(true), so it cannot be used to read back the last request.
bool AudioManager2::IsMute() const { return false; }
void AudioManager2::UpdateVolume() {}
void AudioManager2::SetGameVolume(float) {}
