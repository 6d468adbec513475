// Atlas animations: what their files mean in each frame, and what is wrong with some.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/storage/Json.h"
#include "game/singers/atlas/AtlasBaking.h"
#include "game/singers/atlas/AtlasPictures.h"

using namespace Atlas;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// The identity matrix: a symbol placed with it is neither moved, turned nor scaled. All sixteen
// numbers are needed, since a shorter list is refused, as the "2 numbers of 16" case further down
// shows.
const std::string kStill = R"("M3D": [1,0,0,0, 0,1,0,0, 0,0,1,0, 0,0,0,1])";

// Writes one keyframe that begins at index and lasts duration frames. An empty label leaves "N"
// out altogether, so Frame(2, 8, "") becomes {"I": 2, "DU": 8, "E": []}.
std::string Frame(int index, int duration, const std::string& elements, const std::string& label = "") {
  return R"({"I": )" + std::to_string(index) + R"(, "DU": )" + std::to_string(duration) +
         (label.empty() ? "" : R"(, "N": ")" + label + '"') + R"(, "E": [)" + elements + "]}";
}
std::string Picture(const std::string& name) { return R"({"ASI": {"N": ")" + name + R"("}})"; }
// The text in how is pasted in as it is and a comma follows it, so it must hold at least one whole
// "key": value pair.
std::string Placed(const std::string& symbol, const std::string& how = R"("ST": "MC")") {
  return R"({"SI": {"SN": ")" + symbol + R"(", )" + how + ", " + kStill + "}}";
}
// Unlike how in Placed, the text in more must bring its own leading comma, because nothing
// separates it from "LN".
std::string LayerOf(const std::string& frames, const std::string& more = "") {
  return R"({"LN": "L")" + more + R"(, "FR": [)" + frames + "]}";
}
std::string Symbol(const std::string& name, const std::string& layers) {
  return R"({"SN": ")" + name + R"(", "TL": {"L": [)" + layers + "]}}";
}

// Takes layers through both steps, parsing and then baking. After a failure in either one, result
// is null and error tells the reason, so a test has to look at error before it looks up a node.
struct Baked {
  std::shared_ptr<const BakedAnimation> result;
  std::string error;

  Baked(const std::string& layers, const std::string& symbols = "") {
    const std::string file = R"({"AN": {"SN": "S", "STI": {"SI": {)" + kStill + R"(}}, "TL": {"L": [)" +
                             layers + R"(]}}, "SD": {"S": [)" + symbols + R"(]}, "MD": {"FRT": 24}})";
    Log::Capture quiet;
    auto parsed = AnimationParser(file, error);
    // The baking takes over the parsed file. It is left out if parsing failed, so the parser's
    // message stays in error.
    if (parsed) result = AnimationPreprocessor(std::move(*parsed), error);
  }
  // Dereferences result, so it may be used only after a bake that succeeded. It gives out the node
  // itself and not a copy, which lets a test compare addresses of nodes.
  const LayerStateObject& operator[](const std::string& node) const {
    return *result->LayerStateObjDICT.at(node);
  }
  // What the picture's frames are called.
  std::vector<int> Frames(const std::string& node) const {
    std::vector<int> frames;
    for (const auto& [frame, name] : (*this)[node].spriteByFrame) frames.push_back(frame);
    return frames;
  }
};

}  // namespace

