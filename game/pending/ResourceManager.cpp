/*
 * Lookups come back null or empty, and both cloud routines complete with an empty reference.
 */
#include "game/presentation/ResourceManager.h"

// Null for any id; callers must check it.
Ref<CharacterResource> CharacterResourceCollection::Find(const std::string&) const { return nullptr; }
std::vector<Ref<CharacterResource>> CharacterResourceCollection::GetAdUnlockableLocked(
    const std::string&) const {
  return {};
}
std::vector<Ref<CharacterResource>> ResourceManager::SelectedCharacters() const { return {}; }
Routine<Ref<ResourceManager>> ResourceManager::LoadCloudManager() { co_return Ref<ResourceManager>{}; }
// Completion alone does not mean that a manager was obtained; test the reference.
Routine<Ref<ResourceManager>> ResourceManager::DownloadCloudManager() { co_return Ref<ResourceManager>{}; }
void ResourceManager::DeleteDownloadedBundle() {}
