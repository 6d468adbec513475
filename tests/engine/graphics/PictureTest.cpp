// Whole pictures, drawn without a display and looked at pixel by pixel.

#include "engine/assets/Resources.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Capture.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Overlay.h"
#include "engine/graphics/SpriteMask.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/platform/Window.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "tests/engine/EngineTest.h"

namespace {

// The overlay below is registered once for the whole program, so this flag decides which tests see
// it. TearDown clears it, or the bars would show up in the pictures of later tests.
bool showsBars = false;
OnOverlay bars([](Painter& painter, Vec2 screen) {
  if (!showsBars) return;
  // On a screen 200 pixels wide this leaves x from 20 to 180 and y from 10 to 40. The bars are 12
  // wide, one every 24, and reach from 0 to 100 in height, so the clip cuts them at the bottom,
  // top and sides.
  painter.PushClip({20, 10, screen.x - 40, 30});
  for (float x = 0; x < screen.x; x += 24)
    painter.Quad(nullptr, {1, 0, 0, 1, x, 0}, {0, 0, 12, 100}, {0, 0, 1, 1}, {1, 0.4f, 0.6f, 1});
  painter.PopClip();
});

// Channels as bytes: 0xRRGGBBAA.
uint32_t PixelOf(const std::vector<uint8_t>& pixels, int width, int x, int y) {
  // Rows run from the bottom up. The cast comes before the product, so the index is reckoned in
  // size_t rather than int.
  const uint8_t* p = &pixels[(size_t(y) * width + x) * 4];
  return uint32_t(p[0]) << 24 | uint32_t(p[1]) << 16 | uint32_t(p[2]) << 8 | p[3];
}

struct Spot {
  int x, y;
  uint32_t color;
  const char* what;
};

// Gives each test a window of 200 by 300 and a camera over the origin. World x lies at pixel 100 +
// 50x and y at 150 + 50y, so a sprite at (-1, 2) has its middle at (50, 250). The spots in the
// tests follow from this.
class PictureTest : public EngineTest {
 protected:
  PictureTest() {
    options.width = 200;
    options.height = 300;
  }
  void SetUp() override {
    EngineTest::SetUp();
    camera = SceneObject::Make("Camera")->Add<Camera>();
    camera->size = 3;  // 50 pixels a unit, 4 x 6 units
    camera->background = {0, 0, 0.2f, 1};
  }
  void TearDown() override {
    showsBars = false;
    EngineTest::TearDown();
  }

  SpriteRenderer* Show(Sprite* sprite, Vec2 position, Color color = {}) {
    auto* renderer = SceneObject::Make("Sprite")->Add<SpriteRenderer>();
    renderer->Object()->SetLocalPosition(position);
    renderer->sprite = sprite;
    renderer->color = color;
    return renderer;
  }
  // A plain square of one unit.
  SpriteRenderer* ShowSquare(Vec2 position, Color color = {}) {
    static const uint8_t white[] = {255, 255, 255, 255};
    // One pixel at one pixel a unit, with the pivot in the middle, so a square at (0, 0) covers
    // pixels 75 to 125 across and 125 to 175 up.
    return Show(Sprite::Make(Texture::Make(1, 1, white), {}, {0.5f, 0.5f}, 1), position, color);
  }
  static Sprite* Picture(const char* name) {
    return Resources::Load<Sprite>(std::string("Pictures/") + name);
  }

  void ExpectPixels(const Texture* texture, const std::vector<Spot>& spots, int tolerance = 2) {
    // A failure here leaves this helper alone; the test that called it goes on.
    ASSERT_TRUE(texture);
    const std::vector<uint8_t> pixels = texture->Pixels();
    for (const Spot& spot : spots) {
      const uint32_t color = PixelOf(pixels, texture->Width(), spot.x, spot.y);
      // Compares byte by byte, alpha first, so the tolerance holds for each channel by itself. A
      // difference of the whole numbers would weigh red far more than alpha.
      for (int shift = 0; shift < 32; shift += 8)
        EXPECT_NEAR(int(color >> shift & 255), int(spot.color >> shift & 255), tolerance)
            << spot.what << ": " << std::hex << color;
    }
  }

