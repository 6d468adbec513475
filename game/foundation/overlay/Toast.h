#pragma once

#include <functional>
#include <string>

#include "game/basis/Pool.h"

class CanvasGroup;
class Text;

// One message on its way up.
class Toast : public PoolItem {
 public:
  Ref<Text> label;
  Ref<CanvasGroup> group;
  float widestText = 800;  // longer ones get more lines
  float startPosition = -400;

  // `onDone` is called when the toast is back in its pool.
  void showToast(const std::string& text, std::function<void()> onDone);

  FIELDS(label, group, widestText, startPosition)

 private:
  void FitText();
  void Rise(float share);
};
