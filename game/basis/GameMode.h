#pragma once
// What can be played, and how hard. Stored keys and scene names hold these names, so they never change.

#include <string>

#include "engine/core/Fields.h"

NAMED_ENUM(GameMode, FreePlay, StoryMode, EventMode, Challenge, TilesHopFreePlay, FreePlayShottingGame,
           CharacterTest, FreePlayNoteUp, StoryModeNoteUp, TwoVesker, Food, CharacterTestV2,
           FreePlayLandscape, FreePlayNoteUpLandscape, PracticeFreePlay, FreePlayHtml5)

NAMED_ENUM(DifficultyMode, easy, normal, hard, hell)

NAMED_ENUM(NoteDirection, UP_TO_DOWN, DOWN_TO_UP)

// "-easy", "" for normal, "-hard", "-hell": how files of a difficulty end.
std::string GetDifficultySuffix(DifficultyMode difficulty);
