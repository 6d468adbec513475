#pragma once
// The one popup for questions and messages: texts, an icon, up to four buttons. They close it only if told
// to:
//
//   CommonPopup::ins()->Show("", question, {{"Yes", [] { CommonPopup::ins()->Hide(); }}, {"No", …}}, true);

#include <functional>
#include <string>
#include <vector>

#include "game/foundation/overlay/Overlay.h"

class Button;
class Canvas;
class Image;
class Sprite;
class Text;

class CommonPopup : public Overlay<CommonPopup> {
 public:
  static constexpr char kTemplate[] = "CommonPopup";

  struct Choice {
    std::string text;
    std::function<void()> action;
  };

  Ref<Canvas> canvas;
  Ref<SceneObject> bg;
  Ref<SceneObject> container;  // active while the popup is open
  Ref<Text> titleText, messageText;
  Ref<SceneObject> titlePlate;  // gone when there is no title
  Ref<Text> button1Text, button2Text, button3Text, button4Text;
  Ref<Button> button1, button2, button3, button4;
  Ref<SceneObject> lowerButtons;  // the row of the third and fourth
  Ref<Button> buttonClose;        // all around the panel
  Ref<Image> icon;
  Ref<Sprite> iconNoWifi, iconGame;  // for ShowWithIcon

  static CommonPopup* ins() { return Instance(); }

  void Wake() override;

  // An open one is overwritten. Without choices, buttons and icon stay as they were. Returns a number to take it
  // back by.
  int Show(const std::string& title, const std::string& message, bool closeWhenTouchOut);
  int Show(const std::string& title, const std::string& message, std::vector<Choice> choices,
           bool closeWhenTouchOut);
  // With "Yes" and "No", which both close it. Where there is no way back, "No" is the lit one.
  static void Ask(const std::string& title, const std::string& question, std::function<void()> onYes,
                  bool isForGood = false);
  void ShowWithIcon(const std::string& title, const std::string& message, Ref<Sprite> icon,
                    std::vector<Choice> choices, bool closeWhenTouchOut);
  void Hide();
  void TakeBack(int shown);  // unless something else has been shown since

  void SetBGEnable(bool enabled);  // until the next Hide
  void SetIcon(Ref<Sprite> sprite);
  void SetSortingOrder(int order);
  void ResetSortingOrder();

  void OnClickButton1() { Choose(0); }
  void OnClickButton2() { Choose(1); }
  void OnClickButton3() { Choose(2); }
  void OnClickButton4() { Choose(3); }
  void OnClickOutContainer();

  FIELDS(canvas, bg, container, titleText, titlePlate, messageText, button1Text, button2Text, button3Text,
         button4Text, button1, button2, button3, button4, lowerButtons, buttonClose, icon, iconNoWifi,
         iconGame)
  ACTIONS(Hide, OnClickButton1, OnClickButton2, OnClickButton3, OnClickButton4, OnClickOutContainer)

 private:
  void Choose(size_t index);
  void KeepAboveBanner();

  std::vector<Choice> choices_;
  bool closeWhenTouchOut_ = false;
  int shown_ = 0;
  int savedSortingOrder_ = 1002;
};
