/*
 * Turns the notes of one part into stereo sound. PlayPart picks one of four ways by what the part
 * plays and by its sound: a singing voice, a synthesiser patch, the club's drums, or the sound
 * font. For the font, the notes become a MIDI file that the fluidsynth program renders to raw
 * samples in a temporary folder, which are then read back. The synthesisers and club drums instead
 * add their samples to a Sound that PlayPart has made, so notes may overlap. What the club can't
 * play itself goes on to the font.
 */
#include "tools/songs/Band.h"

#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <stdexcept>

#include "tools/songs/Singer.h"

// ---- Instruments of the sound font (the Debian package fluid-soundfont-gm) ----

static const char kFont[] = "/usr/share/sounds/sf2/FluidR3_GM.sf2";

// From 128 on they lie in other banks of it, 128 in each.
static const std::map<std::string, int> kPrograms = {
    {"piano", 0},          {"saloon-piano", 3},  {"rhodes", 4},         {"clavinet", 7},
    {"celesta", 8},        {"bells", 9},         {"music-box", 10},     {"vibraphone", 11},
    {"marimba", 12},       {"xylophone", 13},    {"tubular-bells", 14}, {"organ", 16},
    {"click-organ", 17},   {"accordion", 21},    {"harmonica", 22},     {"concertina", 23},
    {"nylon", 24},         {"steel-guitar", 25}, {"jazz-guitar", 26},   {"clean-guitar", 27},
    {"muted-guitar", 28},  {"drive-guitar", 29}, {"upright", 32},       {"finger-bass", 33},
    {"pick-bass", 34},     {"fretless", 35},     {"slap-bass", 36},     {"fiddle", 40},
    {"tremolo", 44},       {"pizzicato", 45},    {"strings", 48},       {"slow-strings", 49},
    {"choir", 52},         {"trumpet", 56},      {"trombone", 57},      {"tuba", 58},
    {"muted-trumpet", 59}, {"brass", 61},        {"alto-sax", 65},      {"tenor-sax", 66},
    {"baritone-sax", 67},  {"clarinet", 71},     {"flute", 73},         {"whistle", 78},
    {"ocarina", 79},       {"banjo", 105},       {"kalimba", 108},      {"steel-drums", 114},
    {"applause", 126},     {"timpani", 47},      {"horns", 60},         {"mandolin", 2073},
    {"musette", 1045},
};

static const std::map<std::string, int> kKits = {
    {"standard", 0}, {"room", 8},  {"power", 16},   {"electronic", 24},
    {"analog", 25},  {"jazz", 32}, {"brushes", 40},
};

// Writes a MIDI number of variable length: seven bits to a byte, highest first, with the top bit
// set on all bytes but the last. 300 is 2 * 128 + 44 and becomes 0x82 0x2c. Four bytes hold 28
// bits, at this file's pace more than seven hours.
static void PutNumber(std::string& bytes, unsigned value) {
  for (int shift = 21; shift > 0; shift -= 7) {
    if (value >> shift) bytes += char(128 | (value >> shift & 127));
  }
  bytes += char(value & 127);
}

// A MIDI file of one track, 10000 ticks a second.
static std::string Midi(const Part& part, int program, double seconds) {
  struct Message {
    unsigned tick;
    bool on;
    int key, velocity;
  };
  std::vector<Message> messages;
  // General MIDI keeps this channel, counted from 0, for drums; there the program number chooses a
  // kit.
  int channel = part.plays == "drums" ? 9 : 0;
  for (auto& note : part.notes) {
    unsigned start = unsigned(llround(note.time * 10000));
    // Ending 60 ticks (6 ms) early leaves a gap before a following note of the same key: half a
    // second lasts 4940 ticks. A note of 0.02 s is stretched to 300 ticks so that it can be heard.
    unsigned end = start + std::max(300u, unsigned(note.length * 10000) - 60);
    messages.push_back({start, true, note.key, std::clamp(int(note.loud * 127), 1, 127)});
    messages.push_back({end, false, note.key, 0});
  }
  // Times are written as differences, so ticks must not go back. At the same tick the releases
  // come first, or the end of one note would silence the next on its key.
  std::stable_sort(messages.begin(), messages.end(), [](const Message& a, const Message& b) {
    return a.tick != b.tick ? a.tick < b.tick : a.on < b.on;
  });

  std::string track("\x00\xff\x51\x03\x0f\x42\x40", 7);  // a beat is a second
  // The bank has to be chosen before the program, as it takes effect with the program change. The
  // mandolin's 2073 is bank 16, program 25.
  if (program >= 128) track += {'\0', char(0xb0 | channel), '\0', char(program / 128)};
  track += {'\0', char(0xc0 | channel), char(program % 128)};
  unsigned now = 0;
  for (auto& message : messages) {
    PutNumber(track, message.tick - now);
    now = message.tick;
    track += char((message.on ? 0x90 : 0x80) | channel);
    track += char(message.key);
    track += char(message.velocity);
  }
  // The end of the track waits until the song is over; if the last note ends later, it follows at
  // once.
  PutNumber(track, unsigned(std::max(0.0, seconds * 10000 - now)));
  track += std::string("\xff\x2f\x00", 3);

  // The header says: six bytes of data, format 0, one track, 10000 ticks to a beat. The length is
  // passed because the text has zero bytes in it, which would otherwise end it.
  std::string file("MThd\0\0\0\6\0\0\0\1\x27\x10MTrk", 18);
  for (int shift = 24; shift >= 0; shift -= 8) file += char(track.size() >> shift);
  return file + track;
}

