/*
 * Works out who fills the roles of player, girlfriend and opponent, and where their data come
 * from. PlayerStorage holds the ids in use; Resolve turns an id into a resource, from the role's
 * collection or from GIF data, and keeps the result for that role. Because it compares ids on each
 * call, a newly stored choice is noticed without a reset. Adopt swaps in a cloud catalogue and
 * drops the kept results, while the custom list adds GIF characters for the same lookups.
 */
#include "game/catalogue/characters/SelectedCharacterResource.h"

#include <algorithm>

#include "engine/assets/Resources.h"
#include "engine/core/Random.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/characters/OwnCharacters.h"
#include "game/catalogue/characters/Skills.h"
#include "game/catalogue/packs/CustomObjectCacheManager.h"
#include "game/online/AssetServiceClient.h"
#include "game/online/FileDownloaderServiceClient.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"

REGISTER(SelectedCharacterResource);

// ---- A chosen character ----

Routine<Ref<SceneObject>> SelectedCharacter::LoadRoutine() const {
  // Without a resource the caller still gets a Routine, only an empty one, so PreloadAll can await
  // it without asking first.
  return resource ? resource->Load() : Routine<Ref<SceneObject>>();
}
std::vector<Ref<BaseSkill>> SelectedCharacter::GetSkills() const {
  return resource ? resource->Skills() : std::vector<Ref<BaseSkill>>{};
}
// The first coin skill found decides; several don't add up. Without one the factor is 1, so it can
// be multiplied in as it is.
int SelectedCharacter::GetCoinMultiplier() const {
  for (const auto& skill : GetSkills())
    if (const auto* bonus = dynamic_cast<const IncreaseCoinSkill*>(skill.Get())) return bonus->xTimes;
  return 1;
}
bool SelectedCharacter::IsVoiceEnabled() const { return resource && resource->IsVoiceEnabled(); }

// ---- Who is chosen ----

void SelectedCharacterResource::OnInit() {
  // What is already set stays. The collections come from paths of their own here, not out of
  // resourceManager; Adopt is what takes them from a manager.
  if (!resourceManager) resourceManager = Resources::Load<ResourceManager>("characters/ResourceManager");
  const auto load = [](Ref<CharacterResourceCollection>& collection, const char* path) {
    if (!collection) collection = Resources::Load<CharacterResourceCollection>(path);
  };
  load(boyfriends, "characters/collections/boyfriends");
  load(girlfriends, "characters/collections/girlfriends");
  load(opponents, "characters/collections/opponents");
}

// Somebody made of GIFs goes before a singer of the game with the same name. Whom the player has removed in the
// workshop leaves a record, though: then that singer is back, if the player has unlocked them.
const SelectedCharacter& SelectedCharacterResource::Resolve(
    SelectedCharacter& known, const Ref<CharacterResourceCollection>& collection, const char* prefix,
    const char* defaultId) {
  const std::string id = PlayerStorage::GetInUse(prefix, defaultId);
  // The same id is enough to reuse the result, so new data under an old id stay unseen until
  // ResetSelectedCharacter or another choice. An id that led to no resource isn't remembered and
  // is looked up again on the next call.
  if (known.resource && known.resource->id == id) return known;
  DebugLog::Log("SelectedCharacterResource :: in use: " + id);
  known.defaultId = defaultId;
  known.resource = collection ? collection->Find(id) : nullptr;
  const auto isIt = [&id](const Ref<CharacterResource>& one) { return one && one->id == id; };
  const bool isListed = OwnCharacters::IsListed(id) || std::ranges::any_of(customCharacters, isIt);
  // The catalogue's singer is final only if no GIF character is listed under this id and the
  // player has unlocked them. Otherwise GIF data are tried below; if there are none, the
  // catalogue's entry stays even when locked, or the resource stays null.
  if (known.resource && !isListed && SaveStore::IsCharacterUnlocked(prefix, id)) return known;
  if (CharacterGifData gif = GetCharacterGifData(id); !gif.id.empty())
    known.resource = CharacterResource::FromGifData(std::move(gif));
  return known;
}

// Not const, since asking may look the choice up anew and overwrite the member that the returned
// reference points to.
const SelectedCharacter& SelectedCharacterResource::Boyfriend() {
  return Resolve(boyfriend_, boyfriends, "", PlayerStorage::DEFAULT_BF);
}
const SelectedCharacter& SelectedCharacterResource::Girlfriend() {
  return Resolve(girlfriend_, girlfriends, "GF-", PlayerStorage::DEFAULT_GF);
}
const SelectedCharacter& SelectedCharacterResource::Opponent() {
  return Resolve(opponent_, opponents, "OP-", PlayerStorage::DEFAULT_OP);
}

// Drops the preloaded templates along with the choices, as PreloadAll fills them from these. The
// skins in that cache stay.
void SelectedCharacterResource::ResetSelectedCharacter() {
  boyfriend_ = girlfriend_ = opponent_ = {};
  auto* cache = CustomObjectCacheManager::Instance();
  cache->boyfriend = cache->girlfriend = cache->opponent = nullptr;
}

