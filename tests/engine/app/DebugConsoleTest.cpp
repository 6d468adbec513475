/*
 * Checks that DebugConsole splits a line into a command and arguments of the types its function
 * takes, refuses what does not fit, and drops commands with their owner. Each function writes what
 * it received into a string, which the tests compare.
 */
#include "engine/app/DebugConsole.h"

#include "engine/scene/SceneObject.h"
#include "tests/engine/EngineTest.h"

class DebugConsoleTest : public EngineTest {};

TEST_F(DebugConsoleTest, LineCallsItsCommandWithTypedArguments) {
  SceneObject* owner = SceneObject::Make("Owner");
  std::string called;
  DebugConsole::Register("coins", "", owner, [&](int count) { called = "coins " + std::to_string(count); });
  // Tenths as a whole number, so that 20.5 arrives as 205 and no float has to be printed.
  DebugConsole::Register("skip", "", owner, [&](float s) { called = "skip " + std::to_string(int(s * 10)); });
  DebugConsole::Register("swap", "", owner, [&] { called = "swap"; });
  DebugConsole::Register("name", "", owner, [&](int slot, const std::string& name) {
    called = "name " + std::to_string(slot) + "=" + name;
  });

  // A text at the end takes the rest of the line, spaces included. An int refuses a fraction, a
  // number too big for it, and anything left over.
  const struct {
    const char *line, *called;  // none: refused
  } cases[] = {
      {"coins 250", "coins 250"},
      {"  coins   -3 ", "coins -3"},
      {"skip 20.5", "skip 205"},
      {"skip 20", "skip 200"},
      {"swap", "swap"},
      {"name 2 24/12/2024 10:00:00", "name 2=24/12/2024 10:00:00"},
      {"coins", ""},
      {"coins 2.5", ""},
      {"coins 99999999999", ""},
      {"coins 2 3", ""},
      {"swap 1", ""},
      {"name 2", ""},
      {"other", ""},
      {"", ""},
  };
  for (const auto& c : cases) {
    called.clear();
    log.Clear();
    // An empty expectation means that Run must return false and call nothing.
    EXPECT_EQ(DebugConsole::Run(c.line), *c.called != 0) << c.line;
    EXPECT_EQ(called, c.called) << c.line;
    // Reads the last line without asking whether there is one, so Run has to log something in
    // every case, success included.
    EXPECT_EQ(log.Lines().back().level == Log::Level::Error, *c.called == 0) << c.line;
  }
}

TEST_F(DebugConsoleTest, CommandGoesWithItsOwner) {
  SceneObject* older = SceneObject::Make("Older");
  SceneObject* newer = SceneObject::Make("Newer");
  DebugConsole::Register("old", "", older, [] {});
  DebugConsole::Register("dst", "of the older", older, [] {});
  DebugConsole::Register("dst", "of the newer", newer, [] {});
  // Both owners registered "dst". The command must go by its owner and not by its name, or the
  // newer one would be lost too.
  DestroyNow(older);
  EXPECT_FALSE(DebugConsole::Run("old"));
  ASSERT_EQ(DebugConsole::Commands().size(), 1u);
  EXPECT_EQ(DebugConsole::Commands()[0].description, "of the newer");
}
