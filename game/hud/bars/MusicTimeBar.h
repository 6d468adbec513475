#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Needs.h"

class Button;
class Slider;
class Text;

// How far the song is.
class MusicTimeBar : public Component, public HasNeeds {
 public:
  Ref<Slider> sliderTime;
  Ref<Text> txtTimeLeft;
  Ref<Text> txtTime;  // in debug mode
  Ref<Button> buttonSkipTime;
  float timeSkip = 10;  // seconds of a jump

  void Start() override;
  void Frame() override;
  void OnBtnSkipTimeClick();

  FIELDS(sliderTime, txtTimeLeft, txtTime, buttonSkipTime, timeSkip)
  NEEDS(sliderTime, txtTimeLeft)
  ACTIONS(OnBtnSkipTimeClick)

 protected:
  // The part of the music that is played, in seconds.
  struct Span {
    float start = 0, length = 0;
  };
  static Span SpanOfSong();
  void ShowTime(float played, float length);
};
