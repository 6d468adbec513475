/*
 * Treats maps as neither downloaded nor loaded: the bool coroutines finish with false, lookups
 * give null, and removal and unloading change nothing.
 */
#include "game/content/AssetDeliveryDownload.h"

// The co_return is what makes this a coroutine. With a plain empty body the function would reach
// its end without returning a Routine, which is undefined behaviour. The progress callback is not
// called, so a progress display receives no final value.
Routine<> AssetDeliveryDownload::CheckAndDownloadMap(SongPtr, std::function<void(float)>) { co_return; }
Routine<> AssetDeliveryDownload::CheckAndDownloadMapHtml(SongPtr, std::function<void(float)>) { co_return; }
Routine<bool> AssetDeliveryDownload::DownloadMap(SongPtr, std::function<void(float)>) { co_return bool{}; }
Routine<bool> AssetDeliveryDownload::DownloadMapHtml(SongPtr, std::function<void(float)>) {
  co_return bool{};
}
bool AssetDeliveryDownload::IsDownloaded(const Song&) const { return false; }
bool AssetDeliveryDownload::IsLoaded(const Song&) const { return false; }
Ref<SceneObject> AssetDeliveryDownload::GetMap(const Song&) const { return nullptr; }
Ref<SceneObject> AssetDeliveryDownload::GetMapAssetFromBunlde(const std::string&) const { return nullptr; }
void AssetDeliveryDownload::RemoveDownloadedSong(const Song&) {}
void AssetDeliveryDownload::UnloadAllCurrentAssets(const std::vector<std::string>&) {}
