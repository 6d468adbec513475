#pragma once

#include "engine/ui/Pointer.h"
#include "game/hud/bars/MusicTimeBar.h"

// One that is dragged, to jump in the song.
class DebugMusicTimebar : public MusicTimeBar, public PressHandler {
 public:
  float lastSliderValue = 0;  // of the last jump

  void Start() override;
  void Frame() override {}
  void OnSliderChanged();
  void OnPointerUp();

  void PointerDown(const Pointer&) override {}
  void PointerUp(const Pointer&) override { OnPointerUp(); }
};
