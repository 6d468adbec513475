/*
 * Declares the supporter calls and the data they exchange. A caller makes a Feedback, fills in
 * what the player typed and passes it on; the other calls need at most an address.
 */
#pragma once

#include "game/online/CloudServiceClient.h"

// What a player writes to us.
struct Feedback {
  std::string userId;  // this device, whatever the player typed
  int type = 0;
  std::string gamePackageId;
  std::string email, content;

  Feedback();
  FIELDS(userId, type, gamePackageId, email, content)
};

// Adds to the general reply, so `success` is there as well.
struct SendFeedbackResponse : GeneralResponse {
  std::string id, message;
  FIELDS_OF(GeneralResponse, id, message)
};

struct FollowUsResponse : GeneralResponse {
  bool subscribed = false;
  FIELDS_OF(GeneralResponse, subscribed)
};

// Has no `success` of its own: which callback runs is the only sign of how the request went.
struct GetUserInformationResponse {
  std::string email;
  bool subscribed = false;
  FIELDS(email, subscribed)
};

// Feedback, and news by e-mail.
class SupporterServiceClient : public CloudServiceClient {
 public:
  static void SendFeedback(const Feedback& feedback, OnSuccess<SendFeedbackResponse> onSuccess,
                           OnFailed onFailed);
  static void FollowUs(const std::string& email, OnSuccess<FollowUsResponse> onSuccess, OnFailed onFailed);
  static void Subscribe(OnSuccess<GeneralResponse> onSuccess, OnFailed onFailed);
  static void Unsubscribe(OnSuccess<GeneralResponse> onSuccess, OnFailed onFailed);
  static void GetUserInformation(OnSuccess<GetUserInformationResponse> onSuccess, OnFailed onFailed);
};
