#pragma once
// A voice to sing with: notes in one long recording, and where each of them is.

#include <string>
#include <vector>

#include "engine/core/Fields.h"

// One recorded note; places are counted in samples. The names are those of the file.
struct SFZItem {
  int key = -1;  // as in charts: 60 is the middle C
  int lokey = 0, hikey = 0;
  int pitch_keycenter = 0;  // counts without `key`
  int offset = 0, end = 0;
  int loop_start = 0, loop_end = 0;

  int GetKey() const { return key != -1 ? key : pitch_keycenter; }

  FIELDS(key, lokey, hikey, pitch_keycenter, offset, end, loop_start, loop_end)
};

struct SoundFontData {
  std::vector<SFZItem> Items;  // by key
  int averageKey = 0;
  int offsetKey = 0;  // added to every note, so that the voice sings in its own range

  // A list of items as JSON. `name`: what the log calls it.
  SoundFontData(const std::string& json, const std::string& name);

  const SFZItem* FindRegion(int note) const;  // the one that fits best; none only if there are none
};

// The octave of the note that is nearest to a key that was recorded: it can be an octave off, no more.
int FoldNote(int note, int key);