TEST(AtlasTest, MatricesComeApart) {
  Log::Capture log;
  Matrix3 matrix{{{2, 0, 0, 0}, {0, 3, 0, 0}, {0, 0, 1, 0}, {10, 20, 0, 1}}};
  decomposedMat place = ComputeDecomposedMat(matrix, "");
  EXPECT_EQ(place.Position, Vec3(10, 20, 0));
  EXPECT_EQ(place.Scaling, Vec3(2, 3, 1));
  EXPECT_TRUE(log.Lines().empty());

  // A turn of 120 degrees is past the limit of 90, so it comes back as 60 degrees (1.0471976
  // radians) with x scaled by -1, and the log names the part and its angle.
  const float cosine = std::cos(Radians(120)), sine = std::sin(Radians(120));
  place = ComputeDecomposedMat({{{cosine, sine, 0, 0}, {-sine, cosine, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}}},
                               "arm");
  EXPECT_NEAR(place.Rotation.z, 1.0471976f, 1e-5);
  EXPECT_NEAR(place.Scaling.x, -1, 1e-5);
  EXPECT_TRUE(log.Has("Rotation Z > 90:  -- arm -- 120"));

  // The line about the arm must go first, or it would be counted with the four that the empty
  // matrix causes.
  log.Clear();
  place = ComputeDecomposedMat({}, "");
  EXPECT_EQ(place.Scaling, Vec3(0, 1, 1));
  EXPECT_EQ(place.Rotation, Vec3());
  EXPECT_EQ(log.Lines().size(), 4u);
}

TEST(AtlasTest, ColourEffectsAddUp) {
  // Half a tint of pure red keeps 1 - 0.5 = 0.5 of each colour and adds 1 * 0.5 to red alone.
  // Alpha isn't touched.
  const ColourTransform red = *ToAdvanced({.mode = "T", .tintColor = "#FF0000", .tintMultiplier = 0.5f});
  EXPECT_EQ(red, (ColourTransform{{0.5f, 0.5f, 0.5f, 1}, {0.5f, 0, 0, 0}}));
  EXPECT_EQ(*ToAdvanced({.mode = "Brightness", .brightness = -0.25f}),
            (ColourTransform{{0.75f, 0.75f, 0.75f, 1}}));
  // Both signs of brightness scale by 1 - 0.25 = 0.75, but only brightening adds 0.25 as well:
  // white stays at 0.75 + 0.25 = 1 and black rises to 0.25.
  EXPECT_EQ(*ToAdvanced({.mode = "CBRT", .brightness = 0.25f}),
            (ColourTransform{{0.75f, 0.75f, 0.75f, 1}, {0.25f, 0.25f, 0.25f, 0}}));
  // An unknown mode still gives a transform, one with no alpha, whereas a colour that can't be
  // read gives none at all.
  EXPECT_EQ(ToAdvanced({.mode = "Magic"})->multiplier.a, 0) << "hidden";
  EXPECT_FALSE(ToAdvanced({.mode = "T", .tintColor = "red"}));
  EXPECT_EQ(BlendColor(red, {}), red);
  // The order counts: the first transform is applied before the second, so its offset is scaled
  // too. Red ends at 0.5 * 0.5 + 0.1 = 0.35; the other way round it would be 0.1 * 0.5 + 0.5 =
  // 0.55.
  EXPECT_EQ(BlendColor(red, {{0.5f, 1, 1, 1}, {0.1f, 0, 0, 0}}),
            (ColourTransform{{0.25f, 0.5f, 0.5f, 1}, {0.35f, 0, 0, 0}}));
}

