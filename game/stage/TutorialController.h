#pragma once

#include <functional>
#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

class BoxBase;
class Dialog;

// Teaches the first song: it waits at every note that the player lets pass, until they tap it, and explains
// the rival's notes, long notes and misses once each.
class TutorialController : public Component {
 public:
  struct Hint {
    Ref<SceneObject> object;  // a hand or a warning
    Ref<BoxBase> note;        // to be tapped before the song goes on; may be none
  };
  std::vector<Hint> hints;  // shown now
  Ref<SceneObject> keys;    // those of the lanes, at their row, until a finger touches the screen
  bool hasTapped = false;   // until then the rival's notes don't show
  bool isOpponentNoteTipShown = false;
  bool isLongNoteTipShown = false;
  bool isWrongTapTipShown = false;

  void Start() override;
  void Frame() override;

 private:
  void CheckTapNote(BoxBase& note);
  void CheckLongNote(BoxBase& note);
  void WaitForTap(BoxBase& note);
  void TakeIfHeld(BoxBase& note);  // who holds its lane does already what the talk over it says
  void OnTouchBox(Ref<BoxBase> note);
  void OnMissOrWrongTap();

  void ShowKeys();
  void ShowHint(const char* hint, Vec2 place, Ref<BoxBase> note = {});
  // The song waits until the player has read it.
  void Explain(const char* dialog, const char* hint, Vec2 place, std::function<void()> then = {});
  float RowHeight() const;
  void GoOn();

  Ref<Dialog> talk_;       // the last one
  Ref<BoxBase> longNote_;  // that it is about now
};
