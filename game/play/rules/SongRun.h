#pragma once
// How the play of a song goes: the one place of its score, its hits and the player's health. It begins and
// ends with the scene. What outlives it is written down at the end: the record of the play, and what the
// result shows.

#include <set>
#include <string>

#include "game/online/PlayerPPStore.h"
#include "game/play/rules/Health.h"
#include "game/play/rules/Judge.h"

// Whose hands are on the lanes. A skill plays for the player, and counts; a bot only shows how it goes.
NAMED_ENUM(PlayedBy, Player, Skill, Bot)

struct SongRun {
  PlayedBy playedBy = PlayedBy::Player;
  int score = 0;
  Hits hits;
  int comboInRow = 0;
  int totalPassedNoteCount = 0;  // the player's notes
  PlayerPPStore playerPPSystem;  // what performance points go by
  Health health;

  bool IsPlayedByGame() const { return playedBy != PlayedBy::Player; }

  void Hit(TouchGrade grade);
  void Miss();
  void BeginAgain();  // as before the first note; health stays

  float Accuracy() const { return Judge::Accuracy(hits); }  // in percent
  int TopPercent() const { return Judge::TopPercent(hits, totalPassedNoteCount); }

  // ---- Turns: one without a miss is celebrated with the number of its hits ----
  int turn = 0;  // of the note that was judged last
  std::set<int> missedTurns;
  int comboInTurn = 0;
  int lastComboTurnIndex = 0;  // of the note that left last

  // A note of the player leaves: the hits of its turn so far, or 0 if there was a miss.
  int CountInTurn(int turnOfNote, bool isHit);
};
