#pragma once

#include "engine/scene/Component.h"

class CharacterConfig;

// The characters that can be tried out.
class ListCharacterController : public Component {
 public:
  Ref<CharacterConfig> characterConfig;
  Ref<SceneObject> itemTemplate;
  Ref<SceneObject> container;

  void LoadListCharacter();  // once; later calls do nothing
  void UnlockCharacterDefault();

  FIELDS(characterConfig, itemTemplate, container)
};
