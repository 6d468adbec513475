/*
 * Turns a text into placed glyphs in steps: Parse takes out the tags and gives each character its
 * look, ChooseFaces adds a face, and LineSetter breaks the lines and sets the pens from the left
 * edge. LayOutText then shifts each line by its alignment, which needs the finished widths.
 * FittingSize repeats all of this for each size it tries.
 */
#include "engine/text/TextLayout.h"

#include <cmath>
#include <limits>
#include <string_view>

#include "engine/core/ColorText.h"
#include "engine/core/Numbers.h"
#include "engine/core/Unicode.h"
#include "engine/text/Typeface.h"

namespace {

// Shares of the font size, the same for all fonts: a label keeps its place when the language changes its
// font.
constexpr float kAscent = 0.95f, kDescent = 0.3f;
constexpr float kColumn = 8;
constexpr size_t kLongestTag = 64;  // a text of nothing but "<" would look for the end of each

struct Look {
  float size;
  bool bold = false;
  bool hasColor = false;
  Color color;
};

struct Character {
  char32_t code;
  // Counts tags and carriage returns too: in "<b>a</b>b" the letters have 3 and 8.
  size_t source;
  Look look;
  Font::Face face;
};

// ---- Tags --------------------------------------------------------------------------------------------

// The looks that open tags have brought about, innermost last.
class Tags {
 public:
  // The base look has an empty name and is never removed, so Current() always finds one.
  explicit Tags(float size) : looks_{{"", {size}}} {}

  const Look& Current() const { return looks_.back().look; }

  // `tag` is what stands between < and >. False when it is no tag of ours.
  bool Apply(std::string_view tag) {
    if (tag.starts_with('/')) return Close(tag.substr(1));
    const size_t equals = tag.find('=');
    const std::string_view name = tag.substr(0, equals);
    const std::string_view value = equals == tag.npos ? "" : tag.substr(equals + 1);
    // Each tag keeps a whole look, the current one with a single change, so closing it is just a
    // removal.
    Look look = Current();
    if (name == "b" && value.empty()) {
      look.bold = true;
    } else if (const auto color = ParseColor(value); name == "color" && color) {
      look.hasColor = true;
      look.color = *color;
    } else if (const auto size = ParseFloat(value); name == "size" && size && *size > 0) {
      // Replaces the style's size rather than scaling it, so FittingSize doesn't shrink what
      // stands in such a tag.
      look.size = *size;
    } else {
      return false;
    }
    looks_.push_back({std::string(name), look});
    return true;
  }

 private:
  struct Open {
    std::string name;
    Look look;
  };
  bool Close(std::string_view name) {
    // Only the innermost tag can be closed; in "<b><size=20></b>" the last one is shown as text.
    // The count protects the base look from "</>", whose name is empty as well.
    if (looks_.size() < 2 || looks_.back().name != name) return false;
    looks_.pop_back();
    return true;
  }

