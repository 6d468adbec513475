/*
 * Cleans, fills, formats and checks short texts, mostly without keeping state. Work on single
 * letters goes through code points and back to UTF-8, so that a letter of several bytes is not cut
 * in half. The mail check splits both sides of the sign at their dots and hands the parts to one
 * test or the other. The table of Vietnamese letters is built at first use and then shared.
 */
#include "game/basis/TextUtil.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/core/Numbers.h"
#include "engine/core/Unicode.h"

namespace {

bool IsMailboxPart(std::string_view part) {
  constexpr std::string_view kSigns = "!#$%&'*+/=?^_`{|}~-";
  return !part.empty() && std::all_of(part.begin(), part.end(), [&](char c) {
    return IsAsciiLetterOrDigit(c) || kSigns.find(c) != kSigns.npos;
  });
}

bool IsDomainPart(std::string_view part) {
  return !part.empty() && part.front() != '-' && part.back() != '-' &&
         std::all_of(part.begin(), part.end(), [](char c) { return IsAsciiLetterOrDigit(c) || c == '-'; });
}

// How many parts stand between dots; 0 if one of them is wrong.
int CountParts(std::string_view text, bool (*isPart)(std::string_view)) {
  // "a.b.c" gives 3. An empty part, as in "a..b" or after a last dot, fails the test and gives 0.
  // The return at `npos` has to come before the cut: `npos + 1` is 0, and the loop would go on
  // with the same text.
  for (int count = 1;; ++count) {
    const size_t dot = text.find('.');
    if (!isPart(text.substr(0, dot))) return 0;
    if (dot == text.npos) return count;
    text.remove_prefix(dot + 1);
  }
}

// Signs of control, also those that turn the direction of writing or take no room.
bool IsInvisible(char32_t letter) {
  // Both ends belong to a range. The first one holds tabs and line breaks, which is what makes
  // OneLine one line.
  constexpr std::pair<char32_t, char32_t> kRanges[] = {{0, 0x1F},        {0x7F, 0x9F},     {0x200B, 0x200F},
                                                       {0x2028, 0x202E}, {0x2060, 0x206F}, {0xFEFF, 0xFEFF}};
  return std::ranges::any_of(
      kRanges, [&](const auto& range) { return letter >= range.first && letter <= range.second; });
}

const std::map<char32_t, char32_t>& VietnameseLetters() {
  static const auto letters = [] {
    constexpr std::pair<char32_t, std::string_view> kFolded[] = {
        {'a', "áàảãạâấầẩẫậăắằẳẵặ"}, {'d', "đ"},           {'e', "éèẻẽẹêếềểễệ"}, {'i', "íìỉĩị"},
        {'o', "óòỏõọôốồổỗộơớờởỡợ"}, {'u', "úùủũụưứừửữự"}, {'y', "ýỳỷỹỵ"}};
    std::map<char32_t, char32_t> all;
    for (const auto& [plain, accented] : kFolded) {
      for (char32_t letter : ToCodePoints(accented)) all[letter] = plain;
      // The distance between 'a' and 'A' makes the plain letter a capital, so 'Đ' leads to 'D'.
      for (char32_t letter : ToCodePoints(ToUpper(accented))) all[letter] = plain - 'a' + 'A';
    }
    return all;
  }();
  return letters;
}

}  // namespace

std::string TextUtil::OneLine(std::string_view text, size_t longest) {
  std::u32string letters = ToCodePoints(text);
  // Signs go before the letters are counted, so they use up none of the room. Nothing takes their
  // place: a line break between two words joins them.
  std::erase_if(letters, IsInvisible);
  // The ellipsis counts too: 25 letters with `longest` 20 become 19 and "…". `longest` has to be
  // at least 1.
  if (letters.size() > longest) letters = letters.substr(0, longest - 1) + U'…';
  return ToUtf8(letters);
}

std::string TextUtil::FormatThousands(double number) {
  // Halves go away from zero: 1234.5 is shown as 1,235.
  return WithThousands(TruncToLong(std::round(number)));
}

std::string TextUtil::Fill(std::string text, const std::vector<std::string>& values) {
  for (size_t i = 0; i < values.size(); ++i) {
    const std::string mark = "{" + std::to_string(i) + "}";
    // A value without a mark is passed over, and a mark without a value stays in the text.
    if (const size_t at = text.find(mark); at != text.npos) text.replace(at, mark.size(), values[i]);
  }
  return text;
}

bool TextUtil::IsValidEmail(std::string_view text) {
  const size_t at = text.find('@');
  // The split is at the first '@'; a second one lands in the domain, where no part may hold it.
  // The domain needs two parts or more, so "localhost" fails.
  return at != text.npos && CountParts(text.substr(0, at), IsMailboxPart) > 0 &&
         CountParts(text.substr(at + 1), IsDomainPart) > 1;
}

std::string TextUtil::RemoveVietnameseDiacritics(std::string_view text) {
  std::u32string letters = ToCodePoints(text);
  for (char32_t& letter : letters)
    if (const auto found = VietnameseLetters().find(letter); found != VietnameseLetters().end())
      letter = found->second;
  return ToUtf8(letters);
}

bool TextUtil::ContainsIgnoreCase(const std::vector<std::string>& texts, std::string_view text) {
  const std::string wanted = ToLower(text);
  return std::any_of(texts.begin(), texts.end(),
                     [&](const std::string& entry) { return ToLower(entry) == wanted; });
}
