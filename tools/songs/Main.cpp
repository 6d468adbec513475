// Renders the songs and writes their charts. Started by the script "render".

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <stdexcept>

#include "tools/songs/Chart.h"
#include "tools/songs/Check.h"
#include "tools/songs/Effects.h"
#include "tools/songs/Loops.h"
#include "tools/songs/Mix.h"
#include "tools/songs/Score.h"
#include "tools/songs/Voice.h"

// Flushing before the check makes a failed write show here, not unnoticed when the stream closes.
static void WriteText(const std::string& file, const std::string& text) {
  std::ofstream stream(file);
  stream << text;
  if (!stream.flush()) throw std::runtime_error("can't write " + file);
}

static void WriteCharts(const Score& score) {
  for (int i = 0; i < kDifficulties; i++) {
    WriteText("assets/Level/" + score.id + kChartSuffixes[i] + ".json", ChartText(score, Difficulty(i)));
  }
  WriteText("assets/Level/" + score.id + "-events.json", EventsText(score));
  WriteText("assets/Level/" + score.id + "-voices.json", VoicesText(score));
}

static void Render(const Score& score) {
  Mix mix = MixSong(score);
  // Without singers there are no voices to keep apart and no preview, so the band alone is the
  // whole song.
  if (score.sung.empty()) {  // a tune for the menus
    WriteOgg(mix.band, "assets/Audio/" + score.id + ".ogg", 3);
    return;
  }
  std::string path = "assets/Songs/" + score.id;
  WriteOgg(mix.band, path + "_Inst.ogg", 2.5);
  WriteOgg(mix.voices, path + "_Voices.ogg", 0);
  WriteOgg(Preview(score, mix), path + "_Preview.ogg", 1);
}

static void Report(const Score& score) {
  int notes[kDifficulties];
  for (int k = 0; k < kDifficulties; k++) {
    auto chart = MakeChart(score, Difficulty(k));
    // Counts what the player has to hit: the fox's notes, without those tagged "hurt".
    notes[k] = int(
        std::count_if(chart.begin(), chart.end(), [](auto& note) { return note.fox && note.tag != "hurt"; }));
  }
  printf("%-14s %-24s %4d bpm %6.1f s  notes %d / %d / %d / %d\n", score.id.c_str(), score.title.c_str(),
         score.bpm, score.seconds, notes[0], notes[1], notes[2], notes[3]);
}

// Any exception from reading, checking or rendering ends the run here with its message and exit
// code 1; songs already done keep their files.
int main(int count, char** words) try {
  const std::string what = count > 1 ? words[1] : "";
  // The minimum keeps the range valid when no words are given; the list is then empty.
  const std::vector<std::string> names(words + std::min(count, 2), words + count);
  if (what == "effects") return RenderEffects("assets/Audio", names), 0;
  if (what == "voices") return RenderVoices("assets/Audio/Voices"), 0;
  if (what == "instruments") return RenderInstruments("assets/Audio/Instruments"), 0;
  bool fine = true;
  for (const std::string& name : names) {
    const Score score = Score::Read(name);
    // Goes on after a song that fails, so that one run reports on all of them.
    if (what == "check") fine &= CheckSong(score);
    if (what == "mix") RenderLoops(score);
    // Only "charts" and "render" write charts and print the report; "render" makes the sound as
    // well.
    if (what != "charts" && what != "render") continue;
    if (!score.sung.empty()) WriteCharts(score);
    if (what == "render") Render(score);
    Report(score);
  }
  return fine ? 0 : 1;
} catch (std::exception& error) {
  fprintf(stderr, "%s\n", error.what());
  return 1;
}
