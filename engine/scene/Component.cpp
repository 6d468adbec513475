/*
 * Leaves switching a component on or off to the world.
 */
#include "engine/scene/Component.h"

#include "engine/scene/World.h"

void Component::SetEnabled(bool enabled) { World::Get().SetEnabled(*this, enabled); }
