/*
 * Reads translations into a map from the English line to its texts. A line without indent begins
 * an entry, and lines indented by two spaces below it give a language and its text.
 */
#include "tools/songs/Lyrics.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <stdexcept>

Lyrics ReadLyrics(const std::string& path) {
  static const std::string kLanguages[] = {"de", "en", "es", "fr", "it",   "ja",
                                           "ko", "pt", "ru", "vi", "zh-CN"};
  Lyrics lyrics;
  std::vector<std::string>* texts = nullptr;
  std::ifstream file(path);
  for (std::string line; std::getline(file, line);) {
    if (line.empty() || line.starts_with("# ")) continue;
    if (!line.starts_with("  ")) {
      texts = &lyrics[line];
      // English stands in for languages that have no line of their own.
      texts->assign(std::size(kLanguages), line);
      continue;
    }
    const size_t end = line.find(' ', 2), text = line.find_first_not_of(' ', end);
    const auto* language = std::ranges::find(kLanguages, line.substr(2, end - 2));
    if (!texts || text == line.npos || language == std::end(kLanguages))
      throw std::runtime_error(path + ": what is \"" + line + "\"?");
    texts->at(language - kLanguages) = line.substr(text);
  }
  return lyrics;
}
