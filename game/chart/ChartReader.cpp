/*
 * Parses the text of a chart into a Chart with its notes sorted by start time and a list of tempo
 * stretches. ReadChart picks one of two readers by the text; both send each note through AddNote,
 * which limits time and number, and sort before they return. The short form takes its tempo
 * changes from the notes, the section form from the sections. What can't be used throws a
 * ChartError, which ReadChart turns into a message and no chart.
 */
#include "game/chart/ChartReader.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <string_view>
#include <utility>

#include "engine/core/Numbers.h"
#include "engine/storage/JsonFields.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/chart/ChartError.h"

namespace {

constexpr float kLongestTime = 24 * 60 * 60;
constexpr int kFastest = 10'000;    // beats a minute
constexpr int kMostBeats = 10'000;  // in a section

constexpr int kUsualBpm = 120;
constexpr float kOpenEnd = 999'999;

void AddNote(Chart& chart, BoxBaseData note, const std::string& place) {
  // Asked as "not less than", so that NaN fails too. Times below zero pass if they are within a
  // day.
  if (!(std::abs(note.start_time) < kLongestTime && std::abs(note.length) < kLongestTime))
    throw ChartError(place + " is out of time");
  if (chart.boxesOriginal.size() >= kMostNotes) throw ChartError("too many notes at " + place);
  chart.boxesOriginal.push_back(std::make_shared<BoxBaseData>(std::move(note)));
}

void SortNotes(Chart& chart) {
  // Stable, so that notes at the same time keep the order of the file.
  std::stable_sort(chart.boxesOriginal.begin(), chart.boxesOriginal.end(),
                   [](const NotePtr& a, const NotePtr& b) { return a->start_time < b->start_time; });
}

// What stands for a note's kind in the file, without quotes.
std::string TagText(const Json& tag) {
  std::string text = tag.Print();
  std::erase(text, '"');
  return text;
}

// For lengths: a file without a tempo is still played in one.
int Tempo(int bpm) { return bpm > 0 ? bpm : kUsualBpm; }

// ---- Short form --------------------------------------------------------------------------------------

constexpr std::array<std::pair<std::string_view, std::string_view>, 15> kShortNames{{
    {"a1", "singer"},
    {"b1", "start_time"},
    {"c1", "min_length"},
    {"d1", "max_length"},
    {"e1", "num_note"},
    {"f1", "mustHitSection"},
    {"g1", "track_1"},
    {"h1", "note_id"},
    {"i1", "sub_size_y"},
    {"k1", "size_y"},
    {"l1", "extra_notes"},
    {"n1", "length"},
    {"o1", "notes"},
    {"p1", "num"},
    {"q1", "note_tag"},
}};

// Kinds of notes are shortened too.
std::string_view LongName(std::string_view name) {
  // Every short name has two characters, so others skip the table: "n1" gives "length", "speed"
  // stays. The view returned points into the table or to the argument's text, which must outlive
  // it.
  if (name.size() == 2)
    for (const auto& [shortName, longName] : kShortNames)
      if (name == shortName) return longName;
  return name;
}

const Json* Find(const Json& object, std::string_view name) {
  const JsonMember* found = nullptr;
  // Runs on after a match, so of several members with the same long name, as "n1" and "length",
  // the last one counts.
  for (const JsonMember& member : object.Members())
    if (LongName(member.name) == name) found = &member;
  return found ? &found->value : nullptr;
}

const Json& Get(const Json& object, std::string_view name) {
  static const Json none;
  const Json* found = Find(object, name);
  return found ? *found : none;
}

BoxBaseData ReadNote(const Json& json) {
  BoxBaseData note;
  note.note_id = Get(json, "note_id").AsInt();
  note.mustHitSection = Get(json, "mustHitSection").AsBool();
  if (const Json* tag = Find(json, "note_tag")) note.note_tag = LongName(TagText(*tag));
  note.length = Get(json, "length").AsFloat();
  note.start_time = Get(json, "start_time").AsFloat();
  // Left at -1 if the note names no tempo, which TemposOfNotes takes as no change.
  if (const Json* bpm = Find(json, "bpm")) note.bpm = std::min(bpm->AsInt(), kFastest);
  note.midi = Get(json, "midi").AsInt();
  return note;
}

// A note with a tempo ends the stretch that is played in it.
std::vector<BPMInfo> TemposOfNotes(const NoteList& notes, int bpm) {
  std::vector<BPMInfo> tempos;
  // An empty stretch at zero, so that the first real one starts there in the song's own tempo.
  BPMInfo last{0, 0, bpm, bpm};
  for (const NotePtr& note : notes) {
    if (note->bpm <= 0) continue;
    BPMInfo next{last.endTime, note->start_time,      last.toBpm,
                 note->bpm,    last.curStepAtEndTime, last.curBeatAtEndTime};
    // Counted in the tempo before the note: from 120, a note at 4 seconds with 180 ends a stretch
    // of 4 * 120 / 60 = 8 beats and 32 steps, and the next starts from there.
    const float beats = (next.endTime - next.startTime) * Tempo(next.fromBpm) / 60;
    // Steps come from the unrounded beats: 2.6 beats are 10 steps but 2 whole beats.
    next.curStepAtEndTime = next.curStepAtStartTime + TruncToInt(beats * 4);
    next.curBeatAtEndTime = next.curBeatAtStartTime + TruncToInt(beats);
    tempos.push_back(next);
    last = next;
  }
  if (tempos.empty()) return {};
  tempos.push_back({last.endTime, kOpenEnd, last.toBpm, last.toBpm, last.curStepAtEndTime,
                    last.curBeatAtEndTime, int(kOpenEnd), int(kOpenEnd)});
  return tempos;
}

Chart ReadShortForm(const Json& json) {
  Chart chart;
  chart.minLength = Get(json, "min_length").AsInt();
  chart.offsetSpeed = Get(json, "speed_offset").AsFloat();
  const Json& track = Get(json, "track_1");
  Expect(track.IsList(), "track_1", "list");
  for (size_t i = 0; i < track.Size(); ++i) {
    const std::string segment = At("track_1", i) + ".notes";
    const Json& groups = Get(track[i], "notes");
    Expect(groups.IsList() || groups.IsNull(), segment, "list");
    for (size_t j = 0; j < groups.Size(); ++j) {
      const std::string group = At(segment, j);
      Expect(groups[j].IsList(), group, "list");
      for (size_t k = 0; k < groups[j].Size(); ++k) {
        const std::string place = At(group, k);
        Expect(groups[j][k].IsObject(), place, "note");
        AddNote(chart, ReadNote(groups[j][k]), place);
      }
    }
  }
  const int numNote = Get(json, "num_note").AsInt();
  chart.numNote = numNote > 0 ? numNote : int(chart.boxesOriginal.size());
  // Before TemposOfNotes, which takes a note's time as the end of a stretch and so needs them in
  // order.
  SortNotes(chart);
  // May be 0 or less; the list of tempos keeps that, while Tempo puts 120 in its place for
  // chart.bpm and for counting.
  const int bpm = std::min(Get(json, "bpm").AsInt(), kFastest);
  chart.bpm = Tempo(bpm);
  chart.listBPMChanged = TemposOfNotes(chart.boxesOriginal, bpm);
  return chart;
}

// ---- Sections ----------------------------------------------------------------------------------------

BoxBaseData ReadNote(const Json& json, const Note& section) {
  BoxBaseData note;
  note.start_time = json[0].AsFloat() / 1000;
  note.note_id = json[1].AsInt();
  note.length = json[2].AsFloat() / 1000;
  if (json.Size() > 3) note.note_tag = TagText(json[3]);
  note.midi = json.Size() > 4 ? json[4].AsInt() : note.note_id;
  note.mustHitSection = section.mustHitSection;
  note.gfSection = section.gfSection && note.note_id < 4;
  return note;
}

// From each change of tempo to the next.
std::vector<BPMInfo> TemposOfSections(std::vector<Note>& sections, int bpm) {
  std::vector<BPMInfo> tempos;
  float time = 0;
  int steps = 0, beats = 0;
  for (Note& section : sections) {
    // Written back into the sections, so the chart holds 4 from here on and not 0.
    if (section.sectionBeats == 0) section.sectionBeats = 4;
    if (section.changeBPM && section.bpm > 0 && section.bpm != bpm) {
      tempos.push_back({time, time, bpm, section.bpm, steps, beats});
      bpm = section.bpm;
    }
    // Four beats at 120 last 60 / 120 * 0.25 * 16 = 2 seconds.
    time += 60.f / Tempo(bpm) * 0.25f * (section.sectionBeats * 4);
    // The newest stretch grows with each section until the next change of tempo adds another.
    if (!tempos.empty()) tempos.back().endTime = time;
    steps += section.sectionBeats * 4;
    beats += section.sectionBeats;
  }
  if (tempos.empty()) return {};
  // Covers the sections before the first change: with 120 for two sections of four beats and then
  // 180, it runs from 0 to 4 seconds, and the loop below ends it at step 32, beat 8.
  if (tempos[0].startTime > 0) tempos.insert(tempos.begin(), {0, tempos[0].startTime, 0, tempos[0].fromBpm});
  for (size_t i = 0; i < tempos.size(); ++i) {
    const bool isLast = i + 1 == tempos.size();
    tempos[i].curStepAtEndTime = isLast ? int(kOpenEnd) : tempos[i + 1].curStepAtStartTime;
    tempos[i].curBeatAtEndTime = isLast ? int(kOpenEnd) : tempos[i + 1].curBeatAtStartTime;
  }
  return tempos;
}

Chart ReadSections(const Json& json) {
  DebugLog::Log("Loading data v2...");
  const Json& sections = json["song"]["notes"];
  Expect(sections.IsList(), "song.notes", "list");
  if (sections.Size() > kMostNotes) throw ChartError("too many sections");
  Chart chart;
  FromJson(json, chart.level);
  Level& song = chart.level.song;
  song.notes.resize(sections.Size());

  int newBpm = -1;  // goes to the next note, in whichever section that is
  for (size_t i = 0; i < sections.Size(); ++i) {
    const std::string place = At("song.notes", i);
    Expect(sections[i].IsObject(), place, "section");
    const Json& notes = sections[i]["sectionNotes"];
    Expect(notes.IsList() || notes.IsNull(), place + ".sectionNotes", "list");
    Note& section = song.notes[i];
    // Keeps the sums in TemposOfSections within an int: 20,000 sections of 10,000 beats make 800
    // million steps.
    if (section.sectionBeats < 0 || section.sectionBeats > kMostBeats)
      throw ChartError(place + " lasts " + std::to_string(section.sectionBeats) + " beats");
    section.bpm = std::min(section.bpm, kFastest);
    if (section.changeBPM) newBpm = section.bpm;
    for (size_t j = 0; j < notes.Size(); ++j) {
      const std::string notePlace = At(place + ".sectionNotes", j);
      Expect(notes[j].IsList(), notePlace, "note");
      // Skipped before the exchange below, so such a row doesn't use up a waiting tempo.
      if (!ParseDouble(notes[j][0].AsText())) continue;  // it says no time
      BoxBaseData note = ReadNote(notes[j], section);
      note.bpm = std::exchange(newBpm, -1);
      AddNote(chart, std::move(note), notePlace);
    }
  }
  chart.numNote = int(chart.boxesOriginal.size());
  SortNotes(chart);

  const int bpm = std::min(TruncToInt(song.bpm), kFastest);
  chart.bpm = Tempo(bpm);
  // Speed 1.5 adds half the base speed; 0 or less adds nothing.
  chart.offsetSpeed = song.speed > 0 ? (song.speed - 1) * GameConfig::DEFAULT_BOX_SPEED : 0;
  chart.listBPMChanged = TemposOfSections(song.notes, bpm);
  if (song.gfVersion.empty()) song.gfVersion = song.gf;
  // "My Song" becomes "my-song". The cast is needed because tolower is undefined for negative
  // chars other than EOF.
  for (char& c : song.song) c = c == ' ' ? '-' : char(std::tolower(static_cast<unsigned char>(c)));
  return chart;
}

}  // namespace

std::optional<Chart> ReadChart(const std::string& text, std::string& error) {
  try {
    if (text.size() > kMostChartBytes) throw ChartError("too big");
    const Json json = Json::Parse(text, &error);
    if (!error.empty()) return {};
    // The word anywhere in the text decides, before the structure is looked at.
    Chart chart = text.find("sectionNotes") != text.npos ? ReadSections(json) : ReadShortForm(json);
    // Also true of a chart without notes, which fails the same way.
    if (std::ranges::none_of(chart.boxesOriginal, [](const NotePtr& note) { return note->note_id >= 0; }))
      throw ChartError("no note that can be played");
    return chart;
  } catch (const ChartError& problem) {
    error = problem.what();
    return {};
  }
}
