#pragma once

// A number of an object, such as its height, that is shown otherwise than it is drawn. Animations may set it anew in
// each frame, or never.
class Adapted {
 public:
  // `now`: what it is, after all animations.
  float Show(float now, float factor, float add = 0) {
    if (now != shown_) drawn_ = now;
    return shown_ = drawn_ * factor + add;
  }

 private:
  float drawn_ = 0, shown_ = 0;
};
