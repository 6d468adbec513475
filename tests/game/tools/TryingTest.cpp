// What developers try characters and stages with.

#include "engine/assets/Resources.h"
#include "engine/audio/AudioClip.h"
#include "engine/input/Input.h"
#include "game/singers/Character.h"
#include "game/stage/maps/MapData.h"
#include "game/stage/maps/TestMap.h"
#include "game/tools/trying/MapDataUnitTest.h"
#include "game/tools/trying/TestCharacterController.h"
#include "tests/game/GameTest.h"

namespace {

struct TryingTest : GameTest {
  void Press(const char* key) {
    Input::FeedKey(key, true);
    // The steps let the scene see each change of a key before the next one is fed.
    Step(2);
  }
  void Release(const char* key) {
    Input::FeedKey(key, false);
    Step(2);
  }
  // Stages are checked by their name, and that of their music.
  Ref<MapData> MakeMap(const char* name, const char* music) {
    auto* map = SceneObject::Make(name)->Add<MapData>();
    // Without music the stage keeps an empty musicInst, which one of the checks is about.
    if (music) {
      map->musicInst = AudioClip::Silence(1);
      map->musicInst->name = music;
    }
    return map;
  }
};

// Stands in for a singer and writes down each call instead of animating, so the order of calls can
// be compared as text.
struct ToldCharacter : Character {
  std::string told;
  void Sing(int lane) override { told += "sing" + std::to_string(lane) + " "; }
  void SingLongStart(int lane) override { told += "hold" + std::to_string(lane) + " "; }
  void SingLongEnd(int lane) override { told += "end" + std::to_string(lane) + " "; }
  void MissNote(int lane) override { told += "miss" + std::to_string(lane) + " "; }
  void PlayAnimationByName(std::string name) override { told += name + " "; }
};

}  // namespace

TEST_F(TryingTest, KeysPlayACharacter) {
  auto* character = SceneObject::Make("Singer")->Add<ToldCharacter>();
  // The controller isn't told whom to play, so it has to find the singer in the scene.
  SceneObject::Make("Keys")->Add<TestCharacterController>();
  Step(2);
  Press("left"), Release("left");
  // Before any digit an arrow holds its note until it is released. After 1 it sings once and after
  // 2 it misses, and then releasing the key adds nothing.
  Press("1"), Press("up"), Release("up");
  Press("2"), Press("right"), Release("right");
  Press("space");
  EXPECT_EQ(character->told, "hold0 end0 sing2 miss3 jump ");
}

TEST_F(TryingTest, MusicOfOtherSongsIsFound) {
  MapDataUnitTest check;
  check.listMap = {MakeMap("Forest_Day", "forest_inst"), MakeMap("Desert", "forest_inst"),
                   MakeMap("Sea", nullptr)};
  // Sea has no instrumental, but gets the voice of another song, so it has to be reported twice.
  // Forest_Day fits forest_inst although the names aren't equal, while Desert with the same clip
  // doesn't.
  check.listMap[2]->musicVoice = check.listMap[0]->musicInst;
  check.CheckMapMusicFiles();
  EXPECT_FALSE(log.Has("Forest_Day"));
  EXPECT_TRUE(log.Has("File nhac inst gan vao map bi sai ten Desert"));
  EXPECT_TRUE(log.Has("Chua gan file nhac cho map Sea"));
  EXPECT_TRUE(log.Has("File nhac voice gan vao map bi sai ten Sea"));
}

TEST_F(TryingTest, AStageOfTheSceneIsTakenForTheTest) {
  const Ref<MapData> stage = MakeMap("Stage", nullptr);
  // The stage has to be there first: the tester takes it over as it is added and switches it off.
  auto* tester = SceneObject::Make("Tester")->Add<TestMap>();
  EXPECT_EQ(TestMap::Stage(), stage->Object());
  EXPECT_FALSE(stage->Object()->IsActive());
  tester->Test(SongPtr());  // does nothing
  // The stage is kept statically, so the tester has to clear it when it goes.
  DestroyNow(tester->Object());
  EXPECT_FALSE(TestMap::Stage());
}
