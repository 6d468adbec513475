/*
 * Asks for the key on every frame and fires from a copy of the list, so that a trigger may alter
 * the list itself.
 */
#include "game/stage/triggers/ButtonTrigger.h"

#include "engine/assets/PackClasses.h"
#include "engine/input/Input.h"
#include "game/foundation/scene/DoTrigger.h"

REGISTER_FOR_PACKS(ButtonTrigger);

void ButtonTrigger::Frame() {
  if (!Input::IsKeyDown(Input::KeyName(key))) return;
  for (const Ref<DoTrigger>& trigger : std::vector(listTrigger))
    if (trigger) trigger->Trigger();
}
