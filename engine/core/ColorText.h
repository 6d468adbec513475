#pragma once
// Colours in texts: content, remote values, and tags such as <color=#f54900>.

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Math.h"

// #RGB, #RGBA, #RRGGBB, #RRGGBBAA, or a common name ("red", in any case).
std::optional<Color> ParseColor(std::string_view text);
// "#RRGGBB", or "#RRGGBBAA" when it lets something through.
std::string ToText(const Color& color);
