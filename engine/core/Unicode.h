#pragma once
// Texts are UTF-8. These help where letters count. What is no UTF-8 reads as U+FFFD.

#include <string>
#include <string_view>

std::u32string ToCodePoints(std::string_view text);
std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u32string_view codePoints);
std::string ToUtf8(std::u16string_view units);

constexpr bool IsAsciiLetterOrDigit(char c) {
  return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9');
}

// For the alphabets of the game's languages, not only a to z.
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
