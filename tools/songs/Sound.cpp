/*
 * Changes stereo sounds in place, sample by sample, while the room and the echo come back as new
 * sounds for the caller to mix in. The filter makers only work out coefficients; the past of a
 * signal lives in the filter itself, so each channel needs a copy of its own. Loudness and peak
 * are measured without a change, and callers turn the result into a gain. Writing comes last,
 * since it rounds to 16 bits and cuts what lies beyond full scale.
 */
#include "tools/songs/Sound.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <stdexcept>

// Keeps the beginning, and cuts the end or adds silence there. Both channels must stay equally
// long, as the loops here take the length of the left for both.
void Sound::Resize(double seconds) {
  left.resize(size_t(seconds * kRate));
  right.resize(left.size());
}

// ---- Filters ----

static Filter Normal(double b0, double b1, double b2, double a0, double a1, double a2) {
  // Step has no place for a0, so all the others are divided by it. The filter starts with a silent
  // past.
  Filter filter;
  filter.b0 = b0 / a0, filter.b1 = b1 / a0, filter.b2 = b2 / a0, filter.a1 = a1 / a0, filter.a2 = a2 / a0;
  return filter;
}

// Held at 21168 Hz, below half the rate: there the sine stays above zero, and with it alpha,
// without which the filters would not be stable.
static double Angle(double hertz) { return 2 * kPi * std::min(hertz, kRate * 0.48) / kRate; }

Filter Filter::LowPass(double hertz, double q) {
  double w = Angle(hertz), c = cos(w), alpha = sin(w) / (2 * q);
  return Normal((1 - c) / 2, 1 - c, (1 - c) / 2, 1 + alpha, -2 * c, 1 - alpha);
}

Filter Filter::HighPass(double hertz, double q) {
  double w = Angle(hertz), c = cos(w), alpha = sin(w) / (2 * q);
  return Normal((1 + c) / 2, -1 - c, (1 + c) / 2, 1 + alpha, -2 * c, 1 - alpha);
}

Filter Filter::BandPass(double hertz, double q) {
  double w = Angle(hertz), alpha = sin(w) / (2 * q);
  return Normal(alpha, 0, -alpha, 1 + alpha, -2 * cos(w), 1 - alpha);
}

Filter Filter::Peak(double hertz, double q, double decibels) {
  // The root of the gain, as it multiplies above and divides below: 6 dB give 1.41, and 1.41 / (1
  // / 1.41) is about 2 at the middle. At 0 dB both halves are equal and the sound passes
  // unchanged.
  double w = Angle(hertz), a = pow(10, decibels / 40), alpha = sin(w) / (2 * q);
  return Normal(1 + alpha * a, -2 * cos(w), 1 - alpha * a, 1 + alpha / a, -2 * cos(w), 1 - alpha / a);
}

Filter Filter::HighShelf(double hertz, double decibels) {
  // Here too the root of the gain: the lows pass at 1, the highs rise to a * a.
  double w = Angle(hertz), c = cos(w), a = pow(10, decibels / 40), s = 2 * sqrt(a) * sin(w) / 2 * sqrt(2.0);
  return Normal(a * (a + 1 + (a - 1) * c + s), -2 * a * (a - 1 + (a + 1) * c), a * (a + 1 + (a - 1) * c - s),
                a + 1 - (a - 1) * c + s, 2 * (a - 1 - (a + 1) * c), a + 1 - (a - 1) * c - s);
}

void Filter::Become(const Filter& other) {
  // The last inputs and outputs stay. Assigning the whole filter would set them to zero and make
  // the wave jump.
  b0 = other.b0, b1 = other.b1, b2 = other.b2, a1 = other.a1, a2 = other.a2;
}

// ---- The desk ----

double FromDecibels(double decibels) { return pow(10, decibels / 20); }

