#pragma once
// Pictures of what the player sees. Headless, this is what makes a frame be drawn.

#include <string>

#include "engine/core/Math.h"
#include "engine/graphics/Texture.h"

// The whole screen, or a part of it in pixels from the lower left. The texture is the caller's to unload.
Texture* CaptureScreen(Rect part = {});
// Writes it as PNG, making the folder when missing; false, with an error in the log, when that fails.
bool CaptureScreenTo(const std::string& file, Rect part = {});
