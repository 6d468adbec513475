#pragma once
// Players as the boards know them.

#include <string>

#include "engine/core/Fields.h"

// Made without more it is this device's player.
struct GamePlayer {
  std::string name, playerId, gamePackageId, avatarId;

  GamePlayer();
  virtual ~GamePlayer() = default;

  // How a score says whose it is: "device_name_avatar".
  static std::string CurrentUserKey();

  virtual std::string PlayerId() const { return playerId; }
  bool IsMainPlayer() const;  // this device's
  // Of the main player what the device has stored, however old the row is.
  virtual std::string Name() const;
  virtual std::string AvatarId() const { return avatarId; }

  FIELDS(name, playerId, gamePackageId, avatarId)
};

struct LeaderboardPlayer : GamePlayer {
  float score = 0;

  std::string AvatarId() const override;

  FIELDS_OF(GamePlayer, score)
};

// A row whose `playerId` is a user key. An avatar's id may hold a "_" itself.
struct SongLeaderboardPlayer : LeaderboardPlayer {
  std::string PlayerId() const override;
  std::string Name() const override;
  std::string AvatarId() const override;
};

struct LeaderboardPlayerPP : SongLeaderboardPlayer {
  int index = 0;  // the rank

  FIELDS_OF(SongLeaderboardPlayer, index)
};

// A song among a player's best. Its `playerId` is "song_difficulty_maximum_speed"; each "_" of the song's own
// id is a "+" there.
struct LeaderboardSongPP : GamePlayer {
  float score = 0;
  int index = 0;

  static std::string SongKey(const std::string& songId);  // with "+"

  std::string PlayerId() const override;  // the song's id
  int GameDifficult() const;
  int MaxScore() const;
  std::string Speed() const;

  FIELDS_OF(GamePlayer, score, index)
};
