#pragma once

#include "game/foundation/dialog/Dialog.h"

// After a song on wireless headphones: would the player like to set their delay?
class RecommendAdjustLatencyDialog : public Dialog {
 public:
  Ref<SceneObject> buttonYes, buttonNo, buttonContinue;

  void OnClickYes();

  FIELDS_OF(Dialog, buttonYes, buttonNo, buttonContinue)
  ACTIONS_OF(Dialog, OnClickYes)
};
