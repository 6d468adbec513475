#include "engine/platform/DisplayEvents.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <iostream>

#include "tests/engine/services/HiddenScreen.h"

#include <SDL_syswm.h>  // last: X11 gives other things the names of ours

namespace {

// SDL believes what it has asked for, until the display tells otherwise.
TEST(DisplayEventsTest, TheDisplayHasTheLastWord) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");  // in a process of its own, which has no display yet
  const auto refuse = [] {
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    SDL_Window* window = SDL_CreateWindow("", 0, 0, 500, 400, SDL_WINDOW_RESIZABLE);
    DisplayEvents::Listen();
    SDL_SysWMmsg told{};
    told.msg.x11.event.xconfigure = {.type = ConfigureNotify, .width = 400, .height = 500};
    SDL_Event event{.syswm = {.type = SDL_SYSWMEVENT, .msg = &told}};
    SDL_PushEvent(&event);
    DisplayEvents::CorrectSize(window);
    int width, height;
    SDL_GetWindowSize(window, &width, &height);
    std::cerr << width << " x " << height << std::endl;
    std::_Exit(0);
  };
  const HiddenScreen screen("800x600x24");
  if (!screen.IsThere()) GTEST_SKIP() << "no Xvfb here";
  EXPECT_EXIT(refuse(), testing::ExitedWithCode(0), "400 x 500");
}

}  // namespace
