#pragma once

#include "engine/scene/Component.h"

// On the pause screen: plays the song again from its start.
class PauseGameUI : public Component {
 public:
  void OnBtnReplayClick();

  ACTIONS(OnBtnReplayClick)

 private:
  Routine<> ReplayRoutine();
};
