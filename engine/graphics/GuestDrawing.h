#pragma once
// Drawings that packs bring. A program beside the game draws them (see drawing/), so that none holds up the game or
// takes its memory.

#include <optional>
#include <string>

#include "engine/graphics/Bitmap.h"

std::optional<Bitmap> DrawGuestSvg(const std::string& svg, int width, int height, std::string& error);
