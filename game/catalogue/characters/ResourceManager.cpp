/*
 * Looks characters up in their collections and gets a newer manager from the cloud.
 * LoadCloudManager and DownloadCloudManager share LoadFromCloud and differ in its flag; without a
 * cloud address neither starts anything.
 */
#include "game/catalogue/characters/ResourceManager.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/storage/Files.h"
#include "game/basis/DebugLog.h"
#include "game/catalogue/packs/ObjectSource.h"
#include "game/online/AssetBundleCenter.h"
#include "game/online/FileDownloaderServiceClient.h"
#include "game/save/SaveStore.h"

REGISTER_FOR_PACKS(CharacterResourceCollection);
REGISTER_FOR_PACKS(ResourceManager);

using Characters = std::vector<Ref<CharacterResource>>;

Ref<CharacterResource> CharacterResourceCollection::Find(const std::string& id) const {
  // Empty entries are skipped, and the first of several with the same id wins.
  for (const auto& resource : characterResources)
    if (resource && resource->id == id) return resource;
  return nullptr;
}

Characters CharacterResourceCollection::GetAdUnlockableLocked(const std::string& prefix) const {
  Characters locked;
  // Left out are empty entries, those not open to ads, ids with "default-" anywhere in them, and
  // characters already unlocked under this prefix.
  for (const auto& resource : characterResources)
    if (resource && resource->canUnlockByAds && resource->id.find("default-") == resource->id.npos &&
        !SaveStore::IsCharacterUnlocked(prefix, resource->id))
      locked.push_back(resource);
  return locked;
}

Characters ResourceManager::SelectedCharacters() const {
  Characters all;
  // The order decides between duplicates: an id found among both boyfriends and opponents keeps
  // the boyfriends' entry.
  for (const auto& collection : {boyfriends, girlfriends, opponents}) {
    if (!collection) continue;
    for (const auto& resource : collection->characterResources) {
      const auto isSame = [&](const auto& known) { return known->id == resource->id; };
      // The empty check must come first, because isSame reads the entry's id. Nothing empty gets
      // into `all`, so `known` needs no check.
      if (resource && std::ranges::none_of(all, isSame)) all.push_back(resource);
    }
  }
  return all;
}

// ---- The newer one from the cloud ----

static Routine<Ref<ResourceManager>> LoadFromCloud(bool download) {
  UrlBundleObjectSource source(GameConfig::CHARACTER_CLOUD_URL, "resourceManager", !download, download);
  const Ref<Referable> loaded = co_await source.Load();
  co_return Ref<ResourceManager>(LoadedAs<ResourceManager>(loaded));
}

Routine<Ref<ResourceManager>> ResourceManager::LoadCloudManager() {
  // Needs the request switch as well as an address, otherwise the routine is an empty one.
  // DownloadCloudManager doesn't look at that switch.
  const bool isAsked = !GameConfig::CHARACTER_CLOUD_URL.empty() && GameConfig::IS_CALL_API_REQUEST >= 1;
  return isAsked ? LoadFromCloud(false) : Routine<Ref<ResourceManager>>();
}

Routine<Ref<ResourceManager>> ResourceManager::DownloadCloudManager() {
  if (GameConfig::CHARACTER_CLOUD_URL.empty()) return {};
  DebugLog::Log("DOWNLOAD CHARACTER: " + GameConfig::CHARACTER_CLOUD_URL);
  return LoadFromCloud(true);
}

void ResourceManager::DeleteDownloadedBundle() {
  if (!GameConfig::CHARACTER_CLOUD_URL.empty())
    FileDownloaderServiceClient::DeleteCachedFile(GameConfig::CHARACTER_CLOUD_URL);
}
