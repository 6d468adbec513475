#pragma once
// A headless engine for one test, with its own data folder and captured log.

#include <gtest/gtest.h>

#include "engine/app/Engine.h"
#include "engine/core/Log.h"

class EngineTest : public testing::Test {
 protected:
  EngineTest() { options.assets = "tests/engine/assets"; }
  void SetUp() override { Engine::Start(options); }
  void TearDown() override { Engine::Stop(); }

  void Step(int frames = 1, float seconds = 1 / 60.f) {
    for (int i = 0; i < frames; ++i) Engine::Frame(seconds);
  }

  Engine::Options options;
  Log::Capture log;
};
