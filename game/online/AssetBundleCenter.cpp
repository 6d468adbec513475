/*
 * Keeps a record for each open bundle file, found by its path, so that a second request gets the
 * bundle that is already there. Both ways of loading look for a record first and end in Register,
 * which settles who wins if two loads of one file overlap. Scene events, heard between Enable and
 * Disable, mark the records whose scene is up and close them when it goes. Close takes a single
 * file out at once, whatever its scene.
 */
#include "game/online/AssetBundleCenter.h"

#include <algorithm>

#include "engine/core/Unicode.h"
#include "engine/storage/Bundle.h"
#include "game/basis/DebugLog.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/text/TextTranslator.h"

REGISTER(AssetBundleCenter);

void AssetBundleCenter::Enable() {
  onLoaded_ = Scenes::OnLoaded().Add([this](const std::string& scene) { OnSceneLoaded(scene); });
  onUnloaded_ = Scenes::OnUnloaded().Add([this](const std::string& scene) { OnSceneUnloaded(scene); });
}
void AssetBundleCenter::Disable() {
  Scenes::OnLoaded().Remove(onLoaded_);
  Scenes::OnUnloaded().Remove(onUnloaded_);
}

// The pointer leads into the vector, so it holds only until a record is added or erased.
AssetBundleCenter::LoadedBundleRecord* AssetBundleCenter::Find(const std::string& path) {
  const auto isIt = [&path](const LoadedBundleRecord& record) {
    return record.AbsoluteLocalAssetPath == path;
  };
  const auto found = std::ranges::find_if(loadedBundles, isIt);
  return found == loadedBundles.end() ? nullptr : &*found;
}

// Returns the bundle to use, which needn't be the one passed in: a late copy is unloaded in favour
// of the first. A record that has lost its bundle gets the new one but keeps its old scene and
// release flag. A failed load leaves no new record.
Ref<Bundle> AssetBundleCenter::Register(const std::string& path, Ref<Bundle> bundle, bool manualRelease,
                                        const std::string& scene) {
  LoadedBundleRecord* record = Find(path);
  if (record && record->bundle) {  // somebody else was quicker
    if (bundle) bundle->Unload(true);
  } else if (record) {
    record->bundle = bundle;
  } else if (bundle) {
    record = &loadedBundles.emplace_back(path, bundle, manualRelease, scene);
  }
  return record ? record->bundle : nullptr;
}

Ref<Bundle> AssetBundleCenter::LoadLocalAssetBundle(const std::string& path, bool manualRelease) {
  const LoadedBundleRecord* known = Find(path);
  if (known && known->bundle) return known->bundle;
  return Register(path, Bundle::Open(path), manualRelease, Scenes::ActiveName());
}

Routine<Ref<Bundle>> AssetBundleCenter::LoadLocalAssetBundleAsync(std::string path, bool manualRelease,
                                                                  std::string loadingText) {
  // Read before the wait, so that the bundle belongs to the scene that asked, even if another is
  // active by the time it is open.
  const std::string scene = Scenes::ActiveName();
  const LoadedBundleRecord* known = Find(path);
  if (known && known->bundle) co_return known->bundle;
  const auto load = Bundle::OpenInBackground(path);
  while (!load->done) {
    if (!loadingText.empty()) ShowProgress(loadingText, load->progress);
    co_await NextFrame();
  }
  co_return Register(path, load->bundle, manualRelease, scene);
}

void AssetBundleCenter::ShowProgress(const std::string& text, float progress) {
  SceneLoading* overlay = SceneLoading::Instance();
  if (!overlay) return;
  overlay->ShowCustomLoadingText(Translated(text) + "..." + std::to_string(int(progress * 100)) + "%");
}

void AssetBundleCenter::Close(const std::string& path) {
  // Kept objects of this file go even if no record of it is left; otherwise a replaced file would
  // still be answered with old contents.
  std::erase_if(keptObjects, [&path](const auto& kept) { return kept.first.first == path; });
  LoadedBundleRecord* record = Find(path);
  if (!record) return;
  if (record->bundle) record->bundle->Unload(true);
  // The distance from the vector's start turns the pointer back into an iterator.
  loadedBundles.erase(loadedBundles.begin() + (record - loadedBundles.data()));
}

void AssetBundleCenter::OnSceneLoaded(const std::string& scene) {
  DebugLog::Log("SCENE LOADED: " + scene);
  for (LoadedBundleRecord& record : loadedBundles)
    if (record.ActivatedScene == scene) record.IsSceneLoaded = true;
}

void AssetBundleCenter::OnSceneUnloaded(const std::string& scene) {
  DebugLog::Log("SCENE UNLOADED: " + scene);
  for (LoadedBundleRecord& record : loadedBundles) {
    const bool isItsScene = ToLower(record.ActivatedScene) == ToLower(scene);
    // A record that was made before its scene came up is not marked yet, so it survives the
    // unloading of an earlier scene of the same name.
    if (isItsScene && record.IsSceneLoaded && !record.IsManualRelease && record.bundle)
      record.bundle->Unload(true);
  }
  // Goes by the empty reference, not by the scene, so records that lost their bundle in another
  // way are cleared out here too.
  std::erase_if(loadedBundles, [](const LoadedBundleRecord& record) { return !record.bundle; });
}
