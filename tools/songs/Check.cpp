/*
 * Compares rendered audio and chart files with what the score gives, prints each mismatch and
 * returns whether none was found. Both tracks are decoded and turned into running sums of power,
 * from which the energy of a span costs one subtraction. Each charted note except hazards is then
 * looked up: a sung one must set in close to its time, while those of the band are only counted
 * when faint. Failures don't stop the run, so one pass reports them all.
 */
#include "tools/songs/Check.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <fstream>
#include <sstream>

#include "tools/songs/Chart.h"
#include "tools/songs/Sound.h"

constexpr double kTolerance = 0.005;

// Decodes through the oggdec program to raw 16-bit samples, left and right in turn. A file that
// yields nothing gives an empty sound, which CheckSong reports.
static Sound ReadOgg(const std::string& file) {
  Sound sound;
  FILE* pipe = popen(("oggdec -Q -R -o - '" + file + "'").c_str(), "r");
  int16_t samples[8192];
  while (size_t count = pipe ? fread(samples, 2, 8192, pipe) : 0) {
    for (size_t i = 0; i + 1 < count; i += 2) {
      sound.left.push_back(samples[i] / 32768.f);
      sound.right.push_back(samples[i + 1] / 32768.f);
    }
  }
  if (pipe) pclose(pipe);
  return sound;
}

// Of a span of time. `power` holds sums up to each sample.
static double Energy(const std::vector<double>& power, double from, double to) {
  // Clamped, so that spans reaching past either end of the track read the nearest sum instead of
  // going out of bounds.
  auto at = [&](double t) { return power[size_t(std::clamp(t * kRate, 0.0, power.size() - 1.0))]; };
  return (at(to) - at(from)) / (to - from);
}

// How much louder it is from `start` on than just before, near this time.
static double Rise(const std::vector<double>& power, double time, double start) {
  double hush = 0.02 * Energy(power, time, time + 0.04) + 1e-9;  // softer than this is silence
  // The half millisecond before the start is left out of the quiet side. Adding the hush to both
  // sides keeps silence from dividing by zero and faint noise from passing as an attack.
  return (Energy(power, start, start + 0.008) + hush) / (Energy(power, start - 0.010, start - 0.0005) + hush);
}

// Where a voice sets in near this time: where what follows is loudest against what was before.
static double Onset(const std::vector<double>& power, double time, double& strength) {
  double best = 0;
  strength = 0;
  // Tries 30 ms to each side in steps of a quarter millisecond; on a tie the earliest stays.
  for (double t = time - 0.03; t < time + 0.03; t += 0.00025) {
    double rise = Rise(power, time, t);
    if (rise > strength) strength = rise, best = t;
  }
  return best;
}

// Sums up to each sample, of the difference of neighbours: attacks are brighter than what rings on.
static std::vector<double> Power(const Sound& sound) {
  std::vector<double> power(sound.Size() + 1);
  for (size_t i = 1; i < sound.Size(); i++) {
    double left = sound.left[i] - sound.left[i - 1], right = sound.right[i] - sound.right[i - 1];
    power[i + 1] = power[i] + (left * left + right * right) * 1e6;
  }
  return power;
}

static std::string ReadText(const std::string& file) {
  std::ostringstream text;
  text << std::ifstream(file).rdbuf();
  return text.str();
}

bool CheckSong(const Score& score) {
  bool fine = true;
  auto wrong = [&](const std::string& what) {
    printf("%s: %s\n", score.id.c_str(), what.c_str());
    fine = false;
  };
  std::string path = "assets/Songs/" + score.id;
  Sound band = ReadOgg(path + "_Inst.ogg"), voices = ReadOgg(path + "_Voices.ogg");
  if (band.Size() == 0 || voices.Size() != band.Size()) wrong("tracks are missing or differ in length");

  const std::vector<double> sung = Power(voices), played = Power(band);
  int bands = 0, faint = 0;
  double worst = 0, worstAt = 0;
  for (int i = 0; i < kDifficulties; i++) {
    std::string file = "assets/Level/" + score.id + kChartSuffixes[i] + ".json";
    if (ReadText(file) != ChartText(score, Difficulty(i)))
      wrong(file + " is not what the score gives: render it");
    for (auto& note : MakeChart(score, Difficulty(i))) {
      if (note.tag == "hurt") continue;
      if (note.isBands) {
        bands++;
        // Adds one if the rise stays below 1.2 both at the note and 4 ms later.
        faint +=
            std::max(Rise(played, note.time, note.time), Rise(played, note.time, note.time + 0.004)) < 1.2;
        continue;
      }
      double strength, off = Onset(sung, note.time, strength) - note.time;
      // Keeps the sign while comparing sizes; only voices count here.
      if (fabs(off) > fabs(worst)) worst = off, worstAt = note.time;
      if (strength < 1.5 || fabs(off) > kTolerance) {
        char text[99];
        snprintf(text, sizeof text, "the note at %.3f s is heard %.1f ms off (%.1f)", note.time, off * 1000,
                 strength);
        wrong(text);
      }
    }
  }
  // Up to a fifth of the band's notes may be masked by others before it counts as wrong.
  if (faint > 0.2 * bands)
    wrong(std::to_string(faint) + " of " + std::to_string(bands) + " notes of the band are hardly heard");
  Sound sum = band;
  Add(sum, voices);
  double loudness = Loudness(sum), peak = Peak(sum);
  if (fabs(loudness - score.loudness) > 1) wrong("is not as loud as the other songs");
  if (peak >= 1) wrong("clips");
  printf("%-14s voices within %.1f ms (at %.1f s), %.1f LUFS, peak %.1f dB\n", score.id.c_str(),
         fabs(worst) * 1000, worstAt, loudness, 20 * log10(peak));
  return fine;
}
