#pragma once
// Stereo sound in memory, and what a mixing desk does to it.

#include <string>
#include <vector>

constexpr double kRate = 44100;
constexpr double kPi = 3.14159265358979323846;

struct Sound {
  std::vector<float> left, right;

  explicit Sound(double seconds = 0) : left(size_t(seconds * kRate)), right(left) {}
  size_t Size() const { return left.size(); }
  double Seconds() const { return Size() / kRate; }
  void Resize(double seconds);
};

// A second-order filter for one channel.
struct Filter {
  double b0 = 1, b1 = 0, b2 = 0, a1 = 0, a2 = 0;
  double x1 = 0, x2 = 0, y1 = 0, y2 = 0;

  static Filter LowPass(double hertz, double q = 0.707);
  static Filter HighPass(double hertz, double q = 0.707);
  static Filter BandPass(double hertz, double q);  // 0 dB at its middle
  static Filter Peak(double hertz, double q, double decibels);
  static Filter HighShelf(double hertz, double decibels);

  // Moves on to the shape of another filter without a click.
  void Become(const Filter& other);
  double Step(double x) {
    double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
    x2 = x1, x1 = x, y2 = y1, y1 = y;
    return y;
  }
};

double FromDecibels(double decibels);
// The same number for the same input, between -1 and 1: what chance would give, but every time.
double Scatter(unsigned a, unsigned b = 0);

void Add(Sound& to, const Sound& from, double gain = 1, double atSeconds = 0);
void Scale(Sound& sound, double gain);
void Pan(Sound& sound, double pan);  // -1 left, 1 right
void Apply(Sound& sound, const Filter& filter);
void Saturate(Sound& sound, double drive);
// Evens out loud and soft. Attack and release in seconds.
void Compress(Sound& sound, double thresholdDecibels, double ratio, double attack, double release);
// A room of its own length, only what comes back from it.
Sound Reverb(const Sound& sound, double seconds, double brightness = 5000);
Sound Echo(const Sound& sound, double seconds, double feedback);
// Fades over the last seconds.
void FadeOut(Sound& sound, double seconds);

// Loudness in LUFS, as broadcasters measure it.
double Loudness(const Sound& sound);
double Peak(const Sound& sound);
// Keeps the sum of both below `ceiling` with one gain for both, so that they still fit together.
void LimitTogether(Sound& a, Sound& b, double ceiling);

// quality as for oggenc
void WriteOgg(const Sound& sound, const std::string& file, double quality);