static Sound PlayFont(const Part& part, int program, double seconds) {
  char folder[] = "/tmp/songs.XXXXXX";
  if (!mkdtemp(folder)) throw std::runtime_error("can't make a folder in /tmp");
  std::string midi = std::string(folder) + "/part.mid", raw = std::string(folder) + "/part.raw";
  std::string bytes = Midi(part, program, seconds);
  FILE* file = fopen(midi.c_str(), "wb");
  fwrite(bytes.data(), 1, bytes.size(), file);
  fclose(file);
  // Reverb and chorus are off. The output is raw floats, left and right in turn, and its rate has
  // to match that of Sound because frames are copied one for one.
  std::string command = "fluidsynth -ni -q -g 0.5 -R 0 -C 0 -r 44100 -O float -T raw -F " + raw + " " +
                        kFont + " " + midi + " >/dev/null 2>&1";
  int result = system(command.c_str());
  Sound sound(seconds);
  file = fopen(raw.c_str(), "rb");
  if (file) {
    std::vector<float> samples(sound.Size() * 2);
    // Shrinks to what was really read, so a short file fills only the beginning; anything past the
    // end of the sound is left unread.
    samples.resize(fread(samples.data(), sizeof(float), samples.size(), file));
    fclose(file);
    for (size_t i = 0; i < samples.size() / 2; i++) {
      sound.left[i] = samples[i * 2];
      sound.right[i] = samples[i * 2 + 1];
    }
  }
  // The files go before the result is judged, so that a failed run leaves nothing behind in /tmp.
  unlink(midi.c_str());
  unlink(raw.c_str());
  rmdir(folder);
  if (result != 0 || !file) throw std::runtime_error("fluidsynth failed: is fluid-soundfont-gm installed?");
  return sound;
}

// ---- Our own synthesisers ----

struct Patch {
  double saw, pulse, sub;  // how much of each wave
  int voices;              // of the saw, beside each other
  double spread;           // cents from the first voice to the last
  double cutoff, opening;  // hertz; the filter starts `opening` octaves above it …
  double closing;          // … and closes in this many seconds
  double resonance;
  // Attack and release are in seconds and sustain is a share of full loudness. Decay is a time
  // constant: after that long, 37% of the way down to sustain is still to go. With a sustain of 0
  // a note dies away even while held.
  double attack, decay, sustain, release;
};

static const std::map<std::string, Patch> kPatches = {
    {"deep-bass", {0.5, 0.2, 0.9, 1, 0, 260, 2.6, 0.13, 1.1, 0.003, 0.25, 0.75, 0.05}},
    {"rubber-bass", {0.8, 0.5, 0.5, 2, 9, 320, 3.4, 0.09, 2.6, 0.003, 0.2, 0.6, 0.04}},
    {"pluck", {0.8, 0.3, 0, 3, 14, 700, 3.2, 0.12, 1.2, 0.002, 0.32, 0.0, 0.15}},
    {"pad", {0.9, 0, 0.1, 5, 26, 1300, 0.6, 1.5, 0.7, 0.25, 0.5, 0.85, 0.5}},
    {"stabs", {1, 0, 0.1, 5, 30, 1500, 2.0, 0.16, 0.9, 0.004, 0.3, 0.45, 0.12}},
    {"lead", {0.5, 0.8, 0, 2, 12, 1800, 1.2, 0.3, 0.9, 0.006, 0.3, 0.7, 0.1}},
};

