/*
 * Passes a tap to the listeners while the button can answer.
 */
#include "engine/ui/Button.h"

#include "engine/assets/PackClasses.h"

REGISTER_FOR_PACKS(Button);

void Button::Click() {
  if (IsActive() && IsInteractable()) onClick.Invoke();
}
