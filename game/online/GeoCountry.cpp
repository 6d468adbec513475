/*
 * Asks a web service for the player's country and passes on its code, or false when requests are
 * off, no service is set or the request fails.
 */
#include "game/online/GeoCountry.h"

#include "engine/core/Log.h"
#include "engine/net/Http.h"
#include "engine/storage/Json.h"
#include "game/basis/GameConfig.h"
#include "game/online/Backend.h"

Routine<> GeoCountry::GetCurrentGeoCountry(std::function<void(bool, std::string)> answer) {
  if (GameConfig::IS_CALL_API_REQUEST <= 0 || Backend().country.empty()) {
    answer(false, "");
    co_return;
  }
  const HttpRequest request{.url = Backend().country + "/json"};
  const auto call = Http::Send(request);
  co_await Done(call);
  if (!call->reply.IsGood()) Log::Error("The player's country: " + call->reply.error);
  // After a failure the empty Json has no "success" in it, so the caller still gets its answer.
  const Json reply = call->reply.IsGood() ? Json::Parse(call->reply.body) : Json();
  answer(reply["status"].AsText() == "success", reply["countryCode"].AsText());
}
