#pragma once
// One entry of the character catalogue: what it costs, what it can do, and where its template comes from.

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Routine.h"
#include "game/catalogue/characters/CharacterGifData.h"
#include "game/catalogue/characters/CloudAsset.h"

class BaseSkill;
class SceneObject;
class Sprite;
class SpriteRenderer;

class CharacterResource : public Asset, public ICloudAsset {
 public:
  std::string id;
  std::string Name;  // empty: the id
  Ref<Sprite> iconSprite;
  Ref<SpriteRenderer> iconRenderer;  // shows the icon, where there is no sprite for it
  std::string assetBundleFilePath;   // of a bundle that ships with the game
  std::string cloudAssetUrl;         // of one from the web
  std::string prefabFolder = "chars";
  CharacterGifData gifCharacterData;  // without an id when it is no GIF character
  std::vector<Ref<BaseSkill>> skills;
  bool canUnlockByAds = true;
  int coin = 0;
  std::string avaiableInEventId;  // empty: always there
  bool isEventPrize = false;      // whichever event runs gives it
  std::vector<CloudAssetItem> cloudAssetItems;

  ~CharacterResource() override;
  Ref<Sprite> Icon() const;
  bool IsGifCharacter() const { return !gifCharacterData.id.empty(); }
  virtual std::string GetDisplayName() const;
  bool IsAvaiable() const;  // its event runs, if it has one
  std::vector<Ref<BaseSkill>> Skills() const;
  bool IsVoiceEnabled() const;
  void SetVoiceEnabled(bool enabled) const;

  bool IsDownloaded() const;
  // Its template, to be copied; none when it can't be had.
  virtual Routine<Ref<SceneObject>> Load();
  void DeleteDownloadedAsset() const;

  const std::string& Id() const override { return id; }
  const std::string& CloudAssetUrl() const override { return cloudAssetUrl; }
  void SetCloudAssetUrl(const std::string& url) override { cloudAssetUrl = url; }
  std::vector<CloudAssetItem> CloudAssetItems() const override { return cloudAssetItems; }
  void SetCloudAssetItems(const std::vector<CloudAssetItem>& items) override { cloudAssetItems = items; }

  // A new entry for a GIF character. One for a girlfriend only leaves out what she has no use for.
  static Ref<CharacterResource> FromGifData(CharacterGifData data, bool isGirlfriendOnly = false);

  FIELDS(id, Name, iconSprite, iconRenderer, assetBundleFilePath, cloudAssetUrl, prefabFolder,
         gifCharacterData, skills, canUnlockByAds, coin, avaiableInEventId, isEventPrize, cloudAssetItems)

 private:
  Ref<SceneObject> GifTemplate();

  Ref<SceneObject> gifTemplate_;
  std::string gifTemplateText_;
};

// Stands where nobody was chosen.
class EmptyCharacterResource : public CharacterResource {
 public:
  static Ref<CharacterResource> Default() { return new EmptyCharacterResource; }
  Routine<Ref<SceneObject>> Load() override { return {}; }
};