  Camera* camera = nullptr;
};

TEST_F(PictureTest, SceneWithMaskMaterialAndInterface) {
  Show(Picture("star"), {-1, 2});
  Show(Picture("star"), {1, 2}, {0.5f, 1, 0.5f, 0.5f})->Object()->SetRotation(20);
  // Its pivot is the lower left, so it reaches from pixel (10, 50) to (190, 160). The spot at (11,
  // 159) is just within that rectangle, where the round corner lets the background through.
  SpriteRenderer* panel = Show(Picture("panel"), {-1.8f, -2});
  panel->shape = SpriteShape::Sliced;
  panel->size = {3.6f, 2.2f};
  auto* mask = SceneObject::Make("Mask")->Add<SpriteMask>();
  mask->sprite = Picture("star");
  mask->Object()->SetLocalPosition({-0.9f, -0.9f});
  mask->Object()->SetLocalScale(1.5f);
  // The square covers pixels 30 to 80 across and 80 to 130 up. The spot at (34, 126) is in it but
  // beyond the star of the mask, so the panel shows there.
  ShowSquare({-0.9f, -0.9f}, {1, 0, 0, 1})->maskUse = MaskUse::Inside;
  SpriteRenderer* negative = Show(Picture("star"), {1, -0.9f});
  negative->material = Material::Make(Resources::Load<Shader>("Effects/negative"));
  // At 1 the colours are fully reversed: the star's ffcd50 becomes 0032af, as each channel is
  // taken from ff.
  negative->material->SetFloat("_Amount", 1);
  showsBars = true;

  const std::unique_ptr<Texture> screen(CaptureScreen());
  // Set SAVE_PICTURE to a file name to look at the picture by eye.
  if (const char* file = std::getenv("SAVE_PICTURE")) screen->SavePng(file);
  ExpectPixels(screen.get(),
               {{2, 298, 0x000033ff, "background"},
                {50, 250, 0xffcd50ff, "star"},
                {11, 159, 0x000033ff, "round corner of the panel"},
                {20, 100, 0x2b3a8cff, "panel"},
                {55, 105, 0xff0000ff, "inside the mask"},
                {34, 126, 0x2b3a8cff, "outside the mask"},
                {150, 105, 0x0032afff, "star through the material"},
                {30, 20, 0xff6699ff, "bar"},
                {30, 45, 0x000033ff, "bar above the clip"},
                {5, 20, 0x000033ff, "bar left of the clip"}},
               12);
}

TEST_F(PictureTest, ColorsAreMovedWithinTheShape) {
  struct Case {
    Color color, shade, offset;
    uint32_t seen;
  };
  // Seen is colour times shade plus offset, held between 0 and 1. In the first case green is 1 *
  // 0.5 + 0.25 = 0.75, or bf. In the second alpha drops to 0.5, so half of the background's blue
  // of 0.2 is added to 0.5, giving 0.6 or 99.
  const Case cases[] = {{{1, 1, 0, 1}, {1, 0.5f, 1, 1}, {-0.5f, 0.25f, 0.5f, 0}, 0x80bf80ff},
                        {{1, 1, 1, 1}, {}, {1, 1, 1, -0.5f}, 0x808099ff},
                        {{0, 0, 0, 1}, {}, {1, 1, 1, 0}, 0xffffffff}};
  SpriteRenderer* square = ShowSquare({0, 0});
  for (const Case& c : cases) {
    square->color = c.color;
    square->shade = c.shade;
    square->colorOffset = c.offset;
    const std::unique_ptr<Texture> screen(CaptureScreen());
    ExpectPixels(screen.get(), {{100, 150, c.seen, "square"}, {20, 150, 0x000033ff, "beside it"}});
  }
}

TEST_F(PictureTest, MasksCutTheirOwnGroup) {
  SpriteRenderer* sprites[] = {ShowSquare({-1, 0}, {1, 0, 0, 1}), ShowSquare({1, 0}, {0, 1, 0, 1}),
                               ShowSquare({-1, 2}, {0, 0, 1, 1}), ShowSquare({1, 2}, {1, 1, 0, 1})};
  SceneObject* const group = SceneObject::Make("group");
  const auto cover = [&](Vec2 place, SceneObject* of) {
    auto* mask = SceneObject::Make("Mask")->Add<SpriteMask>();
    mask->sprite = sprites[0]->sprite;
    mask->group = of;
    mask->Object()->SetLocalPosition(place);
  };
  cover({-1, 0}, group);
  cover({1, 2}, nullptr);
  for (SpriteRenderer* sprite : sprites) sprite->maskUse = MaskUse::Inside;
  // The first two answer to the mask of the group, the others to the mask without one. Each pair
  // has a mask over one square alone, so the other square of the pair must vanish.
  sprites[0]->maskGroup = sprites[1]->maskGroup = group;
  const std::unique_ptr<Texture> screen(CaptureScreen());
  ExpectPixels(screen.get(), {{50, 150, 0xff0000ff, "inside its group's mask"},
                              {150, 150, 0x000033ff, "outside its group's mask"},
                              {50, 250, 0x000033ff, "outside the mask of those without a group"},
                              {150, 250, 0xffff00ff, "inside the mask of those without a group"}});
}

TEST_F(PictureTest, DrawsByOrderThenSceneOnLayersThatTheCameraShows) {
  SpriteRenderer* red = ShowSquare({0, 0}, {1, 0, 0, 1});
  SpriteRenderer* green = ShowSquare({0, 0}, {0, 1, 0, 1});
  SpriteRenderer* blue = ShowSquare({0, 0}, {0, 0, 1, 1});
  // Takes a new picture each time. The changes between the calls add up, so moving or dropping one
  // changes what the later calls should see.
  const auto expectTop = [this](uint32_t color, const char* what) {
    const std::unique_ptr<Texture> screen(CaptureScreen());
    ExpectPixels(screen.get(), {{100, 150, color, what}});
  };
  expectTop(0x0000ffff, "last in the scene");
  green->sortingOrder = 1;
  expectTop(0x00ff00ff, "higher order");
  red->sortingOrder = 1;
  expectTop(0x00ff00ff, "later among equals");
  // Red and green now share order 1, so their place in the scene decides between them. Blue, still
  // at 0, stays below both.
  red->Object()->SetAsLastSibling();
  expectTop(0xff0000ff, "moved to the end");
  red->Object()->SetLayer(Layers::Index("Map"));
  camera->layers = {"Default"};
  expectTop(0x00ff00ff, "layer not shown");
  DestroyNow(green->Object());
  expectTop(0x0000ffff, "destroyed");
  blue->Object()->SetActive(false);
  expectTop(0x000033ff, "switched off");
}

TEST_F(PictureTest, TreeIntoTextureKeepsItsOwnTransparency) {
  ShowSquare({0, 0}, {1, 1, 1, 1});
  SpriteRenderer* shown = ShowSquare({5, 5}, {1, 0.5f, 0, 0.5f});
  camera->Object()->SetLocalPosition({5, 5, -10});
  // Two units over 64 pixels make 32 pixels a unit, so the sprite covers the middle 32 by 32 and
  // the corner stays clear.
  camera->size = 1;
  camera->background = {0, 0, 0, 0};
  camera->target = Texture::Make(64, 64);
  camera->Render(shown->Object());
  // The colour keeps its full ff8000 beside an alpha of 80; it is not darkened by its own
  // transparency.
  ExpectPixels(camera->target.Get(), {{32, 32, 0xff800080, "sprite"}, {4, 4, 0, "beside it"}});

  // Its file reads back as the same picture, the right way up.
  shown->Object()->SetLocalPosition({5, 5.5f});
  camera->Render(shown->Object());
  const std::string png = camera->target->ToPng();
  const std::unique_ptr<Texture> read(Texture::FromBytes(png.data(), png.size()));
  ASSERT_TRUE(read);
  EXPECT_EQ(read->Pixels(), camera->target->Pixels());
  ExpectPixels(read.get(), {{32, 60, 0xff800080, "top"}, {32, 4, 0, "bottom"}});
}

// For whoever sits across the table.
TEST_F(PictureTest, ATextThatIsTurnedRoundIsTheSamePictureTurned) {
  SceneObject* canvas = SceneObject::Make("Canvas");
  canvas->Add<Canvas>();
  SceneObject* bar = SceneObject::Make("Bar", canvas);
  UiRect::Of(*bar);
  auto* text = SceneObject::Make("Text", bar)->Add<Text>();
  UiRect::Of(*text->Object()).SetSize({1000, 400});
  text->text = "Lamp";
  text->fontSize = 300;
  text->outlineWidth = 30;
  Step();
  const std::unique_ptr<Texture> upright(CaptureScreen());
  // Half a turn about x on the parent and half a turn about y on the child add up to half a turn
  // within the plane of the screen.
  bar->SetLocalAngles({180, 0});
  text->Object()->SetLocalAngles({0, 180});
  Step();
  const std::unique_ptr<Texture> turned(CaptureScreen());
  const std::vector<uint8_t> before = upright->Pixels(), after = turned->Pixels();
  int lit = 0, wrong = 0;
  for (size_t i = 0; i < before.size(); i += 4) {
    // Half a turn puts the first pixel last, so one picture is read forwards and the other
    // backwards. The background has no red, so this channel holds the text alone.
    const int red = before[i], there = after[after.size() - 4 - i];
    lit += red;
    wrong += std::abs(red - there);
  }
  // Two empty pictures would agree as well, so enough text must have been drawn for the comparison
  // to mean something.
  EXPECT_GT(lit, 10000);
  EXPECT_LT(wrong, lit / 4);
}

TEST_F(PictureTest, EffectsChangeWhatTheirCameraDrewAndCanBeTakenAway) {
  ShowSquare({0, 0}, {1, 0, 0, 1});
  showsBars = true;
  auto* effect = camera->Object()->Add<CameraEffect>();
  effect->material = Material::Make(Resources::Load<Shader>("Effects/negative"));
  effect->material->SetFloat("_Amount", 1);
  std::unique_ptr<Texture> screen(CaptureScreen());
  // Red reversed is 00ffff, while the bars keep their colour, because the overlay is drawn after
  // the camera's effects.
  ExpectPixels(screen.get(), {{100, 150, 0x00ffffff, "square"}, {30, 20, 0xff6699ff, "interface over it"}});
  // Multiplies the reversed colour: (0, 1, 1) times (0, 0.5, 1) is (0, 0.5, 1), or 0080ff.
  effect->material->SetColor("_Color", {0, 0.5f, 1, 1});
  screen.reset(CaptureScreen());
  ExpectPixels(screen.get(), {{100, 150, 0x0080ffff, "square through the colour"}});
  DestroyNow(effect);
  screen.reset(CaptureScreen());
  ExpectPixels(screen.get(), {{100, 150, 0xff0000ff, "square without effect"}});
}

TEST_F(PictureTest, MaterialsAddLightAndBrokenOnesLookPlain) {
  SpriteRenderer* square = ShowSquare({0, 0}, {0.5f, 0, 0.5f, 1});
  square->material = Material::Make(nullptr);
  square->material->blend = Blend::Additive;
  std::unique_ptr<Texture> screen(CaptureScreen());
  // Added to the background rather than laid over it: blue is 0.5 + 0.2 = 0.7, or b3.
  ExpectPixels(screen.get(), {{100, 150, 0x8000b3ff, "light on the background"}});

  auto* broken = new Shader;
  broken->name = "Broken";
  broken->SetText("vec4 Shade(vec2 uv, vec4 tint) { return nonsense; }");
  square->material = Material::Make(broken);
  screen.reset(CaptureScreen());
  // A shader that does not compile leaves the sprite visible in its own colour. The new material
  // does not add light, so blue is back at 80.
  ExpectPixels(screen.get(), {{100, 150, 0x800080ff, "plain"}});
  EXPECT_TRUE(log.Has("Shader Broken: 0:1"));
}

TEST_F(PictureTest, ManyLargeOnesMayHaveALookWithAShortLoop) {
  auto* glow = new Shader;
  // The squares' texture is plain white, so sum.a - sum.rgb is 0 and the result is opaque black.
  // Drawn without this look, the square would be green.
  glow->SetText(R"(vec4 Shade(vec2 uv, vec4 tint) {
    vec4 sum = vec4(0.0);
    for (int i = 0; i < 8; ++i) sum += texture(image, uv + 0.01 * float(i)) / 8.0;
    return vec4(sum.a - sum.rgb, sum.a) * tint;
  })");
  SpriteRenderer* square = nullptr;
  for (int i = 0; i < 4; ++i) {
    square = ShowSquare({0, 0}, {0, 1, 0, 1});
    // Each covers 200 by 200 pixels, so the four with 8 reads a pixel make 1,280,000 texture
    // reads.
    square->Object()->SetLocalScale(4);
    square->material = Material::Make(glow);
  }
  const std::unique_ptr<Texture> screen(CaptureScreen());
  ExpectPixels(screen.get(), {{100, 150, 0x000000ff, "the last one, with its look"}});
}