// Asks in a fixed order, so an id in use for two roles gets the lower number: the same one as
// player and opponent gives 0, not 2.
int SelectedCharacterResource::GetSelectedCharacterType(const std::string& id) {
  const auto isIt = [&id](const SelectedCharacter& chosen) {
    return chosen.resource && chosen.resource->id == id;
  };
  return isIt(Boyfriend()) ? 0 : isIt(Girlfriend()) ? 1 : isIt(Opponent()) ? 2 : -1;
}

// The cloud's list goes before what LoadById finds. Nobody found means data with an empty id,
// which is what Resolve tests for.
CharacterGifData SelectedCharacterResource::GetCharacterGifData(const std::string& id) const {
  if (id.empty()) return {};
  for (const auto& resource : customCharacters)
    if (resource && resource->id == id) return resource->gifCharacterData;
  return CharacterGifData::LoadById(id).value_or(CharacterGifData());
}

Ref<CharacterResourceCollection> SelectedCharacterResource::GetCollection(const std::string& name) const {
  for (const auto& collection : {boyfriends, girlfriends, opponents})
    if (collection && collection->name == name) return collection;
  return nullptr;
}

// ---- Another one, for developers ----

bool SelectedCharacterResource::Select(const Ref<CharacterResourceCollection>& collection, const char* prefix,
                                       int index) {
  const int count = collection ? int(collection->characterResources.size()) : 0;
  // A single character leaves nothing to choose. Leaving here also keeps the remainder below from
  // dividing by zero.
  if (count <= 1) return false;
  if (index < 0) index = Random::Int(1, count);  // never the first one, the default
  // Larger numbers wrap around: with 5 characters, index 7 takes entry 7 % 5 = 2. Storing the id
  // is enough, because Resolve sees the difference on its next call.
  PlayerStorage::SetInUse(prefix, collection->characterResources[index % count]->id);
  return true;
}
bool SelectedCharacterResource::RandomBoyfriendSelect(int index) { return Select(boyfriends, "", index); }
bool SelectedCharacterResource::RandomGirlfriendSelect(int index) {
  return Select(girlfriends, "GF-", index);
}
bool SelectedCharacterResource::RandomOPSelect(int index) { return Select(opponents, "OP-", index); }

// ---- At home ----

void SelectedCharacterResource::Adopt(Ref<ResourceManager> manager) {
  if (!manager) return;
  resourceManager = manager;
  if (manager->boyfriends) boyfriends = manager->boyfriends;
  if (manager->girlfriends) girlfriends = manager->girlfriends;
  if (manager->opponents) opponents = manager->opponents;
  ResetSelectedCharacter();  // the one in use may come from elsewhere now
}

Routine<> SelectedCharacterResource::LoadResourceManagerCor() {
  DebugLog::Log("SelectedCharacterResource :: LoadResourceManagerCor");
  Adopt(co_await ResourceManager::LoadCloudManager());
}

Routine<> SelectedCharacterResource::DownloadResourceManagerCor() {
  DebugLog::Log("SelectedCharacterResource :: DownloadResourceManagerCor");
  Adopt(co_await ResourceManager::DownloadCloudManager());
}

Routine<> SelectedCharacterResource::DownloadCustomCharacterCor() {
  const std::string& url = GameConfig::CUSTOM_CHARACTER_CLOUD_URL;
  if (url.empty()) co_return;
  // The list is wanted as text, hence isLoadData: AddCustomCharacters parses the returned data,
  // not the file.
  const AssetDownload list{.url = url,
                           .path = FileDownloaderServiceClient::GetLocalPath(url),
                           .cachedHours = float(GameConfig::NUM_HOUR_EXPIRE_SONGDATA),
                           .isLoadData = true,
                           .check = &AssetServiceClient::CheckRecord};
  const AssetDownloadResult result = co_await AssetServiceClient::Download(list);
  AddCustomCharacters(result.data);
}

void SelectedCharacterResource::AddCustomCharacters(const std::string& list) {
  for (const auto& [key, entry] : Json::Parse(list)["data"].Members()) {
    // "Data" is a text that itself holds JSON, so it is parsed a second time. An "ID" beside it
    // overrides the one inside.
    CharacterGifData data = CharacterGifData::FromJson(entry["Data"].AsText());
    if (entry.Has("ID")) data.id = entry["ID"].AsText();
    // An entry without a usable id is skipped by itself; the rest of the list still gets in.
    if (!Files::IsPlainName(data.id)) {
      DebugLog::LogWarning("custom character \"" + key + "\" has no id that can be used");
      continue;
    }
    const auto resource = CharacterResource::FromGifData(std::move(data), entry["GF Only"].AsText() == "1");
    // Two lines in one name: "Neon" by "Pixel" becomes "Neon", a line break, then "by Pixel".
    resource->Name = entry["Name"].AsText() + "\nby " + entry["Creator"].AsText();
    customCharacters.push_back(resource);
  }
}

// Covers the files of the catalogue's characters and the downloaded catalogue itself. The GIF
// characters in customCharacters are not touched.
void SelectedCharacterResource::DeleteAllDownloadedAssetFiles() {
  for (const auto& collection : {boyfriends, girlfriends, opponents}) {
    if (!collection) continue;
    for (const auto& resource : collection->characterResources)
      if (resource) resource->DeleteDownloadedAsset();
  }
  ResourceManager::DeleteDownloadedBundle();
}
