#pragma once

#include <functional>
#include <vector>

#include "engine/scene/SceneObject.h"

class CharacterMakerController;
class LoopCharacterIcon;
class Sprite;

// Brings all characters that were made into the tray of a mix.
class ListCharacterMakerLoader : public Component {
 public:
  Ref<SceneObject> container;  // of the icons
  Ref<LoopCharacterIcon> iconPrefab;
  Ref<CharacterMakerController> characterPrefab;

  void Destroy() override;
  Routine<> LoadListCharacterMaker(bool isDestroyOld, std::function<void()> onComplete);

  FIELDS(container, iconPrefab, characterPrefab)

 private:
  std::vector<Ref<SceneObject>> icons_, characters_;
  std::vector<Ref<Sprite>> pictures_;
};
