#pragma once
// Reads charts. Their text may come from anywhere; there are two forms of it:
//
// - the short form, { "bpm": 120, "track_1": [{ "notes": [[{ "note_id": 2, "start_time": 1.5 }]] }] }, in
// which
//   most names may be written with a letter and a digit,
// - and sections, { "song": { "bpm": 120, "notes": [{ "mustHitSection": true, "sectionNotes": [[1500, 2, 0]]
// }] } },
//   whose notes are [milliseconds, lane, length to hold, kind, pitch].

#include <optional>
#include <string>

#include "game/chart/ChartRecords.h"

// With its notes in `boxesOriginal`. None, with what is wrong and where, unless all of it could be read.
std::optional<Chart> ReadChart(const std::string& text, std::string& error);
