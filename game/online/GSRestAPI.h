#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

// By its name in the server's address.
NAMED_ENUM(BackendStage, LIVE, PREVIEW)

// Asks the server for banners of the house, or fetches a file of another one that stands in for it. The first
// one stays from scene to scene.
class GSRestAPI : public Component {
 public:
  static inline Ref<GSRestAPI> Instance;

  BackendStage stage = BackendStage::LIVE;
  bool isUseBackupServer = false;  // where a file is named

  // `onSuccess` gets whatever came, an error page included: look at it before use.
  void GetRequest(std::string json, std::function<void(std::string reply)> onSuccess,
                  std::function<void()> onFail, std::string backupObject = "");

  void Wake() override;

  FIELDS(stage, isUseBackupServer)

 private:
  Routine<> Send(std::string json, std::function<void(std::string reply)> onSuccess,
                 std::function<void()> onFail, std::string backupObject);
};
