#pragma once

#include "engine/scene/Component.h"

class ImageAnimate;

// A check box that draws its tick, and takes it back.
class CheckBoxAnimation : public Component {
 public:
  Ref<ImageAnimate> enable, disable;
  bool isEnable = true;

  void Init(bool on);  // at once
  void Toggle();

  FIELDS(enable, disable, isEnable)
  ACTIONS(Init, Toggle)

 private:
  void Refresh(bool animated);
};
