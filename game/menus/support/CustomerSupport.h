#pragma once

#include <optional>

#include "engine/scene/Component.h"
#include "game/online/services/SupporterServiceClient.h"

class Dropdown;
class InputField;

// A form that is sent to the makers. What the server already knows of the player stands in it.
class SupportForm : public Component {
 public:
  Ref<InputField> emailInput;
  std::optional<GetUserInformationResponse> userInformation;

  void Show(const std::optional<GetUserInformationResponse>& information);
  void Fill(const std::optional<GetUserInformationResponse>& information);
  void Hide();

  FIELDS(emailInput)
  ACTIONS(Hide)

 protected:
  bool HasEmail() const;  // else the player is told
  void Begin();
  void Finish(bool isTaken, const std::string& problem);

  bool isSending_ = false;
};

class SubmitFeedbackUI : public SupportForm {
 public:
  Ref<InputField> feedbackInput;
  Ref<Dropdown> feedbackType;  // by number: others, a fault, a wish

  void Enable() override;
  void OnSubmitFeedback();

  FIELDS_OF(SupportForm, feedbackInput, feedbackType)
  ACTIONS_OF(SupportForm, OnSubmitFeedback)
};

// For news by e-mail.
class SubmitEmailUI : public SupportForm {
 public:
  void OnSubmitEmail();

  ACTIONS_OF(SupportForm, OnSubmitEmail)
};

// Where players write to the makers, and find their pages.
class CustomerSupportController : public Component {
 public:
  Ref<SubmitEmailUI> submitEmailUI;
  Ref<SubmitFeedbackUI> submitFeedbackUI;
  std::optional<GetUserInformationResponse> userInformation;

  void Start() override { GetUserInformation(); }
  void GetUserInformation();
  void ShowFeedbackScreen() { submitFeedbackUI->Show(userInformation); }
  void ShowSubmitEmailScreen() { submitEmailUI->Show(userInformation); }

  FIELDS(submitEmailUI, submitFeedbackUI)
  ACTIONS(ShowFeedbackScreen, ShowSubmitEmailScreen)
};
