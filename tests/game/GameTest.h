#pragma once
// A headless game for one test, with its own data folder and captured log.

#include "tests/engine/EngineTest.h"

class GameTest : public EngineTest {
 protected:
  GameTest() { options.assets = "assets"; }
};
