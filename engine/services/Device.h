#pragma once
// The device and the program as the game's services know them.

#include <cstdint>
#include <string>

struct DeviceFacts {
  std::string id;        // made once, then kept
  std::string model;     // "ThinkPad X220"
  std::string language;  // of the system: "de", "zh", …
  std::string packageId;
  std::string version;  // of the game
};

// Tests may change what it says; that holds until the game ends.
DeviceFacts& Device();

// In bytes: what the game has, and what is left for all.
int64_t MemoryInUse();
int64_t MemoryAvailable();
