#pragma once

#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

// Finds texts on the screen that nobody has translated: what isn't put together from the table of
// translations, feats, names and numbers.
class Untranslated {
 public:
  // Looks at all that can be read now. The first text that it meets, if any.
  std::optional<std::string> Look();

 private:
  void Learn();  // the words of the player's language
  void Add(std::string_view text);
  bool IsKnown(std::string_view text, int depth = 0) const;
  bool IsBeingTyped(std::string_view text, std::string_view next, int depth) const;
  bool Fits(std::string_view text, const std::vector<std::string>& parts, int depth) const;

  int language_ = -1;
  bool isGrowing_ = false;                            // the text that it looks at: it may end anywhere
  std::set<std::string, std::less<>> texts_;          // in lower case, as names are also written
  std::vector<std::vector<std::string>> withPlaces_;  // what stands around their {0} or ~songName~
  std::set<std::string> seen_;
};
