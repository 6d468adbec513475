#pragma once
// A plain built-in stage to play any chart file on.

#include <string>

#include "game/catalogue/songs/LevelController.h"

// Goes into the song with silent audio of the chart's length. Returns what is wrong, or nothing.
std::string StartChart(LevelController& levels, const std::string& file, DifficultyMode difficulty);
// Songs forget their stage once it has loaded. This one has no other place to come from when it is played
// again.
void OfferChart(LevelController& levels);
