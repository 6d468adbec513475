#pragma once

#include <optional>
#include <string>

#include "game/chart/beatmap/ubeatBeatMap.h"

struct ConvertedBeatMap : ubeatBeatMap {
  BeatmapRecord record;  // what it was made of
};

// None, with what is wrong, if the file can't be read or converted. Keys are drawn by chance, but for
// beatmaps that were made for nine keys. Without `readsHitObjects` there are none.
std::optional<ConvertedBeatMap> ConvertBeatmap(const std::string& path, bool readsHitObjects,
                                               std::string& error);