// A symbol of ten frames, of which the first two show a picture.
TEST(AtlasTest, SymbolsPlayInTheirOwnTime) {
  const std::string clip = Symbol("C", LayerOf(Frame(0, 2, Picture("p")) + "," + Frame(2, 8, "")));
  // The second placing begins after 25 frames, at 25 mod 10 = 5 in the clip's own time. Five
  // frames later, at 30, the clip starts over and the picture is back.
  const Baked movie(LayerOf(Frame(0, 25, Placed("C")) + "," + Frame(25, 10, Placed("C"))), clip);
  ASSERT_EQ(movie.error, "");
  EXPECT_EQ(movie.result->Duration(), 35);
  // It loops, stops at frame 5 of its own, and goes on from there when it is placed again.
  EXPECT_THAT(movie.Frames("SL_C1Lp"), ElementsAre(0, 1, 10, 11, 20, 21, 30, 31));

  struct Case {
    const char* how;
    std::vector<int> frames;
  };
  // FF counts from 1, so FF 2 begins on own frame 1: the picture shows at 0, and again at 9 and
  // 10, which are own frames 0 and 1. PO runs through once. SF holds a single frame: the first has
  // the picture for all twelve frames, the fifth is empty.
  const Case cases[] = {{R"("ST": "G", "LP": "LP", "FF": 1)", {0, 1, 10, 11}},
                        {R"("ST": "G", "LP": "LP", "FF": 2)", {0, 9, 10}},
                        {R"("ST": "G", "LP": "PO", "FF": 1)", {0, 1}},
                        {R"("ST": "G", "LP": "SF", "FF": 1)", {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11}},
                        {R"("ST": "G", "LP": "SF", "FF": 5)", {}}};
  for (const auto& [how, frames] : cases) {
    const Baked graphic(LayerOf(Frame(0, 12, Placed("C", how))), clip);
    ASSERT_EQ(graphic.error, "") << how;
    // Collects the frames of all nodes, so the table needn't know what the nodes are called. The
    // set sorts them and counts a frame once.
    std::set<int> shown;
    for (const auto& [name, node] : graphic.result->LayerStateObjDICT)
      for (const auto& [frame, picture] : node->spriteByFrame) shown.insert(frame);
    EXPECT_EQ(std::vector<int>(shown.begin(), shown.end()), frames) << how;
  }

  // What is to begin after its own end starts over.
  const Baked late(LayerOf(Frame(0, 4, Placed("C", R"("ST": "G", "LP": "LP", "FF": 3)"))),
                   Symbol("C", LayerOf(Frame(0, 2, Picture("p")))));
  // FF 3 asks for own frame 2 of a clip that has only 0 and 1, so it begins at 0. Both frames show
  // the picture, which therefore covers all four.
  EXPECT_THAT(late.Frames("SL_C1L_p1p"), ElementsAre(0, 1, 2, 3));
}

TEST(AtlasTest, LayersLieInOrderAndCutEachOther) {
  const Baked stage(R"({"LN": "Hole", "LT": "Clp", "FR": [)" + Frame(0, 5, Picture("disc")) + "]}," +
                    R"({"LN": "Sea", "Clipped_by": "Hole", "FR": [)" +
                    Frame(0, 5, Picture("a") + "," + Picture("b"), "Idle") + "]}");
  ASSERT_EQ(stage.error, "");
  // A picture on a mask layer goes into the mask sprites and not the ordinary ones, so it cuts
  // without being drawn itself.
  EXPECT_TRUE(stage["SHoledisc"].spriteByFrame.empty());
  EXPECT_EQ(stage["SHoledisc"].maskSpriteByFrame.size(), 5u);
  EXPECT_EQ(stage["SSea"].maskNode, &stage["SHole"]);
  EXPECT_TRUE(stage["SSeaa"].clipMarker);
  // Smaller depth is nearer to the viewer, so of two pictures in one keyframe the later one gets
  // the smaller number.
  EXPECT_LT(stage["SSeab"].depthByFrame.at(0), stage["SSeaa"].depthByFrame.at(0))
      << "the last one is in front";
  EXPECT_EQ(stage.result->labelFrames.at("Idle"), 0);
}

