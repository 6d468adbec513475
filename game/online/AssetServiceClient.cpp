/*
 * Gets a file from the cache, from its first server or from the backup, in that order, and falls
 * back on an outdated copy when all of these fail. Fetch does the work for one server, either into
 * a file or into memory, and reports failure, a change of server and cancelling alike as a result
 * that isn't good; the callers decide what comes next. The version with callbacks takes a shorter
 * way: a file that exists is enough, and it neither asks the player nor looks at the file's age.
 */
#include "game/online/AssetServiceClient.h"

#include <algorithm>
#include <filesystem>
#include <memory>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/graphics/Bitmap.h"
#include "engine/net/Http.h"
#include "engine/net/Url.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "game/basis/AnalyticsService.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/online/ApplicationClient.h"
#include "game/save/CachedAssetStorage.h"

namespace {

// Asked once, when a download takes too long.
struct ServerQuestion {
  int popup = 0;  // the number that it was shown by
  bool wantsOther = false;

  // The answers hold the question by shared pointer, so a button that is pressed after Fetch has
  // ended still finds it alive.
  static void Ask(const std::shared_ptr<ServerQuestion>& question) {
    const auto answer = [question](bool wantsOther) {
      return [question, wantsOther] {
        question->wantsOther = wantsOther;
        question->Close();
      };
    };
    CommonPopup::ins()->SetBGEnable(false);
    question->popup = CommonPopup::ins()->Show(
        "", Translated("The server is too slow, do you want to change to another server?"),
        {{Translated("Yes"), answer(true)}, {Translated("No"), answer(false)}}, false);
  }
  void Close() const {
    if (popup) CommonPopup::ins()->TakeBack(popup);
  }
};

void ReportTime(const std::string& url, const std::string& file, double seconds) {
  std::string host = Url::Host(url);
  // The event's parts are divided by colons; the host goes in without its dots, so a.b.c becomes
  // abc.
  std::erase(host, '.');
  std::error_code error;
  // Whole megabytes, rounded down: 6000000 bytes count as 5.
  const auto megabytes = std::to_string(std::filesystem::file_size(file, error) / 1048576);
  AnalyticsService::Instance().GameEvents.DesignEvent("DownloadSongTime:" + host + ":" + megabytes + "MB",
                                                      int(seconds));
}

// What is kept of a file that was downloaded now, or before: then it may have been damaged since.
AssetDownloadResult FromFile(const AssetDownload& what, bool fromCache) {
  AssetDownloadResult result{.isGood = true, .fromCache = fromCache};
  if (!what.isLoadData) return result;
  auto bytes = Files::Read(what.path);
  // A fresh file was checked while it was downloaded, so only a cached one is checked again.
  result.isGood = bytes && (!fromCache || !what.check || what.check(what.path).empty());
  if (result.isGood) result.data = std::move(*bytes);
  return result;
}

std::string WhatIsWrong(const std::string& file) {
  std::error_code error;
  // For a file that can't be read, file_size returns the largest number there is, so the size
  // alone would let it pass.
  return std::filesystem::file_size(file, error) > 0 && !error ? "" : "the file is empty";
}

bool IsCancelled(const AssetDownload& what) { return what.isCancelled && what.isCancelled(); }

// From one server.
Routine<AssetDownloadResult> Fetch(AssetDownload what, std::string url, bool canChange) {
  DebugLog::Log("START TO DOWNLOAD FILE: " + url);
  // Decides the whole course: a kept file is written to `path` and checked on the way, while the
  // rest stays in the reply's body.
  const bool isKept = what.cachedHours > 0;
  const auto question = std::make_shared<ServerQuestion>();
  HttpRequest request{.url = url, .patience = what.patience};
  if (isKept) {
    request.saveTo = what.path;
    request.check = what.check ? what.check : &WhatIsWrong;
  }
  const auto call = isKept ? Http::Download(request) : Http::Send(request);
  const double start = Time::real;
  while (!call->done && !question->wantsOther && !IsCancelled(what)) {
    if (what.onProgress) what.onProgress(call->progress);
    const bool isSlow = Time::real - start > GameConfig::TIME_WAIT_DOWNLOAD_TO_CHANGE_SERVER;
    // The popup's number also tells that the question was asked, so a "No" isn't followed by the
    // same question in the next frame.
    if (canChange && isSlow && !question->popup) ServerQuestion::Ask(question);
    co_await NextFrame();
  }
  // Takes the question off the screen when the download ends before the player has answered.
  question->Close();

  AssetDownloadResult result;
  if (question->wantsOther || IsCancelled(what)) co_return result;
  if (!call->reply.IsGood()) {
    Log::Error("Can't download " + url + ": " + call->reply.error);
  } else if (!isKept) {
    // An empty body counts as a failure, as an empty file does when no other check is given.
    result.isGood = !call->reply.body.empty();
    result.data = call->reply.body;
  } else {
    // Read and cleared in one step, so the same download isn't reported twice. Without news the
    // result counts as cached, and Download doesn't renew the file's age.
    const bool isNews = std::exchange(call->isNews, false);
    if (isNews) ReportTime(url, what.path, Time::real - start);
    result = FromFile(what, !isNews);
  }
  co_return result;
}

}  // namespace

