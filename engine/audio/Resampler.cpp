#include "engine/audio/Resampler.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

constexpr int kZeros = 8;     // of the filter's curve, to either side
constexpr int kPhases = 256;  // places between two frames that are told apart

// The Bessel function I0; not every standard library has one.
double Bessel(double x) {
  double sum = 1, term = 1;
  for (int k = 1; term > sum * 1e-16; ++k) sum += term *= x * x / (4. * k * k);
  return sum;
}

// A sinc curve in a Kaiser window lets low tones through; the wider it is, the fewer.
class Filter {
 public:
  explicit Filter(double width) : width_(width), reach_(int(kZeros * width)), weights_(kPhases * 4 * reach_) {
    for (int phase = 0; phase < kPhases; ++phase) {
      for (int i = 0; i < 2 * reach_; ++i) {
        const double distance = i - reach_ + 1 - double(phase) / kPhases;
        float* both = &weights_[(phase * 2 * reach_ + i) * 2];
        both[0] = both[1] = float(Curve(distance / width) / width / 32768);
      }
    }
  }

  double Width() const { return width_; }

  // `in`: left and right in turns.
  void Read(const float* in, double position, float* out) const {
    const int steps = int(position * kPhases), frame = steps / kPhases;
    const float* weight = &weights_[(steps % kPhases) * 4 * reach_];
    const float* at = in + 2 * (frame - reach_ + 1);
    float sum[8] = {};
    for (int i = 0; i < 4 * reach_; i += 8)
      for (int k = 0; k < 8; ++k) sum[k] += weight[i + k] * at[i + k];
    out[0] = sum[0] + sum[2] + sum[4] + sum[6];
    out[1] = sum[1] + sum[3] + sum[5] + sum[7];
  }

 private:
  static double Curve(double x) {
    constexpr double kPass = 0.9;  // of all that can be heard
    constexpr double kWindow = 7;
    if (std::abs(x) >= kZeros) return 0;
    const double angle = std::numbers::pi * kPass * x;
    const double window = Bessel(kWindow * std::sqrt(1 - x * x / (kZeros * kZeros))) / Bessel(kWindow);
    return kPass * (x == 0 ? 1 : std::sin(angle) / angle) * window;
  }

  double width_;
  int reach_;
  std::vector<float> weights_;  // each one twice, for left and right
};

const Filter filters[] = {Filter(1), Filter(1.25), Filter(1.5), Filter(2), Filter(3), Filter(kMostPitch)};

}  // namespace

void Resample(const AudioFrame* in, double position, double pitch, float* out, int count) {
  constexpr int kMost = 512;
  float frames[2 * kMost];
  const int needed = std::min(int(position + (count - 1) * pitch) + kFilterReach + 1, kMost);
  for (int i = 0; i < needed; ++i) {
    frames[2 * i] = in[i].left;
    frames[2 * i + 1] = in[i].right;
  }
  const Filter* filter = filters;
  while (filter->Width() < pitch) ++filter;
  for (int i = 0; i < count; ++i) filter->Read(frames, position + i * pitch, out + 2 * i);
}
