/*
 * Drives an Animator from the beat and from notes. Tick asks for an idle or dance trigger on every
 * idleBeatInterval-th beat, while the singing and missing methods turn a lane into a numbered
 * trigger. All of them stand back while isPlayingAnimation is set, from PlayAnimationByName until
 * its tween or Disable clears it. curAnim keeps the last animation asked for and tells Idle
 * whether a sung pose may still be running. Wake prepares the materials and finds out whether the
 * clips allow dancing.
 */
#include "game/singers/Character.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/assets/PackClasses.h"
#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/core/Trim.h"
#include "engine/core/Unicode.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/SpriteRenderer.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/basis/VeskColor.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/GameController.h"

REGISTER_FOR_PACKS(VeskColor);
REGISTER_FOR_PACKS(Character);

namespace {

constexpr int kAnimIndexes = 8;

// Null when there is no GameController. Tick then takes beat 0 and CurrentStepCrochet half a
// second.
MusicController* SongClock() {
  return GameController::THIS ? GameController::THIS->musicController.Get() : nullptr;
}

std::string Numbered(const char* name, int index) { return name + std::to_string(index); }

}  // namespace

void Character::Wake() {
  idleBeatInterval = std::max(1, danceEveryNumBeats);
  LoadSpriteRenderer();
  // Everything below is skipped too, so danceIdle keeps the value of its field.
  if (!spriteRenderer) return;
  if (color) SetColor(color);
  // Read before a miss can swap the material, since singing and idling put this one back.
  materialNormal = spriteRenderer->material;
  if (!materialMiss) materialMiss = MissMaterial(colorChangeWhenMiss);
  if (GameConfig::IS_SHOW_CHARACTER <= 0)
    for (const auto& part : spriteRenderers) part->SetEnabled(false);
  danceIdle = HasAnimation("danceLeft" + idleSuffix) && HasAnimation("danceRight" + idleSuffix);
  PrepareCharacterIcon();
}

void Character::Frame() {
  if (!isHolding) return;
  holdTimer += Time::delta;
  const float interval = SingTime();
  if (holdTimer <= interval) return;
  // SingTime returns this once it isn't 0, so later rounds of the hold keep the first length even
  // if the tempo changes.
  holdInterval = interval;
  // Also sets holdTimer back to 0, so the pose is struck once per interval.
  SingLongStart(holdDirection);
}

// Left set, the flag would block idling and singing once the character is back.
void Character::Disable() { isPlayingAnimation = false; }

// ---- To the beat ----

void Character::Tick(int bpm) {
  const MusicController* clock = SongClock();
  if (IsIdleBeat(clock ? clock->beatIndex : 0)) Idle(bpm);
}

bool Character::IsIdleBeat(int beat) {
  idleBeatInterval = std::max(1, idleBeatInterval);  // clips and packs may say anything
  // With an interval of 2, beats 0 and 2 idle and beat 1 doesn't. The clamp above rules out
  // dividing by 0.
  return beat % idleBeatInterval == 0;
}

bool Character::IsIdleState(const std::string& state) {
  return state == "idle" || state == "Idle" || state == "idle_stop" || state == "idle_stop 0" ||
         state == "idle_stop 1";
}

void Character::Idle(int bpm) {
  if (isPlayingAnimation || !animator) return;
  const std::string& state = animator->CurrentState();
  // curAnim still names the pose after it has ended, so the animator's state decides below. A
  // hold's end doesn't count as singing, and neither does a miss.
  const bool isSinging = curAnim.starts_with("Sing") && !curAnim.starts_with("SingLongEnd");
  if (isSinging && !IsIdleState(state)) return;

  const std::string left = "danceLeft" + idleSuffix, right = "danceRight" + idleSuffix;
  // From any other state the plain Idle trigger comes first, and dancing goes on from there.
  if (danceIdle && (state == left || state == right || state == "idle_stop")) {
    SetTrigger(danced ? left : right);
    danced = !danced;
  } else {
    SetTrigger("Idle" + idleSuffix);
  }
  UpdateIdleSpeed(float(bpm));
  SetMaterial(materialNormal);
}

void Character::UpdateIdleSpeed(float bpm) {
  // Runs once per tempo; ChangeAnimator sets lastBpm to 0 to force another run.
  if (bpm == lastBpm || bpm <= 0 || !animator) return;
  lastBpm = bpm;
  const float beat = 60 / bpm;
  // At 120 bpm a beat is 0.5 s, so a clip of 1 s at scale 1 gives 2. With an interval of 2 that
  // becomes 2 / 1.85 = 1.08, and the clip ends after about 0.93 s of the 1 s.
  const float speed = idleClip ? idleClip->Length() * idleSpeedScale / beat : idleSpeedScale;
  // Dancers move twice as often, once to each side: 4 becomes 2, and 1 stays 1.
  if (danceIdle) idleBeatInterval = std::max(1, danceEveryNumBeats / 2);
  idleSpeed = speed / (idleBeatInterval - 0.15f);  // done a little before the next one
  if (HasParameter("IdleSpeed")) {
    animator->SetFloat("IdleSpeed", idleSpeed);
  } else {
    DebugLog::LogError("Can not find parameter IdleSpeed in " + Object()->name);
  }
  for (int i = 0; i < std::min(kAnimIndexes, int(singLongClip.size())); ++i)
    if (singLongClip[i]) animator->SetFloat(Numbered("SingLongSpeed", i), singLongClip[i]->Length() / beat);
}

float Character::SingTime() const {
  // With singDuration 4 and a step of 0.125 s this gives 0.165 s.
  return holdInterval != 0 ? holdInterval : singDuration * 0.33f * CurrentStepCrochet();
}

