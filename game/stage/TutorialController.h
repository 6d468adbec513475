#pragma once

#include <functional>
#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

class BoxBase;

// Teaches the first song: it waits at every note that the player lets pass, until they tap it, and explains
// the rival's notes, long notes and misses once each.
class TutorialController : public Component {
 public:
  std::vector<Ref<SceneObject>> hintObjects;  // shown now: hands and warnings at the row of arrows
  bool isOpponentNoteTipShown = false;
  bool isLongNoteTipShown = false;
  bool isWrongTapTipShown = false;

  void Start() override;
  void Frame() override;

 private:
  void CheckTapNote(BoxBase& note);
  void CheckLongNote(BoxBase& note);
  void OnTouchBox();
  void OnMissOrWrongTap();

  void ShowHint(const char* hint, float x);
  // The song waits until the player has read it.
  void Explain(const char* dialog, const char* hint, float x, std::function<void()> then = {});
  void GoOn();
};
