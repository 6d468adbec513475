#pragma once

#include <string>

#include "engine/scene/Component.h"

class CustomObjectCollection;

// For those who draw skins: takes the pictures of the health bars that players see where they choose one.
class CustomObjectCollectionManagerTool : public Component {
 public:
  Ref<CustomObjectCollection> listHealthBars;
  Ref<SceneObject> hudContainer;  // hidden meanwhile

  // Into the game's own assets.
  RoutineHandle<> MakeListHealthBarAvatar();
  Routine<> MakeAvatarsRoutine(Ref<CustomObjectCollection> collection, std::string subFolder);
  // The screen around the middle of an element, `w` × `h` pixels.
  Routine<> Capture(Ref<SceneObject> target, std::string savePath, int w, int h);

  FIELDS(listHealthBars, hudContainer)
};
