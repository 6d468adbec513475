#include "engine/platform/Window.h"

#include <SDL_events.h>
#include <SDL_version.h>
#include <SDL_video.h>

#include <iostream>

#include "engine/app/Engine.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/InputField.h"
#include "tests/engine/EngineTest.h"
#include "tests/engine/services/HiddenScreen.h"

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

TEST_F(WindowTest, OpensAsLargeAsItsDisplaySuggests) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");  // in a process of its own, which has no display yet
  const auto open = [] {
    Engine::Stop();
    Engine::Start({.headless = false});
    std::cerr << Screen::Width() << " x " << Screen::Height() << std::endl;
    std::_Exit(0);
  };
  const struct {
    const char *display, *window;
  } cases[] = {{"3840x2160x24", "911 x 1620"}, {"1920x1080x24", "540 x 960"}};
  for (const auto& [display, window] : cases) {
    const HiddenScreen screen(display);
    if (!screen.IsThere()) GTEST_SKIP() << "no Xvfb here";
    EXPECT_EXIT(open(), testing::ExitedWithCode(0), window);
  }
}

// Also one as high as its display, which a new window would not be; and one in half of a display stays there.
TEST_F(WindowTest, HasItsOwnSizeAgainAfterAWideScene) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  const auto turn = [] {
    Engine::Stop();
    Engine::Start({.headless = false});
    Screen::Width();
    for (const int width : {607, 810}) {
      SDL_SetWindowSize(SDL_GetWindowFromID(1), width, 1080);
      for (const auto to : {ScreenOrientation::LandscapeLeft, ScreenOrientation::Portrait}) {
        Engine::Frame();
        Screen::SetOrientation(to);
        std::cerr << Screen::Width() << "x" << Screen::Height() << " ";
      }
    }
    std::_Exit(0);
  };
  const HiddenScreen screen("1920x1080x24");
  if (!screen.IsThere()) GTEST_SKIP() << "no Xvfb here";
  EXPECT_EXIT(turn(), testing::ExitedWithCode(0), "1080x607 607x1080 810x1080 810x1080 ");
}

// SDL2 on top of SDL3, as newer systems have it, crashes when a program sends text to itself.
bool CanSendText() {
  SDL_version version;
  SDL_GetVersion(&version);
  return version.patch < 50;
}

// An input method that was cut short commits its last syllable when the next text begins.
class LateSyllable : public Component {
 public:
  void LateFrame() override {
    SDL_Event late{.text = {.type = SDL_TEXTINPUT, .text = "late"}};
    if (InputField::Focused() && !SDL_IsTextInputActive() && CanSendText()) SDL_PushEvent(&late);
  }
};

// An input method, as for Chinese, would make words of the keys that play.
TEST_F(WindowTest, LettersAreKeysWhileNobodyTypes) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  const auto type = [] {
    Engine::Stop();
    Engine::Start({.headless = false});
    const auto tell = [] {
      Engine::Frame();
      std::cerr << (SDL_IsTextInputActive() ? "text " : "keys ");
    };
    auto* name = SceneObject::Make("Name")->Add<InputField>();
    tell();
    name->Object()->Add<LateSyllable>();
    name->Focus();
    tell();
    tell();
    name->EndEdit();
    tell();
    std::cerr << name->Value();
    std::_Exit(0);
  };
  const HiddenScreen screen("800x600x24");
  if (!screen.IsThere()) GTEST_SKIP() << "no Xvfb here";
  EXPECT_EXIT(type(), testing::ExitedWithCode(0), "keys text text keys $");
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
