/*
 * Keeps a flag for each texel, set if it was transparent at first or has been rubbed since. As a
 * flagged texel is skipped, none counts twice and the share ends at 1.
 */
#include "game/modes/frost/TexelGrid.h"

#include <algorithm>

TexelGrid::TexelGrid(const std::vector<uint8_t>& rgba, int width)
    : width_(width), height_(width > 0 ? int(rgba.size() / 4) / width : 0), isDone_(rgba.size() / 4) {
  for (size_t i = 0; i < isDone_.size(); ++i) {
    isDone_[i] = rgba[i * 4 + 3] == 0;
    visible_ += !isDone_[i];
  }
}

std::vector<int> TexelGrid::Rub(int x, int y, int radius) {
  std::vector<int> texels;
  // A radius of -1 leaves both loops empty, while 0 still rubs one texel. The upper bound keeps a
  // huge brush from overflowing when squared.
  radius = std::clamp(radius, -1, width_ + height_);
  for (int row = std::max(0, y - radius); row <= std::min(height_ - 1, y + radius); ++row) {
    for (int column = std::max(0, x - radius); column <= std::min(width_ - 1, x + radius); ++column) {
      const int right = column - x, up = row - y, texel = row * width_ + column;
      if (right * right + up * up > radius * radius || isDone_[texel]) continue;
      isDone_[texel] = true;
      texels.push_back(texel);
    }
  }
  rubbed_ += int(texels.size());
  return texels;
}
