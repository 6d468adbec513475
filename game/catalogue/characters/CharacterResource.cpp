#include "game/catalogue/characters/CharacterResource.h"

#include <algorithm>

#include "engine/assets/Resources.h"
#include "engine/core/Numbers.h"
#include "engine/core/Unicode.h"
#include "engine/storage/Preferences.h"
#include "game/basis/DebugLog.h"
#include "game/catalogue/characters/Skills.h"
#include "game/catalogue/packs/ObjectSource.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/online/FileDownloaderServiceClient.h"
#include "game/save/SaveStore.h"

REGISTER(CharacterResource);

// "default-bf" as "Default-bf".
static std::string Capitalized(const std::string& id) {
  return id.empty() ? "" : ToUpper(id.substr(0, 1)) + id.substr(1);
}

std::string CharacterResource::GetDisplayName() const { return Name.empty() ? Capitalized(id) : Name; }

bool CharacterResource::IsAvaiable() const {
  return avaiableInEventId.empty() ||
         (LevelController::ins && LevelController::ins->eventService.FindActiveEvent(avaiableInEventId));
}

std::vector<Ref<BaseSkill>> CharacterResource::Skills() const {
  return GameConfig::ENABLE_CHARACTER_SKILL < 1 ? std::vector<Ref<BaseSkill>>{} : skills;
}

bool CharacterResource::IsVoiceEnabled() const { return Preferences::GetInt("CharacterVoice" + id, 1) > 0; }
void CharacterResource::SetVoiceEnabled(bool enabled) const {
  Preferences::SetInt("CharacterVoice" + id, enabled ? 1 : 0);
}

// ---- Its template ----

static UrlBundleObjectSource InCloud(const CharacterResource& resource) {
  return {resource.cloudAssetUrl, resource.id, false, true, GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA};
}

bool CharacterResource::IsDownloaded() const {
  if (IsGifCharacter()) return gifCharacterData.IsDownloaded();
  if (!cloudAssetUrl.empty()) return InCloud(*this).IsCached();
  return SaveStore::isDebugMode || Resources::Exists(prefabFolder + "/" + id);
}

Routine<Ref<SceneObject>> CharacterResource::Load() {
  DebugLog::Log("is gif character : " + ToText(IsGifCharacter()) + " id: " + gifCharacterData.id);
  ObjectLoadChain chain;
  if (!cloudAssetUrl.empty()) {
    chain.AddSource<UrlBundleObjectSource>(InCloud(*this));
  } else {
    if (SaveStore::isDebugMode)
      chain.AddSource<StreamingAssetsObjectSource>(
          StreamingAssetsObjectSource::FromAssetPath(assetBundleFilePath, id));
    chain.AddSource<ResourcesObjectSource>(prefabFolder + "/" + id);
  }
  auto loading = chain.LoadRoutine();
  const Ref<Referable> loaded = co_await std::move(loading);
  co_return Ref<SceneObject>(LoadedAs<SceneObject>(loaded));
}

void CharacterResource::DeleteDownloadedAsset() const {
  if (IsGifCharacter()) {
    gifCharacterData.DeleteCachedGifs();
  } else if (!cloudAssetUrl.empty()) {
    FileDownloaderServiceClient::DeleteCachedFile(cloudAssetUrl);
  }
}

Ref<CharacterResource> CharacterResource::FromGifData(CharacterGifData data, bool isGirlfriendOnly) {
  if (isGirlfriendOnly)
    std::erase_if(data.animations, [](const GifAnimation& animation) {
      const std::string name = ToLower(animation.name);
      return name.find("sing") != name.npos || name.find("miss") != name.npos;
    });
  auto* resource = new CharacterResource;
  resource->id = data.id;
  resource->Name = Capitalized(data.id);
  resource->gifCharacterData = std::move(data);
  return resource;
}