  std::vector<Open> looks_;
};

std::vector<Character> Parse(const std::string& text, const TextStyle& style) {
  const std::u32string codes = ToCodePoints(text);
  std::vector<Character> characters;
  characters.reserve(codes.size());
  Tags tags(style.size);
  for (size_t i = 0; i < codes.size(); ++i) {
    if (style.rich && codes[i] == '<') {
      const std::u32string_view tag = std::u32string_view(codes).substr(i + 1, kLongestTag);
      const size_t length = tag.find('>');
      if (length != tag.npos && tags.Apply(ToUtf8(tag.substr(0, length)))) {
        // Moves to the ">", and the loop steps past it: for "<b>" length is 1, and i grows by 2
        // and then 1.
        i += length + 1;
        continue;
      }
    }
    // Without carriage returns, a Windows line end counts as one line feed. A "<" that opens no
    // known tag arrives here as well and is kept.
    if (codes[i] != '\r') characters.push_back({codes[i], i, tags.Current(), {}});
  }
  return characters;
}

// ---- Faces -------------------------------------------------------------------------------------------

bool IsSpace(char32_t c) { return c == ' ' || c == '\t' || c == '\n' || c == 0x200B || c == 0x3000; }
// Korean puts spaces between its words, so unlike ideographs it isn't broken between any two
// characters.
bool IsHangul(char32_t c) {
  return (c >= 0x1100 && c < 0x1200) || (c >= 0x3130 && c < 0x3190) || (c >= 0xAC00 && c < 0xD7B0);
}

// Characters of one kind, without a space between them, are set in one face.
int KindOf(char32_t c) {
  if (IsSpace(c)) return 0;
  return c < 0x2190 ? 1 : c < 0x2E80 ? 2 : 3;  // letters with their marks; arrows and symbols; ideographs
}

void ChooseFaces(std::vector<Character>& characters, const Font& font) {
  std::u32string run;
  for (size_t begin = 0; begin < characters.size(); begin += run.size()) {
    const int kind = KindOf(characters[begin].code);
    run.clear();
    // Takes at least the character at `begin`, so the outer loop always advances. All spaces are
    // asked for as ' ', since a font may lack a tab or a line feed.
    for (size_t i = begin; i < characters.size() && KindOf(characters[i].code) == kind; ++i)
      run += kind == 0 ? U' ' : characters[i].code;
    const std::vector<Font::Face> faces = font.FacesFor(run);
    for (size_t i = 0; i < run.size(); ++i) {
      Character& character = characters[begin + i];
      character.face = faces[i];
      character.face.bold |= character.look.bold;
    }
  }
}

// ---- Lines -------------------------------------------------------------------------------------------

bool Has(std::u32string_view set, char32_t c) { return set.find(c) != set.npos; }

// The order matters: the French rule must come before the general one for spaces, which would
// allow the break. After a hyphen "a-b" may break, but "-5" stays whole, as digits lie below 'A'.
bool MayBreakBetween(char32_t left, char32_t right) {
  if (IsSpace(right)) return false;                        // it hangs over the end of the line
  if (left == ' ' && Has(U"!?:;%»", right)) return false;  // French has a space before them
  if (IsSpace(left)) return true;
  if (left == '-') return right >= 'A';
  // One ideograph on either side is enough, unless the left character opens something or the right
  // one may not begin a line.
  const bool ideographs = (left >= 0x2E80 && !IsHangul(left)) || (right >= 0x2E80 && !IsHangul(right));
  return ideographs && !Has(U"([{“‘（〔［｛〈《「『【", left) &&
         !Has(
             U")]},.!?:;%"
             U"”’…‥、。，．・：；？！ー々ゝゞぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ）〕］｝〉》」』】",
             right);
}

float AdvanceOf(const Character& c) {
  if (!c.face.typeface || c.code == '\n' || c.code == 0x200B) return 0;
  return c.face.typeface->Advance(c.code, c.face.bold) * c.look.size;
}

// The step from one character, at `x`, to the next, their kerning included.
float StepFrom(const std::vector<Character>& characters, size_t i, float x) {
  const Character& c = characters[i];
  if (c.code == '\t') {
    const float column = kColumn * c.look.size;
    // At size 40 a column is 320 wide: from x = 100 the step is 220, and from exactly 320 it is a
    // full 320.
    return (std::floor(x / column) + 1) * column - x;
  }
  float step = AdvanceOf(c);
  if (i + 1 < characters.size()) {
    const Character& next = characters[i + 1];
    // Kerning belongs to one font file, so there is none between two typefaces.
    if (c.face.typeface && c.face.typeface == next.face.typeface && !IsSpace(c.code) && !IsSpace(next.code))
      step += c.face.typeface->Kerning(c.code, next.code) * c.look.size;
  }
  return step;
}

// For a single Run(), which moves the layout out. It keeps references to the characters and the
// style, which must outlive it.
class LineSetter {
 public:
  LineSetter(const std::vector<Character>& characters, const TextStyle& style, float width)
      : characters_(characters), style_(style), width_(style.wrap && width > 0 ? width : kEndless) {}

  TextLayout Run() {
    size_t begin = 0;
    while (true) {
      const size_t end = EndOfLine(begin);
      const bool hard = end < characters_.size() && characters_[end].code == '\n';
      AddLine(begin, end);
      if (end == characters_.size()) break;
      // Skips a line feed, but nothing at a wrap. A text that ends in a line feed gets an empty
      // last line, and an empty text gets one line.
      begin = end + hard;
    }
    return std::move(layout_);
  }

 private:
  static constexpr float kEndless = std::numeric_limits<float>::infinity();

