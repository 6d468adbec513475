#pragma once

#include "game/boards/PlayerBoard.h"
#include "game/catalogue/songs/Song.h"

// The best players of a song. Story and free play share one board for each.
class SongLeaderboardController : public PlayerBoard {
 public:
  Ref<Text> title;

  static bool IsThereFor(const Song& song, GameMode mode);
  // On the panel that the scene has for it.
  static void Open(SongPtr song);
  void Show(SongPtr song);

  FIELDS_OF(PlayerBoard, title)

 private:
  Routine<> PostAndLoad();
  void LoadBoard();

  SongPtr song_;
};
