#pragma once

#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "game/save/BackupData.h"

// Who the player is and what they have chosen: name, avatar, characters and skins in use, the week reached.
class PlayerStorage {
 public:
  static constexpr const char* DEFAULT_BF = "default-bf";
  static constexpr const char* DEFAULT_OP = "default-op";
  static constexpr const char* DEFAULT_GF = "default-gf";
  static constexpr const char* DEFAULT_MAP = "default-map";
  static constexpr const char* DEFAULT_NOTE = "default-note";
  static constexpr const char* DEFAULT_HEALTH_BAR = "default-health-bar";
  static constexpr const char* DEFAULT_TOUCH_EFFECT = "default-touch-effect";
  static constexpr const char* DEFAULT_COMBO_TEXT = "default-combo-text";
  static constexpr const char* DEFAULT_COMBO_TEXT_EACH_TURN = "default-combo-text-each-turn";
  static constexpr const char* DEFAULT_COUNT_DOWN_START_GAME = "default-count-down-start-game";

  // ---- Characters in use; for skins see SkinKind ----
  static std::string GetBoyfriendInUse();
  static bool HasCustomBoyfriend();
  static std::string GetOpponentInUse();
  static bool HasCustomOpponent();
  static std::string GetGirlfriendInUse();
  static bool HasCustomGirlfriend();
  static void ClearCharactersInUse();  // back to the defaults
  // Of any kind, by its prefix: "", "OP-", "GF-", "NOTE-", "MAP-", "healthbar-" …
  static std::string GetInUse(const std::string& prefix, const std::string& fallback);
  static void SetInUse(const std::string& prefix, const std::string& id);

  // ---- The story week reached, for each event ----
  static int GetCurrentWeekUnlock(const std::string& eventId = "");
  static void SetCurrentWeekUnlock(int week, const std::string& eventId = "");
  static int GetCurrentNoteUpWeekUnlock(const std::string& eventId = "");
  static void SetCurrentNoteUpWeekUnlock(int week, const std::string& eventId = "");

  // ---- The player ----
  static std::string GetPlayerName();  // "Anonymous" until they choose one
  static void SetPlayerName(const std::string& name);
  static bool HasPlayerName();
  static std::string GetAvatarId();
  static void SetAvatarId(const std::string& id);
  static bool HasBackupDataId();         // else no backup was made here
  static std::string GetBackupDataId();  // made on first use, then always the same

  // ---- When downloads were stored, in local time ----
  static bool IsSongDataExpired();
  static void SetSongDataCachedTime(DateTime time);
  static bool IsSongDataAdsExpired();
  static void SetSongDataAdsCachedTime(DateTime time);
  static bool IsSongAssetExpired(const std::string& songId);  // false when never stored
  static void SetSongAssetTime(const std::string& songId, DateTime time);
  static void DeleteSongAssetTime(const std::string& songId);

  static std::vector<BackupData> EnumerateBackupData(const std::string& eventId = "");
};
