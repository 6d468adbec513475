#include "engine/ui/Toggle.h"

REGISTER(Toggle);

void Toggle::Fields(FieldVisitor& visitor) {
  Control::Fields(visitor);
  static const detail::FieldNames names("mark, onChange, isOn");
  detail::VisitFields(visitor, names, mark, onChange, isOn_);
}

void Toggle::SetOn(bool on) {
  if (on == isOn_) return;
  SetOnWithoutNotify(on);
  onChange.Invoke(on);
}

void Toggle::SetOnWithoutNotify(bool on) {
  isOn_ = on;
  if (mark) mark->SetActive(on);
}

void Toggle::PointerClick(const Pointer&) {
  if (IsInteractable()) SetOn(!isOn_);
}
