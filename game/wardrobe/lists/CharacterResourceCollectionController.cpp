/*
 * Lists the characters of one collection with their prices and brings the chosen one onto the
 * preview, singing pose, voice button and all. ListEntries() filters and prices the collection,
 * ShowPreviewRoutine() loads a character or falls back to its picture, and SetupPreview() then
 * puts the loaded one in its place. What selectId says about the part decides how Stand() turns
 * and layers the singer.
 */
#include "game/wardrobe/lists/CharacterResourceCollectionController.h"

#include "engine/core/Log.h"
#include "engine/core/Tween.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/save/SaveStore.h"
#include "game/singers/Character.h"
#include "game/singers/CharacterDataUnitTest.h"
#include "game/singers/CharacterGif.h"

REGISTER(CharacterResourceCollectionController);

// One that ads can't unlock is listed while it is available, and stays listed afterwards for a
// player who has unlocked it.
bool CharacterResourceCollectionController::IsListed(const CharacterResource& resource) const {
  return resource.canUnlockByAds || resource.IsAvaiable() || IsUnlocked(resource.id);
}

std::vector<SelectEntry> CharacterResourceCollectionController::ListEntries() {
  // With "a/b/Girls" this gives "Girls". Without a slash, rfind() returns npos, and npos + 1 wraps
  // round to 0, so the whole text is the name.
  const std::string name = collectionResourcePath.substr(collectionResourcePath.rfind('/') + 1);
  const auto collection = SelectedCharacterResource::Instance()->GetCollection(name);
  std::vector<SelectEntry> entries;
  if (!collection) return entries;
  for (const Ref<CharacterResource>& resource : collection->characterResources)
    if (resource && IsListed(*resource)) entries.push_back(SelectEntry::Of(resource));
  SetPrices(entries);
  return entries;
}

// The price follows from the place in the filtered list, counted from 0. It must therefore run
// after the filter and over the whole list in order; an entry that appears or drops out shifts the
// place of those behind it.
void CharacterResourceCollectionController::SetPrices(std::vector<SelectEntry>& entries) {
  int place = 0;
  for (SelectEntry& entry : entries) entry.coin = CharacterPrice(place++, entry.canUnlockByAds);
}

// A link from elsewhere may ask for somebody.
void CharacterResourceCollectionController::ScrollToPreviewed() {
  // The request counts once: it is cleared even when nobody here has that id, so that a later
  // opening doesn't jump again.
  LevelController& level = *LevelController::ins;
  if (Find(level.screenId)) previewId = level.screenId;
  level.screenId = "";
  CharacterSelect::ScrollToPreviewed();
}

// ---- On the preview ----------------------------------------------------------------------------------

// What a locked one would have to be fetched for is seen as a picture.
bool CharacterResourceCollectionController::IsShownAlive(const SelectEntry& entry) const {
  if (IsUnlocked(entry.id)) return true;
  return GameConfig::ENABLE_DOWNLOAD_CHARACTER_BUTTON > 0 && entry.resource->IsDownloaded();
}

Routine<Ref<SceneObject>> CharacterResourceCollectionController::ShowPreviewRoutine(SelectEntryPtr entry) {
  panel->ShowSkills(*entry);
  Ref<SceneObject> loaded;
  if (IsShownAlive(*entry)) {
    loaded = co_await entry->resource->Load();
    if (!loaded) Log::Warning("LOAD CHARACTER FAILED: " + entry->id);
  }
  if (!loaded || !loaded->Get<Character>()) {
    panel->ShowAvatar(entry->sprite);
    co_return Ref<SceneObject>{};
  }
  const Ref<SceneObject> shown = PlacePreview(loaded);
  // The base SetupPreview() multiplies the scale, which leaves 0 at 0, so the size has to come
  // back from ResetScale() in Stand().
  shown->SetLocalScale(0);  // until it is whole
  co_await shown->Get<Character>()->LoadCharacterResource();
  const auto* gif = shown->Get<CharacterGif>();
  if (!gif || gif->HasPictures()) co_return shown;
  Log::Warning("LOAD CHARACTER FAILED: " + entry->id + " has no pictures");
  // PlacePreview() has already put this copy into previewInstance. Returning none makes
  // RefreshCellRoutine() overwrite that, so nothing keeps hold of the destroyed copy.
  DestroyLater(shown.Get());
  panel->ShowAvatar(entry->Picture());
  co_return Ref<SceneObject>{};
}

void CharacterResourceCollectionController::SetupPreview(SceneObject& object, const SelectEntry& entry) {
  CharacterSelect::SetupPreview(object, entry);
  // ShowPreviewRoutine() hands back an object only if it has a Character, so this needs no test.
  Character& singer = *object.Get<Character>();
  Stand(singer);
  if (SaveStore::isDebugMode) CharacterDataUnitTest::CheckCharacter(object);
  panel->gButtonVoice->SetActive(singer.HasVoiceData());
  if (singer.HasVoiceData()) panel->gButtonVoice->Get<CharacterVoiceButton>()->Show(entry.resource);
}

// In its place, looking at the others.
void CharacterResourceCollectionController::Stand(Character& singer) const {
  const bool isPlayer = selectId == CHARACTER_SELECT_ID_BF;
  const bool isRival = selectId == CHARACTER_SELECT_ID_OP;
  // The flag is set when the prefab belongs to the other side: one that isn't a boyfriend prefab
  // in the player's place, or one that is in the opponent's. For the girlfriend it is false either
  // way.
  singer.ResetScale((isPlayer && !singer.isBoyfriendPrefab) || (isRival && singer.isBoyfriendPrefab));
  singer.SetSortingOrder(selectId == CHARACTER_SELECT_ID_GF ? 10 : 20);
  if (singer.footTranform) singer.SetPosition(tCharacterShow->Position());
  Tweens::LocalJump(singer.Object(), singer.Object()->LocalPosition(), 1, 1, 0.5f);
}

SceneObject* CharacterResourceCollectionController::SetCharacter(const Ref<SceneObject>& original) {
  SceneObject* shown = Instantiate(original, tCharacterShow);
  if (auto* singer = shown->Get<Character>()) Stand(*singer);
  return shown;
}

std::string CharacterResourceCollectionController::GuideText(const SelectEntry& entry) const {
  return entry.canUnlockByAds ? "" : Translated("This character is received from event only!");
}

void CharacterResourceCollectionController::OnPreviewTapped() {
  if (previewInstance) previewInstance->Get<Character>()->RandomAction();
}
