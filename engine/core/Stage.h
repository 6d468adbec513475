#pragma once
// The course of one frame, as points at which an engine module does its share.

#include <functional>

// In this order. Between them the scene's own callbacks run: FixedStep before Fixed, then Start and Frame,
// LateFrame after Animate.
enum class Stage {
  Devices,  // the window feeds what it heard since the last frame
  Input,    // that becomes this frame's touches and keys
  Touch,    // the interface sends what was touched
  Fixed,    // after each FixedStep: as often in a frame as its time asks for
  Tweens,   // after every Frame
  Routines,
  Animate,   // animation controllers, flipbooks, particles
  Layout,    // after every LateFrame
  Save,      // what changed in this frame reaches the disk before anybody sees it
  Picture,   // draw, where somebody looks
  FrameEnd,  // routines that wait for the frame's end
};

// To be called once, as a static object of the module: `static OnStage step(Stage::Animate, &StepAnimators);`
struct OnStage {
  OnStage(Stage stage, std::function<void()> work);
  static void Run(Stage stage);
};

// Forget everything about the running game: called between two games in one process, which is what tests do.
struct OnReset {
  explicit OnReset(std::function<void()> work);
  static void Run();
};
