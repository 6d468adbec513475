/*
 * Lists the skins that a keeper holds and shows the one looked at as a live copy, or as a picture
 * when it is locked or won't load. Enable() lets the base class show what is there already, then
 * AddNewSkins() waits for the keeper's download and rebuilds the list if that succeeds. The skin
 * in use is then previewed if it was missing before and the player hasn't moved on.
 */
#include "game/wardrobe/lists/BaseObjectListController.h"

#include "game/foundation/widgets/ShowAnimation.h"

REGISTER(HealthBarListController);
REGISTER(TouchEffectListController);
REGISTER(ComboTextListController);
REGISTER(ComboTextEachTurnListController);
REGISTER(CountDownStartGameListController);

void BaseObjectListController::Enable() {
  CharacterSelect::Enable();
  StartRoutine(AddNewSkins());
}

// The one in use may be among them. Whoever looks around by then stays where they are.
Routine<> BaseObjectListController::AddNewSkins() {
  const SelectEntryPtr seen = Current();
  const bool wasListed = Find(InUseId()) != nullptr;
  auto downloading = Keeper().DownloadCollectionCor();
  if (!co_await std::move(downloading)) co_return;
  RebuildList();
  const SelectEntryPtr inUse = Find(InUseId());
  // RebuildList() makes new entries but leaves Current() alone, so a different pointer here means
  // that another entry was previewed during the download.
  const bool isLookingAround = Current() != seen || scroller->ScrollPosition() >= 1;
  if (!inUse || wasListed || isLookingAround) co_return;
  Preview(inUse);
  ScrollToPreviewed();
}

std::vector<SelectEntry> BaseObjectListController::ListEntries() {
  std::vector<SelectEntry> entries;
  const Ref<CustomObjectCollection> skins = Keeper().Collection();
  if (!skins) return entries;
  for (const Ref<CustomObjectResource>& skin : skins->collection)
    if (skin) entries.push_back(SelectEntry::Of(skin));
  return entries;
}

Routine<Ref<SceneObject>> BaseObjectListController::ShowPreviewRoutine(SelectEntryPtr entry) {
  Ref<SceneObject> loaded;
  if (IsUnlocked(entry->id) || !isShowAvatarWhenLocked) {
    loaded = co_await entry->resource->Load();
  }
  if (!loaded) {
    panel->ShowAvatar(entry->sprite);
    co_return Ref<SceneObject>{};
  }
  SceneObject* shown = PlacePreview(loaded);
  if (auto* comingIn = shown->Get<ShowAnimationTranform>()) DestroyNow(comingIn);
  co_return Ref<SceneObject>(shown);
}

// Once more from the beginning.
void BaseObjectListController::OnPreviewTapped() {
  if (Current()) Preview(Current());
}
