#pragma once

#include <string>
#include <string_view>
#include <vector>

// The parts between separators; an empty text is one empty part.
inline std::vector<std::string> Split(std::string_view text, std::string_view separator) {
  std::vector<std::string> parts;
  for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + separator.size()))
    parts.emplace_back(text.substr(0, end));
  parts.emplace_back(text);
  return parts;
}

// Without the empty ones, as lists of names want it.
inline std::vector<std::string> SplitFilled(std::string_view text, std::string_view separator) {
  std::vector<std::string> parts = Split(text, separator);
  std::erase(parts, std::string());
  return parts;
}
