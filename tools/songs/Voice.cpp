#include "tools/songs/Voice.h"

#include <cmath>
#include <cstdio>
#include <fstream>
#include <vector>

#include "tools/songs/Singer.h"
#include "tools/songs/Sound.h"

static const char* const kVoices[] = {"Crab", "Heron",   "Tomcat", "Hedgehog", "Frog",
                                      "Cod",  "Octopus", "Bat",    "Snail"};

// The songs lie between, so no note is bent by more than a third. A chart holds none longer than two beats.
constexpr int kLowest = 54, kHighest = 81, kStep = 3;
constexpr double kLength = 1.6, kGap = 0.2;
constexpr double kLevel = -17;  // as loud as the singers in the songs

static long Place(double seconds) { return lround(seconds * kRate); }

void RenderVoices(const std::string& folder) {
  for (const std::string name : kVoices) {
    std::vector<Sung> notes;
    std::string list;
    for (int key = kLowest; key <= kHighest; key += kStep) {
      const double start = double(notes.size()) * (kLength + kGap), end = start + kLength;
      Sung note{};
      note.time = start, note.length = kLength, note.key = key, note.beats = 1;
      notes.push_back(note);
      char line[200];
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
    Scale(voice, FromDecibels(kLevel - Loudness(voice)));
    Saturate(voice, 1.2);
    WriteOgg(voice, folder + "/" + name + ".ogg", 0);
    std::ofstream(folder + "/" + name + "Notes.json") << "[\n" << list << "\n]\n";
    printf("%-14s %4.1f s\n", name.c_str(), voice.Seconds());
  }
}
