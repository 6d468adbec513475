#pragma once

#include <vector>

#include "engine/scene/Component.h"

// Tells developers what a character lacks, in the log.
class CharacterDataUnitTest : public Component {
 public:
  std::vector<Ref<SceneObject>> listCharacters;

  void Start() override;
  static void CheckCharacter(const SceneObject& object);

  FIELDS(listCharacters)
};
