/*
 * Converts text between UTF-8, UTF-16 and code points and changes the case of letters. Next reads
 * one code point from UTF-8 and Append writes one; the other functions are loops around them.
 * Sequences that can't be read become U+FFFD instead of stopping the conversion.
 */
#include "engine/core/Unicode.h"

namespace {

constexpr char32_t kUnreadable = 0xFFFD;

// The code point that starts at `at`, which moves behind it.
char32_t Next(std::string_view text, size_t& at) {
  // Needs `at` before the end and moves it by at least a byte, so the callers' loops end. A byte
  // that doesn't continue the sequence is left to start the next one.
  const unsigned char first = text[at++];
  if (first < 0x80) return first;
  const int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
  // Continuation bytes, starts that only overlong forms have, and starts of values beyond
  // U+10FFFF.
  if (first < 0xC2 || first > 0xF4) return kUnreadable;
  // Keeps the value bits of the first byte: C3 A9 gives 3, then 3 << 6 | 0x29 = 0xE9.
  char32_t value = first & (0x3F >> more);
  for (int i = 0; i < more; ++i) {
    if (at == text.size() || (text[at] & 0xC0) != 0x80) return kUnreadable;
    value = value << 6 | (text[at++] & 0x3F);
  }
  // By number of further bytes; a smaller value was written longer than needed.
  constexpr char32_t kSmallest[] = {0, 0x80, 0x800, 0x10000};
  const bool isSurrogate = value >= 0xD800 && value < 0xE000;
  return value < kSmallest[more] || isSurrogate || value > 0x10FFFF ? kUnreadable : value;
}

void Append(std::string& text, char32_t c) {
  if (c < 0x80) {
    text += char(c);
  } else if (c < 0x800) {
    text += {char(0xC0 | c >> 6), char(0x80 | (c & 0x3F))};
  } else if (c < 0x10000) {
    text += {char(0xE0 | c >> 12), char(0x80 | (c >> 6 & 0x3F)), char(0x80 | (c & 0x3F))};
  } else {
    text += {char(0xF0 | c >> 18), char(0x80 | (c >> 12 & 0x3F)), char(0x80 | (c >> 6 & 0x3F)),
             char(0x80 | (c & 0x3F))};
  }
}

// Capitals from `first` to `last`, each `step` apart, have their small letters `distance` further on.
struct Capitals {
  char32_t first, last;
  int step, distance;
};
constexpr Capitals kCapitals[] = {
    {'A', 'Z', 1, 32},       {0xC0, 0xD6, 1, 32},   {0xD8, 0xDE, 1, 32},    {0x100, 0x12E, 2, 1},
    {0x132, 0x136, 2, 1},    {0x139, 0x147, 2, 1},  {0x14A, 0x176, 2, 1},   {0x178, 0x178, 1, -121},
    {0x179, 0x17D, 2, 1},    {0x1A0, 0x1A4, 2, 1},  {0x1AF, 0x1AF, 1, 1},   {0x386, 0x386, 1, 38},
    {0x388, 0x38A, 1, 37},   {0x38C, 0x38C, 1, 64}, {0x38E, 0x38F, 1, 63},  {0x391, 0x3A1, 1, 32},
    {0x3A3, 0x3AB, 1, 32},   {0x400, 0x40F, 1, 80}, {0x410, 0x42F, 1, 32},  {0x460, 0x480, 2, 1},
    {0x48A, 0x4BE, 2, 1},    {0x4D0, 0x52E, 2, 1},  {0x1E00, 0x1E94, 2, 1}, {0x1EA0, 0x1EFE, 2, 1},
    {0xFF21, 0xFF3A, 1, 32},
};

std::string Recased(std::string_view text, bool toLower) {
  std::string result;
  result.reserve(text.size());
  for (size_t at = 0; at < text.size();) {
    char32_t c = Next(text, at);
    for (const Capitals& range : kCapitals) {
      // To find a capital, it goes back by the distance and asks whether one is there: 98 - 32 =
      // 66 is. Below 0 it wraps to a huge number, which no range holds.
      const char32_t capital = toLower ? c : c - range.distance;
      if (capital < range.first || capital > range.last || (capital - range.first) % range.step) continue;
      c = toLower ? c + range.distance : capital;
      break;
    }
    Append(result, c);
  }
  return result;
}

}  // namespace

std::u32string ToCodePoints(std::string_view text) {
  std::u32string result;
  for (size_t at = 0; at < text.size();) result += Next(text, at);
  return result;
}

std::u16string ToUtf16(std::string_view text) {
  std::u16string result;
  for (size_t at = 0; at < text.size();) {
    const char32_t c = Next(text, at);
    if (c < 0x10000) {
      result += char16_t(c);
    } else {
      // Ten bits go into each half: U+1F600 leaves 0xF600, which becomes D83D DE00.
      result += {char16_t(0xD800 + ((c - 0x10000) >> 10)), char16_t(0xDC00 + ((c - 0x10000) & 0x3FF))};
    }
  }
  return result;
}

std::string ToUtf8(std::u32string_view codePoints) {
  std::string result;
  for (char32_t c : codePoints) Append(result, c);
  return result;
}

std::string ToUtf8(std::u16string_view units) {
  std::string result;
  for (size_t i = 0; i < units.size(); ++i) {
    char32_t c = units[i];
    const bool isHigh = c >= 0xD800 && c < 0xDC00, isLow = c >= 0xDC00 && c < 0xE000;
    // A high half takes the next unit only if that is a low half; otherwise the unit is read for
    // itself.
    if (isHigh && i + 1 < units.size() && units[i + 1] >= 0xDC00 && units[i + 1] < 0xE000) {
      c = 0x10000 + ((c - 0xD800) << 10) + (units[++i] - 0xDC00);
    } else if (isHigh || isLow) {
      c = kUnreadable;  // half of a pair
    }
    Append(result, c);
  }
  return result;
}

std::string ToLower(std::string_view text) { return Recased(text, true); }
std::string ToUpper(std::string_view text) { return Recased(text, false); }
