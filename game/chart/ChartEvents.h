#pragma once
// The timed events of a song: camera moves, shakes, animations, lyrics; and how they are read from files.

#include <string>
#include <vector>

#include "engine/core/Fields.h"

// One event. It is due by time, step or beat; what doesn't count is -1.
struct NoteEventData {
  int id = -1;
  std::string tag;  // what the stage listens for
  std::string eventName;
  std::string eventData1, eventData2, eventData3;
  float startTime = -1;
  bool mustHitSection = false;
  int curStep = -1;
  int curBeat = -1;
  bool isTrigger = false;  // has fired, or was skipped
  std::string name;        // for developers: time, tag, and whether it is done

  FIELDS(id, tag, eventName, eventData1, eventData2, eventData3, startTime, mustHitSection, curStep, curBeat)
};

// Both add to `events`. They stop at what they can't read, and say where that is; empty if all was good.

// Rows [milliseconds, id, name, data, data, data] of the sections of a chart, { "song": { "notes": [{
// "sectionNotes": [row, …] }] } }; plain notes become events too. `joinsTag`: tags are like those of event
// lists.
std::string ReadSectionEvents(const std::string& text, bool joinsTag, std::vector<NoteEventData>& events);
// { "song": { "events": [[milliseconds, [[name, data, data, data], …]], …] } }
std::string ReadEventList(const std::string& text, std::vector<NoteEventData>& events);
