#pragma once
// How often the player has started each song, in the order in which they first did; `pp` is the count.

#include "game/online/PlayerPPStore.h"

class PlayCounts {
 public:
  static ListPlayerPPData GetNumTimePlaySongData();
  static void SetListTimePlaySongData(const ListPlayerPPData& list);
  static void CountTimePlaySong(const std::string& songId);
  static PlayerPPData GetSongPlayMost();  // without a song id when there is none
};
