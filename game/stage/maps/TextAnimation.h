#pragma once

#include <string>

#include "engine/core/Tween.h"
#include "engine/scene/Component.h"

class Text;

// Shows a line of text on the stage, such as lyrics, and takes it away again.
class TextAnimation : public Component {
 public:
  Ref<Text> textUI;
  bool isPlayAnimation = true;  // letter by letter
  bool autoHideWhenFinish = true;
  int timeDisplayBeforeHide = 0;  // seconds

  void Disable() override;

  void Play(const std::string& text);

  FIELDS(textUI, isPlayAnimation, autoHideWhenFinish, timeDisplayBeforeHide)
  ACTIONS(Play)

 private:
  void HideLater();

  TweenHandle running_;
};
