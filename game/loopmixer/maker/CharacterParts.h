#pragma once
// What players make their own characters of.

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "game/loopmixer/mix/LoopCharacter.h"

NAMED_ENUM(CharacterPartType, Head, Eyes, Mouth, Body, Accessory, Music)
constexpr int kCharacterPartTypes = 6;

struct CharacterPartData {
  std::string id;  // also its template's name, unless it brings one
  Ref<Sprite> icon;
  CharacterPartType type = CharacterPartType::Head;
  Ref<SceneObject> prefab;
  MusicLoopData musicLoopData;
  std::vector<AnimationData> animationDatas, animationDatas2;
  bool isStaticPosition = false;  // stays where it is when the character moves

  FIELDS(id, icon, type, prefab, musicLoopData, animationDatas, animationDatas2, isStaticPosition)
};

class ListCharacterPartData : public Asset {
 public:
  std::vector<CharacterPartData> listCharacterPartData;

  const CharacterPartData* Find(const std::string& id) const;

  FIELDS(listCharacterPartData)
};

// One that was made, or is in the making.
struct CharacterMakerData {
  std::string headId, eyesId, mouthId, bodyId, accessoryId, musicId;
  std::string avatarPath, avatarSelectedPath;  // pictures of it

  std::string& IdOf(CharacterPartType type);
  const std::string& IdOf(CharacterPartType type) const {
    return const_cast<CharacterMakerData*>(this)->IdOf(type);
  }
  void Clear() { *this = {}; }
  bool IsCharacterComplete() const;

  static std::vector<CharacterMakerData> GetListCharacterMakerData();
  static bool SaveListCharacterMakerData(const std::vector<CharacterMakerData>& characters);

  FIELDS(headId, eyesId, mouthId, bodyId, accessoryId, musicId, avatarPath, avatarSelectedPath)
};
