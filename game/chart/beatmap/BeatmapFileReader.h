#pragma once

#include <optional>
#include <string>

#include "game/chart/beatmap/BeatmapRecord.h"

// Reads a beatmap, up to its hit objects or with them. None, with what is wrong and in which line, unless all
// of it could be read; numbers that are none count as 0.
std::optional<BeatmapRecord> ReadBeatmap(const std::string& path, bool readsHitObjects, std::string& error);
