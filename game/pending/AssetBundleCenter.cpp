/*
 * Resolves local asset bundles to null in both the direct and the coroutine form.
 */
#include "game/content/AssetBundleCenter.h"

Ref<Bundle> AssetBundleCenter::LoadLocalAssetBundle(const std::string&, bool) { return nullptr; }
// The strings are taken by value, so the coroutine frame owns them and does not depend on the
// caller's buffers.
Routine<Ref<Bundle>> AssetBundleCenter::LoadLocalAssetBundleAsync(std::string, bool, std::string) {
  co_return Ref<Bundle>{};
}
