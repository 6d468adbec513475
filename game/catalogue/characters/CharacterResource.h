#pragma once
// One entry of the character catalogue: what it costs, what it can do, and where its template comes from.

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Routine.h"
#include "game/catalogue/characters/CharacterGifData.h"

class BaseSkill;
class SceneObject;
class Sprite;

class CharacterResource : public Asset {
 public:
  std::string id;
  std::string Name;  // empty: the id
  Ref<Sprite> iconSprite;
  std::string assetBundleFilePath;  // of a bundle that ships with the game
  std::string cloudAssetUrl;        // of one from the web
  std::string prefabFolder = "chars";
  CharacterGifData gifCharacterData;  // without an id when it is no GIF character
  std::vector<Ref<BaseSkill>> skills;
  bool canUnlockByAds = true;
  int coin = 0;
  std::string avaiableInEventId;  // empty: always there

  bool IsGifCharacter() const { return !gifCharacterData.id.empty(); }
  virtual std::string GetDisplayName() const;
  bool IsAvaiable() const;  // its event runs, if it has one
  std::vector<Ref<BaseSkill>> Skills() const;
  bool IsVoiceEnabled() const;
  void SetVoiceEnabled(bool enabled) const;

  virtual bool IsDownloaded() const;
  // Its template, to be copied; none when it can't be had.
  virtual Routine<Ref<SceneObject>> Load();
  void DeleteDownloadedAsset() const;

  // A new entry for a GIF character. One for a girlfriend only leaves out what she has no use for.
  static Ref<CharacterResource> FromGifData(CharacterGifData data, bool isGirlfriendOnly = false);

  FIELDS(id, Name, iconSprite, assetBundleFilePath, cloudAssetUrl, prefabFolder, gifCharacterData, skills,
         canUnlockByAds, coin, avaiableInEventId)
};
