/*
 * Reads and writes UTF-8 one code point at a time, keeping no state between calls. A malformed
 * sequence costs just its first byte, so a loop over broken text still moves on and finds the next
 * good character. Counting uses the same reader, and so counts each such byte as one character.
 */
#include "engine/text/Utf8.h"

namespace {
bool Continues(char byte) { return (byte & 0xC0) == 0x80; }
}  // namespace

char32_t NextCharacter(std::string_view text, size_t& at) {
  const uint8_t first = text[at++];
  if (first < 0x80) return first;
  // C0, C1 and F5 upward begin no valid character, nor does a stray continuation byte; all of
  // these get 0.
  const int more = first >= 0xF0 && first < 0xF5   ? 3
                   : first >= 0xE0 && first < 0xF0 ? 2
                   : first >= 0xC2 && first < 0xE0 ? 1
                                                   : 0;
  if (!more) return 0xFFFD;
  // Keeps the payload bits of the first byte. E2 82 AC has two more bytes: E2 & 0F is 2, then
  // 0x82, then 0x20AC.
  char32_t character = first & (0x3F >> more);
  for (int i = 0; i < more; ++i) {
    if (at + i >= text.size() || !Continues(text[at + i])) return 0xFFFD;
    character = character << 6 | (text[at + i] & 0x3F);
  }
  static constexpr char32_t kLeast[] = {0, 0x80, 0x800, 0x10000};
  // Refuses characters written longer than needed, surrogates and values beyond Unicode.
  if (character < kLeast[more] || character > 0x10FFFF || (character >= 0xD800 && character < 0xE000))
    return 0xFFFD;
  at += more;
  return character;
}

void AppendCharacter(std::string& text, char32_t c) {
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

size_t CharacterBefore(std::string_view text, size_t at) {
  if (at == 0) return 0;
  do --at;
  while (at > 0 && Continues(text[at]));
  return at;
}

int CountCharacters(std::string_view text) {
  int count = 0;
  for (size_t at = 0; at < text.size(); ++count) NextCharacter(text, at);
  return count;
}