double Scatter(unsigned a, unsigned b) {
  // Unsigned numbers wrap around when they overflow, which the mixing relies on. The shifts bring
  // high bits down, so that neighbouring inputs give unlike results.
  uint32_t x = a * 2654435761u ^ (b * 40503u + 0x9e3779b9u);
  x ^= x >> 16, x *= 0x7feb352du, x ^= x >> 15, x *= 0x846ca68bu, x ^= x >> 16;
  return x / 2147483648.0 - 1;
}

template <class F>
static void ForChannels(Sound& sound, F&& f) {
  f(sound.left);
  f(sound.right);
}

void Add(Sound& to, const Sound& from, double gain, double atSeconds) {
  // What begins after the end adds nothing, and what reaches past it is cut; the target never
  // grows. A negative time turns into a huge index and adds nothing either.
  size_t start = size_t(llround(atSeconds * kRate));
  if (start >= to.Size()) return;
  size_t count = std::min(from.Size(), to.Size() - start);
  for (size_t i = 0; i < count; i++) {
    to.left[start + i] += float(from.left[i] * gain);
    to.right[start + i] += float(from.right[i] * gain);
  }
}

void Scale(Sound& sound, double gain) {
  ForChannels(sound, [&](auto& samples) {
    for (float& x : samples) x *= float(gain);
  });
}

void Pan(Sound& sound, double pan) {
  // The squares of both gains always add up to 2, so a sound keeps its power as it moves. In the
  // middle both are 1, at the far left 1.41 and 0. Takes -1 to 1, not the -100 to 100 of a Part.
  double angle = (pan + 1) * kPi / 4, left = cos(angle) * sqrt(2.0), right = sin(angle) * sqrt(2.0);
  for (float& x : sound.left) x *= float(left);
  for (float& x : sound.right) x *= float(right);
}

void Apply(Sound& sound, const Filter& filter) {
  ForChannels(sound, [&](auto& samples) {
    // A copy for each channel, or the end of the left would ring into the start of the right.
    Filter own = filter;
    for (float& x : samples) x = float(own.Step(x));
  });
}

void Saturate(Sound& sound, double drive) {
  ForChannels(sound, [&](auto& samples) {
    // Soft sounds pass nearly unchanged, as the division takes the drive out again; loud ones bend
    // towards 1 / drive, which is 0.83 for a drive of 1.2.
    for (float& x : samples) x = float(tanh(x * drive) / drive);
  });
}

void Compress(Sound& sound, double thresholdDecibels, double ratio, double attack, double release) {
  // After the time of attack or release, 1/e of the way to the new level is left.
  double rise = exp(-1 / (attack * kRate)), fall = exp(-1 / (release * kRate)), level = 0;
  double threshold = FromDecibels(thresholdDecibels);
  for (size_t i = 0; i < sound.Size(); i++) {
    // The louder channel sets one gain for both, so the sound doesn't lean to a side when it is
    // turned down.
    double now = std::max(fabs(sound.left[i]), fabs(sound.right[i]));
    level = now + (level - now) * (now > level ? rise : fall);
    if (level <= threshold) continue;
    // With ratio 4 and a level of twice the threshold the gain is 2 to the power of -0.75, or
    // 0.59: 6 dB above the threshold become 1.5.
    float gain = float(pow(level / threshold, 1 / ratio - 1));
    sound.left[i] *= gain;
    sound.right[i] *= gain;
  }
}

