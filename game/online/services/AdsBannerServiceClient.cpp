/*
 * Fetches the promotional banners for this app's package and posts clicks, views and event
 * counters back. Each post fills a small request struct, whose FIELDS name what goes into the
 * body, and hands it to SendRequest along with the client data token. Only the fetch takes
 * callbacks from its caller. Clicks and views pass empty ones, and the event report logs its own
 * outcome.
 */
#include "game/online/services/AdsBannerServiceClient.h"

#include "engine/services/Device.h"
#include "game/basis/DebugLog.h"

namespace {

// OnBannerClicked sets the id alone; the designated initializer leaves package and platform to the
// defaults here.
struct OnAdsBannerClickedRequest {
  std::string bannerId, gamePackageId = Device().packageId, os = "android";
  std::vector<BannerCounter> bannerCounters;
  FIELDS(bannerId, gamePackageId, os, bannerCounters)
};

// The ids travel as the one text that the caller passed, neither split nor checked here.
struct OnAdsBannerViewedRequest {
  std::string rawBannerIds, gamePackageId = Device().packageId, os = "android";
  std::vector<BannerCounter> bannerCounters;
  FIELDS(rawBannerIds, gamePackageId, os, bannerCounters)
};

struct AdsBannerEventRequest : ExtendedRequest {
  std::vector<BannerCounter> bannerCounters;
  FIELDS_OF(ExtendedRequest, bannerCounters)
};

const std::string kBanners = "/adsBanners";

// Puts nothing between `what` and the JSON, so the prefix has to bring its own separator, as
// "VIEW: " does.
template <class Request>
void LogRequest(const char* what, const Request& request) {
  DebugLog::Log(what + ToJson(request).Print({.indented = true}));
}

}  // namespace

void AdsBannerServiceClient::GetBanners(OnSuccess<CloudAdsBannerCollection> onSuccess, OnFailed onFailed) {
  const Pairs query = {{"gamePackageId", Device().packageId}, {"os", "android"}};
  SendRequest(CloudHttpClient::Get(UrlOf(kBanners), ClientDataToken(), query), onSuccess, onFailed);
}

void AdsBannerServiceClient::OnBannerClicked(const std::string& bannerId) {
  const OnAdsBannerClickedRequest request{.bannerId = bannerId};
  SendRequest<GeneralResponse>(CloudHttpClient::Post(UrlOf(kBanners + "/click"), request, ClientDataToken()),
                               {}, {});
}

void AdsBannerServiceClient::OnBannerViewed(const std::string& bannerIds) {
  const OnAdsBannerViewedRequest request{.rawBannerIds = bannerIds};
  LogRequest("VIEW: ", request);
  SendRequest<GeneralResponse>(CloudHttpClient::Post(UrlOf(kBanners + "/view"), request, ClientDataToken()),
                               {}, {});
}

// Copies the counters into the body and leaves the caller's as they are, so resetting them is up
// to the caller.
void AdsBannerServiceClient::SubmitBannerEvents(const std::vector<BannerCounter>& counters) {
  AdsBannerEventRequest request;
  request.bannerCounters = counters;
  LogRequest("Events: ", request);
  const auto onSuccess = [](const GeneralResponse& response) {
    DebugLog::Log(std::string("Submit banner events successfully!") + (response.success ? "True" : "False"));
  };
  SendRequest<GeneralResponse>(CloudHttpClient::Post(UrlOf(kBanners + "/events"), request, ClientDataToken()),
                               onSuccess, [] { DebugLog::LogError("Submit banner events failed!"); });
}
