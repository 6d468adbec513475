/*
 * Compares where a camera maps points between screen and world, how much of the world it shows and
 * which camera counts as the main one. The window is 400 by 800 pixels, so a camera of size 4
 * shows 8 units in height at 100 pixels a unit.
 */
#include "engine/graphics/Camera.h"

#include "engine/platform/Window.h"
#include "engine/scene/SceneObject.h"
#include "tests/engine/EngineTest.h"

namespace {

class CameraTest : public EngineTest {
 protected:
  CameraTest() {
    options.width = 400;
    options.height = 800;
  }
  static Camera* MakeCamera(Vec3 position, float size) {
    auto* camera = SceneObject::Make("Camera")->Add<Camera>();
    camera->Object()->SetLocalPosition(position);
    camera->size = size;
    return camera;
  }
};

TEST_F(CameraTest, LeadsFromScreenToWorldAndBack) {
  Camera* camera = MakeCamera({10, 20, -10}, 4);
  struct Case {
    float turn;
    Rect viewport;
    Vec3 screen, world;
  };
  // In the second case 200 pixels left and 400 up from the middle are 2 and 4 units, and the depth
  // of 110 is added to the camera's -10. The last case squeezes the 8 units into the upper 400
  // pixels.
  const Case cases[] = {
      {0, {0, 0, 1, 1}, {200, 400, 0}, {10, 20, -10}},
      {0, {0, 0, 1, 1}, {0, 800, 110}, {8, 24, 100}},
      {90, {0, 0, 1, 1}, {300, 400, 10}, {10, 21, 0}},
      {0, {0, 0.5f, 1, 0.5f}, {200, 800, 0}, {10, 24, -10}},
  };
  for (const Case& c : cases) {
    camera->Object()->SetRotation(c.turn);
    camera->viewport = c.viewport;
    const Vec3 world = camera->ScreenToWorld(c.screen), screen = camera->WorldToScreen(c.world);
    EXPECT_LT((world - c.world).Length(), 1e-4f) << world.x << " " << world.y << " " << world.z;
    EXPECT_LT((screen - c.screen).Length(), 1e-2f) << screen.x << " " << screen.y << " " << screen.z;
  }
}

TEST_F(CameraTest, SeesAsMuchAsTheScreenIsWide) {
  Camera* camera = MakeCamera({}, 4);
  EXPECT_EQ(camera->WorldView(), (Rect{-2, -4, 4, 8}));
  Screen::SetOrientation(ScreenOrientation::LandscapeLeft);
  EXPECT_FLOAT_EQ(camera->Aspect(), 2);
  // Without this limit the view would be 16 by 8. The width is held at 8, and the height shrinks
  // to 4 to keep the aspect of 2.
  camera->widest = 1;  // no wider than its scenery
  EXPECT_EQ(camera->WorldView(), (Rect{-4, -2, 8, 4}));
  camera->target = Texture::Make(64, 64);
  EXPECT_FLOAT_EQ(camera->Aspect(), 1);
}

TEST_F(CameraTest, MainIsTheMarkedOneWhileItIsActive) {
  EXPECT_EQ(Camera::Main(), nullptr);
  // Made first, yet passed over, because it draws into a texture.
  MakeCamera({}, 1)->target = Texture::Make(8, 8);
  Camera* first = MakeCamera({}, 1);
  Camera* marked = MakeCamera({}, 1);
  EXPECT_EQ(Camera::Main(), first);
  marked->isMain = true;
  EXPECT_EQ(Camera::Main(), marked);
  marked->SetEnabled(false);
  EXPECT_EQ(Camera::Main(), first);
}

}  // namespace
