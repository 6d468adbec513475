#pragma once
// A character made of bones. Its animator moves them; one renderer shows all that hangs on them, so it has
// one tint and one place in the order of drawing. A miss is seen by its colour.

#include "engine/animation/Skeleton.h"
#include "game/basis/VeskColor.h"
#include "game/singers/Character.h"

class SkeletalCharacter : public Character {
 public:
  Ref<Animator> skeletonAnimator;
  Ref<SkeletonRenderer> skeleton;
  Ref<SkeletonRenderer> meshRenderer;

  SkeletalCharacter() { hasShadow = false; }  // a copy would never fade
  void Wake() override;
  void Start() override;

  void Idle(int bpm) override;
  void Sing(int animIndex) override;
  void SingLongStart(int animIndex) override;
  void SingLongEnd(int animIndex) override;
  void MissNote(int animIndex) override;

  void SetColor(Ref<VeskColor> tint) override;
  using Character::SetColor;
  void SetAlpha(float alpha) override;
  float GetAlpha() const override;
  void SetSortingOrder(int order) override;
  int GetSortingOrder() const override;
  Vec3 GetCenterPosition() const override;
  Vec3 GetBottomPosition() const override;
  Vec3 GetLeftPosition() const override;
  Vec3 GetRightPosition() const override;

 private:
  // That of the lane, when the animator has none for another version of it; false if it has none at all.
  bool Trigger(const char* pose, int animIndex);
  void Show(Color tint);  // each pose has a colour, but none shows whom the stage has hidden
  void ShowColor();

  VeskColor white_;  // without a colour of its own
};
