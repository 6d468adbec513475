#pragma once

#include "engine/core/Tween.h"
#include "engine/scene/Component.h"

class Text;

// Lets a line that is wider than its window run through it, again and again. The label fills the window, its
// parent, and has its text in the middle.
class TextScroller : public Component {
 public:
  Ref<Text> uiText;
  float speed = 1;  // 1: 200 units a second
  bool moveRight = true;
  int numberTextDupplicate = 1;  // so many times one after the other
  float offsetX = 0;             // how much further off it begins on its way to the left
  bool auToStart = true;
  float offsetOverflow = 0;  // how much wider it may be

  void Wake() override { Init(); }
  void Start() override;

  void Init();
  void MoveText();
  void Stop();          // back to its place
  void OnTextChange();  // runs with the new one
  // Runs only if it has to.
  void ShowText(const std::string& text);
  bool IsOverflow() const;

  FIELDS(uiText, speed, moveRight, numberTextDupplicate, offsetX, auToStart, offsetOverflow)
  ACTIONS(Init, MoveText, Stop, OnTextChange)

 private:
  float Window() const;

  TweenHandle moving_;
  Vec2 homePosition_;
  bool isInitialised_ = false;
};
