/*
 * Finds the skin in use for each kind and keeps that kind's catalogue. A catalogue starts as the
 * built-in one and is replaced when LoadCollection gets a filled one, from the disk or the web.
 * LoadInUse tries the cheap places first and goes to the web only for a skin that none of them
 * has.
 */
#include "game/catalogue/skins/SelectedSkins.h"

#include "engine/assets/Resources.h"
#include "engine/core/Time.h"
#include "engine/storage/Files.h"
#include "game/basis/DebugLog.h"
#include "game/catalogue/packs/CustomObjectCacheManager.h"
#include "game/catalogue/packs/ObjectSource.h"
#include "game/online/FileDownloaderServiceClient.h"

REGISTER(SelectedSkin);

Ref<CustomObjectCollection> SelectedSkin::Collection() {
  // Loaded on first use, and tried again at the next call if nothing was found, so callers must
  // expect none.
  if (!collection_) collection_ = Resources::Load<CustomObjectCollection>(Kind().catalogue);
  return collection_;
}

Routine<Ref<SceneObject>> SelectedSkin::LoadInUse() {
  if (!Kind().HasCustom()) co_return Ref<SceneObject>{};
  const std::string id = Kind().InUseId();
  DebugLog::Log("Use " + std::string(Kind().prefix) + ": " + id);
  co_await LoadCollection(false);  // it may be from there
  Ref<CustomObjectResource> skin = Collection() ? Collection()->Find(id) : nullptr;
  if (!skin) {  // none that is listed: its own entry, or right away its template
    // For notes, whose folder is "notes/", the id "x" is looked up as "notes/x".
    const Ref<Referable> builtIn = Resources::Library().LoadAny(Kind().items + id);
    skin = LoadedAs<CustomObjectResource>(builtIn);
    if (builtIn && !skin) co_return Ref<SceneObject>(LoadedAs<SceneObject>(builtIn));
  }
  if (!skin) {  // the list that it was in may have a new address; one that comes late is there for the next song
    const auto loading = StartRoutine(LoadCollection(true));
    // The patience is never refilled: if one song waits 2 of the 3 seconds, the next has 1 left.
    // It runs in real time, whatever the speed of the game.
    for (; loading.IsRunning() && patience_ > 0; patience_ -= Time::realDelta) co_await NextFrame();
    if (Collection()) skin = Collection()->Find(id);
  }
  if (!skin) co_return Ref<SceneObject>{};
  co_return co_await skin->Load();
}

Ref<CustomObjectResource> SelectedNoteResource::GetCustomNote() {
  const std::string id = Kind().InUseId();
  DebugLog::Log("Use note: " + id);
  if (!Collection() || Collection()->collection.empty()) return nullptr;
  const Ref<CustomObjectResource> skin = Collection()->Find(id);
  // An id that is not listed falls back to the first entry, which exists because an empty
  // catalogue has returned above.
  return skin ? skin : Collection()->collection.front();
}

// An address in the configuration wins over the one that the catalogue carries.
std::string SelectedSkin::CloudUrl() {
  if (!Kind().cloudUrl->empty()) return *Kind().cloudUrl;
  return Collection() ? Collection()->cloudAssetUrl : "";
}

void SelectedSkin::ApplyDownloadedCollection(Ref<CustomObjectCollection> collection) {
  collection_ = collection;
  isFromCloud_ = true;
  *CustomObjectCacheManager::Instance()->Slot(Kind().prefix) = nullptr;  // the one in use may be a newer one
}

Routine<bool> SelectedSkin::DownloadCollectionCor() { return LoadCollection(true); }

Routine<bool> SelectedSkin::LoadCollection(bool mayDownload) {
  // Without downloading, an outdated file on the disk will do; with it, the file's age counts.
  UrlBundleObjectSource source(CloudUrl(), Kind().bundleAssetName, !mayDownload, mayDownload);
  // Once a cloud catalogue is in place, only an expired one is worth loading again, and only if
  // downloading is allowed.
  if (source.url.empty() || (isFromCloud_ && (source.IsCached() || !mayDownload))) co_return false;
  // Having no file yet is normal, so it ends here before Load would log it as an error.
  if (!mayDownload && !Files::Exists(FileDownloaderServiceClient::GetLocalPath(source.url))) co_return false;
  DebugLog::Log("START DOWNLOAD COLLECTION FROM SERVER: " + source.url);
  const Ref<Referable> loaded = co_await source.Load();
  auto* collection = LoadedAs<CustomObjectCollection>(loaded);
  // An empty catalogue counts as a failure, so the one in place stays.
  if (!collection || collection->collection.empty()) co_return false;
  ApplyDownloadedCollection(collection);
  co_return true;
}

void SelectedSkin::DeleteAllDownloadedAssetFiles() {
  if (Collection())
    for (const auto& skin : Collection()->collection)
      if (skin) skin->DeleteDownloadedAsset();
  if (!CloudUrl().empty()) FileDownloaderServiceClient::DeleteCachedFile(CloudUrl());
}

std::vector<SelectedSkin*> AllSelectedSkins() {
  // Written by hand: a keeper newly declared with SELECTED_SKIN has to be added here too.
  return {SelectedNoteResource::Instance(),
          SelectedHealthBarResource::Instance(),
          SelectedTouchEffectResource::Instance(),
          SelectedComboTextResource::Instance(),
          SelectedComboTextEachTurnResource::Instance(),
          SelectedCountDownStartGameResource::Instance()};
}
