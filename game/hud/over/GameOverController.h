#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

class Animator;

// The screen after a defeat. A stage may have an animation of its own in its place.
class GameOverController : public Component {
 public:
  std::vector<Ref<SceneObject>> listGameOverObject;  // gone while the stage shows its own
  Ref<Animator> animator;                            // its trigger "Confirm" ends the screen
  Ref<SceneObject> charSprite;                       // comes from where the player stood; may be missing
  Ref<SceneObject> btnNext;
  Vec3 charPosStart;

  void Enable() override;
  void OnClickNextBtn();

  FIELDS(listGameOverObject, animator, charSprite, btnNext)
  ACTIONS(OnClickNextBtn)

 private:
  void ShowNextButton();
  void FinishCustomGameOver();
};
