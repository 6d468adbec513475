/*
 * Builds the JSON text of a chart and writes it to a file. Save calls WriteChart, which lays out
 * the sections through WriteSections and WriteNotes and then puts them in twice, inside `song` and
 * beside it. Times and lengths that don't fit an int throw a ChartError, and since the text is
 * complete before Files::Write is called, such a chart never touches the file.
 */
#include "game/chart/ChartJsonWriter.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "game/chart/ChartError.h"

namespace {

int Whole(const Decimal& number, const std::string& place) {
  const std::optional<int> whole = number.ToInt();
  if (!whole) throw ChartError(place + " is too large: " + number.ToText());
  return *whole;
}

// Length and notes come as arguments because the leading section borrows the rest from a real one
// but has its own two.
Json WriteSection(const Note& section, int lengthInSteps, Json notes) {
  return Json::Object({{"lengthInSteps", lengthInSteps},
                       {"bpm", section.bpm},
                       {"changeBPM", section.changeBPM},
                       {"mustHitSection", section.mustHitSection},
                       {"typeOfSection", section.typeOfSection},
                       {"sectionNotes", std::move(notes)}});
}

Json WriteNotes(const SectionNoteList& notes, const std::string& place) {
  Json list = Json::List();
  for (size_t i = 0; i < notes.entries.size(); ++i) {
    const SectionNoteEntry& note = notes.entries[i];
    const std::string at = At(place, i);
    list.Add(Json::List({Whole(note.time, at + ".time"), note.lane, Whole(note.length, at + ".length")}));
  }
  return list;
}

Json WriteSections(const std::vector<Note>& sections) {
  // Reads sections[0], so the list must not be empty; WriteChart sees to that. The added section
  // has the first one's tempo and flags, 16 steps and no notes.
  Json list = Json::List({WriteSection(sections[0], 16, Json::List())});
  for (size_t i = 0; i < sections.size(); ++i) {
    const std::string place = At("sections", i);
    const int steps = Whole(sections[i].lengthInSteps, place + ".lengthInSteps");
    list.Add(WriteSection(sections[i], steps, WriteNotes(sections[i].sectionNotes, place)));
  }
  return list;
}

Json TextOrNull(const std::optional<std::string>& text) { return text ? Json(*text) : Json(); }

std::string WriteChart(const ChartJsonReader& chart) {
  if (chart.sections.empty()) throw ChartError("the chart has no sections");
  // Two sections in the chart give three entries here, while `sections` below says 2;
  // HasLeadingSection in ChartJsonReader.cpp knows the extra one by that difference.
  const Json sections = WriteSections(chart.sections);
  const Json song = Json::Object({{"song", chart.songName},
                                  {"player1", TextOrNull(chart.player1)},
                                  {"player2", TextOrNull(chart.player2)},
                                  {"needsVoices", chart.needsVoices},
                                  {"sectionLengths", Json::List()},
                                  {"sections", chart.sections.size()},
                                  {"notes", sections},
                                  {"bpm", chart.sections[0].bpm},
                                  {"speed", chart.speed}});
  std::string text = Json::Object({{"song", song}, {"notes", sections}}).Print({.pointInFloats = true});
  std::erase(text, ' ');  // those in names
  return text;
}

}  // namespace

std::string ChartJsonWriter::Save(const std::string& path) const {
  std::string error;
  try {
    if (Files::Write(path, WriteChart(chart_))) return "";
    error = "can't be written";
  } catch (const ChartError& problem) {
    error = problem.what();
  }
  // Reached by a failed write and by a ChartError alike.
  Log::Error(path + ": " + error);
  return error;
}
