#include "tools/songs/Singer.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>

struct Character {
  double mouth;                 // size: above 1 the resonances lie higher, as of a small animal
  double brightness;            // decibels above 2500 Hz
  double breath;                // noise in the voice
  double growl;                 // how much every second swing of the throat is weaker
  double bubbles;               // depth of the gurgle at the start of a note
  double vibratoRate, vibrato;  // hertz, semitones
  double scoop;                 // semitones that a note starts below its pitch
  double drift;                 // seconds that it takes to get there
  double width;                 // detuned second throat, cents
  double squeeze;               // 0.5 a soft throat, 1 a tight one
};

static const std::map<std::string, Character> kCharacters = {
    {"fox", {1.22, 3, 0.025, 0, 0, 6.2, 0.28, 0.9, 0.012, 5, 0.75}},
    {"crab", {0.94, 2, 0.04, 0.22, 0.55, 5.2, 0.22, 1.3, 0.016, 8, 0.95}},
    {"heron", {0.86, -1, 0.02, 0, 0, 4.8, 0.3, 0.6, 0.03, 7, 0.5}},
    {"tomcat", {1.02, 2, 0.055, 0.34, 0, 4.3, 0.42, 1.8, 0.034, 6, 0.85}},
    {"owl", {1.0, -6, 0.05, 0, 0, 5, 0.2, 0.8, 0.03, 3, 0.3}},
    {"hedgehog", {1.1, -2, 0.06, 0.06, 0, 5.6, 0.16, 1.1, 0.02, 9, 0.55}},
    {"frog", {0.9, 3, 0.03, 0.18, 0.25, 6.4, 0.34, 1.5, 0.018, 6, 0.95}},
    {"octopus", {1.3, 1, 0.03, 0, 0.9, 5.8, 0.24, 1.6, 0.02, 12, 0.6}},
    {"bat", {1.42, 5, 0.02, 0, 0, 7.2, 0.55, 0.7, 0.02, 6, 0.8}},
    {"cod", {0.78, 1, 0.03, 0.08, 0.35, 5.1, 0.42, 0.9, 0.02, 6, 0.8}},
    {"goldfish", {1.34, 2, 0.03, 0, 0.75, 6.4, 0.32, 1.2, 0.02, 8, 0.7}},
    {"herring", {0.96, 5, 0.14, 0.5, 0, 5, 0.1, 1.5, 0.014, 4, 1.1}},
    {"snail", {0.82, 0, 0.03, 0.04, 0, 5.2, 0.7, 2.2, 0.07, 10, 0.7}},
};

struct Vowel {
  double hertz[4], decibels[4];
};

static const Vowel kVowels[] = {
    {{760, 1180, 2600, 3600}, {0, -2, -3, -4}},   // ah
    {{520, 1780, 2550, 3600}, {0, -2, -2, -4}},   // eh
    {{460, 860, 2500, 3500}, {0, -3, -8, -9}},    // oh
    {{340, 2150, 2900, 3700}, {0, -4, -3, -5}},   // ee
    {{370, 760, 2350, 3400}, {0, -5, -10, -11}},  // oo
};

// Which sound a note has follows from its pitch, so a tune keeps its syllables whoever sings it.
static int VowelOf(const Sung& note) {
  static const int kByPitch[12] = {0, 2, 1, 0, 1, 2, 4, 0, 2, 1, 2, 1};
  return note.beats >= 2 ? 0 : kByPitch[note.key % 12];
}

