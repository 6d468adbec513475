#include "game/online/FileDownloaderServiceClient.h"

#include "engine/core/DateTime.h"
#include "engine/net/Http.h"
#include "engine/net/Url.h"
#include "engine/storage/Bundle.h"
#include "engine/storage/Files.h"
#include "game/basis/DebugLog.h"
#include "game/online/AssetBundleCenter.h"
#include "game/save/CachedAssetStorage.h"

std::string FileDownloaderServiceClient::GetLocalPath(const std::string& url) {
  const std::string path = url.starts_with("http") ? Url::Path(url) : url;
  if (path.ends_with(".dat")) return "";  // what the game saves
  return Files::Within(Files::Data(), path).value_or("");
}

bool FileDownloaderServiceClient::IsCached(const std::string& url, float hours) {
  return !CachedAssetStorage::IsCacheExpired(url, hours) && Files::Exists(GetLocalPath(url));
}

bool FileDownloaderServiceClient::DeleteCachedFile(const std::string& url) {
  DebugLog::Log("Delete file from url: " + url);
  if (url.empty()) return true;
  const std::string path = GetLocalPath(url);
  if (!Files::Exists(path)) return false;
  AssetBundleCenter::Instance()->Close(path);
  DebugLog::Log("Deleted!!!");
  return Files::Delete(path);
}

Routine<Ref<Bundle>> FileDownloaderServiceClient::LoadCachedAssetBundle(std::string url,
                                                                        bool ignoreCacheExpired,
                                                                        float cachedHours) {
  const std::string path = GetLocalPath(url);
  if (!Files::Exists(path) || (!ignoreCacheExpired && !IsCached(url, cachedHours))) {
    DebugLog::LogError("Empty downloaded file!");
    co_return Ref<Bundle>{};
  }
  co_return co_await AssetBundleCenter::Instance()->LoadLocalAssetBundleAsync(path, false);
}

Routine<Ref<Bundle>> FileDownloaderServiceClient::DownloadAssetBundle(std::string url, float cachedHours) {
  const std::string path = GetLocalPath(url);
  if (!IsCached(url, cachedHours)) {
    if (path.empty()) {
      DebugLog::LogError("Won't keep a file from " + url);
      co_return Ref<Bundle>{};
    }
    const HttpRequest request{.url = url, .saveTo = path + ".new"};
    const auto call = Http::Send(request);
    co_await Done(call);
    // An older file stays until there is a new one that is good.
    Ref<Bundle> downloaded;
    if (call->reply.IsGood()) {
      const auto opening = Bundle::OpenInBackground(request.saveTo);
      co_await Done(opening);
      downloaded = opening->bundle;
    }
    if (!downloaded) {
      DebugLog::LogError(url + ": " + (call->reply.IsGood() ? "no asset bundle" : call->reply.error));
      Files::Delete(request.saveTo);
      co_return Ref<Bundle>{};
    }
    downloaded->Unload(true);
    AssetBundleCenter::Instance()->Close(path);
    if (!Files::Replace(request.saveTo, path)) co_return Ref<Bundle>{};
    CachedAssetStorage::SetCachedTime(DateTime::UtcNow(), url);
    DebugLog::Log("WRITE FILE TO: " + path);
  }
  co_return co_await AssetBundleCenter::Instance()->LoadLocalAssetBundleAsync(path, false);
}