Sound Reverb(const Sound& sound, double seconds, double brightness) {
  // Eight delays that feed each other; their lengths share no factor, so no echo stands out.
  constexpr std::array<int, 8> kLengths = {1153, 1327, 1559, 1801, 2053, 2311, 2617, 2903};
  std::array<std::vector<float>, 8> lines;
  std::array<double, 8> gains, dull{};
  for (int k = 0; k < 8; k++) {
    lines[k].resize(kLengths[k]);
    // Each line loses in one pass its share of 60 dB over the given seconds, so long and short
    // ones die away together. For 1 s the first, 26 ms long, keeps 0.83.
    gains[k] = pow(10, -3 * kLengths[k] / kRate / seconds);
  }
  double damping = exp(-2 * kPi * brightness / kRate);
  Filter lowCut[2] = {Filter::HighPass(220), Filter::HighPass(220)};
  std::vector<float> before[2] = {std::vector<float>(662),
                                  std::vector<float>(662)};  // 15 ms to the first wall

  Sound wet;
  // As long as the input: to hear the room fade out, the input must end in silence.
  wet.left.resize(sound.Size());
  wet.right.resize(sound.Size());
  for (size_t i = 0; i < sound.Size(); i++) {
    double in[2] = {lowCut[0].Step(sound.left[i]), lowCut[1].Step(sound.right[i])};
    double delayed[2];
    for (int side = 0; side < 2; side++) {
      // Read before it is written, the slot still holds the sample of 662 steps ago.
      float& slot = before[side][i % 662];
      delayed[side] = slot;
      slot = float(in[side]);
    }
    double out[8], sum = 0;
    for (int k = 0; k < 8; k++) {
      out[k] = lines[k][i % kLengths[k]] * gains[k];
      // A low-pass in the loop, so the highs fade sooner with every pass.
      dull[k] = out[k] + (dull[k] - out[k]) * damping;
      sum += dull[k];
    }
    // Taking a quarter of the sum from each of eight lines mixes them without changing their total
    // energy; only the gains and the damping let it fade. Left feeds the even lines, right the odd
    // ones.
    for (int k = 0; k < 8; k++) lines[k][i % kLengths[k]] = float(dull[k] - sum / 4 + delayed[k & 1]);
    wet.left[i] = float((out[0] - out[2] + out[4] - out[6]) * 0.35);
    wet.right[i] = float((out[1] - out[3] + out[5] - out[7]) * 0.35);
  }
  return wet;
}

Sound Echo(const Sound& sound, double seconds, double feedback) {
  Sound wet;
  wet.left.resize(sound.Size());
  wet.right.resize(sound.Size());
  size_t delay = size_t(seconds * kRate);
  Filter tone[2] = {Filter::BandPass(1400, 0.5), Filter::BandPass(1400, 0.5)};
  // Nothing comes back before the delay has passed; if the sound is shorter than that, the result
  // is silent.
  for (size_t i = delay; i < sound.Size(); i++) {  // from side to side
    // Each repeat goes through the filter again and gets thinner. The filter lifts nothing, so a
    // feedback below 1 dies away.
    wet.left[i] = float(tone[0].Step(sound.right[i - delay] + wet.right[i - delay] * feedback));
    wet.right[i] = float(tone[1].Step(sound.left[i - delay] + wet.left[i - delay] * feedback));
  }
  return wet;
}

void FadeOut(Sound& sound, double seconds) {
  size_t count = std::min(sound.Size(), size_t(seconds * kRate));
  for (size_t i = 0; i < count; i++) {
    // Counts from the end: the last sample gets 0, earlier ones more. A sound shorter than the
    // fade fades over its whole length.
    float gain = float(i) / count;
    sound.left[sound.Size() - 1 - i] *= gain;
    sound.right[sound.Size() - 1 - i] *= gain;
  }
}

// ---- Levels ----

