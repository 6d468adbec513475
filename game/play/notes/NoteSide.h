#pragma once
// A side of notes: where they come from, which way they run, the row of arrows at which they are hit, and
// where they are gone. Plain data, so that notes which run upwards, or belong to a second player, are just
// another side.

#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "game/play/rules/Judge.h"

class BoxBase;
class ImageAnimate;
class SceneObject;
class TapAreaController;
class TouchEffect;

struct NoteSide {
  bool isUpward = false;
  Ref<SceneObject> container;              // of its notes: it moves, they don't. None: that of the scene
  std::vector<Ref<SceneObject>> lanes;     // where each begins. None: those of the scene
  Judge::Late late = Judge::Late::Longer;  // how long after the line a touch still finds a note
  bool takesOpponents = false;             // touches also find the opponent's notes
  float top = 0;                           // the height at which notes come into view …
  float exit = 0;                          // … and the one beyond which they are gone

  bool Takes(const BoxBase& note) const;

  // ---- The row ----
  Ref<SceneObject> tTapArea;
  Vec3 tTapAreaPosition;       // in this frame
  float tapAreaPositionY = 0;  // where it belongs, on a screen as the scene was made for
  Ref<TapAreaController> tapAreaController;
  std::vector<Ref<ImageAnimate>> listTouchEffect;  // by lane
  std::vector<Ref<TouchEffect>> loopTouchEffects =
      std::vector<Ref<TouchEffect>>(4);  // while holding, by lane

  void TakeUpRow();  // finds what moves in it

  // ---- What its arrows do ----
  enum class Move { Touch, Miss, HoldStart, HoldEnd };
  void MoveArrow(int lane, Move move);
};
