/*
 * Adds up frame time while active and asks for the page once the interval has passed. The result
 * feeds a run of failures, which decides isConnected.
 */
#include "game/online/NetworkConnectionStatus.h"

#include "engine/core/Time.h"
#include "engine/net/Http.h"
#include "engine/scene/SceneObject.h"
#include "game/basis/DebugLog.h"

REGISTER(NetworkConnectionStatus);

void NetworkConnectionStatus::Enable() {
  if (activeOnEnable) active = true;
}

void NetworkConnectionStatus::Frame() {
  // Time stands still while a request is under way, so there is one at a time and the next wait
  // starts after its result.
  if (!active || isPinging_ || checkNetworkURL.empty()) return;
  currentTime_ += Time::delta;
  if (currentTime_ <= checkNetworkTime) return;
  currentTime_ = 0;
  isPinging_ = true;
  checkNetwork([this](bool isThere) { OnPinged(isThere); });
}

void NetworkConnectionStatus::OnPinged(bool isThere) {
  isPinging_ = false;
  numberError_ = isThere ? 0 : numberError_ + 1;
  isConnected = numberError_ < checkNetworkCount;
  if (isConnected) return;
  DebugLog::Log("CHECKED NETWORK ERROR :: PING URL " + checkNetworkURL);
  // Tries stop here until something sets `active` again. The run isn't cleared: with a limit of 3,
  // the next failure makes 4 and stops them again, while one success resets it to 0.
  active = false;
}

void NetworkConnectionStatus::checkNetwork(std::function<void(bool)> callback) {
  StartRoutine(Fetch(std::move(callback)));
}

Routine<> NetworkConnectionStatus::Fetch(std::function<void(bool)> callback) {
  HttpRequest request;
  request.url = checkNetworkURL;
  const auto call = Http::Send(request);
  co_await Done(call);
  callback(call->reply.IsGood());
}
