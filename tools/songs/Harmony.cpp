/*
 * Reads keys and chords from text and turns them into semitones, then picks which keys to play for
 * a chord. Both readers take the note name off the front and look up the rest in a table, throwing
 * when it isn't there. Chord tones are kept as semitones above the root, with ninths and
 * thirteenths beyond 12, and are folded into one octave where only the pitch class matters.
 * Voicing takes the keys chosen before, so chords have to be voiced in playing order for smooth
 * movement.
 */
#include "tools/songs/Harmony.h"

#include <algorithm>
#include <cstdlib>
#include <map>
#include <stdexcept>

// In C++ the remainder of a negative number is negative, so -1 has to be lifted to 11.
static int Mod12(int key) { return ((key % 12) + 12) % 12; }

// Reads a note name from the front of the text.
static int TakeNote(std::string& text) {
  static const std::string kNames = "C D EF G A B";
  size_t note = text.empty() ? std::string::npos : kNames.find(text[0]);
  // The blanks in the names stand for sharps, so a leading blank would be found as a note if it
  // weren't refused here.
  if (note == std::string::npos || text[0] == ' ') throw std::runtime_error("no note name: \"" + text + "\"");
  text.erase(0, 1);
  while (!text.empty() && (text[0] == '#' || text[0] == 'b')) {
    // A flat adds 11, which is one down modulo 12 and never goes below zero: "Bb" gives 11 + 11 =
    // 22, thus 10.
    note += text[0] == '#' ? 1 : 11;
    text.erase(0, 1);
  }
  return int(note) % 12;
}

Key Key::Read(const std::string& text) {
  static const std::map<std::string, std::vector<int>> kScales = {
      {"major", {0, 2, 4, 5, 7, 9, 11}},    {"minor", {0, 2, 3, 5, 7, 8, 10}},
      {"dorian", {0, 2, 3, 5, 7, 9, 10}},   {"mixolydian", {0, 2, 4, 5, 7, 9, 10}},
      {"lydian", {0, 2, 4, 6, 7, 9, 11}},   {"phrygian", {0, 1, 3, 5, 7, 8, 10}},
      {"harmonic", {0, 2, 3, 5, 7, 8, 11}}, {"melodic", {0, 2, 3, 5, 7, 9, 11}},
      {"freygish", {0, 1, 4, 5, 7, 8, 10}},
  };
  std::string rest = text;
  Key key;
  key.tonic = TakeNote(rest);
  // What is left must be exactly a scale's name. "F# minor" gives the tonic 6 and "minor", while a
  // note alone throws.
  rest.erase(0, rest.find_first_not_of(' '));
  auto scale = kScales.find(rest);
  if (scale == kScales.end()) throw std::runtime_error("no such scale: \"" + rest + "\"");
  key.scale = scale->second;
  return key;
}

int Key::Semitones(int step) const {
  // Rounds down for negative steps too, so the index stays within 0 to 6. Step -1 is octave -1 and
  // index 6, in major -12 + 11 = -1.
  int octave = step >= 0 ? step / 7 : -((6 - step) / 7);
  return octave * 12 + scale[step - octave * 7];
}

