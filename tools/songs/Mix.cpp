/*
 * Mixes a song in stages. The singers come first, since the band has to give way to them; then
 * each part is shaped, brought to its level, ducked, panned and added to the band, with a share
 * going to one common reverb. Compression, the song's end and the levels of its sections follow,
 * and Master sets the final loudness of both tracks together.
 */
#include "tools/songs/Mix.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "tools/songs/Band.h"
#include "tools/songs/Singer.h"

// A level is relative to the singers, whatever the instrument's own loudness is.
constexpr double kVoices = -19;

static void SetLoudness(Sound& sound, double lufs) { Scale(sound, FromDecibels(lufs - Loudness(sound))); }

// What comes with the kick, or with the voices, makes room for them.
static void Duck(Sound& sound, const std::vector<Played>& hits, double depth, double seconds) {
  // The gain drops at a kick and climbs back along a square curve. With a depth of 0.5 it is 0.875
  // halfway through. The first 60 samples ease the drop in, so that it doesn't click.
  for (auto& hit : hits) {
    if (hit.key != 36) continue;
    size_t start = size_t(hit.time * kRate), count = size_t(seconds * kRate);
    for (size_t i = 0; i < count && start + i < sound.Size(); i++) {
      double t = double(i) / count, gain = 1 - depth * (1 - t) * (1 - t) * std::min(1.0, i / 60.0);
      sound.left[start + i] *= float(gain);
      sound.right[start + i] *= float(gain);
    }
  }
}

// Follows the left channel of the voices, which must be at least as long as the sound.
static void GiveWay(Sound& sound, const Sound& voices, double decibels) {
  double level = 0;
  for (size_t i = 0; i < sound.Size(); i++) {
    double now = std::min(1.0, std::abs(double(voices.left[i])) * 12);
    // Rises 25 times faster than it falls, so the sound yields at once but doesn't pump between
    // syllables. The full reduction is reached at a level of two thirds.
    level += (now - level) * (now > level ? 0.002 : 0.00008);
    float gain = float(FromDecibels(-decibels * std::min(1.0, level * 1.5)));
    sound.left[i] *= gain;
    sound.right[i] *= gain;
  }
}

static Sound MixVoices(const Score& score, double seconds) {
  Sound all(seconds), fox(seconds);
  double beat = 60.0 / score.bpm;
  // The fox goes first, because the rival's voice is lowered by what the fox sings. Without a fox
  // that track is silent and changes nothing.
  for (bool isFox : {true, false}) {
    std::vector<Sung> notes;
    for (auto& note : score.sung) {
      if (note.fox == isFox) notes.push_back(note);
    }
    if (notes.empty()) continue;
    Sound voice = Sing(isFox ? "fox" : score.rival, notes, seconds);
    SetLoudness(voice, kVoices);
    Saturate(voice, 1.2);
    if (isFox)
      fox = voice;
    else
      GiveWay(voice, fox, 4);  // the notes to hit are the fox's
    Pan(voice, isFox ? 0.22 : -0.22);
    Sound room = Reverb(voice, 0.9, 4500), echo = Echo(voice, beat * 0.75, 0.25);
    Add(all, voice);
    Add(all, room, 0.13);
    Add(all, echo, 0.07);
  }
  return all;
}

// Quiet passages. A new level is reached by the first beat.
static void SetLevels(Sound& sound, const Score& score) {
  // The slope allows 8 dB in the 0.12 s before a section. A bigger change takes longer: 12 dB need
  // 0.18 s.
  constexpr double kWay = 0.12, kStep = 8 / (kWay * kRate);  // seconds ahead; decibels a sample
  // Starts at the first section's level without a slide, so the score needs at least one section.
  double level = score.passages[0].decibels, now = level;
  for (size_t i = 0, next = 0; i < sound.Size(); i++) {
    for (; next < score.passages.size() && score.passages[next].time < i / kRate + kWay; next++)
      level = score.passages[next].decibels;
    now += std::clamp(level - now, -kStep, kStep);
    const float gain = float(FromDecibels(now));
    sound.left[i] *= gain;
    sound.right[i] *= gain;
  }
}

