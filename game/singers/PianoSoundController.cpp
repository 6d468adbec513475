/*
 * Plays chart notes on audio sources from a pool. PlaySound chooses between the singer's voice,
 * the instruments of the lanes and the piano. Each way takes a source at the right pitch, starts
 * it and leaves a routine to wait for the end of the note. That routine ends in FadeOut, which
 * gives the source back; without it the source would stay in use until StopSound clears
 * everything.
 */
#include "game/singers/PianoSoundController.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/Resources.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/core/Tween.h"
#include "game/basis/Pool.h"
#include "game/chart/ChartRecords.h"
#include "game/save/SettingController.h"
#include "game/singers/Character.h"

REGISTER(PianoSoundController);

void PianoSoundController::Wake() {
  if (!EnsureSingleInstance()) return;
  if (!Instrument1) Instrument1 = Resources::Load<AudioClip>("Audio/Instruments/MusicBox");
}

void PianoSoundController::SetInstOffsets(const std::vector<int>& offsets) {
  // PlaySound picks an entry by lane modulo 4, so a list of any other size is not accepted.
  InstOffsets = offsets.size() == 4 ? offsets : defaultInstOffsets;
}

AudioSource* PianoSoundController::TakeSource(Ref<AudioClip> clip, float pitch, float volume) {
  if (!sources_) sources_ = Pool::Make();
  SceneObject* object = sources_->Get(false);
  // Nothing free in the pool: a new source is made, and it has to be marked as used so that it can
  // be released like the others.
  if (!object) {
    object = SceneObject::Make("Voice", Object());
    object->Add<AudioSource>();
    sources_->MarkInUse(object);
  }
  auto* source = object->Get<AudioSource>();
  source->Stop();
  source->clip = clip;
  source->pitch = pitch;
  source->volume = volume * SettingController::CurrentVolume;
  return source;
}

// ---- Notes -------------------------------------------------------------------------------------------

void PianoSoundController::PlaySound(const BoxBaseData& note, const Character* singer, int lane) {
  if (singer && singer->IsVoiceEnabled()) return PlaySoundFont(note, *singer);
  if (customInstruments.empty()) return PlayPianoNote(note.midi, note.length);
  const size_t index = size_t(lane) % 4;
  const Ref<AudioClip> clip = index < customInstruments.size() ? customInstruments[index] : Instrument1;
  // Twelve semitones double the pitch: note 60 on an instrument tuned to 48 gives 2 to the power
  // of 12 / 12, which is 2.
  AudioSource* source = TakeSource(clip, std::exp2(float(note.midi - InstOffsets[index]) / 12), 1);
  source->Play();
  StartRoutine(ReleaseAfter(source, note.length));
}

void PianoSoundController::PlaySoundFont(const BoxBaseData& note, const Character& singer) {
  const SoundFontData* voice = singer.soundFontData.get();
  const int wanted = note.midi + (voice ? voice->offsetKey : 0);
  const SFZItem* region = voice ? voice->FindRegion(wanted) : nullptr;
  if (!region) return;
  const int key = region->GetKey();
  sampleRate = singer.soundFontSampleRate;  // the other singer's may differ
  AudioSource* source =
      TakeSource(singer.SoundFontClip, std::exp2(float(FoldNote(wanted, key) - key) / 12), 1);
  // The offset counts samples: 24000 at a rate of 48000 starts half a second into the clip.
  source->SetTime(float(region->offset) / float(sampleRate));
  source->Play();
  StartRoutine(PlayRegion(source, note.length <= 0.01f ? minLength : note.length, *region));
}

void PianoSoundController::playSound(int note, float length, int /*unused*/, float volume) {
  pianoVolume = volume;
  PlayPianoNote(note, length);
}

void PianoSoundController::PlayPianoNote(int note, float length) {
  Ref<AudioClip> clip = Instrument1;
  float pitch = 1;
  if (note < START_INDEX_NOTE || note > END_INDEX_NOTE) {
    Log::Warning("PLAY UNWANT NOTE ID " + std::to_string(note));
    pitch = std::exp2(float(note - baseNote - 45) / 12);
  } else {
    const size_t key = size_t(note - START_INDEX_NOTE);
    // The list begins at note 21, so note 60 is entry 39. A list that is too short falls back to
    // the file of that note.
    clip = key < listPianoNotes.size()
               ? listPianoNotes[key]
               : Resources::Load<AudioClip>("Audio/Instruments/Piano/" + std::to_string(note));
  }
  AudioSource* source = TakeSource(clip, pitch, pianoVolume);
  source->Play();
  StartRoutine(ReleaseAfter(source, length));
}

// ---- Their ends --------------------------------------------------------------------------------------

Routine<> PianoSoundController::ReleaseAfter(Ref<AudioSource> source, float length) {
  co_await Seconds(length);
  FadeOut(source);
}

// Takes the region by value, so it doesn't depend on the sound font staying there while the note
// lasts.
Routine<> PianoSoundController::PlayRegion(Ref<AudioSource> source, float length, SFZItem region) {
  const double end = Time::now + length;
  const float rate = float(sampleRate) * source->pitch;
  // Only a note that outlasts its sample needs the loop. At pitch 2 a sample of 48000 places at
  // that rate is over after half a second.
  if (length > float(region.end - region.offset) / rate) {
    const int loopEnd = region.loop_end > 0 ? region.loop_end : region.end;
    const float untilLoop = float(loopEnd - region.offset) / rate;
    const float loop = float(loopEnd - region.loop_start) / rate;
    const float afterLoop = float(region.end - region.loop_start) / rate;
    // A place in the clip doesn't depend on pitch, so this divides by the plain sample rate, while
    // the waiting times above use the pitched one.
    const float start = float(region.loop_start) / float(sampleRate);
    co_await Seconds(untilLoop);
    // Goes round until the time left is about what the tail after the loop can fill, less the
    // fade. A loop without length is refused, as it would never wait.
    while (source && loop > 0 && end - Time::now > std::max(0.f, afterLoop - minLength)) {
      co_await Seconds(loop);
      if (!source) co_return;
      // A loop may be a single wave, of which a frame has many.
      source->SetTime(start + std::fmod(source->Time() - start, loop * source->pitch));
      source->Play();
    }
  }
  co_await Seconds(float(end - Time::now));
  FadeOut(source);
}

void PianoSoundController::FadeOut(Ref<AudioSource> source) {
  if (!source) return;
  // Bound to the source, which is how StopSound finds and kills it. The last step holds the pool
  // itself, so the pool outlives a controller that has gone.
  Tweens::Value(source->Self(), source->volume, 0, minLength, [source](float volume) {
    source->volume = volume;
  }).OnDone([source, pool = sources_] { pool->Release(source->Object(), false); });
}

void PianoSoundController::StopSound() {
  // Routines and fades are ended before the release, or they could still turn down or release a
  // source that a new note has taken.
  StopRoutines();
  if (!sources_) return;
  for (const Ref<SceneObject>& object : sources_->usedItems)
    if (object) Tweens::Kill(object->Get<AudioSource>()->Self());
  sources_->ReleaseAll();
}
