// The charts and events that ship, as tools/songs writes them, are what the game reads.

#include "engine/assets/Resources.h"
#include "engine/scene/SceneObject.h"
#include "game/play/song/LevelData.h"
#include "game/stage/actions/DataEventHandler.h"
#include "tests/game/GameTest.h"

using ShippedSongsTest = GameTest;

TEST_F(ShippedSongsTest, ChartsAndEventsAreRead) {
  for (const char* song : {"tutorial", "freshice", "fishscales", "closingbell", "nightsignal", "longwave",
                           "staticstorm", "darkmenu", "bassline", "lightup", "loosetiles", "chimneyking",
                           "mudboots", "reedreel", "croakoclock"}) {
    SCOPED_TRACE(song);
    size_t fewer = 0;
    for (const char* difficulty : {"-easy", "", "-hard", "-hell"}) {
      auto* chart = SceneObject::Make("Chart")->Add<LevelData>();
      ASSERT_TRUE(chart->Init(Resources::Load<TextAsset>("Level/" + std::string(song) + difficulty)));
      EXPECT_GE(chart->boxes.size(), fewer);
      fewer = chart->boxes.size();
    }
    auto* events = Resources::Load<DataEventHandler>("Level/" + std::string(song) + "-events");
    ASSERT_TRUE(events);
    EXPECT_FALSE(events->listNoteEvents.empty());
  }
}
