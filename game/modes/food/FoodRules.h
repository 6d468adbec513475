#pragma once
// What is on the table of the food game, and what it is worth.

#include <functional>
#include <vector>

#include "engine/core/Math.h"
#include "game/catalogue/songs/Song.h"
#include "game/chart/ChartRecords.h"

namespace FoodRules {

// Songs that can be sung from a dish: they are here already, and duels.
SongList Servable(const SongList& offline, const SongList& listed);

// Hands out songs, none twice before all were.
struct SongPool {
  SongList left;

  SongPtr Take(const SongList& all);
};

// Songs take turns: easy, normal, hard.
DifficultyMode DifficultyOf(int song);

int FoodHealth(DifficultyMode difficulty, float speedRate, int least);

// Index of the first that is nearest; -1 if there is none.
int FindClosestColor(const std::vector<Color>& colors, Color target);

// The part of a song that is played, in seconds.
struct Window {
  float start = 0, end = 0;
};
// Of music that is `length` long, some `wanted` seconds from about `from` on. It begins and ends where one
// side takes over from the other: `swap` finds the next such note, of a side as
// MusicController::GetNextNoteSwap has it.
Window PlayedWindow(float length, float wanted, float from, const std::function<NotePtr(float, int)>& swap);

}  // namespace FoodRules
