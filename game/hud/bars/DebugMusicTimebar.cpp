/*
 * Turns the time bar into a control: while the slider moves only the texts follow, and letting go
 * makes the controller seek. The song doesn't move the slider, as Frame is empty.
 */
#include "game/hud/bars/DebugMusicTimebar.h"

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/ui/Slider.h"
#include "game/play/song/GameController.h"

REGISTER(DebugMusicTimebar);

void DebugMusicTimebar::Start() {
  sliderTime->onChange.Add(Bind([this](float) { OnSliderChanged(); }));
  lastSliderValue = sliderTime->Value();
}

void DebugMusicTimebar::OnSliderChanged() {
  const float length = SpanOfSong().length;
  ShowTime(length * sliderTime->Value(), length);
}

void DebugMusicTimebar::OnPointerUp() {
  const float value = sliderTime->Value();
  if (value == lastSliderValue) return;
  Log::Info("sliderTime value changed from " + ToText(lastSliderValue) + " to " + ToText(value));
  lastSliderValue = value;
  OnSliderChanged();
  const Span span = SpanOfSong();
  // The slider is a share of the span, not of the whole recording: halfway through 120 s that
  // start at 10 is 70.
  GameController::THIS->SeekToTime(span.length * value + span.start);
}
