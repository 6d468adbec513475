#pragma once
// Scales and chords.

#include <string>
#include <vector>

struct Key {
  int tonic = 0;  // 0 is C
  std::vector<int> scale = {0, 2, 4, 5, 7, 9, 11};

  // "D dorian"
  static Key Read(const std::string& text);
  // Semitones above the tonic; step 0 is the tonic, 7 the octave, -1 the note below.
  int Semitones(int step) const;
};

struct Chord {
  int root = 0;            // 0 is C
  int bass = 0;            // the same, unless it is written after a slash
  std::vector<int> tones;  // semitones above the root

  // "Dm7", "G7sus4", "C/E"
  static Chord Read(const std::string& text);
  // The third, fifth … that bass lines ask for, in semitones above the root.
  int Tone(int number) const;
  bool Has(int key) const;
};

// The keys in which the chord lies near those of the chord before it (or around `middle`).
std::vector<int> Voicing(const Chord& chord, const std::vector<int>& before, int middle);