  // Behind the last character of the line: at a line feed, at the text's end, or where it has to wrap.
  size_t EndOfLine(size_t begin) {
    float x = 0;
    // Stays at `begin` until a place to break is found. With a width of 100 and 30 for each
    // character, "ab cd" reaches 120 at "c" and breaks before it, while "abcd" has no such place
    // and is cut before "d". The first character is placed however wide it is, or Run() would
    // never advance.
    size_t lastBreak = begin;
    for (size_t i = begin; i < characters_.size(); ++i) {
      const char32_t code = characters_[i].code;
      if (code == '\n') return i;
      if (i > begin && MayBreakBetween(characters_[i - 1].code, code)) lastBreak = i;
      // Rounding must not wrap a text that was given just the width it asked for.
      if (!IsSpace(code) && x + AdvanceOf(characters_[i]) > width_ * 1.0001f && i > begin) {
        if (lastBreak > begin) return lastBreak;
        layout_.brokeWord = true;
        return i;
      }
      x += StepFrom(characters_, i, x);
    }
    return characters_.size();
  }

  void AddLine(size_t begin, size_t end) {
    TextLine line{layout_.glyphs.size(), 0, 0, 0, 0, top_, 0};
    // The largest character sets the height of the line; an empty line takes the style's size. At
    // size 40 the first baseline is at -38 and the bottom at -50.
    float size = begin == end ? style_.size : 0;
    for (size_t i = begin; i < end; ++i) size = std::max(size, characters_[i].look.size);
    line.baseline = top_ - size * kAscent;
    line.bottom = top_ - size * (kAscent + kDescent);
    float x = 0;
    for (size_t i = begin; i < end; ++i) {
      const Character& c = characters_[i];
      layout_.glyphs.push_back(
          {c.code, c.face, c.look.size, {x, line.baseline}, c.look.hasColor, c.look.color, c.source});
      // Spaces at the end don't count, so they don't disturb the alignment. The plain advance is
      // used, since kerning with the next line's first character has no place here.
      if (!IsSpace(c.code)) line.width = x + AdvanceOf(c);
      x += StepFrom(characters_, i, x);
    }
    line.end = layout_.glyphs.size();
    top_ -= size * (kAscent + kDescent) * style_.lineSpacing;
    // Ends at the bottom of the last line, without the spacing below it: two lines of size 40 with
    // a spacing of 1.5 are 75 + 50 = 125 high.
    layout_.size = {std::max(layout_.size.x, line.width), -line.bottom};
    layout_.lines.push_back(line);
  }

  const std::vector<Character>& characters_;
  const TextStyle& style_;
  const float width_;
  float top_ = 0;
  TextLayout layout_;
};

}  // namespace

TextLayout LayOutText(const std::string& text, const TextStyle& style, float width) {
  std::vector<Character> characters = Parse(text, style);
  ChooseFaces(characters, style.font ? *style.font : Font::BuiltIn());
  TextLayout layout = LineSetter(characters, style, width).Run();
  const float space = width > 0 ? width : layout.size.x;
  for (TextLine& line : layout.lines) {
    // A line of 200 in a space of 300, centred, moves by 50. Without wrapping a line may be wider
    // than the space, and then moves left.
    line.left = (space - line.width) * style.alignment;
    for (size_t i = line.begin; i < line.end; ++i) layout.glyphs[i].pen.x += line.left;
  }
  return layout;
}

float FittingSize(const std::string& text, TextStyle style, Vec2 box, float smallest) {
  auto fits = [&](float size) {
    style.size = size;
    const TextLayout layout = LayOutText(text, style, box.x);
    // The width is checked as well, because brokeWord stays false without wrapping and for a
    // single character wider than the box.
    return !layout.brokeWord && layout.size.x <= box.x * 1.0001f && layout.size.y <= box.y * 1.0001f;
  };
  float high = style.size;
  if (high <= smallest || fits(high)) return high;
  float low = smallest;
  // `high` has failed, and `low` has fitted or is still `smallest`, which is returned even if the
  // text doesn't fit at it. Between 10 and 40 this takes 6 layouts.
  while (high - low > 0.5f) {
    const float middle = (low + high) / 2;
    (fits(middle) ? low : high) = middle;
  }
  return low;
}

std::string PlainText(const std::string& text) {
  std::u32string plain;
  // The default style is rich, so known tags vanish, and others stay as text.
  for (const Character& character : Parse(text, {})) plain += character.code;
  return ToUtf8(plain);
}
