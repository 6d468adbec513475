#pragma once
// Reads charts. Their text may come from anywhere, and has one of two forms. The short one, in which most
// names may be written with a letter and a digit:
//
//   { "bpm": 120, "track_1": [{ "notes": [[{ "note_id": 2, "start_time": 1.5 }]] }] }
//
// And one of sections, whose notes are [milliseconds, lane, length to hold, kind, pitch]:
//
//   { "song": { "bpm": 120, "notes": [{ "mustHitSection": true, "sectionNotes": [[1500, 2, 0]] }] } }

#include <optional>
#include <string>

#include "game/chart/ChartRecords.h"

// With its notes in `boxesOriginal`. None, with what is wrong and where, unless all of it could be read.
std::optional<Chart> ReadChart(const std::string& text, std::string& error);
