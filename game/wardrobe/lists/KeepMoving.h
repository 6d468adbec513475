#pragma once

#include "engine/core/Routine.h"
#include "engine/scene/SceneObject.h"

// Makes a character or skin do what it does in a song, for as long as it is looked at.
Routine<> KeepMoving(Ref<SceneObject> object);
