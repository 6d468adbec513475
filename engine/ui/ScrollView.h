#pragma once
// A window onto content that is larger: moved with a finger, a mouse wheel, or by code.

#include "engine/core/Event.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/UiRect.h"

class ScrollView : public Component, public DragHandler, public WheelHandler {
 public:
  Ref<UiRect> content;                       // its parent is the window, and should have a RectMask
  bool horizontal = false, vertical = true;  // the ways in which a finger can move it
  bool elastic = true;                       // can be pulled beyond its ends, and returns
  bool inertia = true;                       // goes on when let go
  float wheelStep = 120;
  Event<Vec2> onMove;             // with the normalised position
  Event<bool> onScrollingChange;  // began to move, or came to rest

  // From 0 to 1: left to right, and from the lower end to the upper, so 1 is where a list begins.
  Vec2 NormalizedPosition() const;
  void SetNormalizedPosition(Vec2 position);
  void SetHorizontalPosition(float x) { SetNormalizedPosition({x, NormalizedPosition().y}); }
  void SetVerticalPosition(float y) { SetNormalizedPosition({NormalizedPosition().x, y}); }

  // How far it is scrolled from its upper left corner, to the right and down, in units.
  Vec2 Scrolled() const;
  void SetScrolled(Vec2 scrolled);
  // The most that it can be scrolled.
  Vec2 Hidden() const;
  UiRect& Viewport() const;
  bool IsScrolling() const { return isScrolling_; }
  virtual void StopMoving() { velocity_ = {}; }

  void LateFrame() override;
  void Disable() override;
  bool Catch(const Pointer&) override;
  void DragBegin(const Pointer& pointer) override;
  void Drag(const Pointer& pointer) override;
  void DragEnd(const Pointer& pointer) override;
  void PointerWheel(const Pointer&, Vec2 steps) override;

  FIELDS(content, horizontal, vertical, elastic, inertia, wheelStep, onMove, onScrollingChange)
  ACTIONS(SetHorizontalPosition, SetVerticalPosition, StopMoving)

 protected:
  // The content has a new place.
  virtual void Moved() {}
  virtual bool IsMovedByCode() const { return false; }

 private:
  void Place(Vec2 scrolled);
  Vec2 Limited(Vec2 scrolled) const;
  Vec2 InUnits(Vec2 pixels) const;
  void Glide(float seconds);

  int finger_ = -1;  // that drags it
  Vec2 pulled_;      // where the finger would have it, were there no ends
  Vec2 velocity_;    // in units a second
  Vec2 lastScrolled_;
  bool isScrolling_ = false;
};
