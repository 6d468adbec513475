// A window to scratch, a boat to steer.

#include "engine/assets/PackClasses.h"
#include "engine/assets/Resources.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/physics/BoxCollider.h"
#include "engine/platform/Window.h"
#include "engine/scene/Scenes.h"
#include "game/modes/boat/Joystick.h"
#include "game/modes/boat/PlayerMoveController.h"
#include "game/modes/frost/RubbedTexture.h"
#include "game/stage/triggers/LogicTrigger.h"
#include "tests/game/menus/MenuTest.h"

namespace {

// 20 x 10 texels, 10 to a unit; the left column was never visible.
class RubbingTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    camera_ = SceneObject::Make("Camera")->Add<Camera>();
    // Alpha is 128 but for the first texel of each row, which is 0. That leaves 19 * 10 of the 200
    // texels visible, and the thresholds below are parts of these 190.
    std::vector<uint8_t> pixels(kWidth * kHeight * 4, 128);
    for (int row = 0; row < kHeight; ++row) pixels[row * kWidth * 4 + 3] = 0;
    texture_.reset(Texture::Make(kWidth, kHeight, pixels.data()));
    sprite_.reset(Sprite::Make(texture_.get(), {}, {0.5f, 0.5f}, 10));
    trigger_ = SceneObject::Make("Clear")->Add<LogicTrigger>();
    trigger_->OnTrigger.Add([this] { ++completed_; });
  }

  // The sprite is in place before the component is added, and the brush is set before the first
  // frame. World (0, 0) is texel (10, 5), and the brush reaches 2 texels.
  template <class T>
  T* MakeGlass() {
    SceneObject* glass = SceneObject::Make("Glass");
    renderer_ = glass->Add<SpriteRenderer>();
    renderer_->sprite = sprite_.get();
    glass->Add<BoxCollider>()->size = {2, 1};
    T* rubbed = glass->Add<T>();
    rubbed->brushRadius = 2;
    rubbed->onComplete = trigger_;
    Step();
    return rubbed;
  }
  void Touch(TouchPhase phase, Vec2 world) {
    Input::FeedTouch(1, phase, camera_->WorldToScreen(world));
    Step();
  }
  // Reads what the glass shows now, which is its own copy once it has one, and not texture_.
  int Alpha(int x, int y) const {
    return renderer_->sprite->At().texture->Pixels()[(y * kWidth + x) * 4 + 3];
  }

  static constexpr int kWidth = 20, kHeight = 10;
  Camera* camera_;
  std::unique_ptr<Texture> texture_;
  std::unique_ptr<Sprite> sprite_;
  SpriteRenderer* renderer_;
  LogicTrigger* trigger_;
  int completed_ = 0;
};

}  // namespace

TEST_F(RubbingTest, AFingerRubsADiscOutOfTheGlass) {
  MakeGlass<EraseTexture>();
  Touch(TouchPhase::Began, {0, 3});
  Touch(TouchPhase::Ended, {0, 3});
  EXPECT_EQ(Alpha(10, 5), 128) << "outside";
  Touch(TouchPhase::Began, {0, 0});
  // Within a radius of 2 lie 13 texels. (12, 5) is 2 away and goes; (12, 7) is 2 away both ways,
  // by squares 8 > 4, and stays, as does (13, 5) at 3.
  EXPECT_EQ(Alpha(10, 5), 0);
  EXPECT_EQ(Alpha(12, 5), 0);
  EXPECT_EQ(Alpha(12, 7), 128) << "round";
  EXPECT_EQ(Alpha(13, 5), 128);
  EXPECT_EQ(texture_->Pixels()[(5 * kWidth + 10) * 4 + 3], 128) << "others may show the same picture";
  EXPECT_EQ(completed_, 0);
}

TEST_F(RubbingTest, EachStrokeBeyondTheThresholdCompletesItAgain) {
  MakeGlass<EraseTexture>()->transparentThreshold = 25.f / (19 * 10);  // two discs of 13
  // The first disc clears 13 texels, short of the 25 asked for; the second, 5 texels to the right,
  // brings it to 26 or more.
  Touch(TouchPhase::Began, {0, 0});
  Touch(TouchPhase::Moved, {0.5f, 0});
  EXPECT_EQ(completed_, 1);
  Touch(TouchPhase::Stationary, {0.5f, 0});
  EXPECT_EQ(completed_, 1) << "nothing new was rubbed";
  // The trigger fires again for a further stroke that clears something, so its listeners have to
  // bear repeats.
  Touch(TouchPhase::Moved, {-0.5f, 0});
  EXPECT_EQ(completed_, 2);
}

TEST_F(RubbingTest, AQuickFingerLeavesNoGaps) {
  MakeGlass<EraseTexture>();
  Touch(TouchPhase::Began, {-0.7f, 0});
  // One frame takes the finger from texel 3 to 18, far more than the brush is wide, so the way
  // between has to be rubbed too.
  Touch(TouchPhase::Moved, {0.8f, 0});
  for (int x = 3; x <= 18; ++x) EXPECT_EQ(Alpha(x, 5), 0) << x;
  Touch(TouchPhase::Ended, {0.8f, 0});
  // Row 9 is out of reach of the stroke along row 5. Were the next two touches joined, the line
  // from 18 to 3 would run through (10, 9).
  Touch(TouchPhase::Began, {0.8f, 0.4f});
  Touch(TouchPhase::Ended, {0.8f, 0.4f});
  Touch(TouchPhase::Began, {-0.7f, 0.4f});
  EXPECT_EQ(Alpha(10, 9), 128) << "a new touch begins anew";
}

