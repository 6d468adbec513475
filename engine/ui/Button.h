#pragma once
// A button. Calls that content has bound come first, then what code has added:
//
//   "Button": { "onClick": [["Panel", "SetActive", true]] }
//   button->onClick.Add([this] { Open(); });
//
// onClick.SetAuthoredOn(false) silences the first, onClick.RemoveAll() takes away the second.

#include "engine/core/Event.h"
#include "engine/ui/Control.h"

class Button : public Control, public ClickHandler {
 public:
  Event<> onClick;

  // What a tap does.
  void Click();

  void PointerClick(const Pointer&) override { Click(); }

  FIELDS_OF(Control, onClick)
  ACTIONS_OF(Control, Click)
};
