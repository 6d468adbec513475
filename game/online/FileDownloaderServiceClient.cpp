/*
 * Gives each web address a local file and keeps, loads and deletes what is stored there.
 * GetLocalPath is the base of it all, and may bring an earlier download over to its new name on
 * the way. DownloadAssetBundle fetches only what has expired, closes the old bundle before the new
 * file is opened, and deletes a file that won't open. Bundles are opened through
 * AssetBundleCenter, while CachedAssetStorage keeps the age by address.
 */
#include "game/online/FileDownloaderServiceClient.h"

#include <filesystem>

#include "engine/core/Checksum.h"
#include "engine/core/Log.h"
#include "engine/net/Http.h"
#include "engine/net/Url.h"
#include "engine/storage/Bundle.h"
#include "engine/storage/Files.h"
#include "game/basis/DebugLog.h"
#include "game/online/AssetBundleCenter.h"
#include "game/save/CachedAssetStorage.h"

namespace {

// Empty for what is the game's own.
std::string AmongPlayersFiles(const std::string& name) {
  // A name that doesn't resolve within the data folder gives an empty path, just as the game's own
  // files do.
  const std::string path = Files::Within(Files::Data(), name).value_or("");
  const bool isOwn = path.ends_with(".dat") || path.starts_with(Files::Data() + "/Cached/SongData");
  return isOwn ? "" : path;
}

std::string Downloads() { return Files::Data() + "/Downloads"; }

// A bare "?17" only tells the version.
std::string WithoutVersion(const std::string& url) {
  // "a.gif?17" becomes "a.gif", so a new version takes the old one's place; "a.gif?id=3" stays
  // whole, since the query may select another file.
  const size_t query = url.find('?');
  const bool isVersion = query != url.npos && url.find('=', query) == url.npos;
  return isVersion ? url.substr(0, query) : url;
}

// Earlier versions named a download by the path of its address alone, which many may share that have a query. The
// first ones kept it among the player's own files. What is there stays, for it may be the player's, and is found
// under the new name, too.
void TakeEarlierDownload(const std::string& url, const std::string& path) {
  // Only an address with a cache entry can have an earlier download, and a file under the new name
  // is never overwritten.
  if (!CachedAssetStorage::IsKnown(url) || Files::Exists(path)) return;
  const std::string named = Files::Within(Downloads(), Url::Path(url)).value_or("");
  // Moved only if the address has no real query; otherwise the file may have come from another
  // address with the same path.
  if (Files::Exists(named) && WithoutVersion(url).find('?') == url.npos) {
    Files::Replace(named, path);
    return;
  }
  const std::string earlier = AmongPlayersFiles(Url::Path(url));
  // The folder has to be there before anything can be linked or copied into it.
  if (!Files::Exists(earlier) || !Files::MakeFolder(Downloads())) return;
  std::error_code error;
  // A link gives the file a second name without using its space twice, and deleting one name
  // leaves the other. Where links aren't possible, it is copied.
  std::filesystem::create_hard_link(earlier, path, error);
  if (error) std::filesystem::copy_file(earlier, path, error);
}

}  // namespace

std::string FileDownloaderServiceClient::GetLocalPath(const std::string& url) {
  // What isn't a web address is taken as a name in the data folder; the result is empty if it may
  // not be used.
  if (!url.starts_with("http")) return AmongPlayersFiles(url);
  // Each address has one of its own: many singers have an "idle.gif".
  const std::string path = Downloads() + "/" + Checksum(WithoutVersion(url));
  TakeEarlierDownload(url, path);
  return path;
}

bool FileDownloaderServiceClient::IsCached(const std::string& url, float hours) {
  // The age is looked up by the full address, while the file's name leaves out a bare version:
  // "?18" shares the file of "?17" but not its entry.
  return CachedAssetStorage::IsKept(GetLocalPath(url), url, hours);
}

bool FileDownloaderServiceClient::DeleteCachedFile(const std::string& url) {
  DebugLog::Log("Delete file from url: " + url);
  // Nothing to delete counts as done, whereas an address without a file gives false.
  if (url.empty()) return true;
  const std::string path = GetLocalPath(url);
  if (!Files::Exists(path)) return false;
  // The bundle has to let go of the file before it is deleted.
  AssetBundleCenter::Instance()->Close(path);
  CachedAssetStorage::Forget(url);
  DebugLog::Log("Deleted!!!");
  return Files::Delete(path);
}

Routine<Ref<Bundle>> FileDownloaderServiceClient::LoadCachedAssetBundle(std::string url,
                                                                        bool ignoreCacheExpired,
                                                                        float cachedHours) {
  const std::string path = GetLocalPath(url);
  // `ignoreCacheExpired` lifts only the age limit; the file must exist in any case.
  if (!Files::Exists(path) || (!ignoreCacheExpired && !IsCached(url, cachedHours))) {
    DebugLog::LogError("There is no file from " + url);
    co_return Ref<Bundle>{};
  }
  // Not released by hand: the bundle goes with the scene that is active now.
  co_return co_await AssetBundleCenter::Instance()->LoadLocalAssetBundleAsync(path, false);
}

Routine<Ref<Bundle>> FileDownloaderServiceClient::DownloadAssetBundle(std::string url, float cachedHours,
                                                                      std::string assetName) {
  const std::string path = GetLocalPath(url);
  if (path.empty()) {
    Log::Error("Won't keep a file from " + url);
    co_return Ref<Bundle>{};
  }
  if (!IsCached(url, cachedHours)) {
    // The name is copied into the check, which is kept by the request and used while the download
    // runs.
    const auto check = [assetName](const std::string& file) { return Bundle::Check(file, assetName); };
    const HttpRequest request{.url = url, .saveTo = path, .check = check, .patience = 10};
    const auto call = Http::Download(request);
    co_await Done(call);
    if (!call->reply.IsGood()) {
      Log::Error("Can't download " + url + ": " + call->reply.error);
      // With an old file in place the failure is only logged, and the load below uses that file.
      if (!Files::Exists(path)) co_return Ref<Bundle>{};  // an old one is better than none
    }
    if (call->reply.IsGood() && std::exchange(call->isNews, false)) {
      // Otherwise the load below would find the old bundle still open and return it instead of the
      // new file.
      AssetBundleCenter::Instance()->Close(path);  // the one before
      CachedAssetStorage::Keep(path, url);
      DebugLog::Log("WRITE FILE TO: " + path);
    }
  }
  const Ref<Bundle> bundle = co_await AssetBundleCenter::Instance()->LoadLocalAssetBundleAsync(path, false);
  if (!bundle) DeleteCachedFile(url);  // so that the next try fetches it anew
  co_return bundle;
}

Routine<> FileDownloaderServiceClient::CopyFromStreamingAssets(std::string streamingPath,
                                                               std::string filePath) {
  DebugLog::Log("Load from streaming asset : " + streamingPath);
  // An existing file is left as it is, even if the source has changed since.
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
