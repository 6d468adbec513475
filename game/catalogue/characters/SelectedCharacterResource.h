#pragma once
// Which characters the player has chosen: their own, the girlfriend, the opponent.

#include <string>
#include <vector>

#include "game/basis/Singleton.h"
#include "game/catalogue/characters/CharacterGifData.h"
#include "game/catalogue/characters/CharacterResource.h"
#include "game/catalogue/characters/ResourceManager.h"

struct SelectedCharacter {
  Ref<CharacterResource> resource;  // none: the one that the song's stage brings along
  std::string defaultId;

  Routine<Ref<SceneObject>> LoadRoutine() const;  // the template; none for none
  int GetCoinMultiplier() const;
  std::vector<Ref<BaseSkill>> GetSkills() const;
  bool IsVoiceEnabled() const;

  FIELDS(resource, defaultId)
};

class SelectedCharacterResource : public Singleton<SelectedCharacterResource> {
 public:
  Ref<ResourceManager> resourceManager;
  Ref<CharacterResourceCollection> boyfriends;
  Ref<CharacterResourceCollection> girlfriends;
  Ref<CharacterResourceCollection> opponents;
  std::vector<Ref<CharacterResource>> customCharacters;  // from the cloud's list of GIF characters

  const SelectedCharacter& Boyfriend();
  const SelectedCharacter& Girlfriend();
  const SelectedCharacter& Opponent();
  void ResetSelectedCharacter();  // after another choice
  int GetSelectedCharacterType(
      const std::string& id);  // 0 the player's, 1 girlfriend, 2 opponent, -1 none of them
  CharacterGifData GetCharacterGifData(const std::string& id) const;
  Ref<CharacterResourceCollection> GetCollection(const std::string& name) const;
  bool RandomBoyfriendSelect(int index);
  bool RandomGirlfriendSelect(int index);
  bool RandomOPSelect(int index);

  // ---- At home ----
  Routine<> LoadResourceManagerCor();
  Routine<> DownloadResourceManagerCor();
  Routine<> DownloadCustomCharacterCor();
  void DeleteAllDownloadedAssetFiles();

 protected:
  void OnInit() override;

 private:
  const SelectedCharacter& Resolve(SelectedCharacter& known,
                                   const Ref<CharacterResourceCollection>& collection, const char* prefix,
                                   const char* defaultId);
  static bool Select(const Ref<CharacterResourceCollection>& collection, const char* prefix, int index);
  void Adopt(Ref<ResourceManager> manager);
  void AddCustomCharacters(const std::string& list);

  SelectedCharacter boyfriend_, girlfriend_, opponent_;
};
