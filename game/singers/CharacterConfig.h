#pragma once
// Which instruments and songs each character has in the character test.

#include <string>
#include <vector>

#include "engine/assets/Asset.h"

class AudioClip;
class Sprite;

struct CharacterSongData {
  std::string songId;
  std::vector<int> instOffsets;

  FIELDS(songId, instOffsets)
};

struct CharacterData {
  std::string characterID;
  Ref<Sprite> characterIcon;
  std::vector<Ref<AudioClip>> voices;  // none: the usual instrument
  std::vector<int> commonInstOffsets;  // for songs without their own
  std::vector<CharacterSongData> instOffsets;
  std::vector<std::string> songIds;

  const std::vector<int>& GetInstOffsets(const std::string& songId) const;

  FIELDS(characterID, characterIcon, voices, commonInstOffsets, instOffsets, songIds)
};

class CharacterConfig : public Asset {
 public:
  std::vector<CharacterData> characterData;

  FIELDS(characterData)
};
