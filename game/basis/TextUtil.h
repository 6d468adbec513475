#pragma once
// Texts that the player reads or types.

#include <string>
#include <string_view>
#include <vector>

// Of what a goal asks for, when it is missed or met.
namespace TextColors {
inline constexpr char Red[] = "#FF0000";
inline constexpr char Green[] = "#00FF00";
}  // namespace TextColors

namespace TextUtil {

std::string FormatThousands(double number);  // to the nearest whole one: "1,234,567"
// "{0} of {1}" with its marks replaced.
std::string Fill(std::string text, const std::vector<std::string>& values);
// What a stranger wrote, for a label: one line without invisible signs, and cut after so many letters.
std::string OneLine(std::string_view text, size_t longest);
bool IsValidEmail(std::string_view text);
// "Đường Tình" as "Duong Tinh", so that a search finds it either way.
std::string RemoveVietnameseDiacritics(std::string_view text);
bool ContainsIgnoreCase(const std::vector<std::string>& texts, std::string_view text);  // as a whole entry

}  // namespace TextUtil
