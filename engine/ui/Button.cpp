#include "engine/ui/Button.h"

REGISTER(Button);

void Button::Click() {
  if (IsActive() && IsInteractable()) onClick.Invoke();
}
