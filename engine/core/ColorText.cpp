/*
 * Reads colours from hex digits or names and writes them as hex digits. Both ways of reading lead
 * to one number, 0xRRGGBBAA, which FromHex splits into channels from 0 to 1.
 */
#include "engine/core/ColorText.h"

#include <charconv>
#include <cstdint>
#include <cstdio>
#include <map>

#include "engine/core/Numbers.h"
#include "engine/core/Unicode.h"

namespace {

Color FromHex(uint32_t rgba) {
  return {float(rgba >> 24) / 255, float(rgba >> 16 & 255) / 255, float(rgba >> 8 & 255) / 255,
          float(rgba & 255) / 255};
}

// With the values that the web gives these names.
const std::map<std::string_view, uint32_t> kNamed = {
    {"aqua", 0x00FFFFFF},    {"black", 0x000000FF},    {"blue", 0x0000FFFF},      {"brown", 0xA52A2AFF},
    {"cyan", 0x00FFFFFF},    {"darkblue", 0x00008BFF}, {"fuchsia", 0xFF00FFFF},   {"gray", 0x808080FF},
    {"green", 0x008000FF},   {"grey", 0x808080FF},     {"lightblue", 0xADD8E6FF}, {"lime", 0x00FF00FF},
    {"magenta", 0xFF00FFFF}, {"maroon", 0x800000FF},   {"navy", 0x000080FF},      {"olive", 0x808000FF},
    {"orange", 0xFFA500FF},  {"purple", 0x800080FF},   {"red", 0xFF0000FF},       {"silver", 0xC0C0C0FF},
    {"teal", 0x008080FF},    {"white", 0xFFFFFFFF},    {"yellow", 0xFFFF00FF},
};

}  // namespace

std::optional<Color> ParseColor(std::string_view text) {
  if (!text.starts_with('#')) {
    const auto found = kNamed.find(ToLower(text));
    return found == kNamed.end() ? std::nullopt : std::optional(FromHex(found->second));
  }
  std::string digits(text.substr(1));
  if (digits.size() == 3 || digits.size() == 4) {
    std::string doubled;
    // Each digit counts twice: "F80" becomes "FF8800", and the next step but one makes it opaque
    // with "FF".
    for (char c : digits) doubled.append(2, c);
    digits = doubled;
  }
  if (digits.size() == 6) digits += "FF";
  uint32_t rgba = 0;
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), rgba, 16);
  // from_chars stops at the first character that is no hex digit and still reports success, so the
  // end is checked too. The length check refuses forms such as five digits.
  if (digits.size() != 8 || error != std::errc() || end != digits.data() + 8) return {};
  return FromHex(rgba);
}

std::string ToText(const Color& color) {
  auto channel = [](float value) { return unsigned(RoundToInt(Clamp01(value) * 255)); };
  // Room for '#', eight digits and the closing zero.
  char text[10];
  std::snprintf(text, sizeof text, "#%02X%02X%02X%02X", channel(color.r), channel(color.g), channel(color.b),
                channel(color.a));
  // The rounded alpha decides: 0.999 gives 255 and counts as opaque, so the text is cut to
  // "#RRGGBB".
  if (channel(color.a) == 255) text[7] = 0;
  return text;
}
