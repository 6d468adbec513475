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

// ---- What sets the modes apart, a row each ----

enum ModeTrait : unsigned {
  IsStory = 1 << 0,
  IsWide = 1 << 1,          // in landscape
  IsFreePlay = 1 << 2,      // after a song the player may choose any other
  HasSuggestions = 1 << 3,  // the result offers more songs
  HasSongOptions = 1 << 4,
  HasPractice = 1 << 5,  // offered after a lost song
  HasGhostTapping = 1 << 6,
  HasLuckyStar = 1 << 7,
  HasStageDamage = 1 << 8,  // what happens on a stage changes the player's health
  IsOnFair = 1 << 9,        // its screen is opened on the fair, and left for it
  IsAlwaysHard = 1 << 10,   // the player chooses no difficulty
};

// Which songs a mode lists.
enum class SongSource { All, Story, NoteUp, Event, CharacterTest, Pages, LastList };

struct GameModeInfo {
  GameMode mode;
  const char* scene;
  const char* challengeScene = "GameChallenge";  // for challenges that are played in this way
  SongSource songs = SongSource::All;
  const char* keyPrefix = "";  // of stored scores
  unsigned traits = 0;
  const char* screen = "";             // of the hub, that the mode is chosen with; stored, to come back to it
  const char* label = "";              // of its button, in the statistics …
  const char* songEvent = "FreePlay";  // … of the songs that are played from its list …
  const char* adEvent = "FreePlay";    // … and of the ads that are watched for them there

  bool Has(ModeTrait trait) const { return traits & trait; }
};

const GameModeInfo& InfoOf(GameMode mode);
const GameModeInfo* FindModeOfScreen(const std::string& screen);
// Whoever lets the notes of a song rise has chosen it in the list of those that fall.
GameMode ModeOfList(GameMode mode);
