/*
 * Lists characters made of GIFs, the player's own before those of others, and lets each be cast in
 * one of three parts. Every listing loads the player's characters afresh into own_, which this
 * controller must delete itself, while those of others stay with SelectedCharacterResource. Icons
 * arrive later through coroutines that may outlive the list they were started for, so they check
 * that the character still exists after waiting. The faces behind those icons are held in faces_
 * until the next listing or the end of the controller.
 */
#include "game/wardrobe/lists/CustomCharacterListController.h"

#include <algorithm>

#include "engine/assets/Resources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/catalogue/characters/OwnCharacters.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/save/SaveStore.h"
#include "game/singers/CharacterGif.h"

REGISTER(CustomCharacterListController);
REGISTER(CustomCharacterSelectCell);

namespace {

constexpr const char* kRoles[] = {CharacterSelect::CHARACTER_SELECT_ID_BF,
                                  CharacterSelect::CHARACTER_SELECT_ID_GF,
                                  CharacterSelect::CHARACTER_SELECT_ID_OP};

// Deletes the objects but leaves the vector as long as it was, so a caller may still ask whether
// it was empty.
void Free(const std::vector<Ref<CharacterResource>>& characters) {
  for (const Ref<CharacterResource>& character : characters) delete character.Get();
}

}  // namespace

// Loads the player's characters only to count them and deletes them straight away, so it needs no
// controller and leaves own_ alone.
bool CustomCharacterListController::IsEmpty() {
  const auto own = OwnCharacters::LoadCharacterList();
  Free(own);
  return own.empty() && SelectedCharacterResource::Instance()->customCharacters.empty();
}
void CustomCharacterListController::FreeOwn() {
  // own_ is emptied before its characters are deleted, so the member never holds dead ones.
  // Entries of the previous list lose their resource here, which is what LoadIcon checks for.
  Free(std::exchange(own_, {}));
  faces_.clear();
}

// The player may have made another one meanwhile.
void CustomCharacterListController::Enable() {
  // A list that was built before is read again here, and that replaces own_. The loop at the end
  // must therefore come last, as it walks own_ and looks each id up among the current entries.
  if (IsBuilt()) RebuildList();
  panel->ShowBesideName(*imgIconType->Object()->Parent(), true);
  CharacterResourceCollectionController::Enable();
  // Those of others may be many: they come once they are looked at.
  for (const Ref<CharacterResource>& singer : own_) StartRoutine(ShowFace(Find(singer->id)));
}
void CustomCharacterListController::Disable() {
  CharacterResourceCollectionController::Disable();
  panel->ShowBesideName(*imgIconType->Object()->Parent(), false);
}

std::vector<SelectEntry> CustomCharacterListController::ListEntries() {
  // The previous characters go first, since own_ is about to be overwritten and nothing else
  // deletes them.
  FreeOwn();
  own_ = OwnCharacters::LoadCharacterList();
  std::vector<SelectEntry> entries;
  for (const auto* characters : {&own_, &SelectedCharacterResource::Instance()->customCharacters})
    for (const Ref<CharacterResource>& resource : *characters) entries.push_back(SelectEntry::Of(resource));
  SetPrices(entries);
  return entries;
}

// Whoever was put to use where they were made needs no ad for that.
bool CustomCharacterListController::IsUnlocked(const std::string& id) const {
  return CharacterResourceCollectionController::IsUnlocked(id) || InUseId() == id;
}

// ---- Parts -------------------------------------------------------------------------------------------

void CustomCharacterListController::OnSwitchCharacterType() {
  // Goes round the parts, so with three sprites role_ runs 0, 1, 2 and 0 again. spritesIcon must
  // not be empty, nor longer than kRoles, because the same index is used for both.
  role_ = (role_ + 1) % spritesIcon.size();
  imgIconType->sprite = spritesIcon[role_];
  selectId = kRoles[role_];
  UpdateState();
  if (Current()) Preview(Current());
}

Routine<> CustomCharacterListController::UseCellRoutine(SelectEntryPtr entry) {
  // The checks come before the base routine, so a refused character is neither fetched nor put to
  // use. An empty id ends it silently, while a GF-only one in another part gets a message.
  const CharacterGifData& data = entry->resource->gifCharacterData;
  if (data.id.empty()) co_return;
  if (data.isGFOnly() && selectId != CHARACTER_SELECT_ID_GF) {
    ToastManager::Tell("This character is GF only");
    co_return;
  }
  co_await CharacterResourceCollectionController::UseCellRoutine(entry);
  SelectedCharacterResource::Instance()->ResetSelectedCharacter();
  // The player may have closed the list during the wait, and then there is nothing to update.
  if (IsActive()) UpdateState();
}

// One who only dances is paid for once.
void CustomCharacterListController::OnUnlocked(SelectEntryPtr entry) {
  // Such a character is marked as unlocked under all three parts, not just the one that is cast
  // now.
  if (entry->resource->gifCharacterData.isGFOnly())
    for (const char* role : kRoles) SaveStore::SetCharacterUnlocked(role, entry->id, 1);
  CharacterResourceCollectionController::OnUnlocked(entry);
}

// ---- Faces -------------------------------------------------------------------------------------------

Routine<Ref<SceneObject>> CustomCharacterListController::ShowPreviewRoutine(SelectEntryPtr entry) {
  const Ref<SceneObject> shown = co_await CharacterResourceCollectionController::ShowPreviewRoutine(entry);
  // A singer that could be shown already carries its icon, so a card without a picture takes it
  // from there. Without a singer the icon is loaded by itself and shown as the avatar instead.
  if (shown && !entry->Picture()) {
    const auto& singer = *shown->Get<CharacterGif>();
    entry->resource->iconSprite = singer.icon;
    faces_.push_back(singer.faces);  // the card stays, the singer goes
  } else if (!shown) {
    co_await LoadIcon(entry);
    panel->ShowAvatar(entry->Picture());
  }
  UpdateState();
  co_return shown;
}

Routine<> CustomCharacterListController::ShowFace(SelectEntryPtr entry) {
  // The cells were drawn before the icon came, so the visible ones have to be drawn again.
  co_await LoadIcon(entry);
  scroller->RefreshVisibleCells();
}

// Their own, or that of all who have none.
Routine<> CustomCharacterListController::LoadIcon(SelectEntryPtr entry) {
  if (!entry->resource || entry->Picture()) co_return;
  // A copy, so that clearing a URL leaves the character's own record as it was, and so that the
  // load doesn't depend on a character that may be deleted during the wait.
  CharacterGifData record = entry->resource->gifCharacterData;
  record.health_icon_die_url.clear();  // nobody sees that one here
  const std::shared_ptr<const GifFaces> faces = co_await GifFaces::Load(record);
  if (!entry->resource) co_return;  // the list is another one by now
  const Ref<Sprite> usual = Resources::Load<CharacterGif>("Prefabs/bf-gif-prefab")->icon;
  entry->resource->iconSprite = faces->calm ? faces->calm : usual;
  // Keeps the loaded faces alive for as long as the card may show their sprite.
  faces_.push_back(faces);
}

void CustomCharacterSelectCell::UpdateStatus() {
  CharacterSelectCell::UpdateStatus();
  if (!entry) return;
  // Below 0 means that the character has no part. Otherwise the number picks the sprite, so
  // typeSprites needs one for each part in the same order.
  const int role = SelectedCharacterResource::Instance()->GetSelectedCharacterType(entry->id);
  gInUse->SetActive(role >= 0);
  if (role >= 0) imageType->sprite = typeSprites[size_t(role)];
}