double Loudness(const Sound& sound) {
  // Ears: the head lifts the highs, and lows count less. Blocks of 0.4 s, every 0.1 s; silence doesn't count.
  constexpr double kGain = 3.999843853973347, kQ = 0.7071752369554196;
  double k = tan(kPi * 1681.974450955533 / kRate), vh = pow(10, kGain / 20), vb = pow(vh, 0.4996667741545416);
  Filter head = Normal(vh + vb * k / kQ + k * k, 2 * (k * k - vh), vh - vb * k / kQ + k * k,
                       1 + k / kQ + k * k, 2 * (k * k - 1), 1 - k / kQ + k * k);
  Filter lows = Filter::HighPass(38.13547087602444, 0.5003270373238773);
  // 4410 samples; a rest shorter than that at the end is not measured.
  size_t hop = size_t(kRate / 10), hops = sound.Size() / hop;
  std::vector<double> power(hops);
  for (const auto* samples : {&sound.left, &sound.right}) {
    Filter a = head, b = lows;
    for (size_t i = 0; i < hops * hop; i++) {
      double x = b.Step(a.Step((*samples)[i]));
      // Both channels add up, so the same signal on both measures 3 dB more than on one.
      power[i / hop] += x * x / hop;
    }
  }
  std::vector<double> blocks;
  for (size_t i = 0; i + 4 <= hops; i++)
    blocks.push_back((power[i] + power[i + 1] + power[i + 2] + power[i + 3]) / 4);
  auto mean = [&](double gate) {
    double sum = 0;
    int count = 0;
    for (double block : blocks) {
      if (block > gate) sum += block, count++;
    }
    // For silence, or less than 0.4 s of sound, this gives about -120.7 instead of the logarithm
    // of zero.
    return count ? sum / count : 1e-12;
  };
  auto toPower = [](double lufs) { return pow(10, (lufs + 0.691) / 10); };
  // Blocks above -70 are averaged first, then only those above a gate 10 dB below that average
  // count: if it is -14, the gate is at -24. Pauses so don't pull the result down.
  return -0.691 + 10 * log10(mean(std::max(toPower(-70), mean(toPower(-70)) / 10)));
}

double Peak(const Sound& sound) {
  double peak = 0;
  for (float x : sound.left) peak = std::max(peak, fabs(double(x)));
  for (float x : sound.right) peak = std::max(peak, fabs(double(x)));
  return peak;
}

void LimitTogether(Sound& a, Sound& b, double ceiling) {
  size_t size = std::max(a.Size(), b.Size()), ahead = size_t(0.003 * kRate);
  auto at = [](const std::vector<float>& samples, size_t i) { return i < samples.size() ? samples[i] : 0.f; };
  std::vector<float> gain(size + ahead, 1);
  for (size_t i = 0; i < size; i++) {
    // The sum counts, since the two are heard together; the shorter one counts as silent after its
    // end. A sum of 1.25 under a ceiling of 1 asks for 0.8.
    double peak = std::max(fabs(at(a.left, i) + at(b.left, i)), fabs(at(a.right, i) + at(b.right, i)));
    if (peak > ceiling) gain[i] = float(ceiling / peak);
  }
  // Down before the peak comes, slowly up again after it.
  double release = exp(-1 / (0.08 * kRate)), level = 1;
  for (size_t i = 0; i < size; i++) {
    level = std::min<double>(gain[i], 1 + (level - 1) * release);
    gain[i] = float(level);
  }
  double attack = exp(-1 / (0.0007 * kRate));
  level = 1;
  // Backwards, so the gain sinks ahead of each peak. The minimum never lifts what the first pass
  // found, so the ceiling still holds.
  for (size_t i = size; i-- > 0;) {
    level = std::min<double>(gain[i], 1 + (level - 1) * attack);
    gain[i] = float(level);
  }
  for (Sound* sound : {&a, &b}) {
    for (size_t i = 0; i < sound->Size(); i++) {
      sound->left[i] *= gain[i];
      sound->right[i] *= gain[i];
    }
  }
}

void WriteOgg(const Sound& sound, const std::string& file, double quality) {
  std::string command =
      "oggenc -Q -r -B 16 -C 2 -R 44100 --serial 1 -q " + std::to_string(quality) + " -o '" + file + "' -";
  FILE* pipe = popen(command.c_str(), "w");
  if (!pipe) throw std::runtime_error("can't start oggenc");
  std::vector<int16_t> samples(sound.Size() * 2);
  for (size_t i = 0; i < sound.Size(); i++) {
    // Clamped first, as a value beyond 16 bits would wrap around into a loud crack.
    samples[i * 2] = int16_t(lround(std::clamp(sound.left[i], -1.f, 1.f) * 32767));
    samples[i * 2 + 1] = int16_t(lround(std::clamp(sound.right[i], -1.f, 1.f) * 32767));
  }
  fwrite(samples.data(), 2, samples.size(), pipe);
  // Waits until oggenc is done; only here does its failure show.
  if (pclose(pipe) != 0) throw std::runtime_error("oggenc could not write " + file);
}
