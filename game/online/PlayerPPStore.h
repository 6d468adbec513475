#pragma once
// The player's performance points: the best of each song, and what they are worth together.

#include <string>
#include <vector>

#include "game/basis/GameMode.h"

struct PlayerPPData {
  std::string songId;
  int pp = 0;

  FIELDS(songId, pp)
};

struct ListPlayerPPData {
  std::vector<PlayerPPData> listPlayerPP;

  bool Raise(const std::string& songId, int pp);  // false when the song had as much already

  FIELDS(listPlayerPP)
};

class PlayerPPStore {
 public:
  // ---- Of the running song ----
  int noteCount = 0;  // the player's notes so far
  int maxCombo = 0;

  static bool IsPPRankingEnabled();
  static bool IsGameModeCounted(GameMode mode);

  static int CalculateMaxPP(float seconds, float speedRate, int base, float noteGap, int specialBonus);
  static float GetDifficultyRatio(DifficultyMode difficulty);
  static int CalculatePP(float accuracy, int maximum);

  // ---- The best songs, which count ----
  static bool UpdateTopList(const std::string& songId, int pp);  // true if it changed
  static ListPlayerPPData LoadTopList();
  static int GetWeightedTotalPP();

  // ---- All songs ----
  static ListPlayerPPData LoadAllSongList();
  static void SaveAllSongList(const ListPlayerPPData& list);
  static void UpdateAllSongBest(const std::string& songId, int pp);
  static int GetAllSongTotalPP();
  static PlayerPPData GetAllSongBestEntry();  // without a song id when there is none
};
