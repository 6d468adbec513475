#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Stands for a text in what is stored, so it has to stay the same in later versions: FNV-1a.
inline std::string Checksum(std::string_view text) {
  uint64_t sum = 0xCBF29CE484222325u;
  for (const unsigned char c : text) sum = (sum ^ c) * 0x100000001B3u;
  return std::to_string(sum);
}
