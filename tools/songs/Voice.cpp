/*
 * Renders single notes for use outside the songs: sung ones by Sing, struck ones by PlayPart. Each
 * is brought to one common loudness before it is written, so they can stand beside each other. For
 * most singers all notes go into one file, and a list beside it says at which sample each begins,
 * ends and loops.
 */
#include "tools/songs/Voice.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <vector>

#include "tools/songs/Band.h"
#include "tools/songs/Singer.h"
#include "tools/songs/Sound.h"

// Also the names of the files. With a small first letter each must be a singer that Sing knows, or
// it throws.
static const char* const kVoices[] = {"Crab",    "Heron", "Tomcat", "Hedgehog", "Frog",   "Cod",
                                      "Octopus", "Bat",   "Snail",  "Goldfish", "Herring"};

// The songs lie between, so no note is bent by more than a third. A chart holds none longer than two beats.
constexpr int kLowest = 54, kHighest = 81, kStep = 3;
constexpr double kLength = 1.6, kGap = 0.2;
constexpr double kLevel = -17;  // as loud as the singers in the songs

static long Place(double seconds) { return lround(seconds * kRate); }

// One note for each lane, for singers whose songs have their voice on a track.
static void RenderLanes(const std::string& folder, const std::string& singer, const std::string& name) {
  constexpr int kKeys[] = {60, 64, 67, 72};
  for (int lane = 0; lane < 4; lane++) {
    Sung note{};
    // Two beats give every lane the same open vowel; shorter notes take theirs from the pitch.
    note.length = kLength, note.key = kKeys[lane], note.beats = 2;
    Sound voice = Sing(singer, {note}, kLength);
    Scale(voice, FromDecibels(kLevel - Loudness(voice)));
    WriteOgg(voice, folder + "/" + name + std::to_string(lane) + ".ogg", -1);
  }
}

void RenderVoices(const std::string& folder) {
  RenderLanes(folder, "fox", "FoxLane");
  RenderLanes(folder, "owl", "OwlLane");
  for (const std::string name : kVoices) {
    std::vector<Sung> notes;
    std::string list;
    for (int key = kLowest; key <= kHighest; key += kStep) {
      // The third note starts at 3.6 s. The gap also keeps Sing from sliding over from the note
      // before.
      const double start = double(notes.size()) * (kLength + kGap), end = start + kLength;
      Sung note{};
      note.time = start, note.length = kLength, note.key = key, note.beats = 1;
      notes.push_back(note);
      char line[200];
      // Each note serves its neighbours too: 54 covers 53 to 55, 57 goes on from 56. The loop
      // leaves out the rise at the start and ends at 1.4 s, before the voice fades at about 1.5 s.
      snprintf(line, sizeof line,
               "  { \"key\": %d, \"lokey\": %d, \"hikey\": %d, \"offset\": %ld, \"end\": %ld, "
               "\"loop_start\": %ld, "
               "\"loop_end\": %ld }",
               key, key - 1, key + 1, Place(start), Place(end), Place(start + 0.5), Place(end - 0.2));
      list += (list.empty() ? "" : ",\n") + std::string(line);
    }
    std::string singer = name;
    singer[0] = char(tolower(singer[0]));
    Sound voice = Sing(singer, notes, notes.back().time + kLength + kGap);
    // Before the saturation, because how much that bends depends on the level.
    Scale(voice, FromDecibels(kLevel - Loudness(voice)));
    Saturate(voice, 1.2);
    WriteOgg(voice, folder + "/" + name + ".ogg", 0);
    std::ofstream(folder + "/" + name + "Notes.json") << "[\n" << list << "\n]\n";
    printf("%-14s %4.1f s\n", name.c_str(), voice.Seconds());
  }
}

// ---- Instruments -------------------------------------------------------------------------------------

static Sound Strike(const std::string& sound, int key, double seconds) {
  Part part{sound, "tune", sound, 0, 0, {}};
  part.notes.push_back({0, seconds, key, 0.8});
  Sound note = PlayPart(part, seconds);
  // Brings the cut end down to zero, so it doesn't click.
  FadeOut(note, 0.3);
  return note;
}

void RenderInstruments(const std::string& folder) {
  constexpr int kFirst = 21, kLast = 108, kMiddle = 60;  // of a piano
  // Measured once on the middle C and used for all keys, so they keep their differences in
  // loudness.
  const double level = FromDecibels(kLevel - Loudness(Strike("piano", kMiddle, 2)));
  for (int key = kFirst; key <= kLast; key++) {
    // From 2.4 s for the lowest key down to 1 s for the highest.
    Sound note = Strike("piano", key, 2.4 - 1.4 * (key - kFirst) / (kLast - kFirst));
    // A key whose peak would pass 0.9 is turned down further, so it isn't clipped when written.
    Scale(note, std::min(level, 0.9 / Peak(note)));
    WriteOgg(note, folder + "/Piano/" + std::to_string(key) + ".ogg", -1);
  }
  Sound box = Strike("music-box", 72, 2);
  Scale(box, FromDecibels(kLevel - Loudness(box)));
  WriteOgg(box, folder + "/MusicBox.ogg", 0);
}
