#pragma once

#include "engine/scene/Component.h"

class SettingScreen;
class UiRect;

// The player drags the tap line to a height of their own.
class AdjustTapAreaPositionController : public Component {
 public:
  Ref<SettingScreen> settingController;
  Ref<UiRect> tapArea;  // on a canvas over the whole screen

  void Enable() override { Show(); }
  void Frame() override;
  void Disable() override { Apply(); }

  void Show();
  void OnClickApply();

  FIELDS(settingController, tapArea)
  ACTIONS(OnClickApply)

 private:
  void Place(float y);  // in pixels of the screen
  void Apply();
};
