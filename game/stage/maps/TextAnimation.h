#pragma once

#include <string>

#include "engine/scene/Component.h"

class Text;

// Shows a line of text on the stage, such as lyrics, and takes it away again. It waits with its song.
class TextAnimation : public Component {
 public:
  Ref<Text> textUI;
  bool isPlayAnimation = true;  // letter by letter
  bool autoHideWhenFinish = true;
  int timeDisplayBeforeHide = 0;  // seconds

  void Frame() override;
  void Disable() override;

  void Play(const std::string& text);
  bool IsTyping() const { return isRunning_ && shownFor_ < TypingTime(); }

  FIELDS(textUI, isPlayAnimation, autoHideWhenFinish, timeDisplayBeforeHide)
  ACTIONS(Play)

 private:
  float TypingTime() const;

  std::string line_;
  float shownFor_ = 0;  // seconds
  bool isRunning_ = false;
};
