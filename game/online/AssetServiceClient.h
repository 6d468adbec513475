#pragma once
// Files from the web that are kept for some hours: map packs, catalogues, web games. Another server helps out
// when the first one fails, or is slow and the player wants to change.

#include <functional>
#include <string>

#include "engine/core/Routine.h"

struct AssetDownload {
  std::string url;
  std::string path;       // where the file is kept
  float cachedHours = 0;  // 0: it comes anew each time, and isn't kept with `isLoadData`
  bool isLoadData = false;
  // What is wrong with such a file, or nothing. Asked on another thread, before the old one makes room for it; with
  // `isLoadData` also of one that was kept.
  std::function<std::string(const std::string& file)> check;
  std::string backupUrl;  // may be empty
  float patience = 30;    // as that of a HttpRequest
  std::string keptAs;     // the address that the file's age counts by, if not `url`
  std::function<void(float)> onProgress;
  std::function<bool()> isCancelled;
};

struct AssetDownloadResult {
  bool isGood = false;
  bool fromCache = false;
  std::string data;  // with `isLoadData`
};

class AssetServiceClient {
 public:
  // For `check`: networks that want a login answer with a page of their own.
  static std::string CheckRecord(const std::string& file);
  static std::string CheckPicture(const std::string& file);
  static Routine<AssetDownloadResult> Download(AssetDownload what);
  // Goes on when the scene changes. A file that is there already will do, however old, if there are any
  // `cachedHours`. Nobody is asked about slow servers.
  static void Download(AssetDownload what, std::function<void(bool fromCache)> onSuccess,
                       std::function<void()> onFailed = {});
};
