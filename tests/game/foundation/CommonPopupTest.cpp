/*
 * Asks questions through the one CommonPopup and clicks its answers. Show replaces texts and,
 * where choices are given, the buttons' actions, while the popup itself stays the same object from
 * question to question. The tests therefore look mostly at what one Show leaves behind for the
 * next: buttons, icon, background and the right to close.
 */
#include "game/foundation/overlay/CommonPopup.h"

#include "engine/assets/Resources.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/foundation/widgets/BannerArea.h"
#include "tests/game/GameTest.h"

class CommonPopupTest : public GameTest {
 protected:
  CommonPopup::Choice Note(const std::string& text) {
    // The text is captured by value, since the action runs long after the argument is gone.
    return {text, [this, text] { chosen += text; }};
  }

  std::string chosen;
};

TEST_F(CommonPopupTest, ButtonsDoWhatTheLastQuestionSays) {
  CommonPopup* popup = CommonPopup::ins();
  popup->Show("", "Which?", {Note("a"), Note("b"), Note("c"), Note("d")}, false);
  for (auto& button : {popup->button1, popup->button2, popup->button3, popup->button4}) button->Click();
  EXPECT_EQ(chosen, "abcd");
  EXPECT_TRUE(popup->container->IsActive());  // they close nothing by themselves

  // One choice after four: the spare buttons must go, and the first must forget "a", or the last
  // click would add it again.
  popup->Show("Title", "Sure?", {Note("e")}, false);
  EXPECT_FALSE(popup->button2->IsActive());
  EXPECT_FALSE(popup->button3->IsActive());
  popup->Show("Title", "Really?", false);  // keeps the buttons
  EXPECT_EQ(popup->button1Text->text, "e");
  popup->button1->Click();
  EXPECT_EQ(chosen, "abcde");
}

TEST_F(CommonPopupTest, AnAnswerMayAskTheNextQuestion) {
  CommonPopup* popup = CommonPopup::ins();
  popup->Show("", "Retry?",
              {{"Yes",
                [=, this, answer = std::string("again")] {
                  popup->Show("", "Sure?", {Note("x")}, false);
                  chosen = answer;
                }}},
              false);
  popup->button1->Click();
  EXPECT_EQ(chosen, "again");
  popup->button1->Click();
  EXPECT_EQ(chosen, "againx");
}

TEST_F(CommonPopupTest, ATouchAsideClosesWhatMayBeClosed) {
  CommonPopup* popup = CommonPopup::ins();
  // Holds for a while only: once the second question is closed, the background's own switch is on
  // again.
  popup->SetBGEnable(false);
  popup->Show("", "Stay", {Note("a")}, false);
  popup->buttonClose->Click();
  EXPECT_TRUE(popup->container->IsActive());
  popup->Show("", "Go", {Note("a")}, true);
  popup->buttonClose->Click();
  EXPECT_FALSE(popup->container->IsActive());
  EXPECT_TRUE(popup->bg->IsActiveSelf());
}

TEST_F(CommonPopupTest, NoSongBeginsBehindAQuestion) {
  CommonPopup* popup = CommonPopup::ins();
  popup->Show("", "Refresh?", {Note("a")}, false);
  // The popup outlives the change of scene, so it has to close itself when this one loads.
  Scenes::Load("GameFood");
  Step();
  EXPECT_FALSE(popup->container->IsActive());
}

TEST_F(CommonPopupTest, IconsStayUntilAnotherIsGiven) {
  CommonPopup* popup = CommonPopup::ins();
  popup->ShowWithIcon("", "Offline", popup->iconNoWifi, {Note("a")}, true);
  popup->Show("", "Still", {Note("a")}, true);
  EXPECT_TRUE(popup->icon->IsActive());
  // A null icon hides the picture, whereas plain Show leaves it alone.
  popup->ShowWithIcon("", "Bare", nullptr, {Note("a")}, true);
  EXPECT_FALSE(popup->icon->IsActive());
}

TEST_F(CommonPopupTest, StandsAboveTheBanner) {
  CommonPopup* popup = CommonPopup::ins();
  UiRect& panel = UiRect::Of(*popup->container);
  popup->Show("", "No banner", true);
  EXPECT_EQ(panel.Bottom(), 10);
  BannerArea::heightDevideWidth = 0.1559f;
  popup->Show("", "Banner", true);
  // Set back before the check so that a failure can't carry it into other tests; the panel keeps
  // the place it took in Show. 0.1559 * 1080 is about 168, and the margin of 10 makes 178.
  BannerArea::heightDevideWidth = 0;
  EXPECT_EQ(panel.Bottom(), 178);  // of 1080
}