// A saw tooth without the harmonics that the sample rate can't carry.
static double Saw(double phase, double step) {
  // Expects a phase from 0 up to, but not including, 1. Within one step of the jump a curve bends
  // both ends towards 0, so the wave passes through the middle instead of leaping from 1 to -1.
  double value = 2 * phase - 1;
  if (phase < step) {
    double t = phase / step;
    value -= t + t - t * t - 1;
  } else if (phase > 1 - step) {
    double t = (phase - 1) / step;
    value -= t * t + t + t + 1;
  }
  return value;
}

static void PlaySynth(const Patch& patch, const Played& note, Sound& sound) {
  double hertz = 440 * pow(2, (note.key - 69) / 12.0), seconds = note.length + patch.release;
  size_t start = size_t(llround(note.time * kRate)), count = size_t(seconds * kRate);
  // Cuts the note off at the end of the sound. A note that starts beyond it gets no samples; the
  // subtraction alone would wrap round to a huge count.
  count = std::min(count, sound.Size() > start ? sound.Size() - start : 0);
  std::vector<double> phases(patch.voices);
  for (int v = 0; v < patch.voices; v++) phases[v] = 0.5 + 0.5 * Scatter(v, note.key);
  double pulse = 0, sub = 0, level = 0;
  Filter filters[2], target;
  for (size_t i = 0; i < count; i++) {
    double t = i / kRate;
    if (i % 32 == 0) {
      // Louder notes open the filter further. At a loudness of 0.8 the factor is 1, so deep-bass
      // starts at 260 * 2^2.6, about 1580 Hz, and sinks towards 260. This is worked out only every
      // 32 samples, the first included, so the filters are set before their first step.
      double open = patch.opening * exp(-t / patch.closing) * (0.6 + 0.5 * note.loud);
      target = Filter::LowPass(std::min(16000.0, patch.cutoff * pow(2, open)), patch.resonance);
      for (Filter& filter : filters) filter.Become(target);
    }
    double side[2] = {};
    for (int v = 0; v < patch.voices; v++) {
      // From -0.5 for the first voice to 0.5 for the last; a single voice stays in the middle,
      // which also avoids dividing by zero. The five voices of the pad lie at -13, -6.5, 0, 6.5
      // and 13 cents, and the outer ones lean to opposite sides at 0.6 against 1.4.
      double place = patch.voices > 1 ? double(v) / (patch.voices - 1) - 0.5 : 0;
      double step = hertz * pow(2, place * patch.spread / 1200) / kRate;
      double wave = Saw(phases[v], step) * patch.saw / sqrt(patch.voices);
      phases[v] += step;
      phases[v] -= floor(phases[v]);
      side[0] += wave * (1 - place * 0.8);
      side[1] += wave * (1 + place * 0.8);
    }
    // A saw minus the same saw half a turn later is a square wave, and inherits its smoothed
    // edges. The second phase is wrapped because Saw needs it below 1.
    double step = hertz / kRate, square = Saw(pulse, step) - Saw(pulse + 0.5 - floor(pulse + 0.5), step);
    double middle = square * patch.pulse * 0.7 + sin(2 * kPi * sub) * patch.sub;
    pulse += step, pulse -= floor(pulse);
    sub += step, sub -= floor(sub);

    double wanted = t < patch.attack ? t / patch.attack
                    : t < note.length
                        ? patch.sustain + (1 - patch.sustain) * exp(-(t - patch.attack) / patch.decay)
                        : 0;
    // While the note is held, the level moves 2% of the way to its goal with each sample, which
    // rounds off sudden changes. After that the pace is chosen so that e^-5, under 1% of the
    // level, is left when the release is over and the samples stop.
    double pace = t < note.length ? 0.02 : 1 - exp(-5 / (patch.release * kRate));
    level += (wanted - level) * pace;
    double loud = level * note.loud * 0.3;
    sound.left[start + i] += float(filters[0].Step(side[0] + middle) * loud);
    sound.right[start + i] += float(filters[1].Step(side[1] + middle) * loud);
  }
}

