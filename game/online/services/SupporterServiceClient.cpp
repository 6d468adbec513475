/*
 * Sends feedback, e-mail sign-ups and subscription changes to the supporter paths, and asks what
 * is known of this user. All calls use the supporter token and hand the callbacks to SendRequest
 * unchanged, so a reply's own flags are for the caller to check.
 */
#include "game/online/services/SupporterServiceClient.h"

#include "engine/services/Device.h"

namespace {

// Wraps the feedback so that the body holds it under the name "feedback" and not as loose fields.
struct SendFeedbackRequest {
  Feedback feedback;
  FIELDS(feedback)
};

struct FollowUsRequest : ExtendedRequest {
  std::string email;
  FIELDS_OF(ExtendedRequest, email)
};

}  // namespace

// Fills in device and package, which leaves type, e-mail and content to the caller.
Feedback::Feedback() : userId(Device().id), gamePackageId(Device().packageId) {}

void SupporterServiceClient::SendFeedback(const Feedback& feedback, OnSuccess<SendFeedbackResponse> onSuccess,
                                          OnFailed onFailed) {
  const SendFeedbackRequest request{feedback};
  SendRequest(CloudHttpClient::Post(UrlOf("/supporter/feedback"), request, SupporterToken()), onSuccess,
              onFailed);
}

void SupporterServiceClient::FollowUs(const std::string& email, OnSuccess<FollowUsResponse> onSuccess,
                                      OnFailed onFailed) {
  FollowUsRequest request;
  request.email = email;
  SendRequest(CloudHttpClient::Post(UrlOf("/supporter/follow-us"), request, SupporterToken()), onSuccess,
              onFailed);
}

// The body is only the sender's own fields. No address goes along, so the device id has to tell
// who subscribes.
void SupporterServiceClient::Subscribe(OnSuccess<GeneralResponse> onSuccess, OnFailed onFailed) {
  SendRequest(CloudHttpClient::Post(UrlOf("/supporter/subscribe"), ExtendedRequest(), SupporterToken()),
              onSuccess, onFailed);
}

void SupporterServiceClient::Unsubscribe(OnSuccess<GeneralResponse> onSuccess, OnFailed onFailed) {
  SendRequest(CloudHttpClient::Post(UrlOf("/supporter/unsubscribe"), ExtendedRequest(), SupporterToken()),
              onSuccess, onFailed);
}

void SupporterServiceClient::GetUserInformation(OnSuccess<GetUserInformationResponse> onSuccess,
                                                OnFailed onFailed) {
  // A GET carries these fields in its query, so they are copied from a default request by hand.
  const ExtendedRequest sender;
  const Pairs query = {
      {"os", sender.os}, {"deviceId", sender.deviceId}, {"gamePackageId", sender.gamePackageId}};
  SendRequest(CloudHttpClient::Get(UrlOf("/supporter/user-information"), SupporterToken(), query), onSuccess,
              onFailed);
}
