#pragma once
// A song as it is written in a .song file, and all that it says put in time. README.md explains how to write
// one.

#include <array>
#include <map>
#include <string>
#include <vector>

#include "tools/songs/Harmony.h"
#include "tools/songs/Lyrics.h"

// One note of an instrument.
struct Played {
  double time, length;  // seconds
  int key;              // 60 is the middle C; for drums which drum
  double loud;          // 0 to 1
};

// One note of a singer.
struct Sung {
  double time, length;  // seconds
  int key;
  bool fox;
  double beat;  // from the start of the song, as written
  double beats;
  std::string skin;  // what its chart note looks like; empty for the usual
  double hold = 0;   // seconds that it is to be held in the chart; 0 for a tap
};

struct Part {
  std::string name;
  std::string plays;  // "bass", "chords", "tune", "drums" or "voice"
  std::string sound;
  double decibels = 0;
  double pan = 0;  // -100 to 100
  std::vector<Played> notes;
};

// A thing that the stage does: "zoom", "shake", "speed", "lyric", "focus".
struct Cue {
  double time;
  std::string what;
  std::vector<std::string> words;
};

struct Hazard {
  double time;
  int lane;
};

struct Passage {
  std::string name;
  double time;
  double decibels;  // how much louder than the rest of the song
};

struct Score {
  std::string id, title, rival;
  int bpm = 120;
  double loop = 0;                                   // of a loop mix: seconds of two bars, in place of bpm
  std::string dark;                                  // the mix that its singers change into
  bool isDark = false;                               // it is such a one
  std::map<std::string, std::string> cast;           // by part: who sings it
  std::map<std::string, std::array<int, 4>> fights;  // and how strong: hp, attack, defense, speed
  int beats = 4;                                     // in a bar
  double loudness = -14;                             // LUFS, of all together
  std::string preview;                               // the section with which the taster in song lists begins
  bool loops = false;                                // its end goes over into its beginning
  double scroll[4] = {1, 1, 1, 1};                   // speed of the notes on easy, normal, hard and hell
  std::vector<Part> parts;
  std::vector<Sung> sung;
  std::vector<Cue> cues;
  Lyrics lyrics;
  std::vector<Hazard> hazards;
  std::vector<double> accents;  // that the fox joins in on hell
  std::vector<Passage> passages;
  std::vector<double> bars;  // where each begins, and the end of the last
  double seconds = 0;        // with time for the last note to ring

  static Score Read(const std::string& file);
};
