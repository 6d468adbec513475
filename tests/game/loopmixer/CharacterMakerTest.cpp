// Making singers, and letting them sing.

#include "engine/graphics/Camera.h"
#include "engine/platform/Window.h"
#include "engine/storage/Files.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/image/RenderUtil.h"
#include "game/loopmixer/maker/CharacterMakerController.h"
#include "game/loopmixer/maker/CharacterMakerGameController.h"
#include "game/loopmixer/mix/LoopCharacterIcon.h"
#include "game/loopmixer/mix/LoopCharacterSlot.h"
#include "game/loopmixer/mix/MusicLoopGameController.h"
#include "tests/game/menus/MenuTest.h"

namespace {

// Starts each test in the character maker, reached from home as a player would.
class CharacterMakerTest : public MenuTest {
 protected:
  void SetUp() override {
    MenuTest::SetUp();
    GoHome();
    Scenes::Load("CharacterMaker");
    Step(3);
  }
  // Asks for the instance at every call, so no test holds on to an old one.
  static CharacterMakerGameController& Maker() { return *CharacterMakerGameController::instance; }
  void Choose(const char* tab, const char* part) {
    Tap(tab);
    Tap(part);
  }
};

}  // namespace

TEST_F(CharacterMakerTest, EverythingThatCanBeChosenIsThere) {
  // The least number of parts for each type, the last being the music. More may be added without
  // changing the test.
  const size_t counts[] = {8, 8, 8, 8, 8, 12};
  for (int type = 0; type < kCharacterPartTypes; ++type) {
    const auto& parts = Maker().partLists[type]->listCharacterPartData;
    EXPECT_GE(parts.size(), counts[type]);
    for (const CharacterPartData& part : parts) {
      EXPECT_TRUE(part.icon) << part.id;
      // Each part is put on in turn, so it takes the place of the one before.
      Maker().characterMakerController->AddCharacterPart(part, true);
      if (type < 5) {
        EXPECT_TRUE(Maker().characterMakerController->parts[type]) << part.id;
      } else {
        // Music leaves no object on the figure, so its loop is checked instead. All loops must
        // last 4.8 s to stay together in a mix.
        EXPECT_FLOAT_EQ(part.musicLoopData.timeLoop, 4.8f);
        EXPECT_TRUE(part.musicLoopData.ClipOf(0)) << part.id;
      }
    }
  }
  EXPECT_FALSE(log.Has("Prefab is null"));
}

TEST_F(CharacterMakerTest, ASingerIsMadeKeptAndSings) {
  Tap("New");
  Choose("HeadTab", "Part2");
  Choose("EyesTab", "Part1");
  Choose("MouthTab", "Part0");
  Choose("BodyTab", "Part3");
  Choose("AccessoryTab", "Part4");
  // Five parts are chosen, but a singer without music cannot be made yet.
  EXPECT_FALSE(Maker().btnMakeCharacter->IsActive());
  Choose("MusicTab", "Part5");
  EXPECT_TRUE(Maker().btnMakeCharacter->IsActive());
  EXPECT_TRUE(Maker().characterMakerController->isMusicPlaying);
  EXPECT_FALSE(AudioManager2::Instance()->IsPlayingBGM());
  Tap("Make");

  auto made = CharacterMakerData::GetListCharacterMakerData();
  ASSERT_EQ(made.size(), 1u);
  // Parts are kept by id and not by their place in the list: Part2 of the heads is "Head-frog".
  EXPECT_EQ(made[0].headId, "Head-frog");
  EXPECT_EQ(made[0].musicId, "piano");
  EXPECT_TRUE(Files::Exists(made[0].avatarPath));
  EXPECT_TRUE(Files::Exists(made[0].avatarSelectedPath));

  // A part that a later version no longer has is left out; the rest still sings.
  made[0].accessoryId = "Accessory-gone";
  // The folder in this path does not exist, so the picture has to be looked for where the player's
  // files are now.
  made[0].avatarPath = "/home/before" + made[0].avatarPath;
  // This file is there but cannot be read as a picture, so checking that it exists is not enough;
  // it must be drawn again from the parts.
  Files::Write(made[0].avatarSelectedPath, "damaged");
  // The mix reads the saved list, so the changes have to be written before it is opened.
  CharacterMakerData::SaveListCharacterMakerData(made);
  Tap("Mix");
  Step(20);
  Tap("Home");  // before all places were taken
  Tap("Mix");
  ASSERT_TRUE(Until(
      [] { return MusicLoopGameController::instance && MusicLoopGameController::instance->IsPlaying(); }));
  // Used again after Home and a second Mix, so it relies on the controller outliving both; the
  // stage is hidden and shown, not rebuilt.
  const MusicLoopGameController& mix = *MusicLoopGameController::instance;
  ASSERT_EQ(mix.loopCharacterIcons.size(), 1u);
  EXPECT_TRUE(mix.loopCharacterIcons[0]->character->iconDie) << "also when the player's folder has moved";
  EXPECT_TRUE(mix.loopCharacterIcons[0]->character->icon) << "drawn anew";
  mix.loopCharacterIcons[0]->OnClick();
  Step(3);
  EXPECT_EQ(mix.GetNumCharacterOnSlot(), 1);

  Tap("Home");
  EXPECT_TRUE(AudioManager2::Instance()->IsPlayingBGM());
  Tap("Mix");  // anew, with nobody on the stage
  Step(10);
  EXPECT_EQ(mix.GetNumCharacterOnSlot(), 0);
  // Opening the mix again must not add the singer to the tray a second time.
  EXPECT_EQ(mix.loopCharacterIcons.size(), 1u);
}

TEST_F(CharacterMakerTest, SingingTogetherLeavesTheViewAsItWas) {
  // In landscape the mix needs a narrower view than the maker, which is what makes a change of
  // size visible here.
  Screen::SetOrientation(ScreenOrientation::LandscapeLeft);
  Step();
  const float before = Camera::Main()->size;
  Maker().OnClickMixBeat();
  Step(3);
  EXPECT_LT(Camera::Main()->size, before);
  Tap("Home");
  Step();
  EXPECT_FLOAT_EQ(Camera::Main()->size, before);
  Maker().OnClickMixBeat();
  // Waits only until the stage is there, with no further Step, so that a view corrected a frame
  // late would be caught.
  ASSERT_TRUE(Until([] { return Maker().mixBeatMap->IsActive(); }));
  EXPECT_LT(Camera::Main()->size, before) << "in the first picture, too";
}
