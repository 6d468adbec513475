/*
 * Gives a singer of a loop mix its sound, its movements and its range of drawing orders. PlayLoop
 * fits the clip to the loop's length by pitch and uses the same factor as animation speed; Animate
 * divides its cue times by that speed. So PlayLoop belongs before PlayAnimationLoop, or the first
 * cues are timed by the old speed.
 */
#include "game/loopmixer/mix/LoopCharacter.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/assets/PackClasses.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Time.h"
#include "engine/graphics/SpriteRenderer.h"
#include "game/loopmixer/mix/MusicBattleCharacter.h"

REGISTER_FOR_PACKS(LoopCharacter);

namespace {
constexpr int kOrders = 20;  // of a singer's parts
constexpr int kLowest = 10;  // so many singers lower than order 0 are still in front of the stage
}  // namespace

AudioClip* MusicLoopData::ClipOf(int loopIndex) const {
  // Starts over after the last clip: with three clips, loop 4 gets the one at index 1.
  return musicLoops.empty() ? nullptr : musicLoops[loopIndex % musicLoops.size()].Get();
}

void LoopCharacter::Wake() {
  // Set aside first and written back last, so that materialNormal keeps the material from the
  // content whatever the calls between store there.
  const Ref<Material> look = materialNormal;
  Character::Wake();
  if (!look) return;
  SetMaterial(look);
  materialNormal = look;
}

void LoopCharacter::Start() {
  if (std::ranges::count(tags, Object()->name) == 0) tags.push_back(Object()->name);
  PrepareForBattle();
}

void LoopCharacter::PrepareForBattle() {
  if (!musicBattleCharacter) musicBattleCharacter = Get<MusicBattleCharacter>();
  if (musicBattleCharacter) return;
  musicBattleCharacter = Object()->Add<MusicBattleCharacter>();
  musicBattleCharacter->RandomParam();
}

void LoopCharacter::Tick(int bpm) {
  // Counts every tick, idle or not; the first one asks about beat 0.
  if (IsIdleBeat(beat_++)) Idle(bpm);
}

void LoopCharacter::SetSortingOrder(int order) {
  constexpr int kFarthest = 1'000'000;  // content may ask for any
  // Order 0 becomes 200 and order 1 becomes 220, which leaves 20 for the parts of each singer. The
  // clamp keeps the product within an int.
  Character::SetSortingOrder((std::clamp(order, -kFarthest, kFarthest) + kLowest) * kOrders);
}
int LoopCharacter::GetSortingOrder() const {
  // Turns 220 back into 1, but orders below 0 come back as 0.
  return std::max(0, Character::GetSortingOrder() / kOrders - kLowest);
}

void LoopCharacter::PlayLoop(AudioSource& source, int loopIndex, float loopLength) {
  AudioClip* clip = musicLoop.ClipOf(loopIndex);
  // Without a clip the source and the animation speed stay as they were.
  if (!clip) return;
  const float pitch = musicLoop.PitchFor(loopLength);
  source.clip = clip;
  source.SetTime(0);
  source.pitch = pitch;
  SetAnimationSpeed(pitch);
  source.Play();
}

void LoopCharacter::SetAnimationSpeed(float speed) {
  animationSpeed = speed;
  if (animator) animator->speed = speed;
}

void LoopCharacter::SetMute(bool mute) { SetColor(Color{1, 1, 1, mute ? 0.5f : 1}); }

void LoopCharacter::PlayAnimationLoop(int loopIndex) {
  StopAnimationLoop();
  const bool isOdd = loopIndex % 2 != 0;
  animationRoutine_ =
      StartRoutine(Animate(isOdd || animationDatas2.empty() ? animationDatas : animationDatas2));
}

void LoopCharacter::StopAnimationLoop() {
  animationRoutine_.Stop();
  currentAnimation = "";
}

// Taken by value, because the routine lives on after the call while the singer's own lists may
// change.
Routine<> LoopCharacter::Animate(std::vector<AnimationData> animations) {
  const double start = Time::now;  // waits end a little late, which must not add up
  for (const AnimationData& next : animations) {
    // At speed 2 a cue at 3 seconds is due after 1.5; if 1.6 have passed, it plays at once.
    const float wait = next.time / animationSpeed - float(Time::now - start);
    if (wait > 0) co_await Seconds(wait);
    currentAnimation = next.animationName;
    PlayAnimationByName(next.animationName);
  }
  currentAnimation = "";
}
