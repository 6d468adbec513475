/*
 * Keeps the common clock of a mix and starts the slots together at each new loop. Frame lets
 * BPMTick count the beat first, then StepLoop adds up the time and, once TIME_LOOP is reached, has
 * BeginLoop play the slots and notify onLoop. The scene must have its slots before Start, which
 * copies their list and gives each an audio source.
 */
#include "game/loopmixer/mix/LoopMusicController.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/loopmixer/mix/LoopCharacter.h"
#include "game/loopmixer/mix/LoopCharacterSlot.h"
#include "game/loopmixer/mix/LoopGameActionTrackingController.h"
#include "game/loopmixer/mix/MusicLoopGameController.h"
#include "game/save/SettingController.h"

REGISTER_FOR_PACKS(LoopMusicController);

constexpr float kBeatsInLoop = 8;

void LoopMusicController::Start() {
  loopSlots = MusicLoopGameController::instance->loopCharacterSlots;
  for (const auto& slot : loopSlots) slot->audioSource = MakeSource();
  SetTimeLoop(DEFAULT_TIME_LOOP);
}

Ref<AudioSource> LoopMusicController::MakeSource() {
  audioSources.push_back(SceneObject::Make("Audio", Object())->Add<AudioSource>());
  audioSources.back()->volume = SettingController::CurrentVolume;
  return audioSources.back();
}

void LoopMusicController::SetTimeLoop(float seconds) {
  TIME_LOOP = seconds;
  timePerBeat = seconds / kBeatsInLoop;
  // Cut down to a whole number: a loop of 7 seconds has beats of 0.875 seconds, and 68.57 becomes
  // 68.
  bpm = TruncToInt(60 / timePerBeat);
}
void LoopMusicController::SetDefaultMusic(bool horror) {
  SetTimeLoop(horror ? DEFAULT_TIME_LOOP_HORROR : DEFAULT_TIME_LOOP);
}

void LoopMusicController::Restart() {
  StopRoutines();
  StopAllMusic();
  loopElapsed = TIME_LOOP;  // the next frame begins a loop
  loopIndex = lastBeatShown = 0;
  if (timeBar) timeBar->fillAmount = 0;
}

void LoopMusicController::StopAllMusic() {
  for (const auto& source : audioSources)
    if (source) source->Stop();
}

void LoopMusicController::RemoveMusic(const LoopCharacterSlot* slot) {
  if (slot && slot->character && slot->audioSource) slot->audioSource->Stop();
}

// ---- Each frame --------------------------------------------------------------------------------------

void LoopMusicController::Frame() {
  BPMTick::Frame();
  StepLoop();
}

void LoopMusicController::StepLoop() {
  const auto isTaken = [](const Ref<LoopCharacterSlot>& slot) { return slot && !slot->IsDefaultCharacter(); };
  // With only keepers on the stage the clock stands still, so loops are not counted while nobody
  // sings.
  if (audioSources.empty() || std::ranges::none_of(loopSlots, isTaken)) return;
  if (LoopGameActionTrackingController::Instance()->IsOpening()) return;
  loopElapsed += Time::delta;
  if (loopElapsed >= TIME_LOOP) BeginLoop();
  if (beatIndex != lastBeatShown) ShowTime();
}

void LoopMusicController::BeginLoop() {
  loopElapsed = 0;
  ++loopIndex;
  elapsedTime = timePerBeat * beatIndex;  // every loop begins on a beat
  PlaySlots();
  onLoop.Invoke(loopIndex);
}

void LoopMusicController::PlaySlots() {
  for (const auto& slot : loopSlots)
    if (slot) slot->PlayMusic(loopIndex, TIME_LOOP);
}

// The bar fills in one loop, and empties in the next.
void LoopMusicController::ShowTime() {
  lastBeatShown = beatIndex;
  if (!timeBar) return;
  const float share = loopElapsed / TIME_LOOP;
  // Odd loops fill and even ones empty: a quarter of the way through, loop 1 shows 0.25 and loop 2
  // shows 0.75.
  timeBar->clockwise = loopIndex % 2 == 1;
  timeBar->fillAmount = timeBar->clockwise ? share : 1 - share;
}

void LoopMusicController::UpdateBeatCounters() {
  // Counts over two loops, the odd one being the later half: with loops of 8 seconds, 2 seconds
  // into loop 3 give 10, and into loop 4 give 2.
  const float time = loopElapsed + TIME_LOOP * float(loopIndex % 2);
  currentStep = GetStepAtTime(time);
  // Four steps make a beat and four beats a section, so step 37 lies in beat 9 and section 2,
  // counted from 0.
  currentBeat = currentStep / 4;
  currentSection = currentBeat / 4;
}
