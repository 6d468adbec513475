/*
 * Computes each sample from its time alone, apart from the filter that the water runs through. Any
 * name but "water" and "cork" gives a bubble, so ask IsToy first.
 */
#include "tools/songs/Toys.h"

#include <cmath>

// A tone that glides from one pitch to another and dies away.
static float Glide(double time, double from, double to, double glide, double decay) {
  double share = 1 - exp(-time / glide);
  // The pitch summed up over time; pitch times time would bend the glide. From 1100 to 210 Hz with
  // a glide of 0.012, the pitch is 537 Hz after 12 ms.
  double turns = to * time + (from - to) * glide * share;
  return float(sin(2 * kPi * turns) * exp(-time / decay));
}

// Noise, through a mouth that closes.
static double Squirt(Filter& mouth, size_t i, double time) {
  if (i % 64 == 0) mouth.Become(Filter::BandPass(3600 * exp(-time / 0.12) + 700, 1.6));
  return mouth.Step(Scatter(unsigned(i), 7)) * std::min(1.0, time / 0.004) * exp(-time / 0.045);
}

static double Pop(size_t i, double time) {
  return Glide(time, 1100, 210, 0.012, 0.035) + 0.5 * Scatter(unsigned(i), 3) * exp(-time / 0.003) +
         0.3 * Glide(time, 640, 620, 0.1, 0.02);
}

static double Bubble(double time) {
  double second = time - 0.07;
  // Before its start the second bubble must be left out, as its decay would grow at negative
  // times.
  return Glide(time, 330, 980, 0.05, 0.045) + (second > 0 ? 0.7 * Glide(second, 520, 1500, 0.04, 0.035) : 0);
}

bool IsToy(const std::string& name) { return name == "water" || name == "cork" || name == "bubble"; }

Sound Shoot(const std::string& toy, double seconds) {
  Sound sound(seconds);
  Filter mouth = Filter::BandPass(4000, 1.6);
  for (size_t i = 0; i < sound.Size(); i++) {
    double time = i / kRate;
    double value = toy == "water" ? Squirt(mouth, i, time) : toy == "cork" ? Pop(i, time) : Bubble(time);
    sound.left[i] = sound.right[i] = float(value * 0.1);
  }
  return sound;
}
