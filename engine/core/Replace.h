#pragma once

#include <string>
#include <string_view>

// The text with one word in place of another, wherever that stands.
inline std::string Replaced(std::string text, std::string_view word, std::string_view by) {
  for (size_t at = 0; (at = text.find(word, at)) != text.npos; at += by.size())
    text.replace(at, word.size(), by);
  return text;
}
