#pragma once

#include "game/menus/songs/SongUI.h"
#include "game/singers/CharacterConfig.h"

// A song to try out a character with. It is unlocked for each of them.
class CharacterTestSongUI : public SongUI {
 public:
  CharacterData currentCharacter;

  void SetCurrentCharacter(const CharacterData& character) { currentCharacter = character; }
  void SetInfo(const std::string& label, SongPtr newSong, Ref<ListSongController> list = {}) override;

 protected:
  bool CountWatchedAd(const Song& wanted) override;
};

// A song of which some is played from the other side.
class CharacterTestSongUIV2 : public SongUI {};
