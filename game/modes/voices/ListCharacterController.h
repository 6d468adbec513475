#pragma once

#include "engine/scene/SceneObject.h"
#include "game/singers/CharacterConfig.h"

class CharacterItemUI;

// The characters that can be tried out.
class ListCharacterController : public Component {
 public:
  Ref<CharacterConfig> characterConfig;
  Ref<CharacterItemUI> itemTemplate;
  Ref<SceneObject> container;
  bool isLoaded = false;

  void LoadListCharacter();  // once; later calls do nothing
  void UnlockCharacterDefault();
  static void Unlock(const CharacterData& data);  // with its first song

  FIELDS(characterConfig, itemTemplate, container)
};
