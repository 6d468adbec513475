/*
 * Swaps two animated images, one for each state, and plays the one that appears. Init goes
 * straight to its last frame; Toggle does the same while the game's time stands still, since the
 * animation would not advance then.
 */
#include "game/foundation/widgets/CheckBoxAnimation.h"

#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "game/foundation/widgets/ImageAnimate.h"

REGISTER(CheckBoxAnimation);

void CheckBoxAnimation::Init(bool on) {
  isEnable = on;
  Refresh(false);
}
void CheckBoxAnimation::Toggle() {
  isEnable = !isEnable;
  Refresh(Time::scale > 0);
}

void CheckBoxAnimation::Refresh(bool animated) {
  ImageAnimate& shown = *(isEnable ? enable : disable);
  ImageAnimate& hidden = *(isEnable ? disable : enable);
  hidden.Play();  // back to its first frame
  hidden.Object()->SetActive(false);
  shown.Object()->SetActive(true);
  shown.Play();
  if (!animated) shown.Stop();
}
