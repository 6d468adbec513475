#pragma once
// What developers set for the import of animations, which happens outside the game.

#include <string>
#include <vector>

#include "engine/assets/Asset.h"

class SceneObject;

NAMED_ENUM(ImportAnimationType, Default, Character, Note, SplashSkin)

// Names with one of the words of `key` and none of `notKey`, both separated by commas, mean `mappingKey`.
struct MappingKey {
  std::string key = "idle";
  std::string notKey;
  std::string mappingKey;

  FIELDS(key, notKey, mappingKey)
};

class AnimatorImporter : public Asset {
 public:
  Ref<SceneObject> gameOverPrefab, notePrefab, noteLongPrefab, tapAreaPrefab, splashSkinPrefab;
  std::vector<std::string> characterKeywords{"left", "right", "up", "down"};  // by lane
  std::vector<MappingKey> mappingKeys;                                        // animations to states
  std::vector<MappingKey> animatorToCharacterJsonMapping;  // states to the names in character records
  std::string idleStateName = "Idle";
  MappingKey idleXmlFilter;
  bool isKeepOtherAnim = true;
  bool isStripAnim = false;
  int stripAnimStartOffset = 0, stripAnimEndOffset = 0;
  bool isForceImport = true;
  bool isForceGameOver = false;
  bool isUseJsonCutAnim = true;
  ImportAnimationType animationType = ImportAnimationType::Default;
  bool isForceNoteLong = false;
  bool isForceTapArea = false;
  bool isUseImage = false;
  int maxIdensityImage = 120, maxIdensityImageOff = 90;
  bool createAtlas = true;
  int sortLayerForAnimation = 20;

  FIELDS(gameOverPrefab, notePrefab, noteLongPrefab, tapAreaPrefab, splashSkinPrefab, characterKeywords,
         mappingKeys, animatorToCharacterJsonMapping, idleStateName, idleXmlFilter, isKeepOtherAnim,
         isStripAnim, stripAnimStartOffset, stripAnimEndOffset, isForceImport, isForceGameOver,
         isUseJsonCutAnim, animationType, isForceNoteLong, isForceTapArea, isUseImage, maxIdensityImage,
         maxIdensityImageOff, createAtlas, sortLayerForAnimation)
};
