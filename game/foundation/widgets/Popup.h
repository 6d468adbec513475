#pragma once

#include "engine/core/Tween.h"
#include "engine/scene/SceneObject.h"

class UiRect;

// A panel that slides between two places, which two other elements mark.
class Popup : public Component {
 public:
  Ref<UiRect> hidePos, showPos;
  Ref<SceneObject> popup;  // made active when it is shown; none: its own object

  void showPopup();
  void hidePopup();  // it stays active
  bool isShow() const { return isShown_; }
  void ReShow();  // goes, and comes again

  FIELDS(hidePos, showPos, popup)
  ACTIONS(showPopup, hidePopup, ReShow)

 private:
  void SlideTo(const UiRect& place, float seconds, Ease ease);
  Routine<> HideAndShow();

  bool isShown_ = false;
  TweenHandle sliding_;
};
