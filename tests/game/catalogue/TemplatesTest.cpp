// Everything that a template names must be there, or a player finds the gap first.

#include <filesystem>

#include "engine/assets/Resources.h"
#include "tests/game/GameTest.h"

namespace fs = std::filesystem;
using TemplatesTest = GameTest;

TEST_F(TemplatesTest, FindAllThatTheyName) {
  int count = 0;
  for (const char* folder : {"Prefabs", "Stages", "chars", "characters", "notes", "healthbars",
                             "toucheffects", "combotexts", "ComboTextEachTurns", "countdownstartgame"}) {
    for (const fs::directory_entry& file : fs::recursive_directory_iterator(fs::path("assets") / folder)) {
      if (file.path().extension() != ".json") continue;
      // Resources go by their path below assets without the extension, so
      // assets/notes/compass/ShortNote.json is loaded as notes/compass/ShortNote.
      const fs::path path = fs::relative(file.path(), "assets").replace_extension();
      EXPECT_TRUE(Resources::Library().LoadAny(path.string())) << path;
      ++count;
    }
  }
  // Keeps the test from passing when it found hardly any templates to load.
  EXPECT_GT(count, 50);
  // A template can load although something it names is missing, which then shows only in the log.
  for (const Log::Line& line : log.Lines()) EXPECT_EQ(line.level, Log::Level::Info) << line.text;
}
