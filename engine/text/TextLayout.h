#pragma once
// Sets a text in lines: which character stands where. Works without a screen and in any unit.
//
// Rich text knows <b>…</b>, <color=#RRGGBB>…</color> and <size=40>…</size>; other tags show as they stand.
// A tab leads to the next column; these are 8 font sizes wide.

#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/text/Font.h"

struct TextStyle {
  const Font* font = nullptr;  // none: the built-in one
  float size = 40;             // height of a line without its spacing is 1.25 of it, whatever the font
  float lineSpacing = 1;
  float alignment = 0;  // 0 left, 0.5 centred, 1 right
  bool wrap = true;
  bool rich = true;

  bool operator==(const TextStyle&) const = default;
};

struct TextGlyph {
  char32_t character;
  Font::Face face;
  float size;
  Vec2 pen;  // on the baseline, from the text's upper left corner; y points up, so it is negative
  bool hasColor;
  Color color;    // where a tag names one
  size_t source;  // its place in the text, in characters
};

struct TextLine {
  size_t begin, end;  // its glyphs
  float left, width;
  float baseline, top, bottom;
};

struct TextLayout {
  std::vector<TextGlyph> glyphs;
  std::vector<TextLine> lines;  // at least one
  Vec2 size;
  bool brokeWord = false;  // a word was too long for a line
};

// A width of 0 or less is endless.
TextLayout LayOutText(const std::string& text, const TextStyle& style, float width = 0);
// The largest font size, from `smallest` up to the style's own, at which the text fits.
float FittingSize(const std::string& text, TextStyle style, Vec2 box, float smallest);
// What is left of a rich text without its tags.
std::string PlainText(const std::string& text);
