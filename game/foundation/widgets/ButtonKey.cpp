/*
 * Clicks its own object while one of its keys is down, unless a text field has the focus or
 * something covers the object.
 */
#include "game/foundation/widgets/ButtonKey.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/UiFinder.h"

REGISTER(ButtonKey);

void ButtonKey::Frame() {
  if (std::ranges::none_of(keys, Input::IsKeyDown) || InputField::Focused()) return;
  if (!UiFinder::CoverOf(*Object())) UiPointer::Click(*Object());
}
