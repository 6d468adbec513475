#pragma once
// Tells what the player hears right now. A sound device asks for blocks, early, late or several at once; this
// finds the even pace behind that.

#include <atomic>
#include <cstdint>

class DeviceClock {
 public:
  // `delay`: from asking for a frame until it is heard, in seconds.
  DeviceClock(int rate, double delay) : rate_(rate), delay_(delay) {}

  // On the thread of the device, which asks for the frames after the first `given` ones. Times are in
  // seconds, from any start.
  void Ask(double time, int64_t given, int frames);
  // For the game: the frame that is heard, with its fraction. It never goes back, nor past what was given.
  double Heard(double time);

 private:
  const int rate_;
  const double delay_;
  int asked_ = 0;                   // times
  int aside_ = 0;                   // how many more blocks came early than late lately; below 0: late
  std::atomic<double> atZero_ = 0;  // which frame is the right one to be asked for at time 0
  std::atomic<int64_t> given_ = 0;
  double heard_ = 0;
};
