#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

// Asks for a page now and then, to know whether the network works.
class NetworkConnectionStatus : public Component {
 public:
  static inline Ref<NetworkConnectionStatus> ins;

  std::string checkNetworkURL;
  float checkNetworkTime = 10;  // seconds between two tries
  int checkNetworkCount = 3;    // so many failures in a row say that it doesn't
  bool activeOnEnable = false;
  bool active = false;
  bool isConnected = true;

  void Start() override { ins = this; }
  void Enable() override;
  void Disable() override { isPinging_ = false; }
  void Frame() override;
  void SetActive(bool on) { active = on; }
  void checkNetwork(std::function<void(bool isThere)> callback);

  FIELDS(checkNetworkURL, checkNetworkTime, checkNetworkCount, activeOnEnable)
  ACTIONS(SetActive)

 private:
  Routine<> Fetch(std::function<void(bool isThere)> callback);
  void OnPinged(bool isThere);

  float currentTime_ = 0;
  int numberError_ = 0;
  bool isPinging_ = false;
};
