/*
 * Loads a chart of sections for tools, strictly: the helpers check values as they go and throw a
 * ChartError that names the place of the first one that doesn't fit. Load catches it and hands
 * back the message with no chart, so a half-read chart never gets out. Note times and lengths are
 * parsed from their text into Decimal.
 */
#include "game/chart/ChartJsonReader.h"

#include <utility>

#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "game/chart/ChartError.h"

namespace {

Decimal ReadDecimal(const Json& json, const std::string& place) {
  const std::optional<Decimal> number = Decimal::Parse(json.AsText());
  Expect(number.has_value(), place, "number");
  return *number;
}

int ReadInt(const Json& json, const std::string& place) {
  const std::optional<int> number = ReadDecimal(json, place).ToInt();
  if (!number) throw ChartError(place + " is too large");
  return *number;
}

// Strict about the kind: a 0 or a "true" in quotes is an error, not a flag.
bool ReadFlag(const Json& json, const std::string& place) {
  Expect(json.GetKind() == Json::Kind::Bool, place, "flag");
  return json.AsBool();
}

SectionNoteList ReadNotes(const Json& json, const std::string& place) {
  Expect(json.IsList(), place, "list");
  SectionNoteList notes;
  for (size_t i = 0; i < json.Size(); ++i) {
    const std::string note = At(place, i);
    Expect(json[i].IsList(), note, "list");
    // Rows of fewer than three elements, such as [1500, 2], are passed over without an error; of
    // longer ones only the first three are kept.
    if (json[i].Size() < 3) continue;
    notes.entries.push_back({ReadDecimal(json[i][0], At(note, 0)), ReadInt(json[i][1], At(note, 1)),
                             ReadDecimal(json[i][2], At(note, 2))});
  }
  return notes;
}

Note ReadSection(const Json& json, const std::string& place) {
  Expect(json.IsObject(), place, "section");
  Note section;
  section.lengthInSteps = ReadDecimal(json["lengthInSteps"], place + ".lengthInSteps");
  section.bpm = ReadInt(json["bpm"], place + ".bpm");
  section.changeBPM = ReadFlag(json["changeBPM"], place + ".changeBPM");
  section.mustHitSection = ReadFlag(json["mustHitSection"], place + ".mustHitSection");
  section.typeOfSection = ReadInt(json["typeOfSection"], place + ".typeOfSection");
  section.sectionNotes = ReadNotes(json["sectionNotes"], place + ".sectionNotes");
  return section;
}

// The empty section that ChartJsonWriter puts ahead of the others, and doesn't count. It would become one
// more each time that a chart is changed.
bool HasLeadingSection(const Json& json) {
  // With `song.sections` 2, three entries in `notes` and no notes in the first, the first is the
  // extra one. If the count were 3, it would be the chart's own empty section and stay.
  const Json &count = json["song"]["sections"], &sections = json["notes"];
  // The size is asked first, which keeps Size() - 1 from going below zero.
  return sections.Size() > 0 && count == Json(sections.Size() - 1) && sections[0]["sectionNotes"].Size() == 0;
}

ChartJsonReader ReadChartJson(const Json& json) {
  Expect(json.IsObject(), "the file", "chart");
  ChartJsonReader chart;
  // Written charts have their name one level down.
  const Json& name = json["song"].IsObject() ? json["song"]["song"] : json["song"];
  Expect(name.IsText(), "song", "text");
  chart.songName = name.AsText();
  const Json& sections = json["notes"];
  Expect(sections.IsList(), "notes", "list");
  for (size_t i = 0; i < sections.Size(); ++i)
    chart.sections.push_back(ReadSection(sections[i], At("notes", i)));
  // Only after the loop, so that places in messages count sections as the file does.
  if (HasLeadingSection(json)) chart.sections.erase(chart.sections.begin());
  return chart;
}

}  // namespace

std::optional<ChartJsonReader> ChartJsonReader::Load(const std::string& path, std::string& error) {
  try {
    if (!Files::Exists(path)) throw ChartError("File not found");
    std::optional<std::string> text = Files::Read(path, kMostChartBytes);
    if (!text) throw ChartError("can't be read, or is too big");
    std::erase(*text, '\0');
    const Json json = Json::Parse(*text, &error);
    if (!error.empty()) return {};
    return ReadChartJson(json);
  } catch (const ChartError& problem) {
    error = problem.what();
    return {};
  }
}
