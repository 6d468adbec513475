#pragma once

#include "engine/core/Tween.h"
#include "engine/scene/SceneObject.h"

NAMED_ENUM(ShowAnimType, ZOOM_IN, ZOOM_OUT, SHAKE, MOVE_FROM_BOTTOM, MOVE_FROM_TOP, MOVE_FROM_LEFT,
           MOVE_FROM_RIGHT, FADE)

// Brings its object in with a movement whenever it appears.
class ShowAnimationTranform : public Component {
 public:
  ShowAnimType showAnimType = ShowAnimType::ZOOM_OUT;
  float timeAnim = 0.5f;
  float maxZoom = 5, minZoom = 0;           // where zooms come from, as a share of the usual scale
  float maxWidth = 3000, maxHeight = 3000;  // how far away movements begin
  Vec3 defaultScale;                        // where they lead: that of the object when it woke
  Vec2 defaultPosition;

  void Wake() override;
  void Enable() override;
  void Disable() override;

  // How far a movement has it from its place.
  Vec2 Distance() const;

  FIELDS(showAnimType, timeAnim, maxZoom, minZoom, maxWidth, maxHeight)

 protected:
  virtual Vec2 Position() const;
  virtual void SetPosition(Vec2 position);
  virtual Tween Show();
  // Towards the usual pose, or out of sight.
  virtual Tween MoveTo(bool shown, float seconds);
  void Hide();

  TweenHandle moving_;
};

// The same on the interface, in a paused game too.
class ShowAnimation : public ShowAnimationTranform {
 public:
  float delayTime = 0;

  // The object stays active.
  void HideAnimation();

  FIELDS_OF(ShowAnimationTranform, delayTime)
  ACTIONS(HideAnimation)

 protected:
  Vec2 Position() const override;
  void SetPosition(Vec2 position) override;
  Tween Show() override;
  Tween MoveTo(bool shown, float seconds) override;
};
