#pragma once

#include <functional>
#include <string>

#include "engine/core/Routine.h"

// Where the player is, by their address on the web.
class GeoCountry {
 public:
  // Answers once, with a code such as "VN".
  static Routine<> GetCurrentGeoCountry(std::function<void(bool isKnown, std::string code)> answer);
};
