/*
 * Free functions without state behind the word puzzle: a weighted choice of list, the split into
 * letters, and the match of letters to pictures.
 */
#include "game/stage/words/WordRules.h"

#include "engine/core/Unicode.h"

const TextGameTextList* PickList(const std::vector<TextGameTextList>& lists, float maxTime, float place) {
  const auto isOffered = [&](const TextGameTextList& list) {
    return list.time <= maxTime && !list.listText.empty();
  };
  float total = 0;
  for (const TextGameTextList& list : lists)
    if (isOffered(list)) total += list.percent;
  // Weights need not add up to 100. With weights 30 and 70 and a place of 0.5, left is 50; the
  // first list takes off 30, and 20 lies within the second.
  float left = place * total;
  for (const TextGameTextList& list : lists) {
    if (!isOffered(list)) continue;
    if (left < list.percent) return &list;
    left -= list.percent;
  }
  return nullptr;
}

std::vector<std::string> LettersOf(const std::string& word, size_t places) {
  std::vector<std::string> letters;
  // Goes by code points, not bytes, so that a letter of several bytes in UTF-8 stays whole.
  for (char32_t letter : ToCodePoints(word))
    if (letter != U' ' && letters.size() < places) letters.push_back(ToUtf8(std::u32string(1, letter)));
  return letters;
}

bool IsPictureOf(const std::string& letter, const std::string& picture) {
  return picture.starts_with(letter == "?" ? "1QUESTION" : letter);
}
