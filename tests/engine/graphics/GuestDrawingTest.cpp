#include "engine/graphics/GuestDrawing.h"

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
}

TEST_F(GuestDrawingTest, ShowsNoFilesAndTakesNoMoreThanItsShare) {
  const std::string own = Files::Home() + "/secret.svg";
  Files::Write(own, R"(<svg width="9" height="9"><rect width="9" height="9"/></svg>)");
  EXPECT_EQ(Draw("<image width='9' height='9' href='file://" + own + "'/>").middle, (Pixel{0, 0, 0, 0}));

  std::string bomb = "<g id='a0'><path d='M0 0h9v9H0z'/></g>";
  for (int i = 0; i < 30; ++i) {
    const std::string again = "<use href='#a" + std::to_string(i) + "'/>";
    bomb += "<g id='a" + std::to_string(i + 1) + "'>" + again + again + "</g>";
  }
  for (const std::string& bad : {bomb, std::string("<g")}) EXPECT_NE(Draw(bad).error, "");
}
