#pragma once
// One font file: the widths of its characters, and their pictures at any size.

#include <SDL_ttf.h>

#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/text/GlyphAtlas.h"

class Typeface {
 public:
  // By file name, from assets/Fonts or the fonts of the system; none, with an error in the log, if missing.
  // It stays for the rest of the game.
  static Typeface* Open(const std::string& file);
  ~Typeface();

  bool Has(char32_t character) const;
  // In shares of the font size. The distance between two characters depends on both.
  float Advance(char32_t character, bool bold);
  float Kerning(char32_t left, char32_t right);

  // Sizes in pixels. With an outline, the picture is of the line around the character.
  const GlyphPicture& Picture(char32_t character, int size, bool bold, int outline);

 private:
  Typeface() = default;
  int MeasuredWidth(std::u32string_view text) const;
  void Paint(GlyphPicture& picture, char32_t character, int size, bool bold, int outline);

  std::string bytes_;
  // One is kept at a large size for exact widths, the other changes to what is painted.
  TTF_Font* measure_ = nullptr;
  TTF_Font* paint_ = nullptr;
  std::unordered_map<uint64_t, float> advances_, kernings_;
  std::unordered_map<uint64_t, GlyphPicture> pictures_;
  int generation_ = 0;  // of the atlas, when `pictures_` were made
};
