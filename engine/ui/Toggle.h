#pragma once
// A switch: each tap turns it on or off.

#include "engine/core/Event.h"
#include "engine/ui/Control.h"

class Toggle : public Control, public ClickHandler {
 public:
  Ref<SceneObject> mark;  // seen while it is on
  Event<bool> onChange;   // also when code turns it

  bool IsOn() const { return isOn_; }
  void SetOn(bool on);
  void SetOnWithoutNotify(bool on);

  void Wake() override { SetOnWithoutNotify(isOn_); }
  void PointerClick(const Pointer&) override;

  FIELDS_OF(Control, mark, onChange, isOn_)
  ACTIONS_OF(Control, SetOn)

 private:
  bool isOn_ = false;
};
