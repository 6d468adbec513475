#include "game/catalogue/skins/SelectedSkins.h"

#include "engine/assets/Resources.h"
#include "game/basis/DebugLog.h"
#include "game/catalogue/packs/ObjectSource.h"
#include "game/online/FileDownloaderServiceClient.h"

REGISTER(SelectedSkin);

Ref<CustomObjectCollection> SelectedSkin::Collection() {
  if (!collection_) collection_ = Resources::Load<CustomObjectCollection>(Kind().catalogue);
  return collection_;
}

Routine<Ref<SceneObject>> SelectedSkin::LoadInUse() {
  if (!Kind().HasCustom()) co_return Ref<SceneObject>{};
  const std::string id = Kind().InUseId();
  DebugLog::Log("Use " + std::string(Kind().prefix) + ": " + id);
  Ref<CustomObjectResource> skin = Collection() ? Collection()->Find(id) : nullptr;
  if (!skin) {  // none that is listed: its own entry, or right away its template
    const Ref<Referable> builtIn = Resources::Library().LoadAny(Kind().items + id);
    skin = LoadedAs<CustomObjectResource>(builtIn);
    if (!skin) co_return Ref<SceneObject>(LoadedAs<SceneObject>(builtIn));
  }
  auto loading = skin->Load();
  co_return co_await std::move(loading);
}

Ref<CustomObjectResource> SelectedNoteResource::GetCustomNote() {
  const std::string id = Kind().InUseId();
  DebugLog::Log("Use note: " + id);
  if (!Collection() || Collection()->collection.empty()) return nullptr;
  const Ref<CustomObjectResource> skin = Collection()->Find(id);
  return skin ? skin : Collection()->collection.front();
}

std::string SelectedSkin::CloudUrl() {
  if (!Kind().cloudUrl->empty()) return *Kind().cloudUrl;
  return Collection() ? Collection()->cloudAssetUrl : "";
}

Routine<> SelectedSkin::DownloadCollectionCor() {
  UrlBundleObjectSource source(CloudUrl(), Kind().bundleAssetName);
  if (source.url.empty() || source.IsCached()) co_return;
  DebugLog::Log("START DOWNLOAD COLLECTION FROM SERVER: " + source.url);
  auto loading = source.Load();
  const Ref<Referable> loaded = co_await std::move(loading);
  auto* collection = LoadedAs<CustomObjectCollection>(loaded);
  if (collection && !collection->collection.empty()) ApplyDownloadedCollection(collection);
}

void SelectedSkin::DeleteAllDownloadedAssetFiles() {
  if (Collection())
    for (const auto& skin : Collection()->collection)
      if (skin) skin->DeleteDownloadedAsset();
  if (!CloudUrl().empty()) FileDownloaderServiceClient::DeleteCachedFile(CloudUrl());
}