float Character::CurrentStepCrochet() const {
  const MusicController* clock = SongClock();
  return clock ? clock->stepCrochet() : 0.5f;
}

// ---- Singing ----

void Character::Sing(int animIndex) {
  if (isPlayingAnimation) return;
  isHolding = false;
  const std::string trigger = Numbered("Sing", MapDirection(animIndex));
  if (HasParameter(trigger)) {
    SetTrigger(trigger);
  } else if (animIndex > 3) {
    // A lane of 4 to 7 without its own trigger falls back to the basic one: 6 & 3 = 2. The
    // unmapped index is passed on, because the call maps it again.
    return Sing(animIndex & 3);
  }
  SetMaterial(materialNormal);
}

void Character::SingLongStart(int animIndex) {
  if (isPlayingAnimation) return;
  // Must come before the new trigger is set, or it would wipe that one out as well.
  ResetHoldTriggers();
  // Kept unmapped, since Frame hands it back to this method, which maps it.
  holdDirection = animIndex;
  isHolding = true;
  const std::string trigger = Numbered("SingLongStart", MapDirection(animIndex));
  if (HasParameter(trigger)) {
    SetTrigger(trigger);
  } else if (animIndex > 3) {
    return SingLongStart(animIndex & 3);
  }
  SetMaterial(materialNormal);
}

void Character::SingLongEnd(int animIndex) {
  if (isPlayingAnimation) return;
  ResetHoldTriggers();
  isHolding = false;
  const std::string trigger = Numbered("SingLongEnd", MapDirection(animIndex));
  if (HasParameter(trigger)) {
    SetTrigger(trigger);
  } else if (animIndex > 3) {
    SingLongEnd(animIndex & 3);
  }
}

void Character::MissNote(int animIndex) {
  if (isPlayingAnimation) return;
  isHolding = false;
  // Has no fallback for lanes 4 to 7: without such a parameter only the material changes.
  SetTrigger(Numbered("MissNote", MapDirection(animIndex)));
  SetMaterial(materialMiss);
}

void Character::RandomAction() { Sing(Random::Int(0, 4)); }

void Character::ResetHoldTriggers() {
  holdTimer = 0;
  if (!animator) return;
  for (int i = 0; i < kAnimIndexes; ++i) {
    animator->ResetTrigger(Numbered("SingLongStart", i));
    animator->ResetTrigger(Numbered("SingLongEnd", i));
  }
}

int Character::MapDirection(int animIndex) const {
  const bool isOuterLane = animIndex == 0 || animIndex == 3 || animIndex == 4 || animIndex == 7;
  // Swaps 0 with 3 and 4 with 7, as 4 ^ 3 = 7; the inner lanes stay as they are.
  return isSwapCharacter && isOuterLane ? animIndex ^ 3 : animIndex;
}

void Character::SetSwapDirection(CharacterRole role) {
  // Mirrors whoever stands on the side their prefab wasn't drawn for; other roles are left alone.
  isSwapCharacter = role == CharacterRole::Opponent    ? isBoyfriendPrefab
                    : role == CharacterRole::Boyfriend ? !isBoyfriendPrefab
                                                       : false;
}

// ---- Animations by name ----

void Character::SetTrigger(const std::string& trigger) {
  if (isPlayingAnimation || !animator || !HasParameter(trigger)) return;
  animator->SetTrigger(trigger);
  // Reached only when the trigger was really set, so Idle isn't misled by one that the animator
  // lacks.
  curAnim = trigger;
}

bool Character::HasParameter(const std::string& parameter) const {
  return animator && animator->HasParameter(parameter);
}

bool Character::HasAnimation(const std::string& animation) const {
  if (!animator) return false;
  return std::ranges::any_of(animator->Clips(), [&](auto* clip) { return clip->name == animation; });
}

void Character::PlayAnimationByName(std::string animation) {
  if (!animator || !Object()->IsActive()) return;
  const auto clips = animator->Clips();
  auto found = std::ranges::find_if(clips, [&](auto* clip) { return clip->name == animation; });
  // A full match wins; only then does a part of the name do, as "hey" in "bf hey".
  if (found == clips.end())
    found = std::ranges::find_if(clips,
                                 [&](auto* clip) { return clip->name.find(animation) != clip->name.npos; });
  if (found == clips.end()) return;

  isHolding = false;
  isPlayingAnimation = true;
  ResetHoldTriggers();
  for (const char* trigger : {"Sing0", "Sing1", "Sing2", "Sing3", "Idle"}) animator->ResetTrigger(trigger);
  animator->Play(animation);
  curAnim = animation;
  // A second call may cut in on the first, whose tween would otherwise lift the block too early.
  end_.Kill();
  end_ = Tweens::Delayed(Self(), (*found)->Length(), [this] { isPlayingAnimation = false; });
}

void Character::PlayAnimation(Ref<AnimationClip> clip) {
  if (clip) PlayAnimationByName(clip->name);
}

void Character::ChangeAnimator(Ref<AnimationGraph> controller) {
  if (animator) animator->controller = controller;
  lastBpm = 0;  // it has still to hear of the tempo
}

// ---- After it was made ----

Routine<> Character::LoadCharacterResource() { co_await NextFrame(); }

CharacterRole Character::GetCharacterType(const std::string& text) {
  // " Dad " therefore counts as "dad".
  const std::string name = ToLower(Trim(text));
  if (name == "gf" || name == "girlfriend") return CharacterRole::Girlfriend;
  if (name == "dad" || name == "opponent") return CharacterRole::Opponent;
  return CharacterRole(ParseInt(name).value_or(int(CharacterRole::Boyfriend)));
}

std::string Character::GetCharacterName(const std::string& text) { return ToLower(Trim(text)); }
