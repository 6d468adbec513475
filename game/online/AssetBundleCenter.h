#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "game/basis/Singleton.h"

class Bundle;

// Opens each bundle file once, and lets it go with the scene that asked for it.
class AssetBundleCenter : public Singleton<AssetBundleCenter> {
 public:
  struct LoadedBundleRecord {
    std::string AbsoluteLocalAssetPath;
    Ref<Bundle> bundle;
    bool IsManualRelease = false;  // outlives the scene
    std::string ActivatedScene;
    bool IsSceneLoaded = false;  // that scene has come up
  };

  std::vector<LoadedBundleRecord> loadedBundles;
  // What came from a bundle that was closed without it, by the bundle's file and its own name: it stays, so that
  // nobody loads it twice.
  std::map<std::pair<std::string, std::string>, Ref<Referable>> keptObjects;

  Ref<Bundle> LoadLocalAssetBundle(const std::string& path, bool manualRelease = false);
  // `loadingText` shows on the loading overlay; "" leaves it as it is.
  Routine<Ref<Bundle>> LoadLocalAssetBundleAsync(std::string path, bool manualRelease,
                                                 std::string loadingText = "");
  // Before its file is deleted or replaced.
  void Close(const std::string& path);

  void Enable() override;
  void Disable() override;

 private:
  LoadedBundleRecord* Find(const std::string& path);
  Ref<Bundle> Register(const std::string& path, Ref<Bundle> bundle, bool manualRelease,
                       const std::string& scene);
  static void ShowProgress(const std::string& text, float progress);
  void OnSceneLoaded(const std::string& scene);
  void OnSceneUnloaded(const std::string& scene);

  int onLoaded_ = 0, onUnloaded_ = 0;
};
