/*
 * Answers a country lookup with failure, through the callback.
 */
#include "game/online/GeoCountry.h"

Routine<> GeoCountry::GetCurrentGeoCountry(std::function<void(bool, std::string)> answer) {
  // Runs before the coroutine ends, with false and an empty country, so the receiver must check
  // the flag before using the string. An empty std::function throws std::bad_function_call.
  answer(false, "");
  co_return;
}
