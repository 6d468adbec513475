#pragma once

#include <string_view>

inline constexpr std::string_view kBlanks = " \t\r\n\v\f";

// The text without the blanks at its ends.
constexpr std::string_view Trim(std::string_view text) {
  const size_t begin = text.find_first_not_of(kBlanks);
  if (begin == std::string_view::npos) return {};
  return text.substr(begin, text.find_last_not_of(kBlanks) - begin + 1);
}
