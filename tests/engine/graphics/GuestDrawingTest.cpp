/*
 * Draws SVG texts through the guest renderer and looks at the pixels or the error that come back.
 * Most tests go through Draw, which wraps shapes in a page of 9 by 9 and keeps the middle pixel;
 * the one about edges makes a whole sprite instead. Besides the ways of writing SVG, they cover
 * limits: files that must stay out and drawings that cost too much.
 */
#include "engine/graphics/GuestDrawing.h"

#include <gmock/gmock.h>

#include "engine/graphics/SvgSprite.h"
#include "engine/storage/Files.h"
#include "tests/engine/EngineTest.h"

namespace {

using GuestDrawingTest = EngineTest;
using Pixel = std::vector<uint8_t>;

// What stands in the middle of a drawing with these shapes, or why there is none.
struct Drawn {
  Pixel middle;
  std::string error;
};
Drawn Draw(const std::string& shapes) {
  Drawn drawn;
  const auto image = DrawGuestSvg(R"(<svg viewBox="0 0 9 9">)" + shapes + "</svg>", 9, 9, drawn.error);
  // Pixel 40 is column 4 of row 4, four bytes long. Without an image middle stays empty and error
  // tells why.
  if (image) drawn.middle.assign(&image->rgba[40 * 4], &image->rgba[41 * 4]);
  return drawn;
}

}  // namespace

TEST_F(GuestDrawingTest, IsReadAsDrawingProgramsWriteIt) {
  const std::string all = R"(width="100%" height="100%")";
  for (const std::string& shapes : std::vector<std::string>{
           "<style>.a{fill:red}.b{stroke:none}</style><rect class='b a' " + all + "/>",
           "<rect fill='url(#late)' " + all +
               "/><linearGradient id='late'><stop stop-color='#f00'/></linearGradient>",
           "<g style='color:red' transform='scale(3)'><path fill='currentColor' d='M0 0h9v9H0z'/></g>",
       })
    EXPECT_EQ(Draw(shapes).middle, (Pixel{255, 0, 0, 255})) << shapes;
  EXPECT_EQ(Draw("<rect fill='#f00' opacity='.5' " + all + "/>").middle, (Pixel{255, 0, 0, 128}));
  const std::string white = "<rect fill='#fff' opacity='.9' " + all;
  // Two layers of 0.9 cover 0.99, about 252 of 255, so a blend that lost colour or coverage would
  // fall below the bound.
  EXPECT_THAT(Draw(white + "/>" + white + " style='mix-blend-mode:hue'/>").middle,
              testing::Each(testing::Gt(250)));
}

// Its shape is never quite that of the picture, whose sides are whole numbers.
TEST_F(GuestDrawingTest, FillsItsPictureToTheEdges) {
  for (const std::string page :
       {R"(viewBox="0,0,333,177")", R"(width="333" height="177")",
        R"(viewBox="0 0 333 177" width="333mm" height="177mm")", R"(viewBox="0 0 100000 1")"}) {
    SvgSprite* sprite = SvgSprite::Make("<svg " + page + "><rect width='100%' height='100%'/></svg>");
    ASSERT_TRUE(sprite) << page;
    sprite->isGuest = true;
    // The scale leaves fractions, 333 * 0.773 = 257.4 and 177 * 0.773 = 136.8, so a page drawn at
    // its exact size would leave a half-clear row or column.
    const std::vector<uint8_t> pixels = sprite->At(0.773f).texture->Pixels();
    size_t clear = 0;
    for (size_t i = 3; i < pixels.size(); i += 4) clear += pixels[i] < 255;
    EXPECT_EQ(clear, 0) << page;
  }
}

TEST_F(GuestDrawingTest, IsBlurredWhereThereAreManyProcessors) {
  setenv("RAYON_NUM_THREADS", "200", 1);
  const std::string blur = "<filter id='f'><feGaussianBlur stdDeviation='3'/></filter>";
  EXPECT_EQ(Draw(blur + "<path filter='url(#f)' d='M0 0h9v9H0z'/>").error, "");
  unsetenv("RAYON_NUM_THREADS");
}

TEST_F(GuestDrawingTest, ShowsNoFilesAndTakesNoMoreThanItsShare) {
  const std::string own = Files::Home() + "/secret.svg";
  Files::Write(own, R"(<svg width="9" height="9"><rect width="9" height="9"/></svg>)");
  // The file exists and would paint black, the default fill, so a clear pixel shows that it was
  // left out.
  EXPECT_EQ(Draw("<image width='9' height='9' href='file://" + own + "'/>").middle, (Pixel{0, 0, 0, 0}));

  std::string blurs, shapes = "<path id='a0' filter='url(#f)' d='M0 0h9v9H0z'/>";
  for (int i = 0; i < 17; ++i) {
    blurs += "<feGaussianBlur stdDeviation='1'/>";
    // Each group uses the one before it twice, so a17 alone stands for 2^17 = 131072 paths, each
    // with 17 blurs, out of a short text.
    const std::string again = "<use href='#a" + std::to_string(i) + "'/>";
    shapes += "<g id='a" + std::to_string(i + 1) + "'>" + again + again + "</g>";
  }
  EXPECT_EQ(Draw("<filter id='f'>" + blurs + "</filter>" + shapes).error, "the drawing asks for too much");
  EXPECT_THAT(Draw("<g").error, testing::HasSubstr("line 1"));
}
