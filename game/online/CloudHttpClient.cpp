/*
 * Sends a request, waits for it frame by frame and turns the reply into either its text or a short
 * error message. The details of a failure go to the log only. Get builds its address from the
 * queries; Post and Put share Send, which carries a JSON body.
 */
#include "game/online/CloudHttpClient.h"

#include "engine/core/Log.h"
#include "engine/net/Http.h"
#include "engine/net/Url.h"
#include "game/basis/DebugLog.h"
#include "game/online/Backend.h"

namespace {

// 16 MiB, that is 16777216 bytes.
constexpr int64_t kLargestReply = 16 << 20;

HttpResult ResultOf(const std::string& url, const HttpReply& reply) {
  if (!reply.IsGood()) Log::Warning(url.substr(0, url.find('?')) + ": " + reply.error);
  // Has to come before the general test, which would report an HTTP error as a failed connection.
  if (reply.IsHttpError()) return HttpErrorResult{"Protocol error, checking url again!!!"};
  if (!reply.IsGood()) return HttpErrorResult{"Connection error!!!"};
  return HttpSuccessResult{reply.body};
}

// For the log: whoever knows a backup's id can fetch it.
std::string WithoutSecrets(std::string url) {
  const std::string id = "backupDataId=";
  const size_t start = url.find(id);
  if (start == url.npos) return url;
  const size_t value = start + id.size();
  // Masks up to the next "&" or, if there is none, to the end: "backupDataId=77&x=1" becomes
  // "backupDataId=***&x=1".
  return url.replace(value, std::min(url.find('&', value), url.size()) - value, "***");
}

}  // namespace

Routine<HttpResult> CloudHttpClient::Get(std::string url, Pairs headers, Pairs queries,
                                         std::function<void(float)> onProgress) {
  for (size_t i = 0; i < queries.size(); ++i)
    url += (i == 0 ? "?" : "&") + queries[i].first + "=" + Url::Escape(queries[i].second);
  DebugLog::Log("CloudHttpClient :: fullUrl = " + WithoutSecrets(url));
  HttpRequest request{
      .url = url, .headers = headers, .largest = kLargestReply, .patience = Backend().patience};
  const auto call = Http::Send(request);
  while (!call->done) {
    if (onProgress) onProgress(call->progress);
    co_await NextFrame();
  }
  co_return ResultOf(url, call->reply);
}

Routine<HttpResult> CloudHttpClient::Send(std::string method, std::string url, Json record, Pairs headers) {
  Log::Info(url);
  // Added to the caller's headers, which therefore shouldn't name a content type themselves.
  headers.emplace_back("Content-Type", "application/json");
  // Letters beyond ASCII travel as escapes, so that nothing on the way can lose them.
  HttpRequest request{.url = url,
                      .method = method,
                      .headers = headers,
                      .body = record.Print({.indented = true, .ascii = true}),
                      .largest = kLargestReply,
                      .patience = Backend().patience};
  const auto call = Http::Send(request);
  co_await Done(call);
  co_return ResultOf(url, call->reply);
}
