/*
 * Joins the service clients to the backend: it supplies addresses and token headers, and runs a
 * request until its reply is read or has failed. Start decides whether a request runs at all, and
 * Run brings connection errors, broken JSON and replies of the wrong kind together into one
 * failure.
 */
#include "game/online/CloudServiceClient.h"

#include "engine/core/Log.h"
#include "engine/services/Device.h"
#include "game/basis/GameConfig.h"
#include "game/online/ApplicationClient.h"
#include "game/online/Backend.h"

ExtendedRequest::ExtendedRequest() : deviceId(Device().id), gamePackageId(Device().packageId) {}

bool CloudServiceClient::HasBackend() { return !Backend().host.empty(); }

// Joined as they are, so `path` has to begin with a slash.
std::string CloudServiceClient::UrlOf(const std::string& path) { return Backend().host + path; }

static CloudHttpClient::Pairs Token(const std::string& token) { return {{"cloudToken", token}}; }

CloudHttpClient::Pairs CloudServiceClient::ClientDataToken() { return Token(Backend().tokens.clientData); }
CloudHttpClient::Pairs CloudServiceClient::SongLeaderboardToken() {
  return Token(Backend().tokens.songLeaderboard);
}
CloudHttpClient::Pairs CloudServiceClient::SupporterToken() { return Token(Backend().tokens.supporter); }

void CloudServiceClient::Start(Routine<HttpResult> request, Reader read, OnFailed onFailed) {
  ApplicationClient* host = ApplicationClient::Instance();
  // Neither callback is called here, so a caller mustn't wait for one.
  if (GameConfig::IS_CALL_API_REQUEST <= 0 || !host) return;
  if (HasBackend()) {
    host->StartRoutine(Run(std::move(request), std::move(read), std::move(onFailed)));
  } else if (onFailed) {
    // Fails within the call itself, before SendRequest returns.
    onFailed();
  }
}

Routine<> CloudServiceClient::Run(Routine<HttpResult> request, Reader read, OnFailed onFailed) {
  const HttpResult result = co_await std::move(request);
  std::string problem;
  if (const auto* error = std::get_if<HttpErrorResult>(&result)) {
    problem = error->message;
  } else {
    const Json reply = Json::Parse(std::get<HttpSuccessResult>(result).text, &problem);
    // Reading also calls onSuccess, so it happens only once the JSON has parsed.
    if (problem.empty() && !read(reply)) problem = "the reply is of another kind";
  }
  if (problem.empty()) co_return;
  Log::Error("The backend: " + problem);
  if (onFailed) onFailed();
}
