/*
 * Load completes with an empty reference, and Find returns null.
 */
#include "game/content/SkinCollection.h"

Routine<Ref<SceneObject>> CustomObjectResource::Load() { co_return Ref<SceneObject>{}; }
Ref<CustomObjectResource> CustomObjectCollection::Find(const std::string&) const { return nullptr; }
