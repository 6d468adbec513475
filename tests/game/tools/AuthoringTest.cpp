// What developers make characters with.

#include "engine/animation/Animator.h"
#include "engine/assets/Resources.h"
#include "engine/graphics/Camera.h"
#include "engine/storage/Files.h"
#include "game/catalogue/characters/CharacterResource.h"
#include "game/catalogue/characters/OwnCharacters.h"
#include "game/singers/Character.h"
#include "game/singers/CharacterDataUnitTest.h"
#include "game/tools/authoring/AnimationCapture.h"
#include "game/tools/authoring/ColorFromVideo.h"
#include "game/tools/authoring/VeskSpriteConverter.h"
#include "tests/game/GameTest.h"

using AuthoringTest = GameTest;

TEST_F(AuthoringTest, SheetsAreCut) {
  const std::unique_ptr<Texture> image(Texture::Make(100, 512));
  std::string error;
  const auto sprites = VeskSpriteConverter::Convert(*image, R"(<TextureAtlas>
      <SubTexture name="a" x="10.7" y="0" width="40" height="50"/>
      <Group><SubTexture name="b" x="10.2" y="0" width="9" height="9"/><SubTexture name="c" y="60" width="8" height="8"/></Group>
      </TextureAtlas>)",
                                                    error);
  // Three entries give two sprites: b starts at x 10.2 and a at 10.7, the same whole pixel, and
  // only the first is kept. Its neighbour c shows that entries inside a Group are found and that
  // one without x is accepted.
  ASSERT_EQ(sprites.size(), 2u) << error;
  // The sheet counts y from the top and the sprite from the bottom, so the 50 high piece at y 0 of
  // a 512 high image starts at 512 - 0 - 50 = 462.
  EXPECT_EQ(dynamic_cast<TextureSprite&>(*sprites[0]).part, (Rect{10.7f, 462, 40, 50}));
  EXPECT_EQ(sprites[0]->pivot, Vec2(0.5f, 0));
  EXPECT_EQ(sprites[1]->name, "c");

  // Empty text, text that breaks off and a number that isn't one must each give no sprites and a
  // reason.
  for (const char* broken : {"", "<TextureAtlas><SubTexture", "<A><SubTexture x='ten'/></A>"}) {
    EXPECT_TRUE(VeskSpriteConverter::Convert(*image, broken, error).empty()) << broken;
    EXPECT_NE(error, "") << broken;
  }
  std::string deep;
  // Elements nested 20000 deep and never closed would exhaust the stack of a parser that calls
  // itself for each level, so this has to end in an error instead.
  for (int i = 0; i < 20000; ++i) deep += "<A>";
  VeskSpriteConverter::Convert(*image, deep, error);
  EXPECT_NE(error, "");
}

TEST_F(AuthoringTest, AnAnimationIsSavedOnce) {
  auto* capture = SceneObject::Make("Capture")->Add<AnimationCapture>();
  capture->captureCamera = SceneObject::Make("Camera")->Add<Camera>();
  capture->targetObject = Instantiate(Resources::Load<SceneObject>("chars/old-herringbone"));
  capture->animationName = "Hey";  // 0.8 seconds
  // 120 steps are far more than the animation needs, so capturing has to stop by itself. About 8
  // pictures for 0.8 seconds means some ten a second, with one more or less allowed; a second run
  // of the animation would go past 9.
  Step(120);
  EXPECT_FALSE(capture->capturing);
  const auto files = Files::List(Files::Data() + "/AnimationFrames");
  ASSERT_GE(files.size(), 7u);
  EXPECT_LE(files.size(), 9u);
  EXPECT_EQ(files[0], "frame_0000.png");

  auto* outside = SceneObject::Make("Outside")->Add<AnimationCapture>();
  // A folder name that climbs out of the data folder is refused with a message.
  outside->folderName = "../../frames";
  Step(5);
  EXPECT_TRUE(log.Has("Can't capture into the folder"));
}

TEST_F(AuthoringTest, ColoursAreAveraged) {
  const uint8_t pixels[] = {255, 0, 10, 255, 0, 0, 11, 0};
  const std::unique_ptr<Texture> image(Texture::Make(2, 1, pixels));
  // Red is (255 + 0) / 2 = 127.5 and blue (10 + 11) / 2 = 10.5, both cut to whole numbers. The
  // second pixel counts although its alpha is 0, and the result is opaque whatever the alphas
  // were.
  EXPECT_EQ(ColorFromVideo::AverageColor(*image), (Color{127 / 255.f, 0, 10 / 255.f, 1}));
}

TEST_F(AuthoringTest, CharactersLackThings) {
  auto* empty = SceneObject::Make("nobody");
  CharacterDataUnitTest::CheckCharacter(*empty);
  EXPECT_TRUE(log.Has("nobody :: thieu class Character"));
  empty->Add<Character>();
  CharacterDataUnitTest::CheckCharacter(*empty);
  EXPECT_TRUE(log.Has("nobody :: Character thieu animator"));
  // Without this the lines from above would still be there, and the next check expects an empty
  // log: a name that contains default-bf is let off although the object has no Character.
  log.Clear();
  CharacterDataUnitTest::CheckCharacter(*SceneObject::Make("my default-bf"));
  EXPECT_TRUE(log.Lines().empty());
  CharacterDataUnitTest::CheckCharacter(*Resources::Load<SceneObject>("chars/codfather"));
  // Milder remarks about a character of the game are allowed, errors are not.
  for (const Log::Line& line : log.Lines()) EXPECT_NE(line.level, Log::Level::Error) << line.text;
}

TEST_F(AuthoringTest, OwnCharactersAreListedNewestFirst) {
  CharacterGifData data;
  for (const char* id : {"one", "two", "three"}) {
    data.id = id;
    data.Save();
    OwnCharacters::AddNewCharacter(id);
    // Adding an id a second time must not list it twice.
    OwnCharacters::AddNewCharacter(id);
  }
  // This id is listed but has no saved record, so loading leaves it out; removing an unknown id
  // below changes nothing. Of one, two and three only three and one remain, the newest in front.
  OwnCharacters::AddNewCharacter("gone");
  OwnCharacters::RemoveCharacter("two");
  OwnCharacters::RemoveCharacter("nobody");
  const auto list = OwnCharacters::LoadCharacterList();
  ASSERT_EQ(list.size(), 2u);
  EXPECT_EQ(list[0]->id + list[1]->id, "threeone");
}
