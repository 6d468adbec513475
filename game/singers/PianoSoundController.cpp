#include "game/singers/PianoSoundController.h"

#include <cmath>

#include "engine/audio/AudioSource.h"
#include "engine/core/Tween.h"
#include "game/basis/Pool.h"
#include "game/chart/ChartRecords.h"
#include "game/save/SettingController.h"
#include "game/singers/Character.h"

REGISTER(PianoSoundController);

AudioSource* PianoSoundController::TakeSource() {
  if (!sources_) sources_ = Pool::Make();
  SceneObject* object = sources_->Get(false);
  if (!object) {
    object = SceneObject::Make("Voice", Object());
    object->Add<AudioSource>();
    sources_->MarkInUse(object);
  }
  return object->Get<AudioSource>();
}

void PianoSoundController::PlaySoundFont(const BoxBaseData& note, const Character& singer) {
  const SoundFontData* voice = singer.soundFontData.get();
  const int wanted = note.midi + (voice ? voice->offsetKey : 0);
  const SFZItem* region = voice ? voice->FindRegion(wanted) : nullptr;
  if (!region) return;
  const int key = region->GetKey();
  AudioSource* source = TakeSource();
  source->Stop();
  source->clip = singer.SoundFontClip;
  source->pitch = std::exp2(float(FoldNote(wanted, key) - key) / 12);
  source->volume = SettingController::CurrentVolume;
  source->SetTime(float(region->offset) / float(sampleRate));
  source->Play();
  StartRoutine(PlayRegion(source, note.length <= 0.01f ? minLength : note.length, *region));
}

Routine<> PianoSoundController::PlayRegion(Ref<AudioSource> source, float length, SFZItem region) {
  const float rate = float(sampleRate) * source->pitch;
  if (length > float(region.end - region.offset) / rate) {
    const int loopEnd = region.loop_end > 0 ? region.loop_end : region.end;
    const float untilLoop = float(loopEnd - region.offset) / rate;
    const float loop = float(loopEnd - region.loop_start) / rate;
    const float afterLoop = float(region.end - region.loop_start) / rate;
    co_await Seconds(untilLoop);
    length -= untilLoop;
    while (source && loop > 0 && length + minLength > afterLoop) {
      co_await Seconds(loop);
      length -= loop;
      if (!source) co_return;
      source->SetTime(float(region.loop_start) / float(sampleRate));
      source->Play();
    }
  }
  co_await Seconds(length);
  FadeOut(source);
}

void PianoSoundController::FadeOut(Ref<AudioSource> source) {
  if (!source) return;
  Tweens::Value(source->Self(), source->volume, 0, minLength, [source](float volume) {
    source->volume = volume;
  }).OnDone([source, pool = sources_] { pool->Release(source->Object(), false); });
}

void PianoSoundController::StopSound() {
  StopRoutines();
  if (!sources_) return;
  for (const Ref<SceneObject>& object : sources_->usedItems)
    if (object) Tweens::Kill(object->Get<AudioSource>()->Self());
  sources_->ReleaseAll();
}