Mix MixSong(const Score& score) {
  double seconds = score.seconds;
  Mix mix{Sound(seconds), MixVoices(score, seconds)};
  // Points into the score's own notes. Found before the loop below, as parts listed ahead of the
  // drums are ducked too.
  const std::vector<Played>* hits = nullptr;
  bool club = false;
  for (auto& part : score.parts) {
    if (part.plays == "drums") hits = &part.notes, club = part.sound == "club";
  }
  Sound wet(seconds);
  for (auto& part : score.parts) {
    if (part.notes.empty()) continue;
    Sound sound = PlayPart(part, seconds);
    if (Peak(sound) < 1e-4) throw std::runtime_error(score.id + ": " + part.name + " can't be heard");
    bool bass = part.plays == "bass", drums = part.plays == "drums", chords = part.plays == "chords";
    if (bass) {
      // The compressor's threshold is absolute, so the bass is first brought to a known loudness.
      SetLoudness(sound, -18);
      Compress(sound, -18, 3, 0.01, 0.12);
      Saturate(sound, 2.2);  // small speakers hear a bass by its overtones
      Apply(sound, Filter::HighPass(34));
    } else if (drums) {
      Compress(sound, -16, 2, 0.012, 0.1);
    } else {
      Apply(sound, Filter::HighPass(chords ? 170 : 220));
      if (chords) Apply(sound, Filter::Peak(1600, 0.8, -2.5));  // where the singers' words are
    }
    // Set only now, because filters, compression and saturation have changed the loudness.
    SetLoudness(sound, kVoices + part.decibels);
    if (hits && !drums)
      Duck(sound, *hits, club ? (bass ? 0.6 : 0.5) : (bass ? 0.25 : 0.08), club ? 0.2 : 0.1);
    if (!drums && !bass) GiveWay(sound, mix.voices, 2.5);
    Pan(sound, part.pan / 100);
    Add(mix.band, sound);
    // One reverb for all parts puts them in the same room. The bass stays dry.
    Add(wet, sound, bass ? 0 : drums ? 0.10 : 0.22);
  }
  Add(mix.band, Reverb(wet, 1.5, 4200));
  Compress(mix.band, -14, 1.8, 0.02, 0.15);
  if (score.loops) {
    // What rings on after the last bar comes with the first one.
    size_t length = size_t(llround(score.bars.back() * kRate));
    for (size_t i = length; i < mix.band.Size(); i++) {
      mix.band.left[i - length] += mix.band.left[i];
      mix.band.right[i - length] += mix.band.right[i];
    }
    mix.band.Resize(score.bars.back());
  } else {
    FadeOut(mix.band, 1.2);
    FadeOut(mix.voices, 1.2);
  }
  // After the compressor, which would otherwise bring quiet sections closer to the loud ones.
  SetLevels(mix.band, score);
  SetLevels(mix.voices, score);
  Master(mix.band, mix.voices, score.loudness);
  return mix;
}

Sound Preview(const Score& score, const Mix& mix) {
  double start = 0;
  for (auto& passage : score.passages) {
    if (passage.name == score.preview) start = passage.time;
  }
  // Whole bars, about 13 seconds.
  double bar = 60.0 / score.bpm * score.beats;
  // At 120 bpm in 4/4 a bar lasts 2 s, 6.5 is rounded to 7 bars, and the preview is 14.5 s long.
  Sound sound(round(13 / bar) * bar + 0.5);
  size_t from = size_t(start * kRate);
  for (size_t i = 0; i < sound.Size() && from + i < mix.band.Size(); i++) {
    sound.left[i] = mix.band.left[from + i] + mix.voices.left[from + i];
    sound.right[i] = mix.band.right[from + i] + mix.voices.right[from + i];
  }
  FadeOut(sound, 1.5);
  MasterPreview(sound);
  return sound;
}

void MasterPreview(Sound& sound) {
  Sound nothing;
  Master(sound, nothing, -15.5);
}

void Master(Sound& a, Sound& b, double lufs) {
  // Limiting takes away some loudness, so measuring and scaling are repeated. Both tracks get the
  // same gain, which keeps their balance, and the limiter comes last in each round so that its
  // ceiling holds at the end.
  for (int round = 0; round < 3; round++) {
    Sound sum = a;
    Add(sum, b);
    double gain = FromDecibels(lufs - Loudness(sum));
    Scale(a, gain);
    Scale(b, gain);
    LimitTogether(a, b, FromDecibels(-2));
  }
}
