/*
 * Checks the layout of canvases and rectangles against numbers worked out by hand. The fixture
 * gives each test a canvas of its own, and Make hangs sized parts below it. Where a rectangle and
 * its object move each other, the result is read back at once. Scaling, rows, grids, columns and
 * fitted content are read after Canvas::UpdateAll, which has to run again after each change to
 * them. Coordinates grow upwards, so what lies at the top has the larger y.
 */
#include "engine/ui/Layout.h"

#include "engine/graphics/Camera.h"
#include "engine/platform/Window.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "tests/engine/EngineTest.h"

namespace {

class LayoutTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    canvas = SceneObject::Make("Canvas")->Add<Canvas>();
  }

  // The size delta is the size itself as long as the anchors coincide. Stretched anchors add the
  // distance between them, so there it says how much larger or smaller than that distance the part
  // is.
  UiRect& Make(SceneObject* parent, Vec2 size = {100, 100}) {
    UiRect& rect = UiRect::Of(*SceneObject::Make("Part", parent));
    rect.SetSizeDelta(size);
    return rect;
  }

  Canvas* canvas = nullptr;
};

void ExpectNear(const Rect& rect, const Rect& expected) {
  EXPECT_NEAR(rect.x, expected.x, 0.01f);
  EXPECT_NEAR(rect.y, expected.y, 0.01f);
  EXPECT_NEAR(rect.width, expected.width, 0.01f);
  EXPECT_NEAR(rect.height, expected.height, 0.01f);
}

}  // namespace

TEST_F(LayoutTest, StretchedBarKeepsItsMarginsOnEveryScreen) {
  UiRect& panel = Make(canvas->Object());
  panel.Fill();
  UiRect& bar = Make(panel.Object());
  bar.SetAnchors({0, 1}, {1, 1});
  bar.SetPivot({0.5f, 1});
  bar.SetSizeDelta({0, 120});
  // The margins come after the size delta, whose x of 0 would otherwise stand and make the bar as
  // wide as the panel.
  bar.SetLeft(40);
  bar.SetRight(20);

  // At 1920 x 1080 with match 1 the scale is 1080 / 1920 = 0.5625: the bar starts at 40 * 0.5625 =
  // 22.5, is 1920 - 60 * 0.5625 = 1886.25 wide, and its lower edge is at 1080 - 120 * 0.5625 =
  // 1012.5. In the last case the two scales are 2 and 0.5, and match 0.5 gives their geometric
  // mean of 1, where a plain average would give 1.25.
  const struct {
    int width, height;
    float match;
    Rect expected;  // in pixels: margins and height scale by width / 1080, height / 1920 or between
  } cases[] = {
      {540, 960, 0, {20, 900, 510, 60}},        // 9:16
      {540, 1200, 0, {20, 1140, 510, 60}},      // 9:20
      {720, 960, 0, {80 / 3.f, 880, 680, 80}},  // 3:4
      {720, 960, 1, {20, 900, 690, 60}},       {1920, 1080, 1, {22.5f, 1012.5f, 1886.25f, 67.5f}},
      {2160, 960, 0.5f, {40, 840, 2100, 120}},  // twice as wide, half as high
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(testing::Message() << c.width << " x " << c.height << ", match " << c.match);
    canvas->match = c.match;
    Screen::Simulate(c.width, c.height);
    Canvas::UpdateAll();
    ExpectNear(bar.ScreenRect(), c.expected);
  }
}

// Talks in a song stand on its stage, which has a camera of its own.
TEST_F(LayoutTest, ACanvasFillsTheViewOfTheCameraThatDrawsIt) {
  const auto addCamera = [](const char* layer, float size) {
    auto* camera = SceneObject::Make(layer)->Add<Camera>();
    camera->layers = {layer};
    camera->size = size;
    return camera;
  };
  addCamera("Default", 5)->isMain = true;
  addCamera("Map", 2);
  canvas->mode = CanvasMode::Camera;
  // A camera's size is half the height of its view, so 5 gives 10 and 2 gives 4. The canvas finds
  // its camera by the layer of its object, not by which camera is the main one.
  for (const auto& [layer, height] : {std::pair("Default", 10.f), {"Map", 4.f}}) {
    canvas->Object()->SetLayer(Layers::Index(layer));
    Canvas::UpdateAll();
    EXPECT_NEAR(canvas->WorldBounds().height, height, 0.01f) << layer;
  }
}

TEST_F(LayoutTest, ObjectAndRectangleMoveEachOther) {
  UiRect& panel = Make(canvas->Object(), {400, 200});
  UiRect& badge = Make(panel.Object(), {20, 20});
  // Both anchors sit in the panel's upper right corner, which is (200, 100) from its middle.
  badge.SetAnchors({1, 1}, {1, 1});
  EXPECT_EQ(Vec2(badge.Object()->LocalPosition()), (Vec2{200, 100}));

  badge.Object()->SetLocalPosition({190, 70});
  EXPECT_EQ(badge.AnchoredPosition(), (Vec2{-10, -30}));
  // The corner moves to (300, 100) and the badge keeps its offset of (-10, -30), which makes (290,
  // 70).
  panel.SetSizeDelta({600, 200});
  EXPECT_EQ(Vec2(badge.Object()->LocalPosition()), (Vec2{290, 70}));

  // A new parent of another size: where it was in the world, or in the same corner.
  const Vec2 before = badge.Object()->Position();
  UiRect& other = Make(canvas->Object(), {100, 100});
  badge.Object()->SetParent(other.Object());
  EXPECT_NEAR((Vec2(badge.Object()->Position()) - before).Length(), 0, 0.001f);
  badge.SetAnchoredPosition({-10, -10});
  // With false the anchored position is kept instead of the place in the world: the corner (300,
  // 100) less 10 each way is (290, 90).
  badge.Object()->SetParent(panel.Object(), false);
  EXPECT_EQ(Vec2(badge.Object()->LocalPosition()), (Vec2{290, 90}));
}

