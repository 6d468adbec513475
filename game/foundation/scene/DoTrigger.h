#pragma once

#include "engine/scene/Component.h"

// Something that a scene sets off: its subclasses say what.
class DoTrigger : public Component {
 public:
  virtual void Trigger() {}

  ACTIONS(Trigger)
};
