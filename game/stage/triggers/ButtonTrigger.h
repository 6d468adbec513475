#pragma once

#include <vector>

#include "engine/scene/Component.h"

class DoTrigger;

// Sets off others when a key goes down.
class ButtonTrigger : public Component {
 public:
  std::vector<Ref<DoTrigger>> listTrigger;
  int key = 97;  // its code: A

  void Frame() override;

  FIELDS(listTrigger, key)
};