// Drums of a small club. The rest of its kit comes from the sound font.
static bool PlayClubDrum(const Played& note, Sound& sound) {
  // Returns false without touching the sound for keys it has no drum for, so that the caller can
  // play them otherwise. The keys are kick, snare, clap, closed and open hi-hat.
  size_t start = size_t(llround(note.time * kRate));
  if (note.key != 36 && note.key != 38 && note.key != 39 && note.key != 42 && note.key != 46) return false;
  double lengths[] = {0.35, 0.28, 0.3, 0.06, 0.3};
  int kind = note.key == 36 ? 0 : note.key == 38 ? 1 : note.key == 39 ? 2 : note.key == 42 ? 3 : 4;
  size_t count = std::min(size_t(lengths[kind] * kRate), sound.Size() > start ? sound.Size() - start : 0);
  Filter body = kind == 1   ? Filter::BandPass(2400, 0.5)
                : kind == 2 ? Filter::BandPass(1500, 1.1)
                            : Filter::HighPass(7500);
  double phase = 0;
  for (size_t i = 0; i < count; i++) {
    double t = i / kRate, noise = Scatter(unsigned(i), note.key), x = 0;
    if (kind == 0) {
      // The pitch dives from 1118 Hz to about 118 after 20 ms and settles near 48. As it changes
      // all the time, the phase is summed up step by step; multiplying time by the current pitch
      // would distort the sweep.
      phase += (48 + 170 * exp(-t / 0.022) + 900 * exp(-t / 0.003)) / kRate;
      x = sin(2 * kPi * phase) * exp(-t / 0.12) * 1.1 + noise * exp(-t / 0.002) * 0.15;
    } else if (kind == 1) {
      phase += (185 + 120 * exp(-t / 0.02)) / kRate;
      x = sin(2 * kPi * phase) * exp(-t / 0.06) * 0.42 + body.Step(noise) * exp(-t / 0.08) * 1.1;
    } else if (kind == 2) {  // several hands
      double hands = 0;
      // Three claps at 0, 11 and 23 ms: the first two die within a few milliseconds, the last
      // rings on. The loudest one counts, so they don't pile up.
      for (double hand : {0.0, 0.011, 0.023}) {
        if (t >= hand) hands = std::max(hands, exp(-(t - hand) / (hand > 0.02 ? 0.07 : 0.005)));
      }
      x = body.Step(noise) * hands * 1.4;
    } else {
      x = body.Step(noise) * exp(-t / (kind == 3 ? 0.018 : 0.11)) * 0.45;
    }
    // The last 10 ms fade to nothing in a straight line, so that cutting the drum off makes no
    // click.
    float y = float(x * std::min(1.0, (lengths[kind] - t) / 0.01) * note.loud * 0.6);
    sound.left[start + i] += y;
    sound.right[start + i] += y;
  }
  return true;
}

// A mandolin can't hold a note: it strikes a long one again and again.
static Part Tremolo(Part part) {
  std::vector<Played> strokes;
  for (const Played& note : part.notes) {
    // Notes under 0.4 s are struck once. Longer ones get strokes of at least 75 ms that fill the
    // note exactly: one second makes 13 of about 77 ms.
    const int count = note.length < 0.4 ? 1 : int(note.length / 0.075);
    for (int i = 0; i < count; i++) {
      // The first stroke has the full loudness, then weaker and stronger ones take turns, like a
      // pick going back and forth.
      const double length = note.length / count, loud = i == 0 ? 1 : i % 2 ? 0.6 : 0.7;
      strokes.push_back({note.time + i * length, length, note.key, note.loud * loud});
    }
  }
  part.notes = strokes;
  return part;
}

static Sound PlayVoice(const Part& part, double seconds) {
  std::vector<Sung> notes;
  for (auto& note : part.notes) {
    Sung sung{};
    sung.time = note.time, sung.length = note.length, sung.key = note.key, sung.beats = 1;
    notes.push_back(sung);
  }
  return Sing(part.sound, notes, seconds);
}

Sound PlayPart(const Part& part, double seconds) {
  if (part.plays == "voice") return PlayVoice(part, seconds);
  if (auto patch = kPatches.find(part.sound); patch != kPatches.end()) {
    Sound sound(seconds);
    for (auto& note : part.notes) PlaySynth(patch->second, note, sound);
    return sound;
  }
  if (part.sound == "club") {
    Sound sound(seconds);
    Part rest = part;
    // The test also does the playing: each note the club has a drum for is added to the sound and
    // dropped from the rest. If nothing remains, the font isn't needed at all.
    std::erase_if(rest.notes, [&](const Played& note) { return PlayClubDrum(note, sound); });
    if (!rest.notes.empty()) Add(sound, PlayFont(rest, kKits.at("electronic"), seconds), 1.6);
    return sound;
  }
  // The same name is looked up in a different table for drums, so a kit's name fails for a melodic
  // part and the other way round.
  auto& programs = part.plays == "drums" ? kKits : kPrograms;
  auto program = programs.find(part.sound);
  if (program == programs.end()) throw std::runtime_error("no instrument \"" + part.sound + "\"");
  return PlayFont(part.sound == "mandolin" ? Tremolo(part) : part, program->second, seconds);
}
