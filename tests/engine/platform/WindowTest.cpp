#include "engine/platform/Window.h"

#include "engine/scene/SceneObject.h"
#include "tests/engine/EngineTest.h"

namespace {

using WindowTest = EngineTest;

TEST_F(WindowTest, SimulatedPhoneTurnsWithItsNotch) {
  int resizes = 0;
  Screen::Simulate(1080, 2400, {0, 100, 1080, 2200});
  Screen::OnResize().Add([&resizes] { ++resizes; });
  Screen::SetOrientation(ScreenOrientation::LandscapeLeft);
  EXPECT_EQ(Screen::Width(), 2400);
  EXPECT_EQ(Screen::Height(), 1080);
  EXPECT_EQ(Screen::SafeArea(), (Rect{100, 0, 2200, 1080}));
  Screen::SetOrientation(ScreenOrientation::LandscapeLeft);
  Screen::SetOrientation(ScreenOrientation::Portrait);
  EXPECT_EQ(Screen::SafeArea(), (Rect{0, 100, 1080, 2200}));
  EXPECT_EQ(resizes, 2);
}

TEST_F(WindowTest, OnlyWhatTheGameHasTurnedIsTurnedBack) {
  Screen::Simulate(1920, 1080);
  Screen::SetOrientation(ScreenOrientation::LandscapeLeft);
  Screen::SetOrientation(ScreenOrientation::Portrait);
  EXPECT_EQ(Screen::Width(), 1920);
}

class Sleeper : public Component {
 public:
  void Away(bool isAway) override { heard += isAway ? "off " : "on "; }
  std::string heard;
};

TEST_F(WindowTest, ComponentsHearOfThePlayersAttention) {
  auto* sleeper = SceneObject::Make("Sleeper")->Add<Sleeper>();
  Window::SetFocus(false);
  Window::SetFocus(false);
  Window::SetFocus(true);
  EXPECT_EQ(sleeper->heard, "off on ");
}

}  // namespace
