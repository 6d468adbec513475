#pragma once

#include <cstdint>
#include <vector>

// Which texels of a picture a finger has rubbed. Those that were transparent from the start don't count.
class TexelGrid {
 public:
  // RGBA, 8 bits a channel, row by row.
  TexelGrid(const std::vector<uint8_t>& rgba, int width);

  // All visible texels of the disc that were not rubbed before, by their index in the picture.
  std::vector<int> Rub(int x, int y, int radius);
  float Share() const { return visible_ > 0 ? float(rubbed_) / float(visible_) : 0; }

 private:
  int width_, height_;
  std::vector<bool> isDone_;  // rubbed, or never visible
  int visible_ = 0, rubbed_ = 0;
};