static void SingNote(const Character& who, const Sung& note, double before, double room, Sound& sound) {
  // The mouth closes shortly before the next note, so that this one has an edge.
  double seconds = std::min(note.length * 0.96, room - 0.022);
  seconds = std::max(seconds, 0.04);
  size_t count = size_t(seconds * kRate);
  Vowel vowel = kVowels[VowelOf(note)];
  double hertz = 440 * pow(2, (note.key - 69) / 12.0);
  bool lips = Scatter(unsigned(note.key), 3) > 0;  // "b" or "d"

  std::vector<double> samples(count);
  Filter mouth[4];
  Filter chest = Filter::BandPass(hertz, 0.9);
  double phases[2] = {}, low[2] = {}, gurgle = 0, edgeless = 0;
  for (size_t i = 0; i < count; i++) {
    double t = i / kRate, rest = seconds - t;
    double pitch = before * exp(-t / who.drift);
    if (t > 0.16)
      pitch += who.vibrato * std::min(1.0, (t - 0.16) / 0.25) * sin(2 * kPi * who.vibratoRate * (t - 0.16));
    double f = hertz * pow(2, pitch / 12);
    if (i % 16 == 0) {
      double opening = 1 - 0.45 * exp(-t / 0.018);
      for (int k = 0; k < 4; k++) {
        double at = vowel.hertz[k] * who.mouth;
        if (k == 0) at = std::max(at, f * 1.03) * opening;  // a high note opens the mouth
        if (k == 1) at = std::max(at, vowel.hertz[0] * who.mouth * 1.2) * (lips ? opening : 2 - opening);
        double q = at / (110 + 45 * k + at * 0.04);
        mouth[k].Become(Filter::BandPass(at, q));
      }
    }
    double throat = 0;
    for (int v = 0; v < 2; v++) {
      double step = f * (1 + (v ? who.width : -who.width) / 2 / 1731) / kRate;
      phases[v] += step;
      double turns = floor(phases[v]), phase = phases[v] - turns;
      double weaker = 1 - who.growl * (fmod(turns, 2) + 0.8 * fabs(Scatter(unsigned(turns), v)));
      // The folds open smoothly and close fast; what is heard is how the stream of air changes.
      double open = 0.62 - 0.22 * who.squeeze, flow = phase < open ? 0.5 - 0.5 * cos(kPi * phase / open) : 0;
      double closing = open * 0.45;
      if (phase >= open && phase < open + closing) flow = cos(kPi / 2 * (phase - open) / closing);
      flow *= weaker;
      throat += (flow - low[v]) * (v ? 0.6 : 1);
      low[v] = flow;
    }
    throat *= 0.16 * kRate / f / 8;
    double air = Scatter(unsigned(i), note.key);
    double x = throat + air * who.breath * (0.3 + low[0]);
    if (t < 0.012) x += air * 0.2 * (1 - t / 0.012);                    // the lips burst open
    double y = chest.Step(throat) * 0.35 + (throat - edgeless) * 0.25;  // the pitch itself, and some air
    edgeless = throat;
    for (int k = 0; k < 4; k++) y += mouth[k].Step(x) * FromDecibels(vowel.decibels[k]) * (k % 2 ? -1 : 1);
    gurgle += (21 + 9 * exp(-t / 0.2)) / kRate;
    double bubble = 1 - who.bubbles * exp(-t / 0.22) * (0.5 - 0.5 * cos(2 * kPi * gurgle));
    double edge = std::min(1.0, 0.5 + t / 0.016) * std::min(1.0, t / 0.001) * std::min(1.0, rest / 0.03);
    samples[i] = y * bubble * edge * (0.62 + 0.38 * exp(-t / 0.13));
  }

  // Each note as loud to the ear as the others, however its pitch fits the mouth.
  double power = 1e-9;
  Filter ear = Filter::HighPass(420, 0.5);
  for (double x : samples) power += pow(ear.Step(x), 2);
  double loud = 0.1 / sqrt(power / count);
  size_t start = size_t(llround(note.time * kRate));
  for (size_t i = 0; i < count && start + i < sound.Size(); i++) {
    sound.left[start + i] += float(samples[i] * loud);
    sound.right[start + i] += float(samples[i] * loud);
  }
}

Sound Sing(const std::string& singer, const std::vector<Sung>& notes, double seconds) {
  auto who = kCharacters.find(singer);
  if (who == kCharacters.end()) throw std::runtime_error("no singer \"" + singer + "\"");
  Sound sound(seconds);
  for (size_t i = 0; i < notes.size(); i++) {
    const Sung& note = notes[i];
    double room = i + 1 < notes.size() ? notes[i + 1].time - note.time : 9;
    bool flows = i && note.time - notes[i - 1].time - notes[i - 1].length < 0.03;
    // Slides from the note before, or comes up from below.
    double before = flows ? std::clamp((notes[i - 1].key - note.key) * 0.4, -2.0, 2.0) : -who->second.scoop;
    SingNote(who->second, note, before, room, sound);
  }
  Apply(sound, Filter::HighPass(110));
  Apply(sound, Filter::Peak(700, 0.6, -3.5));  // less nose
  Apply(sound, Filter::HighShelf(1700, 4 + who->second.brightness));
  return sound;
}

bool IsSinger(const std::string& name) { return kCharacters.count(name) > 0; }