TEST_F(LayoutTest, RowSharesItsWidth) {
  UiRect& row = Make(canvas->Object(), {500, 100});
  auto* layout = row.Object()->Add<RowLayout>();
  layout->left = 20;
  layout->spacing = 10;
  UiRect* parts[] = {&Make(row.Object()), &Make(row.Object()), &Make(row.Object())};
  // An inactive part takes neither a share nor a spacing. If it did, the shares below would not
  // add up to 460.
  UiRect& hidden = Make(row.Object());
  hidden.Object()->SetActive(false);
  parts[2]->Object()->Add<LayoutElement>()->flexibleWidth = 3;

  // Gives each part's left edge, counted from the left edge of the row. Positions count from the
  // row's middle, hence the 250, and Local().x leads from the part's pivot to its left edge: the
  // first part stands at -180, and -180 - 50 + 250 = 20.
  const auto lefts = [&] {
    Canvas::UpdateAll();
    std::vector<float> edges;
    for (const UiRect* part : parts)
      edges.push_back(part->Object()->LocalPosition().x + part->Local().x + 250);
    return edges;
  };
  EXPECT_EQ(lefts(), (std::vector<float>{20, 130, 240}));  // own sizes
  // 500 less 20 at the left and two spacings of 10 leaves 460, or 92 a share. The edges follow as
  // 20, 20 + 92 + 10 = 122 and 122 + 92 + 10 = 224, and the last part gets 3 * 92 = 276.
  layout->stretchWidth = true;
  EXPECT_EQ(lefts(), (std::vector<float>{20, 122, 224}));  // 460 in shares of 1, 1 and 3
  EXPECT_NEAR(parts[2]->Size().x, 276, 0.01f);
  // The order of siblings decides the order in the row, so the first part now comes after the wide
  // one, at 122 + 276 + 10 = 408.
  parts[0]->Object()->SetAsLastSibling();
  EXPECT_EQ(lefts(), (std::vector<float>{408, 20, 122}));
}

// Five cells take 5 * 90 + 4 * 10 = 490 of the 500, which would leave the sixth alone in a second
// row. The grid makes two rows of three instead, so the fourth part stands right below the first.
TEST_F(LayoutTest, GridLeavesNoShortLastRow) {
  UiRect& grid = Make(canvas->Object(), {500, 300});
  auto* layout = grid.Object()->Add<GridLayout>();
  layout->cellSize = {90, 50};
  layout->spacing = {10, 10};
  UiRect* parts[6];
  for (UiRect*& part : parts) part = &Make(grid.Object());
  Canvas::UpdateAll();  // there is room for five
  EXPECT_FLOAT_EQ(parts[2]->Object()->Position().y, parts[0]->Object()->Position().y);
  EXPECT_FLOAT_EQ(parts[3]->Object()->Position().x, parts[0]->Object()->Position().x);
  EXPECT_LT(parts[3]->Object()->Position().y, parts[0]->Object()->Position().y);
}

TEST_F(LayoutTest, ContentThatFillsItsWindowIsNeverSmaller) {
  UiRect& content = Make(Make(canvas->Object(), {500, 100}).Object());
  auto* layout = content.Object()->Add<GridLayout>();
  layout->rows = 1;
  layout->alignment = Align::MiddleCenter;
  auto* fit = content.Object()->Add<FitContent>();
  fit->width = fit->fill = true;
  const UiRect& first = Make(content.Object());
  Canvas::UpdateAll();
  EXPECT_FLOAT_EQ(first.Object()->Position().x, content.Object()->Position().x) << "in the middle";
  // Seven cells of 100 need 700, more than the 500 of the window, so here the content grows beyond
  // it.
  for (int i = 0; i < 6; ++i) Make(content.Object());
  Canvas::UpdateAll();
  EXPECT_FLOAT_EQ(content.Size().x, 700);
}

TEST_F(LayoutTest, ColumnGrowsWithItsTexts) {
  UiRect& column = Make(canvas->Object(), {300, 10});
  column.SetPivot({0.5f, 1});
  auto* layout = column.Object()->Add<ColumnLayout>();
  layout->stretchWidth = layout->fitHeight = true;
  layout->top = layout->bottom = 15;
  column.Object()->Add<FitContent>()->height = true;
  auto* text = Make(column.Object()).Object()->Add<Text>();
  text->fontSize = 40;
  text->text = "short";
  Canvas::UpdateAll();
  // Top and bottom padding make 30, and a line at font size 40 is 50 high.
  EXPECT_NEAR(column.Size().y, 30 + 50, 0.01f);
  text->text = "a text that takes three lines or more";
  Canvas::UpdateAll();
  EXPECT_NEAR(column.Size().y, 30 + 50 * text->Layout().lines.size(), 0.01f);
  // Without this the check above would also pass if the text had stayed on one line.
  EXPECT_GE(text->Layout().lines.size(), 3u);
}
