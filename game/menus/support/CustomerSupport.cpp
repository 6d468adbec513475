/*
 * Fetches what the server knows of the player when the controller starts, and sends what the
 * player writes in two forms. The controller keeps the answer and hands it to a form as it opens,
 * or at once to one that is open already. Both forms send in the same way: they check the input,
 * call Begin, make the request, and call Finish from the handler for a reply or for a failure. The
 * button for web pages stands apart and takes its address from the configuration.
 */
#include "game/menus/support/CustomerSupport.h"

#include "engine/scene/SceneObject.h"
#include "engine/services/Desktop.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "game/basis/GameConfig.h"
#include "game/basis/TextUtil.h"
#include "game/foundation/overlay/SmallLoadingUI.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/text/TextTranslator.h"

REGISTER(SubmitFeedbackUI);
REGISTER(SubmitEmailUI);
REGISTER(CustomerSupportController);

static bool AreRequestsOn() { return GameConfig::IS_CALL_API_REQUEST > 0; }

// Nobody has to wait for it: an open form is filled in when it comes.
void CustomerSupportController::GetUserInformation() {
  if (!AreRequestsOn()) return;
  const auto fill = [this](const GetUserInformationResponse& information) {
    userInformation = information;
    // A closed form needs nothing here, since Show hands it the stored information when it opens.
    if (submitFeedbackUI->IsActive()) submitFeedbackUI->Fill(information);
    if (submitEmailUI->IsActive()) submitEmailUI->Fill(information);
  };
  // A failed request is passed over in silence: userInformation stays as it was, and a form can
  // still be filled in by hand.
  SupporterServiceClient::GetUserInformation(Bind(fill), [] {});
}

// ---- Forms -------------------------------------------------------------------------------------------

void SupportForm::Show(const std::optional<GetUserInformationResponse>& information) {
  Object()->SetActive(true);
  Fill(information);
}
void SupportForm::Fill(const std::optional<GetUserInformationResponse>& information) {
  userInformation = information;
  // An address that the player has typed stays, even when the answer comes late. Just an empty
  // field is filled.
  if (information && emailInput->Value().empty()) emailInput->SetValue(information->email);
}
void SupportForm::Hide() { Object()->SetActive(false); }

// Shows a message when the address is wrong, so it belongs in a submit and not in a check that
// runs often.
bool SupportForm::HasEmail() const {
  const bool isValid = TextUtil::IsValidEmail(emailInput->Value());
  if (!isValid) ToastManager::Tell("Please submit your correct email!");
  return isValid;
}

// Needs a Finish on each way out. Without it isSending_ stays true, and the form ignores further
// submits.
void SupportForm::Begin() {
  isSending_ = true;
  SmallLoadingUI::Instance()->ShowLoading(true);
}

// Whatever wasn't taken stays in the form for another try.
void SupportForm::Finish(bool isTaken, const std::string& problem) {
  isSending_ = false;
  SmallLoadingUI::Instance()->HideLoading();
  ToastManager::Tell(isTaken ? "Success!" : problem);
  if (isTaken) Hide();
}

// The player may speak another language by now.
void SubmitFeedbackUI::Enable() {
  // Without clearing, three more options would be added each time the form is enabled. Their order
  // matters, as the chosen number is sent as the type: 0 for others, 1 for a bug, 2 for a new
  // feature.
  feedbackType->options.clear();
  feedbackType->AddOptions({Translated("Others"), Translated("Bug"), Translated("NewFeature")});
}

void SubmitFeedbackUI::OnSubmitFeedback() {
  // isSending_ comes first, so a second tap during a request neither sends again nor brings up a
  // message about the address.
  if (isSending_ || !HasEmail()) return;
  if (feedbackInput->Value().empty()) return ToastManager::Tell("Please input your feedback!");
  const std::string failed = "Submit feedback failed, please try again!";
  // Stands before Begin, so there is no loading overlay to take down again.
  if (!AreRequestsOn()) return ToastManager::Tell(failed);
  Feedback feedback;
  feedback.type = feedbackType->Value();
  feedback.email = emailInput->Value();
  feedback.content = feedbackInput->Value();
  Begin();
  SupporterServiceClient::SendFeedback(feedback, Bind([this, failed](const SendFeedbackResponse& reply) {
                                         Finish(reply.success,
                                                reply.message.empty() ? failed : reply.message);
                                         if (reply.success) feedbackInput->SetValue("");
                                       }),
                                       Bind([this, failed] { Finish(false, failed); }));
}

void SubmitEmailUI::OnSubmitEmail() {
  if (isSending_ || !HasEmail()) return;
  const std::string email = emailInput->Value();
  if (userInformation && email == userInformation->email)
    return ToastManager::Tell("Your email is already submitted");
  const std::string failed = "Submit failed, please try again!";
  if (!AreRequestsOn()) return ToastManager::Tell(failed);
  Begin();
  SupporterServiceClient::FollowUs(email, Bind([this, email, failed](const FollowUsResponse& reply) {
                                     if (reply.success) userInformation = {email, reply.subscribed};
                                     Finish(reply.success, failed);
                                   }),
                                   Bind([this, failed] { Finish(false, failed); }));
}

// ---- Pages -------------------------------------------------------------------------------------------

// A button for a page on the web: there only when the configuration has its address.
class WebPageButton : public Component {
 public:
  std::string address;  // field of GameConfig

  // Looked up once, at the start; an address that is configured later doesn't bring the button
  // back.
  void Start() override { Object()->SetActive(!Url().empty()); }
  void OnClick() { Desktop::OpenLink(Url()); }

  FIELDS(address)
  ACTIONS(OnClick)

 private:
  std::string Url() const {
    // Empty when there is no such field, when the field holds something other than text, or when
    // the text itself is empty. The variant holds a pointer to the text, hence the two stars.
    const auto* field = GameConfig::Find(address);
    const auto* text = field ? std::get_if<GameConfig::Text*>(&field->value) : nullptr;
    return text ? **text : "";
  }
};

REGISTER(WebPageButton);
