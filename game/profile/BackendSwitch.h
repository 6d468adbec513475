#pragma once

#include "engine/scene/Component.h"

// On what needs the server: without one, something else shows.
class BackendSwitch : public Component {
 public:
  Ref<SceneObject> withServer, withoutServer;

  void Enable() override;

  FIELDS(withServer, withoutServer)
};
