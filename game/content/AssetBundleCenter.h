#pragma once

#include <string>
#include <vector>

#include "game/foundation/core/Singleton.h"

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

  Ref<Bundle> LoadLocalAssetBundle(const std::string& path, bool manualRelease = false);
  // `loadingText` shows on the loading overlay; "" leaves it as it is.
  Routine<Ref<Bundle>> LoadLocalAssetBundleAsync(std::string path, bool manualRelease,
                                                 std::string loadingText = "");
};
