/*
 * Shrinks a picture by averaging: each new pixel covers a rectangle of the source, and what lies
 * under it counts by covered area, its colour by alpha as well, so that transparent pixels don't
 * tint the edges. The variant with a scale only works out the sides and hands them to the other.
 */
#include "engine/graphics/Shrink.h"

#include <algorithm>

Bitmap Shrink(const Bitmap& image, int width, int height) {
  // Source pixels to one new pixel. From 5 columns to 2 it is 2.5: the first takes columns 0, 1
  // and half of 2.
  const float across = float(image.width) / float(width), up = float(image.height) / float(height);
  Bitmap small{width, height, std::vector<uint8_t>(size_t(width) * height * 4)};
  for (int y = 0; y < height; ++y) {
    // The limit keeps rounding from leading past the last row.
    const float bottom = float(y) * up, top = std::min(bottom + up, float(image.height));
    for (int x = 0; x < width; ++x) {
      const float left = float(x) * across, right = std::min(left + across, float(image.width));
      // Each pixel below counts by how much of it is covered, and its colour also by how much it is seen.
      float sum[3] = {}, seen = 0;
      for (int row = int(bottom); float(row) < top; ++row) {
        const float covered = std::min(top, float(row + 1)) - std::max(bottom, float(row));
        const uint8_t* pixel = &image.rgba[(size_t(row) * image.width + int(left)) * 4];
        for (int column = int(left); float(column) < right; ++column, pixel += 4) {
          const float share =
              covered * (std::min(right, float(column + 1)) - std::max(left, float(column))) * pixel[3];
          for (int channel = 0; channel < 3; ++channel) sum[channel] += share * pixel[channel];
          seen += share;
        }
      }
      uint8_t* to = &small.rgba[(size_t(y) * width + x) * 4];
      for (int channel = 0; channel < 3 && seen > 0; ++channel)
        to[channel] = uint8_t(std::min(255.f, sum[channel] / seen + 0.5f));
      to[3] = uint8_t(std::min(255.f, seen / (across * up) + 0.5f));
    }
  }
  return small;
}

Bitmap Shrink(const Bitmap& image, float scale) {
  // Rounds down: 5 at a scale of 0.5 becomes 2.
  const auto smaller = [scale](int side) { return std::max(1, int(float(side) * scale)); };
  return Shrink(image, smaller(image.width), smaller(image.height));
}
