#pragma once
// Asset bundles from the web, kept in the data folder by their address.

#include <string>

#include "engine/core/Routine.h"

class Bundle;

class FileDownloaderServiceClient {
 public:
  // Where the file of an address is kept. What comes from the web has a folder of its own, out of reach of the
  // player's files; of a file among these the address is its path. Empty for one that would lead out of their
  // folder, or to something of the game's own.
  static std::string GetLocalPath(const std::string& url);
  static bool IsCached(const std::string& url, float hours);  // there, and not older
  static bool DeleteCachedFile(const std::string& url);       // false when there was none

  // The one that is kept, when it is not older than that, else from the web; none when it can't be had. Only
  // one with such an asset takes the place of an old one.
  static Routine<Ref<Bundle>> DownloadAssetBundle(std::string url, float cachedHours,
                                                  std::string assetName = "");
  static Routine<Ref<Bundle>> LoadCachedAssetBundle(std::string url, bool ignoreCacheExpired,
                                                    float cachedHours);
  // A built-in file, unless it was copied before.
  static Routine<> CopyFromStreamingAssets(std::string streamingPath, std::string filePath);
};
