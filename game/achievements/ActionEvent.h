#pragma once

#include <string>

#include "engine/assets/Asset.h"

// Something on a stage that players can cause or find.
class ActionEvent : public Asset {
 public:
  std::string eventId;

  FIELDS(eventId)
};
