#pragma once

// Moves to the beat: a BPMTick calls it on every one.
class ITickable {
 public:
  virtual ~ITickable() = default;
  virtual void Tick(int bpm) = 0;
};