Chord Chord::Read(const std::string& text) {
  static const std::map<std::string, std::vector<int>> kKinds = {
      {"", {0, 4, 7}},
      {"m", {0, 3, 7}},
      {"7", {0, 4, 7, 10}},
      {"m7", {0, 3, 7, 10}},
      {"maj7", {0, 4, 7, 11}},
      {"6", {0, 4, 7, 9}},
      {"m6", {0, 3, 7, 9}},
      {"9", {0, 4, 7, 10, 14}},
      {"m9", {0, 3, 7, 10, 14}},
      {"maj9", {0, 4, 7, 11, 14}},
      {"sus4", {0, 5, 7}},
      {"sus2", {0, 2, 7}},
      {"7sus4", {0, 5, 7, 10}},
      {"dim", {0, 3, 6}},
      {"dim7", {0, 3, 6, 9}},
      {"m7b5", {0, 3, 6, 10}},
      {"aug", {0, 4, 8}},
      {"7b9", {0, 4, 7, 10, 13}},
      {"add9", {0, 4, 7, 14}},
      {"5", {0, 7}},
      {"7#9", {0, 4, 7, 10, 15}},
      {"13", {0, 4, 10, 14, 21}},
      {"69", {0, 4, 7, 9, 14}},
      {"m69", {0, 3, 7, 9, 14}},
  };
  std::string rest = text, bass;
  // The bass is cut off first, so that "D/F#" looks up a plain major chord with root 2 and bass 6.
  // This is why the chord with sixth and ninth is spelled "69", without a slash.
  if (size_t slash = rest.find('/'); slash != std::string::npos) {
    bass = rest.substr(slash + 1);
    rest.resize(slash);
  }
  Chord chord;
  chord.root = TakeNote(rest);
  auto kind = kKinds.find(rest);
  if (kind == kKinds.end()) throw std::runtime_error("no such chord: \"" + text + "\"");
  chord.tones = kind->second;
  chord.bass = bass.empty() ? chord.root : TakeNote(bass);
  return chord;
}

// Gives the semitones above the root for a degree counted from 1, bent to fit the chord: a
// suspended chord gives its fourth or second as the third. Degrees the chord lacks get a default,
// so a plain triad still has 10 as its seventh.
int Chord::Tone(int number) const {
  auto has = [&](int semitones) { return std::find(tones.begin(), tones.end(), semitones) != tones.end(); };
  switch (number) {
    case 2: return 2;
    case 3: return has(3) ? 3 : has(5) ? 5 : has(2) && !has(4) ? 2 : 4;
    case 4: return 5;
    case 5: return has(6) && !has(7) ? 6 : has(8) ? 8 : 7;
    case 6: return 9;
    // A diminished seventh is 9 semitones; a sixth chord also has 9, so the 6 tells them apart.
    case 7: return has(11) ? 11 : has(9) && has(6) ? 9 : 10;
    case 8: return 12;
    default: return 0;
  }
}

bool Chord::Has(int key) const {
  // Compares in any octave, and only with the tones: a bass foreign to the chord doesn't count.
  return std::any_of(tones.begin(), tones.end(), [&](int tone) { return Mod12(root + tone) == Mod12(key); });
}

std::vector<int> Voicing(const Chord& chord, const std::vector<int>& before, int middle) {
  // Every way to stack the chord within an octave and a bit; the one with the least movement wins.
  std::vector<int> classes;
  for (int tone : chord.tones) {
    // The bass has the root of rich chords.
    if (!(tone == 0 && chord.tones.size() > 4)) classes.push_back(Mod12(chord.root + tone));
  }
  std::vector<int> best;
  double bestCost = 1e9;
  // These 15 keys include each pitch class, so every inversion gets tried at least once.
  for (int low = middle - 12; low < middle + 3; low++) {
    if (std::find(classes.begin(), classes.end(), Mod12(low)) == classes.end()) continue;
    std::vector<int> keys;
    // Puts each tone at its first place from the lowest key up, within 11 semitones. For C major
    // around 60 with nothing before, 55 60 64 costs 0.35 * 9 = 3.15 and beats 60 64 67 at 3.85.
    for (int pitch : classes) keys.push_back(low + Mod12(pitch - low));
    std::sort(keys.begin(), keys.end());
    double cost = 0;
    for (size_t i = 0; i < keys.size(); i++) {
      cost += 0.35 * abs(keys[i] - middle);
      if (i && keys[i] - keys[i - 1] == 1) cost += 2;  // a rub that is better spread
      // Tones are matched by their place from the bottom; those beyond the earlier chord's count
      // are measured from its top key.
      if (!before.empty()) cost += abs(keys[i] - before[std::min(i, before.size() - 1)]);
    }
    // A semitone at the top costs this in addition to the 2 above, 6 in all.
    if (keys.size() > 1 && keys.back() - keys[keys.size() - 2] == 1) cost += 4;
    if (cost < bestCost) bestCost = cost, best = keys;
  }
  return best;
}
