#include "game/online/FileDownloaderServiceClient.h"

#include "engine/core/DateTime.h"
#include "engine/core/Log.h"
#include "engine/net/Http.h"
#include "engine/net/Url.h"
#include "engine/storage/Bundle.h"
#include "engine/storage/Files.h"
#include "game/basis/DebugLog.h"
#include "game/online/AssetBundleCenter.h"
#include "game/save/CachedAssetStorage.h"

std::string FileDownloaderServiceClient::GetLocalPath(const std::string& url) {
  const std::string name = url.starts_with("http") ? Url::Path(url) : url;
  const std::string path = Files::Within(Files::Data(), name).value_or("");
  const bool isOwn = path.ends_with(".dat") || path.starts_with(Files::Data() + "/Cached/SongData");
  return isOwn ? "" : path;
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
    DebugLog::LogError("There is no file from " + url);
    co_return Ref<Bundle>{};
  }
  co_return co_await AssetBundleCenter::Instance()->LoadLocalAssetBundleAsync(path, false);
}

Routine<Ref<Bundle>> FileDownloaderServiceClient::DownloadAssetBundle(std::string url, float cachedHours,
                                                                      std::function<void(float)> onProgress) {
  const std::string path = GetLocalPath(url);
  if (path.empty()) {
    Log::Error("Won't keep a file from " + url);
    co_return Ref<Bundle>{};
  }
  if (!IsCached(url, cachedHours)) {
    const HttpRequest request{.url = url, .saveTo = path, .check = &Bundle::Check};
    const auto call = Http::Download(request);
    while (!call->done) {
      if (onProgress) onProgress(call->progress);
      co_await NextFrame();
    }
    if (!call->reply.IsGood()) {
      Log::Error("Can't download " + url + ": " + call->reply.error);
      if (!Files::Exists(path)) co_return Ref<Bundle>{};  // an old one is better than none
    }
    if (call->reply.IsGood() && std::exchange(call->isNews, false)) {
      AssetBundleCenter::Instance()->Close(path);  // the one before
      CachedAssetStorage::SetCachedTime(DateTime::UtcNow(), url);
      DebugLog::Log("WRITE FILE TO: " + path);
    }
  }
  auto opening = AssetBundleCenter::Instance()->LoadLocalAssetBundleAsync(path, false);
  const Ref<Bundle> bundle = co_await std::move(opening);
  if (!bundle) Files::Delete(path);  // so that the next try fetches it anew
  co_return bundle;
}

Routine<> FileDownloaderServiceClient::CopyFromStreamingAssets(std::string streamingPath,
                                                               std::string filePath) {
  DebugLog::Log("Load from streaming asset : " + streamingPath);
  if (Files::Exists(filePath)) {
    DebugLog::Log("File is exist: " + filePath);
    co_return;
  }
  const HttpRequest request{.url = streamingPath, .saveTo = filePath};
  const auto call = Http::Send(request);
  co_await Done(call);
  if (call->reply.IsGood()) {
    DebugLog::Log("Asset bundle loaded successfully and saved to " + filePath);
  } else {
    Log::Error("Can't copy " + streamingPath + ": " + call->reply.error);
  }
}