TEST_F(RubbingTest, NobodyRubsThroughWhatLiesOverIt) {
  MakeGlass<EraseTexture>();
  Instantiate(Resources::Load<SceneObject>("Prefabs/TestAd"));
  Touch(TouchPhase::Began, {0, 0});
  Touch(TouchPhase::Moved, {0.5f, 0});
  EXPECT_EQ(Alpha(10, 5), 128);
}

TEST_F(RubbingTest, APictureIsPaintedIn) {
  MakeGlass<FillTexture>()->fillThreshold = 12.f / (19 * 10);
  // It starts out clear and gets back the picture's own alpha, 128 and not 255. One disc of 13 is
  // past the limit of 12.
  EXPECT_EQ(Alpha(10, 5), 0);
  Touch(TouchPhase::Began, {0, 0});
  EXPECT_EQ(Alpha(10, 5), 128);
  EXPECT_EQ(Alpha(13, 5), 0);
  EXPECT_EQ(completed_, 1);
}

TEST_F(RubbingTest, AStageOfAPackMayHaveSuchGlass) {
  const ContentLibrary pack(Resources::Library().Source());  // not the game's own
  EXPECT_TRUE(PackClasses::MayUse(pack, ClassOf<EraseTexture>()));
  EXPECT_TRUE(PackClasses::MayUse(pack, ClassOf<FillTexture>()));
  // The rectangle begins at 15 and asks for 1000, but the picture is 20 wide, so 5 columns are
  // left to copy.
  sprite_.reset(Sprite::Make(texture_.get(), {15, 5, 1000, 1000}, {0.5f, 0.5f}, 10));
  MakeGlass<EraseTexture>();
  EXPECT_EQ(renderer_->sprite->At().texture->Width(), 5) << "no more than its picture has";
}

TEST_F(RubbingTest, OnlySoMuchGlassIsCopied) {
  texture_.reset(Texture::Make(4096, 4096));
  sprite_.reset(Sprite::Make(texture_.get(), {0, 0, 5, 5}));
  // A glass that got no copy keeps the sprite it was given. MakeGlass points renderer_ at the
  // newest glass, so that one is asked about.
  const auto isCopied = [this] { return renderer_->sprite != sprite_.get(); };
  const Component* first = MakeGlass<EraseTexture>();
  EXPECT_TRUE(isCopied());
  MakeGlass<EraseTexture>();
  EXPECT_FALSE(isCopied());
  // Destroyed at once, the first glass gives back its share of the room for copies before the next
  // one asks.
  DestroyNow(first->Object());
  MakeGlass<EraseTexture>();
  EXPECT_TRUE(isCopied());
}

TEST(JoystickStepTest, TheLargerDirectionCountsInFull) {
  struct {
    Vec2 joystick, step;
  } const cases[] = {
      {{0, 0}, {0, 0}}, {{0.5f, 0.5f}, {5, 5}}, {{-0.2f, 0.1f}, {-5, 2.5f}}, {{0, -1}, {0, -5}}};
  // Both parts are scaled by 5 over the larger one: (-0.2, 0.1) times 25 is (-5, 2.5). A stick at
  // rest has nothing to divide by and gives no step.
  for (const auto& [joystick, step] : cases) EXPECT_EQ(JoystickStep(joystick, 5), step);
}

TEST_F(GameTest, ABoatIsAsFastOnAnyScreen) {
  auto* move = SceneObject::Make("Steering")->Add<PlayerMoveController>();
  move->inputControl = SceneObject::Make("Stick")->Add<Joystick>();
  move->target = SceneObject::Make("Boat");
  move->boundaryTransform1 = move->target;
  move->boundaryTransform2 = SceneObject::Make("Corner");
  move->boundaryTransform2->SetPosition({100, 100});
  move->moveSpeed = 0.1f;
  move->inputControl->value = {1, 0};
  // The speed of 0.1 is for a sixtieth of a second: one second gives 6 in 60 frames and 6 more in
  // 120. The corner at 100 is too far off to stop the boat.
  Step(60, 1 / 60.f);
  EXPECT_NEAR(move->target->Position().x, 6, 0.01f);
  Step(120, 1 / 120.f);
  EXPECT_NEAR(move->target->Position().x, 12, 0.01f);
}

TEST_F(MenuTest, ASecondFingerDoesNotTakeTheHelm) {
  GoToHub();
  Tap("Fair");
  Tap("Joystick");
  ASSERT_TRUE(IsIn("Joystick"));
  Step(30);
  const auto* stick = Scenes::FindFirst<Joystick>();
  const Vec2 middle = UiFinder::CenterOf(*stick->Object());
  // The first finger pushes up and the second down. The value has to stay up while the second
  // rests and also after it is lifted.
  Input::FeedTouch(0, TouchPhase::Began, middle + Vec2(0, 40));
  Input::FeedTouch(1, TouchPhase::Began, middle - Vec2(0, 40));
  Step(3);
  EXPECT_GT(stick->value.y, 0);
  Input::FeedTouch(1, TouchPhase::Ended, middle - Vec2(0, 40));
  Step(3);
  EXPECT_GT(stick->value.y, 0);
}

// Night comes in half a minute.
TEST_F(MenuTest, ABoatWaitsWhileThePlayerLooksElsewhere) {
  GoToHub();
  Tap("Fair");
  Tap("Joystick");
  ASSERT_TRUE(IsIn("Joystick"));
  Window::SetFocus(false);
  // At 60 frames a second these are 40 seconds, longer than the night takes, and none of them may
  // count. The 31 seconds with focus then have to run it out alone.
  Step(60 * 40);
  Window::SetFocus(true);
  EXPECT_FALSE(IsShown("Out of time"));
  Step(60 * 31);
  EXPECT_TRUE(IsShown("Out of time"));
}