std::string AssetServiceClient::CheckRecord(const std::string& file) {
  // A missing file reads as empty text and fails like any other that holds neither an object nor a
  // list.
  const Json json = Json::Parse(Files::Read(file).value_or(""));
  return json.IsObject() || json.IsList() ? "" : "it is no record";
}

std::string AssetServiceClient::CheckPicture(const std::string& file) {
  std::string error;
  // Only the error matters here; the size itself is dropped.
  ReadImageSize(Files::Read(file).value_or(""), error);
  return error;
}

Routine<AssetDownloadResult> AssetServiceClient::Download(AssetDownload what) {
  // A millionth of an hour is about 4 milliseconds: enough to count as kept, so that a file is
  // written, yet practically expired by the next call.
  if (!what.isLoadData) what.cachedHours = std::max(what.cachedHours, 1e-6f);  // the file itself is wanted
  const bool isKept = what.cachedHours > 0;
  const std::string keptAs = what.keptAs.empty() ? what.url : what.keptAs;
  AssetDownloadResult result;
  if (isKept && what.path.empty()) {
    Log::Error("Won't keep a file from " + what.url);
    co_return result;
  }
  // A cached file that can't be read or fails its check doesn't end here, but is downloaded again.
  if (isKept && CachedAssetStorage::IsKept(what.path, keptAs, what.cachedHours)) {
    if (what.onProgress) what.onProgress(1);
    result = FromFile(what, true);
    if (result.isGood) co_return result;
  }

  // The player is asked about a change only if there is a server to change to.
  result = co_await Fetch(what, what.url, !what.backupUrl.empty());
  if (IsCancelled(what)) co_return AssetDownloadResult{};
  if (!result.isGood && !what.backupUrl.empty()) {
    // The part after the last slash; without a slash, rfind gives npos, and adding 1 makes that 0,
    // so the whole path is sent.
    AnalyticsService::Instance().GameEvents.SongDataFromBackup(what.path.substr(what.path.rfind('/') + 1));
    result = co_await Fetch(what, what.backupUrl, false);
  }
  if (IsCancelled(what)) co_return AssetDownloadResult{};
  // Entered under the first address even if the backup delivered it, so that the next call finds
  // it.
  if (result.isGood && isKept && !result.fromCache) CachedAssetStorage::Keep(what.path, keptAs);
  // With `isLoadData` the old copy still has to pass its check, so this can fail as well.
  if (!result.isGood && isKept && Files::Exists(what.path)) {  // an old one is better than none
    DebugLog::Log("Load file from cached after download error " + what.path);
    result = FromFile(what, true);
  }
  co_return result;
}

static Routine<> RunDownload(AssetDownload what, std::function<void(bool)> onSuccess,
                             std::function<void()> onFailed) {
  AssetDownloadResult result = co_await Fetch(what, what.url, false);
  if (!result.isGood && !what.backupUrl.empty()) {
    AnalyticsService::Instance().GameEvents.SongDataFromBackup("SongData");
    result = co_await Fetch(what, what.backupUrl, false);
  }
  if (result.isGood) {
    onSuccess(false);
  } else if (onFailed) {
    onFailed();
  }
}

void AssetServiceClient::Download(AssetDownload what, std::function<void(bool fromCache)> onSuccess,
                                  std::function<void()> onFailed) {
  // Calls back before this function returns, so the caller must be ready for the answer by then.
  if (what.cachedHours > 0 && Files::Exists(what.path)) return onSuccess(true);
  // Only being above 0 matters from here on: it makes Fetch write to `path`.
  what.cachedHours = 1;  // kept in any case
  ApplicationClient::Instance()->StartRoutine(RunDownload(what, std::move(onSuccess), std::move(onFailed)));
}