TEST_F(PictureTest, PicturesKeepTheirColoursUpToTheEdge) {
  const std::vector<uint8_t> red = {255, 0, 0, 255, 255, 0, 0, 255, 255, 0, 0, 255, 255, 0, 0, 255,
                                    255, 0, 0, 255, 255, 0, 0, 255, 255, 0, 0, 255, 255, 0, 0, 255};
  const uint8_t green[] = {0, 255, 0, 255};
  Texture* texture = Texture::Make(4, 2, red.data());
  // Brings the texture to the graphics card first, so that the pixel set next has to reach a
  // texture already there.
  texture->OnGpu();
  texture->SetPixels(3, 1, 1, 1, green);
  Show(Sprite::Make(texture, {}, {0.5f, 0.5f}, 1), {});
  const std::unique_ptr<Texture> picture(CaptureScreen());
  // The sprite fills the whole width of the screen. If reading past an edge wrapped round, the
  // green corner on the right would tint the left one, and red would tint the green.
  ExpectPixels(picture.get(), {{0, 100, 0xff0000ff, "left, bottom"},
                               {0, 199, 0xff0000ff, "left, top"},
                               {199, 100, 0xff0000ff, "right, bottom"},
                               {199, 199, 0x00ff00ff, "the corner that changed"}});
}

TEST_F(PictureTest, CapturesPartOfTheScreen) {
  ShowSquare({0, 0});
  const std::unique_ptr<Texture> part(CaptureScreen({70, 120, 60, 40}));
  ASSERT_TRUE(part);
  EXPECT_EQ(part->Width(), 60);
  EXPECT_EQ(part->Height(), 40);
  // The square begins at (75, 125) on the screen, which is (5, 5) in this part, so the two spots
  // lie on either side of its corner.
  ExpectPixels(part.get(), {{2, 2, 0x000033ff, "corner"}, {7, 7, 0xffffffff, "corner of the square"}});
}

}  // namespace