TEST(AtlasTest, BadFilesSayWhatIsWrong) {
  const std::string empty = LayerOf("");
  const auto inside = [](const std::string& symbol) { return LayerOf(Frame(0, 1, Placed(symbol))); };
  // Each symbol places the next one twice, so a short text doubles forty times. The limit has to
  // take effect during the unfolding; checked only afterwards, it would come too late.
  std::string nested;  // 2^40 pictures in 40 lines
  for (int i = 0; i < 40; ++i) {
    const std::string next = Placed("S" + std::to_string(i + 1));
    nested += Symbol("S" + std::to_string(i), LayerOf(Frame(0, 1, next + "," + next))) + ",";
  }
  nested += Symbol("S40", LayerOf(Frame(0, 1, Picture("p"))));

  struct Case {
    std::string layers, symbols, error;
  };
  // 2000000000 + 2000000000 doesn't fit in a 32-bit int, so the end of a keyframe has to be
  // checked without letting the sum wrap round.
  const Case cases[] = {
      {inside("Nobody"), "", "no symbol \"Nobody\""},
      {inside("A"), Symbol("A", inside("B")) + "," + Symbol("B", inside("A")), "holds itself"},
      {inside("S0"), nested, "too large"},
      {LayerOf(Frame(0, 1000000, Picture("p"))), "", "too large"},
      {LayerOf(Frame(2000000000, 2000000000, "")), "", "impossible number of frames"},
      {LayerOf(Frame(-5, 3, "")), "", "impossible number of frames"},
      {LayerOf(Frame(0, 1000000, "") + "," + Frame(0, 1000000, "")), "", "impossible number of frames"},
      {LayerOf("", R"(, "Clipped_by": "Fog")"), "", "\"Fog\""},
      {LayerOf(Frame(0, 1, R"({"SI": {"SN": "A", "M3D": [1, 2]}})")), "", "2 numbers of 16"},
      {LayerOf(Frame(0, 1, R"({"SI": {"SN": "A", "color": {"M": "T", "TC": "#xyz"}, )" + kStill + "}}")), "",
       "no colour"}};
  for (const auto& [layers, symbols, error] : cases)
    EXPECT_THAT(Baked(layers, symbols).error, HasSubstr(error));

  // Nothing in it takes time, and it still ends.
  EXPECT_EQ(Baked(inside("Z"), Symbol("Z", LayerOf(Frame(0, 0, Picture("p"))))).error, "");
  // A loop of no length is the danger here: own time can't be taken modulo 0, and stepping on by 0
  // gets nowhere.
  EXPECT_EQ(Baked(inside("Z"), Symbol("Z", empty)).error, "");

  std::string error;
  EXPECT_FALSE(AnimationParser(R"({"AN": {"TL": )", error));
  EXPECT_NE(error, "");
  EXPECT_FALSE(AnimationParser("[]", error));
}

TEST(AtlasTest, PicturesAreCutOutUpright) {
  // 2 x 3 pixels: the letters a to f, row by row from the top.
  std::vector<uint8_t> pixels(2 * 3 * 4);
  // Row 0 of a texture is the lowest, so the rows are filled in reverse: "a" goes to row 2, byte
  // 16, and "f" to row 0, byte 4. Only the first channel carries a letter.
  for (int i = 0; i < 6; ++i) pixels[size_t((2 - i / 2) * 2 + i % 2) * 4] = uint8_t("abcdef"[i]);
  const std::unique_ptr<Texture> image(Texture::Make(2, 3, pixels.data()));

  std::string error;
  // Places in the image count from its top left corner. The turned one takes up 2 x 3 there and
  // comes out as 3 x 2.
  const auto cut = CutPictures(*image, {{"plain", 0, 1, 2, 1}, {"turned", 0, 0, 2, 3, true}}, error);
  ASSERT_EQ(cut.size(), 2u) << error;
  EXPECT_EQ(cut[0]->Size(), Vec2(2, 1));
  EXPECT_EQ(cut[1]->Size(), Vec2(3, 2));
  // Upright it reads "bdf" above "ace"; it is kept upside down.
  const auto* turned = dynamic_cast<TextureSprite*>(cut[1].get());
  std::string kept;
  const std::vector<uint8_t> bytes = turned->texture->Pixels();
  for (int row = 1; row >= 0; --row)
    for (int x = 0; x < 3; ++x) kept += char(bytes[size_t(row * 3 + x) * 4]);
  // "eca" above "fdb" is the upright picture turned by half a circle: the rows change places and
  // each is reversed.
  EXPECT_EQ(kept, "ecafdb");

  // The image is 2 wide. The first place ends at 1 + 2 = 3, the second begins left of it, the
  // third has no width, and the sum in the last one is too big for a 32-bit int.
  for (const SubSprite& place : {SubSprite{"p", 1, 0, 2, 1},
                                 {"p", -1, 0, 1, 1},
                                 {"p", 0, 0, 0, 1},
                                 {"p", 2000000000, 0, 2000000000, 1}}) {
    // Otherwise the message of the round before would satisfy the check.
    error.clear();
    EXPECT_TRUE(CutPictures(*image, {place}, error).empty());
    EXPECT_THAT(error, HasSubstr("beside the image"));
  }
}
