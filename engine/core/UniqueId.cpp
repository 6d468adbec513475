/*
 * Builds a random id: two numbers from the game's random source, overwritten by the kernel's
 * getrandom unless the engine is headless, are printed as hexadecimal groups of 8, 4, 4, 4 and 12
 * digits.
 */
#include "engine/core/UniqueId.h"

#include <sys/random.h>

#include <cstdint>
#include <cstdio>

#include "engine/app/Engine.h"
#include "engine/core/Random.h"

std::string NewUniqueId() {
  uint64_t bits[2] = {Random::Next(), Random::Next()};
  if (!Engine::IsHeadless())
    while (getrandom(bits, sizeof bits, 0) != sizeof bits) continue;
  // 36 characters and the closing zero.
  char text[37];
  std::snprintf(text, sizeof text, "%08x-%04x-%04x-%04x-%012llx", unsigned(bits[0] >> 32),
                unsigned(bits[0] >> 16 & 0xFFFF), unsigned(bits[0] & 0xFFFF), unsigned(bits[1] >> 48),
                static_cast<unsigned long long>(bits[1] & 0xFFFF'FFFF'FFFF));
  return text;
}
