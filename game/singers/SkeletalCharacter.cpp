/*
 * Turns the calls of a song into animator triggers, named by a pose and a direction number, and
 * into tints of the skeleton. Wake finds the renderer on which the methods for tint, order and
 * place rely, and these cope without one. While isPlayingAnimation is set, idle, singing and miss
 * calls are dropped together with their tints.
 */
#include "game/singers/SkeletalCharacter.h"

#include "engine/animation/Animator.h"
#include "engine/assets/PackClasses.h"
#include "engine/core/Log.h"
#include "game/basis/GameConfig.h"

REGISTER_FOR_PACKS(SkeletalCharacter);

void SkeletalCharacter::Wake() {
  if (!color) color = &white_;
  meshRenderer = skeleton = Get<SkeletonRenderer>();
  if (skeleton) skeleton->color = color->Tint();
  skeletonAnimator = Get<Animator>();
  PrepareCharacterIcon();
}

void SkeletalCharacter::Start() {
  // Wake gives skeleton and meshRenderer the same renderer, so this check covers both.
  if (!skeleton) return Log::Error(Object()->name + " has no skeleton");
  meshRenderer->SetEnabled(GameConfig::IS_SHOW_CHARACTER > 0);
}

// ---- Singing -----------------------------------------------------------------------------------------

void SkeletalCharacter::Show(Color tint) {
  if (skeleton) skeleton->color = tint.WithAlpha(skeleton->color.a);
}
void SkeletalCharacter::ShowColor() {
  if (color) Show(color->Tint());
}

bool SkeletalCharacter::Trigger(const char* pose, int animIndex) {
  const std::string trigger = pose + std::to_string(MapDirection(animIndex));
  // Index 6 without a parameter of its own is tried again as 6 & 3 = 2. That is no longer above 3,
  // so there is one retry at most.
  if (!HasParameter(trigger)) return animIndex > 3 && Trigger(pose, animIndex & 3);
  animator->SetTrigger(trigger);
  return true;
}

void SkeletalCharacter::Idle(int bpm) {
  if (isPlayingAnimation) return;
  if (HasParameter("Idle")) animator->SetTrigger("Idle");
  UpdateIdleSpeed(float(bpm));
  ShowColor();
}

void SkeletalCharacter::Sing(int animIndex) {
  if (isPlayingAnimation) return;
  Log::Info("Call Sing :: " + std::to_string(animIndex));
  Trigger("Sing", animIndex);
  ShowColor();
}

void SkeletalCharacter::SingLongStart(int animIndex) {
  if (isPlayingAnimation) return;
  ResetHoldTriggers();
  Trigger("SingLongStart", animIndex);
  ShowColor();
}

void SkeletalCharacter::SingLongEnd(int animIndex) {
  if (isPlayingAnimation) return;
  ResetHoldTriggers();
  Trigger("SingLongEnd", animIndex);
}

// Has no retry by lane: without the parameter the pose stays, and the tint alone tells of the miss
// until Idle, Sing or SingLongStart brings the colour back.
void SkeletalCharacter::MissNote(int animIndex) {
  if (isPlayingAnimation) return;
  const std::string trigger = "MissNote" + std::to_string(MapDirection(animIndex));
  if (HasParameter(trigger)) animator->SetTrigger(trigger);
  Show(colorChangeWhenMiss);
}

// ---- Look --------------------------------------------------------------------------------------------

void SkeletalCharacter::SetColor(Ref<VeskColor> tint) {
  if (!tint) return;
  color = tint;
  // Takes the alpha of the tint as well, unlike Show, so it replaces what SetAlpha has set.
  if (skeleton) skeleton->color = tint->Tint();
}

void SkeletalCharacter::SetAlpha(float alpha) {
  if (skeleton) skeleton->color.a = alpha;
}
float SkeletalCharacter::GetAlpha() const { return skeleton ? skeleton->color.a : 1; }

void SkeletalCharacter::SetSortingOrder(int order) {
  if (meshRenderer) meshRenderer->sortingOrder = order;
}
int SkeletalCharacter::GetSortingOrder() const { return meshRenderer ? meshRenderer->sortingOrder : 0; }

Vec3 SkeletalCharacter::GetCenterPosition() const {
  return meshRenderer ? Vec3(meshRenderer->WorldBounds().Center()) : Object()->Position();
}
Vec3 SkeletalCharacter::GetBottomPosition() const {
  // Without a renderer the height is 0 and the bottom is the object's own position.
  const float height = meshRenderer ? meshRenderer->WorldBounds().height : 0;
  return GetCenterPosition() - Vec3(0, height / 2);
}
Vec3 SkeletalCharacter::GetLeftPosition() const { return GetCenterPosition() - Vec3(offsetShowCam, 0); }
Vec3 SkeletalCharacter::GetRightPosition() const { return GetCenterPosition() + Vec3(offsetShowCam, 0); }
