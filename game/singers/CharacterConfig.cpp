/*
 * Finds a song's own offsets, or the common ones if it has none listed.
 */
#include "game/singers/CharacterConfig.h"

REGISTER(CharacterConfig);

const std::vector<int>& CharacterData::GetInstOffsets(const std::string& songId) const {
  // The first entry wins if an id is listed twice.
  for (const CharacterSongData& song : instOffsets)
    if (song.songId == songId) return song.instOffsets;
  return commonInstOffsets;
}
