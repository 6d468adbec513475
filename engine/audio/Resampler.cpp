#include "engine/audio/Resampler.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace {

constexpr int kZeros = 8;    // of the filter's curve, to either side
constexpr int kSteps = 256;  // of the table, from zero to zero

// One side of a low-pass filter: a sinc curve in a Kaiser window.
const auto filter = [] {
  constexpr double kPass = 0.9;  // of all that can be heard
  constexpr double kWindow = 7;
  std::array<float, kZeros * kSteps + 2> values{};
  for (int i = 0; i < kZeros * kSteps; ++i) {
    const double x = double(i) / kSteps, angle = std::numbers::pi * kPass * x;
    const double sinc = i == 0 ? 1 : std::sin(angle) / angle;
    const double window = std::cyl_bessel_i(0, kWindow * std::sqrt(1 - std::pow(x / kZeros, 2))) /
                          std::cyl_bessel_i(0, kWindow);
    values[i] = float(kPass * sinc * window);
  }
  return values;
}();

}  // namespace

void Resample(const AudioFrame* in, double position, double pitch, float* out, int count) {
  const double width = std::max(pitch, 1.);  // a faster sound has room for fewer high tones
  const float step = float(kSteps / width), scale = float(1 / (32768 * width));
  const int reach = int(kZeros * width);
  for (int i = 0; i < count; ++i) {
    const double place = position + i * pitch;
    const int before = int(place);
    float left = 0, right = 0;
    const auto add = [&](const AudioFrame* frame, int direction, float at) {
      for (int k = 0; k < reach; ++k, frame += direction, at += step) {
        const int entry = int(at);
        const float weight = filter[entry] + (at - float(entry)) * (filter[entry + 1] - filter[entry]);
        left += weight * frame->left;
        right += weight * frame->right;
      }
    };
    const float fraction = float(place - before);
    add(in + before, -1, fraction * step);
    add(in + before + 1, 1, (1 - fraction) * step);
    out[2 * i] = left * scale;
    out[2 * i + 1] = right * scale;
  }
}
