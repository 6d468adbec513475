#pragma once
// The character catalogue: who can be the player's character, the girlfriend and the opponent.

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "game/catalogue/characters/CharacterResource.h"

// `prefix` is that of the role in stored keys: "", "GF-" or "OP-".
class CharacterResourceCollection : public Asset {
 public:
  std::vector<Ref<CharacterResource>> characterResources;

  Ref<CharacterResource> Find(const std::string& id) const;
  // Those that an ad may still unlock.
  std::vector<Ref<CharacterResource>> GetAdUnlockableLocked(const std::string& prefix) const;
  bool HasAdUnlockableLocked(const std::string& prefix) const {
    return !GetAdUnlockableLocked(prefix).empty();
  }

  FIELDS(characterResources)
};

class ResourceManager : public Asset {
 public:
  std::vector<Ref<CharacterResource>> allCharacters;
  Ref<CharacterResourceCollection> boyfriends;
  Ref<CharacterResourceCollection> girlfriends;
  Ref<CharacterResourceCollection> opponents;
  std::string assetUrl;

  // Everybody once, the player's characters first.
  std::vector<Ref<CharacterResource>> SelectedCharacters() const;

  // The newer catalogue from the cloud; none when there is none.
  static Routine<Ref<ResourceManager>> LoadCloudManager();  // only what is on the disk
  static Routine<Ref<ResourceManager>> DownloadCloudManager();
  static void DeleteDownloadedBundle();

  FIELDS(allCharacters, boyfriends, girlfriends, opponents, assetUrl)
};
