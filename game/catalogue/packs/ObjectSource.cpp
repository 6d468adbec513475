/*
 * Loads one object from the game's resources, a shipped bundle or a bundle from the web, and
 * answers with none instead of throwing when a place lacks it. That lets LoadFirst walk a chain in
 * the order in which the sources were added and stop at the first hit. Both kinds of bundle end in
 * LoadFrom, while objects from the web are also remembered in AssetBundleCenter's keptObjects.
 */
#include "game/catalogue/packs/ObjectSource.h"

#include "engine/assets/Resources.h"
#include "engine/storage/Bundle.h"
#include "game/basis/DebugLog.h"
#include "game/online/AssetBundleCenter.h"
#include "game/online/FileDownloaderServiceClient.h"

// The first asset with that name somewhere in its own, in any case. Its pictures are decoded by then.
static Routine<Ref<Referable>> LoadFrom(Ref<Bundle> bundle, std::string assetName) {
  // A missing bundle gives an empty name too, so it leaves by the same way as an asset that isn't
  // found.
  const std::string name = bundle ? bundle->FindAsset(assetName) : "";
  if (name.empty()) co_return Ref<Referable>{};
  const auto load = bundle->LoadInBackground(name);
  while (!load->done) co_await NextFrame();
  co_return load->result;
}

Routine<Ref<Referable>> ResourcesObjectSource::Load() {
  DebugLog::Log("START LOAD OBJECT FROM RESOUCE: " + resourcePath);
  const Ref<Referable> found = Resources::Library().LoadAny(resourcePath);
  if (!found) Log::Error("Couldn't not load object from " + resourcePath);
  co_return found;
}

StreamingAssetsObjectSource StreamingAssetsObjectSource::FromAssetPath(const std::string& path,
                                                                       std::string assetName) {
  return {path.empty() ? "" : "jar:file://!/assets/" + path, std::move(assetName)};
}

Routine<Ref<Referable>> StreamingAssetsObjectSource::Load() {
  if (bundleUrl.empty() || assetName.empty()) co_return Ref<Referable>{};
  DebugLog::Log("START LOAD OBJECT FROM STREAMING ASSET: " + bundleUrl);
  co_return co_await LoadFrom(AssetBundleCenter::Instance()->LoadLocalAssetBundle(bundleUrl, true),
                              assetName);
}

Routine<Ref<Referable>> DeliveryPackObjectSource::Load() {
  DebugLog::Log("START LOAD BUNDLE FROM GG DELIVERY: " + assetName + ", " + packName);
  co_return Ref<Referable>{};
}

bool UrlBundleObjectSource::IsCached() const {
  return FileDownloaderServiceClient::IsCached(url, float(numCachedHours));
}

Routine<Ref<Referable>> UrlBundleObjectSource::Load() {
  DebugLog::Log("START LOAD BUNDLE FROM URL: " + url + ", " + assetName);
  if (url.empty() || assetName.empty()) co_return Ref<Referable>{};
  AssetBundleCenter& center = *AssetBundleCenter::Instance();
  // The asset name is part of the key, since one bundle file can hold several objects.
  const std::pair place(FileDownloaderServiceClient::GetLocalPath(url), assetName);
  Ref<Referable> found = center.keptObjects[place];
  // A kept object is good enough while its file is within its hours, or if age doesn't matter.
  // Otherwise the file is asked for again.
  if (found && (ignoreCacheExpired || IsCached())) co_return found;
  auto loading = needDownloadBeforeLoad
                     ? FileDownloaderServiceClient::DownloadAssetBundle(url, float(numCachedHours), assetName)
                     : FileDownloaderServiceClient::LoadCachedAssetBundle(url, ignoreCacheExpired,
                                                                          float(numCachedHours));
  const Ref<Bundle> bundle = co_await std::move(loading);
  // Read anew, as the entry may have changed while this routine was waiting.
  found = center.keptObjects[place];  // still there, if no newer file has come
  if (!found) {
    found = co_await LoadFrom(bundle, assetName);
  }
  if (!found)
    DebugLog::LogError("Couldn't load pack " + assetName + " : " + url + " from " +
                       (needDownloadBeforeLoad ? "server" : "cache"));
  if (bundle) bundle->Unload(false);  // what was loaded stays
  if (found) center.keptObjects[place] = found;
  co_return found;
}

static Routine<Ref<Referable>> LoadFirst(std::vector<std::shared_ptr<ObjectSource>> sources) {
  Ref<Referable> found;
  for (const auto& source : sources) {
    found = co_await source->Load();
    if (found) break;
  }
  co_return found;
}

// Not a coroutine itself: the list of sources is copied during this call, and the copy keeps them
// alive after the chain is gone.
Routine<Ref<Referable>> ObjectLoadChain::LoadRoutine() const { return LoadFirst(sources_); }
