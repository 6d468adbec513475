/*
 * Clicks a ButtonController, a OneTimeClick hint and the rating Popup and checks what follows some
 * frames later. The fixture's button adds to `actions` when its event fires, which tells one
 * action from two, and opened links are read back from Desktop::Opened(). Effects are spread over
 * frames, so the counts given to Step matter as much as the expectations.
 */
#include "engine/assets/Resources.h"
#include "engine/scene/SceneFile.h"
#include "engine/services/Desktop.h"
#include "engine/ui/Button.h"
#include "engine/ui/UiRect.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/GameStatic.h"
#include "game/foundation/widgets/Popup.h"
#include "game/menus/ButtonController.h"
#include "tests/game/GameTest.h"

namespace {

class ButtonsTest : public GameTest {
 protected:
  ButtonController* MakeButton() {
    SceneObject* object = SceneObject::Make("Button");
    object->Add<Button>();
    auto* button = object->Add<ButtonController>();
    button->onClickEvent.Add([this] { ++actions; });
    Step();
    return button;
  }
  int actions = 0;
};

TEST_F(ButtonsTest, OpenTheLinkThatIsConfigured) {
  ButtonController* button = MakeButton();
  button->url = "https://tunefray.example/a";
  // A name GameConfig doesn't know falls back to `url`; a known one goes before it, so the second
  // click opens /talk while `url` is still /a.
  button->gameConfigNameUrl = "NO_SUCH_FIELD";
  button->Get<Button>()->Click();
  GameConfig::DISCORD_URL = "https://tunefray.example/talk";
  button->gameConfigNameUrl = "DISCORD_URL";
  button->Get<Button>()->Click();
  EXPECT_EQ(Desktop::Opened(),
            (std::vector<std::string>{"https://tunefray.example/a", "https://tunefray.example/talk"}));
  EXPECT_EQ(actions, 2);
}

TEST_F(ButtonsTest, BlinkThenActOnce) {
  ButtonController* button = MakeButton();
  button->isBlinking = true;
  SceneObject* part = SceneObject::Make("part", button->Object());
  // Off before the blink, so the blink must not switch it on when it brings `part` back.
  SceneObject* hidden = SceneObject::Make("hidden", button->Object());
  hidden->SetActive(false);
  button->Get<Button>()->Click();
  // Falls into the blink and must add no action: after 9 + 31 = 40 frames there is none, after 48
  // just one.
  button->Get<Button>()->Click();
  EXPECT_FALSE(part->IsActive());
  Step(9);
  EXPECT_TRUE(part->IsActive());
  Step(31);
  EXPECT_EQ(actions, 0);
  Step(8);
  EXPECT_EQ(actions, 1);
  EXPECT_TRUE(part->IsActive());
  EXPECT_FALSE(hidden->IsActive());

  button->Get<Button>()->Click();
  DestroyNow(button->Object());  // its scene is left
  Step(60);
  EXPECT_EQ(actions, 1);
  EXPECT_FALSE(ButtonController::isOneBlinking);
}

TEST_F(ButtonsTest, HintsShowUntilTheyWereClicked) {
  const auto isShown = [&] {
    // A new object per call, so the second can learn of the first's click only from what was
    // stored outside it.
    SceneObject* hint =
        Instantiate(MakeTemplate(Resources::Library(), R"({ "name": "Hint", "OneTimeClick": {} })", "test"));
    Step();
    const bool active = hint->IsActive();
    hint->Send("Click");
    return active;
  };
  EXPECT_TRUE(isShown());
  EXPECT_FALSE(isShown());
}

TEST_F(ButtonsTest, TheRatePopupSlidesInAndAsksOnce) {
  SceneObject* popup = Instantiate(Resources::Load<SceneObject>("Prefabs/RatePopup"));
  Step();
  auto* panel = popup->GetInChildren<Popup>();
  UiRect& rect = UiRect::Of(*panel->Object());
  // Showing is left to chance, so one try would prove nothing.
  for (int i = 0; i < 50; ++i) panel->Object()->Send("RandomShow");
  EXPECT_FALSE(panel->isShow()) << "there is nowhere to rate it";
  GameConfig::GAME_URL = "https://shop.example/tunefray";
  for (int i = 0; i < 50 && !panel->isShow(); ++i) panel->Object()->Send("RandomShow");
  Step(30);
  EXPECT_EQ(rect.AnchoredPosition(), panel->showPos->AnchoredPosition());
  popup->Find("Panel/Content/Answers/Yes")->Get<Button>()->Click();
  // The first Yes hides the panel, but it is back within 30 frames; the second opens the link and
  // sends it to `hidePos`.
  EXPECT_FALSE(panel->isShow());
  Step(30);
  EXPECT_TRUE(panel->isShow());
  popup->Find("Panel/Content/Answers/Yes")->Get<Button>()->Click();
  Step(30);
  EXPECT_EQ(rect.AnchoredPosition(), panel->hidePos->AnchoredPosition());
  EXPECT_EQ(Desktop::Opened(), std::vector{GameConfig::GAME_URL});
  for (int i = 0; i < 50; ++i) panel->Object()->Send("RandomShow");
  EXPECT_FALSE(panel->isShow());
}

}  // namespace
