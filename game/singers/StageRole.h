#pragma once

#include <vector>

#include "game/stage/maps/MapData.h"

// Where a stage keeps those who play a part: the one who sings it, and all who may.
struct StageRole {
  Ref<Character> MapData::*singer;
  std::vector<Ref<Character>> MapData::*singers;

  static StageRole Of(CharacterRole role) {
    switch (role) {
      case CharacterRole::Opponent: return {&MapData::opPlayer, &MapData::opPlayers};
      case CharacterRole::Girlfriend: return {&MapData::girlFriendPlayer, &MapData::girlFriendPlayers};
      default: return {&MapData::myPlayer, &MapData::myPlayers};
    }
  }
};
