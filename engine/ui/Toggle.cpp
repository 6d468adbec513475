/*
 * Keeps the state and its mark in step; only a real change through SetOn reaches onChange.
 */
#include "engine/ui/Toggle.h"

REGISTER(Toggle);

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
