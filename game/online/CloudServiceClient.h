#pragma once
// What the clients of the backend's services have in common. Requests run on the ApplicationClient, so they
// go on when the scene changes.

#include <functional>
#include <string>

#include "game/online/CloudHttpClient.h"

// What every request says of the sender.
struct ExtendedRequest {
  std::string deviceId, gamePackageId, os = "android";  // the only name that the backend knows

  ExtendedRequest();
  FIELDS(deviceId, gamePackageId, os)
};

struct GeneralResponse {
  bool success = false;
  FIELDS(success)
};

class CloudServiceClient {
 public:
  template <class Response>
  using OnSuccess = std::function<void(const Response&)>;
  using OnFailed = std::function<void()>;

  // Without a host every request fails at once.
  static bool HasBackend();

 protected:
  using Pairs = CloudHttpClient::Pairs;

  static std::string UrlOf(const std::string& path);
  static Pairs ClientDataToken();
  static Pairs SongLeaderboardToken();
  static Pairs SupporterToken();

  // One of the two is called, unless requests are switched off: then nothing is sent, and neither is.
  template <class Response>
  static void SendRequest(Routine<HttpResult> request, OnSuccess<Response> onSuccess, OnFailed onFailed) {
    const auto read = [onSuccess](const Json& reply) {
      Response response;
      if (!FromJson(reply, response)) return false;
      if (onSuccess) onSuccess(response);
      return true;
    };
    Start(std::move(request), read, std::move(onFailed));
  }

 private:
  // False for a reply that is none.
  using Reader = std::function<bool(const Json& reply)>;
  static void Start(Routine<HttpResult> request, Reader read, OnFailed onFailed);
  static Routine<> Run(Routine<HttpResult> request, Reader read, OnFailed onFailed);
};
