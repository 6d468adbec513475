#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/singers/CharacterConfig.h"

// A character in the list of those that can be tried out. An ad unlocks it.
class CharacterItemUI : public Component {
 public:
  int id = 0;  // its place in the list
  CharacterData data;
  Ref<Image> icon;
  Ref<Text> nameText;
  Ref<SceneObject> iconLock;
  Ref<SceneObject> btnDetail;

  void SetInfo(int index, const CharacterData& character);
  void ShowCharacterDetail();
  void UnlockCharacter();

  // What the catalogue calls it.
  static std::string NameOf(const CharacterData& character);

  FIELDS(icon, nameText, iconLock, btnDetail)
  ACTIONS(ShowCharacterDetail, UnlockCharacter)

 private:
  void ShowLock(bool isLocked);
};
