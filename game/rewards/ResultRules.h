#pragma once
// What the result of a song says and offers: rules over plain values.

#include <set>
#include <string>
#include <vector>

#include "game/basis/BoostItemType.h"
#include "game/basis/GameMode.h"
#include "game/catalogue/songs/Song.h"
#include "game/foundation/activity/PlayRecord.h"

class DataTransaction;

namespace ResultRules {

// ---- Ways on ----
struct Situation {
  GameMode mode = GameMode::FreePlay;
  bool isWin = true;
  bool isCustomSong = false;  // played with options of the player's own
  bool isSongLocked = false;  // it was played for an ad
  bool isNextLocked = false;
  SongUnlockType nextUnlockType = SongUnlockType::ALL;
  bool areThereCoins = true;
  bool isTherePractice = true;
};
struct Buttons {
  bool home = false, replay = false, practice = false, next = false;
  bool unlockAndReplay = false;
  bool unlockNextByAds = false, unlockNextByCoins = false;
  bool operator==(const Buttons&) const = default;
};
Buttons ButtonsFor(const Situation& situation);

int AdsToUnlock(const Song& song);
int AdsStillNeeded(const Song& song, GameMode mode);

// Boosts that would help with the next try: one of them is offered.
std::vector<BoostItemType> BoostsToOffer(const std::set<BoostItemType>& used, bool hasGhostTap,
                                         bool hasLuckyStar);

// ---- Texts ----
std::string Title(bool isWin);
std::string TitleOfGoodPlay(int stillWanted);  // where one isn't enough
std::string PaddedScore(int score);            // ten digits, those in front in a colour of their own
// One line after the other, as they are written.
std::vector<std::string> ResultLines(const DataTransaction& result, bool isPractice, bool isBot, bool hasPP);

// ---- Coins ----
// Where the pointer stands on a row of rates; 0 when there are none.
float BoostRate(const std::vector<float>& rates, float pointer);

}  // namespace ResultRules
