/*
 * Fills and shows one shared box with a title, a message and up to four buttons. Each way of
 * showing it ends in the plain Show, which sets it above the banner and returns a number for
 * TakeBack. Choose runs the action that belongs to a button; closing the box is left to that
 * action.
 */
#include "game/foundation/overlay/CommonPopup.h"

#include "engine/core/Numbers.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/foundation/scene/SceneController.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/foundation/widgets/BannerArea.h"

REGISTER(CommonPopup);

// No song has to begin behind a question that came while an ad or its own loading led to it.
void CommonPopup::Wake() {
  // Kept for ResetSortingOrder, before SetSortingOrder can change it.
  savedSortingOrder_ = canvas->sortingOrder;
  Scenes::OnLoaded().Add(Bind([this](const std::string& scene) {
    if (SceneController::IsSongScene(scene)) Hide();
  }));
}

int CommonPopup::Show(const std::string& title, const std::string& message, bool closeWhenTouchOut) {
  titleText->text = title;
  titlePlate->SetActive(!title.empty());
  messageText->text = message;
  closeWhenTouchOut_ = closeWhenTouchOut;
  KeepAboveBanner();
  container->SetActive(true);
  return ++shown_;
}

int CommonPopup::Show(const std::string& title, const std::string& message, std::vector<Choice> choices,
                      bool closeWhenTouchOut) {
  const std::pair<Ref<Button>, Ref<Text>> buttons[] = {
      {button1, button1Text}, {button2, button2Text}, {button3, button3Text}, {button4, button4Text}};
  for (size_t i = 0; i < std::size(buttons); ++i) {
    const auto& [button, caption] = buttons[i];
    // Buttons beyond the choices are hidden, so none remains from a longer question before.
    // Choices after the fourth get no button.
    button->Object()->SetActive(i < choices.size());
    if (i < choices.size()) caption->text = choices[i].text;
  }
  // Ask may have moved this button to the end for the question before, so it is put in front
  // again.
  button1->Object()->SetSiblingIndex(0);
  lowerButtons->SetActive(choices.size() > 2);
  choices_ = std::move(choices);
  return Show(title, message, closeWhenTouchOut);
}

void CommonPopup::Ask(const std::string& title, const std::string& question, std::function<void()> onYes,
                      bool isForGood) {
  const auto hide = [] { ins()->Hide(); };
  const auto answer = [=] {
    // Hidden before the action runs: if onYes shows another question, hiding afterwards would
    // close that one.
    hide();
    onYes();
  };
  const Choice yes{Translated("Yes"), answer}, no{Translated("No"), hide};
  // The first button is the lit one; "Yes" stands on the left either way.
  ins()->Show(title, question, isForGood ? std::vector{no, yes} : std::vector{yes, no}, true);
  // Here "No" is the first choice and so on button1. Moving that button behind its siblings puts
  // "Yes" on the left, while the indices for Choose stay as they were.
  if (isForGood) ins()->button1->Object()->SetAsLastSibling();
}

void CommonPopup::ShowWithIcon(const std::string& title, const std::string& message, Ref<Sprite> sprite,
                               std::vector<Choice> choices, bool closeWhenTouchOut) {
  Show(title, message, std::move(choices), closeWhenTouchOut);
  SetIcon(sprite);
}

void CommonPopup::Hide() {
  // A background switched off for one message is back for the next.
  SetBGEnable(true);
  container->SetActive(false);
}

void CommonPopup::TakeBack(int shown) {
  // Closes the box only if nothing was shown since: after Show returned 5 and another Show 6,
  // TakeBack(5) does nothing.
  if (shown == shown_) Hide();
}

void CommonPopup::SetBGEnable(bool enabled) { bg->SetActive(enabled); }

void CommonPopup::SetIcon(Ref<Sprite> sprite) {
  icon->Object()->SetActive(bool(sprite));
  if (!sprite) return;
  icon->sprite = sprite;
  icon->keepAspect = true;
}

void CommonPopup::SetSortingOrder(int order) { canvas->sortingOrder = order; }
void CommonPopup::ResetSortingOrder() { canvas->sortingOrder = savedSortingOrder_; }

void CommonPopup::OnClickOutContainer() {
  if (closeWhenTouchOut_) Hide();
}

void CommonPopup::Choose(size_t index) {
  // A press without a matching choice is ignored.
  if (index >= choices_.size()) return;
  const auto action = choices_[index].action;  // it may show the next question
  if (action) action();
}

void CommonPopup::KeepAboveBanner() {
  // The banner's height is given as a part of the canvas width: 0.125 on a width of 1000 is 125,
  // and with the margin of 10 the box ends 135 above the bottom.
  const float banner = BannerArea::heightDevideWidth * canvas->Get<UiRect>()->Size().x;
  UiRect::Of(*container).SetBottom(float(TruncToInt(10 + banner)));
}
