/*
 * Gives a character its voice from a sound font: InitSoundFont prepares it for a chart, and Sing
 * passes notes on to the shared PianoSoundController.
 */
#include "engine/audio/AudioClip.h"
#include "game/play/song/LevelData.h"
#include "game/singers/Character.h"
#include "game/singers/PianoSoundController.h"

bool Character::IsVoiceEnabled() const {
  return HasVoiceData() && (forceVoice || characterResource.IsVoiceEnabled());
}

void Character::InitSoundFont(Ref<LevelData> voiceChart, bool force) {
  forceVoice = force;
  if (!HasVoiceData()) return;
  soundFontData = std::make_shared<SoundFontData>(SoundFontTextAsset->text, SoundFontClip->name);
  // Integer division keeps whole octaves only, so the voice stays in key: a difference of 27
  // becomes 24, and 10 becomes 0.
  soundFontData->offsetKey = (soundFontData->averageKey - voiceChart->averageBfMidi) / 12 * 12;
  PianoSoundController::Instance()->sampleRate = soundFontSampleRate;
}

void Character::Sing(const BoxBaseData& note) {
  if (IsVoiceEnabled()) PianoSoundController::Instance()->PlaySoundFont(note, *this);
}
