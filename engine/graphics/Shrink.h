#pragma once

#include "engine/graphics/Bitmap.h"

// A smaller copy. Runs on any thread.
Bitmap Shrink(const Bitmap& image, int width, int height);
// With sides of that share, but no less than a pixel.
Bitmap Shrink(const Bitmap& image, float scale);
