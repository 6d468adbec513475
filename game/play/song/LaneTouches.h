#pragma once
// Which fingers are where: the notes they hold, the lanes they pressed, and the areas in which they press
// nothing.

#include <utility>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"

class BoxBase;
class BoxCollider;

struct LaneTouches {
  using Areas = std::vector<Ref<BoxCollider>>;

  bool canTouchedNote = true;
  bool isGoingOn = false;                                   // after a count-down: fingers may be down already
  std::vector<Ref<BoxBase>> touchedBoxes;                   // pressed or held, as of the last frame
  std::vector<Ref<BoxBase>> pressedBoxes;                   // in this frame
  std::vector<std::pair<Ref<BoxBase>, float>> justPressed;  // and when that was, in the song
  std::vector<Ref<BoxBase>> foundBoxes;                     // by the last search
  Ref<BoxBase> lastTouchedBox;
  std::vector<int> laneByTouch = std::vector<int>(20, -1);  // by finger

  // Areas in which fingers press nothing, until all fingers are gone.
  Areas objectsPreventTouchDown, objectsPreventTouchUp;
  void PushObjectPreventTouchDown(Ref<BoxCollider> area) { AddOnce(objectsPreventTouchDown, area); }
  void PushObjectPreventTouchUp(Ref<BoxCollider> area) { AddOnce(objectsPreventTouchUp, area); }
  void RemoveObjectPreventTouchDown(Ref<BoxCollider> area) { std::erase(objectsPreventTouchDown, area); }
  void RemoveObjectPreventTouchUp(Ref<BoxCollider> area) { std::erase(objectsPreventTouchUp, area); }

  void Press(Ref<BoxBase> note, float time);
  // What others press at that moment: all notes of this frame, and those hit just before.
  std::vector<Ref<BoxBase>> PressedAt(float time) const;
  void EndWhatNobodyHolds();  // once a frame, after all fingers

 private:
  static void AddOnce(Areas& areas, Ref<BoxCollider> area);
};
