/*
 * Checks how a text becomes glyphs and lines: where lines break, what tags do, which size fits a
 * box, which faces the letters come from and where tabs lead. The tests hand text, style and often
 * a width to LayOutText and read the resulting glyphs and line ranges; the fixture's Lines() turns
 * these back into plain text to compare.
 */
#include "engine/text/TextLayout.h"

#include <ctime>

#include "engine/assets/Resources.h"
#include "engine/core/Unicode.h"
#include "engine/text/Typeface.h"
#include "tests/engine/EngineTest.h"

namespace {

class TextLayoutTest : public EngineTest {
 protected:
  // Gathers the characters of each line's range of glyphs. Spaces at the end of a line are
  // dropped, as they don't show where the line was broken.
  static std::vector<std::string> Lines(const TextLayout& layout) {
    std::vector<std::string> lines;
    for (const TextLine& line : layout.lines) {
      std::u32string text;
      for (size_t i = line.begin; i < line.end; ++i) text += layout.glyphs[i].character;
      while (text.ends_with(U' ')) text.pop_back();
      lines.push_back(ToUtf8(text));
    }
    return lines;
  }
};

}  // namespace

TEST_F(TextLayoutTest, BreaksLinesWhereTheLanguageDoes) {
  // A word is split when it alone is too wide, as "Unbreakable" is. In the French case "Et toi"
  // would fit, but "toi" may not part from its question mark and goes down with it.
  const struct {
    const char* text;
    const char* widest;  // the line is just as wide as this
    std::vector<std::string> lines;
  } cases[] = {
      {"one two three", "one two", {"one two", "three"}},
      {"one\n\ntwo ", "one two", {"one", "", "two"}},
      {"Unbreakable", "Unbre", {"Unbre", "akabl", "e"}},
      {"x-ray -5", "x-ra", {"x-", "ray", "-5"}},
      {"Bài hát mới", "Bài hát", {"Bài hát", "mới"}},
      {"Et toi ? Oui", "Et toi", {"Et", "toi ?", "Oui"}},
      {"노래 선택", "노래 선", {"노래", "선택"}},
      // Neither a full stop nor a small letter may begin a line, nor a bracket end it.
      {"曲を選ぶ。次", "曲を選ぶ", {"曲を選", "ぶ。次"}},
      {"歌「夜」歌歌", "歌歌歌", {"歌", "「夜」", "歌歌"}},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.text);
    // Measured from a sample, so the cases hold for a font of other widths.
    const float width = LayOutText(c.widest, {}).size.x;
    EXPECT_EQ(Lines(LayOutText(c.text, {}, width)), c.lines);
  }
}

TEST_F(TextLayoutTest, TagsChangeLooksAndOthersAreText) {
  const std::string text = "a<color=#f54900>b<size=80>c</size></color><b>d</b> <3 <i>";
  // Tags make no glyphs, so glyphs 0 to 3 are the letters a to d. The c has the color of the tag
  // around its own, and d, after the closing tag, has none.
  const TextLayout layout = LayOutText(text, {.size = 40});
  EXPECT_EQ(Lines(layout), (std::vector<std::string>{"abcd <3 <i>"}));
  // "<3" and "<i>" are no known tags and stay as text.
  EXPECT_EQ(PlainText(text), "abcd <3 <i>");
  EXPECT_FALSE(layout.glyphs[0].hasColor);
  EXPECT_EQ(layout.glyphs[1].color, (Color{0xf5 / 255.f, 0x49 / 255.f, 0, 1}));
  EXPECT_TRUE(layout.glyphs[2].hasColor);
  EXPECT_EQ(layout.glyphs[2].size, 80);
  EXPECT_TRUE(layout.glyphs[3].face.bold);
  EXPECT_FALSE(layout.glyphs[3].hasColor);
  // A line is 1.25 times as high as its letters: 80 gives 100, though the rest is set at 40.
  EXPECT_EQ(layout.size.y, 100);  // as high as its largest letter asks for
  EXPECT_EQ(Lines(LayOutText("<b>1</b>", {.rich = false})).front(), "<b>1</b>");
}

TEST_F(TextLayoutTest, ATextOfOpenTagsIsNotSearchedForEachOfThem) {
  // Processor time, so that a busy machine doesn't count. A search to the end for each of the
  // 100,000 signs would take about five billion steps.
  const std::clock_t start = std::clock();
  EXPECT_EQ(PlainText(std::string(100'000, '<') + ">").size(), 100'001u);
  EXPECT_LT(std::clock() - start, 3 * CLOCKS_PER_SEC);
}

TEST_F(TextLayoutTest, ShrinksUntilItFits) {
  const std::string text = "Nochmal versuchen";
  // The box is 200 by 80, and 10 is the smallest size allowed.
  const float size = FittingSize(text, {.size = 60}, {200, 80}, 10);
  EXPECT_LT(size, 60);
  EXPECT_GT(size, 10);
  const TextLayout layout = LayOutText(text, {.size = size}, 200);
  // The 0.1 leaves room for rounding.
  EXPECT_LE(layout.size.x, 200.1f);
  EXPECT_LE(layout.size.y, 80.1f);
  // Breaking the long word would have allowed a larger size, but that doesn't count as fitting.
  EXPECT_FALSE(layout.brokeWord);
  EXPECT_EQ(FittingSize(text, {.size = 60}, {2000, 80}, 10), 60);
  // Not even the smallest size fits here, and it is returned all the same.
  EXPECT_EQ(FittingSize(text, {.size = 60}, {5, 5}, 10), 10);
}

// Every character that the game's texts may use comes from a face that has it.
TEST_F(TextLayoutTest, FontsCoverAllLanguages) {
  const char* texts[] = {"Größe",     "¿Añadir?", "façon œuvre", "città",    "曲を選ぶ",
                         "노래 선택", "Seleção",  "Новый ёж",    "Điểm ữ ợ", "选择歌曲"};
  for (const char* path : {"Fonts/Display", "Fonts/Body"}) {
    const auto* font = Resources::Load<Font>(path);
    ASSERT_NE(font, nullptr);
    for (const char* text : texts) {
      // Asks the face that the glyph was really taken from, which may differ from letter to
      // letter.
      for (const TextGlyph& glyph : LayOutText(text, {.font = font}).glyphs)
        EXPECT_TRUE(glyph.face.typeface->Has(glyph.character)) << path << ": " << text;
    }
  }
}

TEST_F(TextLayoutTest, TabsMakeColumns) {
  const TextLayout layout = LayOutText("GOOD\t31\nPERFECT\t<b>128</b>", {.size = 40});
  float column = 0;
  for (const TextGlyph& glyph : layout.glyphs) {
    // The 3 stands right behind the first line's tab, so its place is where the column begins.
    if (glyph.character == '3') column = glyph.pen.x;
    // Heights grow upwards, so a smaller one is further down. This leaves out the 1 of "31" and
    // keeps that of "128", which has to begin at the same place despite the longer word before it.
    const bool isBelow = glyph.pen.y < layout.lines[0].bottom;
    EXPECT_TRUE(glyph.character != '1' || !isBelow || glyph.pen.x == column);
  }
  // Eight times the size of 40.
  EXPECT_EQ(column, 320);
}
