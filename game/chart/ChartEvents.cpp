/*
 * Turns the JSON text of a song's events into NoteEventData, either from the note rows of a
 * chart's sections or from its list of events. Both readers walk their nested lists in file order,
 * name the place of the first list or row that has the wrong shape, and return at once. Events
 * appended before that stay in the caller's vector. Times come in milliseconds and leave in
 * seconds.
 */
#include "game/chart/ChartEvents.h"

#include <algorithm>

#include "engine/storage/Json.h"

namespace {

std::string At(const std::string& list, size_t index) { return list + "[" + std::to_string(index) + "]"; }

// Takes three elements from `first` on: the row ["Zoom", 1, 2] with `first` 0 gives "Zoom-1-2".
std::string Joined(const Json& row, size_t first) {
  return row[first].AsText() + "-" + row[first + 1].AsText() + "-" + row[first + 2].AsText();
}

}  // namespace

std::string ReadSectionEvents(const std::string& text, bool joinsTag, std::vector<NoteEventData>& events) {
  std::string error;
  const Json json = Json::Parse(text, &error);
  if (!error.empty()) return error;
  const Json& sections = json["song"]["notes"];
  if (!sections.IsList()) return "song.notes is no list";
  for (size_t i = 0; i < sections.Size(); ++i) {
    const std::string place = At("song.notes", i) + ".sectionNotes";
    const Json& rows = sections[i]["sectionNotes"];
    if (!rows.IsList()) return place + " is no list";
    for (size_t j = 0; j < rows.Size(); ++j) {
      const Json& row = rows[j];
      if (!row.IsList()) return At(place, j) + " is no list";
      NoteEventData event;
      event.startTime = row[0].AsFloat() / 1000;
      event.id = row[1].AsInt();
      event.eventName = row[2].AsText();
      event.eventData1 = row[3].AsText();
      event.eventData2 = row[4].AsText();
      event.eventData3 = row[5].AsText();
      // Printed as JSON, a text carries quotes, which the next line takes away; the joined tag is
      // made with AsText and keeps any it has.
      event.tag = joinsTag ? Joined(row, 2) : row[2].Print();
      if (!joinsTag) std::erase(event.tag, '"');
      event.mustHitSection = sections[i]["mustHitSection"].AsBool();
      events.push_back(std::move(event));
    }
  }
  return {};
}

std::string ReadEventList(const std::string& text, std::vector<NoteEventData>& events) {
  std::string error;
  const Json json = Json::Parse(text, &error);
  if (!error.empty()) return error;
  const Json& entries = json["song"]["events"];
  if (!entries.IsList()) return "song.events is no list";
  for (size_t i = 0; i < entries.Size(); ++i) {
    const std::string place = At("song.events", i);
    const Json& rows = entries[i][1];
    if (!rows.IsList()) return place + " has no list of events";
    for (size_t j = 0; j < rows.Size(); ++j) {
      const Json& row = rows[j];
      if (!row.IsList()) return At(place + "[1]", j) + " is no list";
      NoteEventData event;
      // An entry is [time, rows], so all rows of one entry get the same time: 1500 becomes 1.5.
      event.startTime = entries[i][0].AsFloat() / 1000;
      event.tag = Joined(row, 0);
      event.eventName = row[0].AsText();
      event.eventData1 = row[1].AsText();
      event.eventData2 = row[2].AsText();
      if (row.Size() > 3) event.eventData3 = row[3].Print();
      // No section stands behind these events to say whose side they are on, so the flag is always
      // set.
      event.mustHitSection = true;
      events.push_back(std::move(event));
    }
  }
  return {};
}
