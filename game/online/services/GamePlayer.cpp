/*
 * Builds the "_"-joined keys by which the boards know players and songs, and takes them apart
 * again. Each kind of row overrides PlayerId to read its own form of key, and the other getters
 * build on that.
 */
#include "game/online/services/GamePlayer.h"

#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/services/Device.h"
#include "game/save/PlayerStorage.h"

namespace {

// What stands before the next "_", which goes too.
std::string TakePart(std::string& key) {
  // Without a "_" the whole key is the part and nothing remains: find gives npos, which min cuts
  // to the size. "a_b" gives "a" and leaves "b".
  const size_t end = std::min(key.find('_'), key.size());
  std::string part = key.substr(0, end);
  key.erase(0, end + 1);
  return part;
}

// Works on a copy, so the row keeps its key. An index past the last part gives an empty text.
std::string PartOf(std::string key, int index) {
  for (; index > 0; --index) TakePart(key);
  return TakePart(key);
}

}  // namespace

GamePlayer::GamePlayer()
    : name(PlayerStorage::GetPlayerName()), playerId(Device().id), gamePackageId(Device().packageId) {}

std::string GamePlayer::CurrentUserKey() {
  return Device().id + "_" + PlayerStorage::GetPlayerName() + "_" + PlayerStorage::GetAvatarId();
}

// PlayerId is virtual, so this compares the device part even where `playerId` holds a whole user
// key.
bool GamePlayer::IsMainPlayer() const { return PlayerId() == Device().id; }
std::string GamePlayer::Name() const { return IsMainPlayer() ? PlayerStorage::GetPlayerName() : name; }

std::string LeaderboardPlayer::AvatarId() const {
  return IsMainPlayer() ? PlayerStorage::GetAvatarId() : avatarId;
}

std::string SongLeaderboardPlayer::PlayerId() const { return PartOf(playerId, 0); }
std::string SongLeaderboardPlayer::Name() const {
  return IsMainPlayer() ? PlayerStorage::GetPlayerName() : PartOf(playerId, 1);
}
// Takes off device and name and keeps all the rest: "dev_Ann_a_1" gives "a_1", where PartOf would
// stop at "a".
std::string SongLeaderboardPlayer::AvatarId() const {
  if (IsMainPlayer()) return PlayerStorage::GetAvatarId();
  std::string rest = playerId;
  TakePart(rest);
  TakePart(rest);
  return rest;
}

std::string LeaderboardSongPP::SongKey(const std::string& songId) {
  std::string key = songId;
  std::ranges::replace(key, '_', '+');
  return key;
}
std::string LeaderboardSongPP::PlayerId() const {
  std::string id = PartOf(playerId, 0);
  std::ranges::replace(id, '+', '_');
  return id;
}
int LeaderboardSongPP::GameDifficult() const { return ParseInt(PartOf(playerId, 1)).value_or(0); }
int LeaderboardSongPP::MaxScore() const { return ParseInt(PartOf(playerId, 2)).value_or(0); }
std::string LeaderboardSongPP::Speed() const {
  std::string speed = PartOf(playerId, 3);
  std::ranges::replace(speed, ',', '.');  // as some devices write it
  return speed.empty() ? "1" : speed;
}
