#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Needs.h"

// A note skin: its row of arrows and its notes.
class NoteThemeData : public Component, public HasNeeds {
 public:
  Ref<SceneObject> tapArea;
  Ref<SceneObject> shortNote;
  Ref<SceneObject> longNote;

  FIELDS(tapArea, shortNote, longNote)
  NEEDS(tapArea, shortNote, longNote)
};
