/*
 * Declares one selectable part and the row that holds several of them as a single scroll cell.
 */
#pragma once
// The parts to choose from, some in a row.

#include <vector>

#include "engine/ui/ScrollList.h"
#include "game/loopmixer/maker/CharacterParts.h"

class Image;

class CharacterPartItemUI : public Component {
 public:
  Ref<Image> icon;
  // Not owned: it points into the controller's part lists. Null until SetData, which must run
  // before a click is handled.
  const CharacterPartData* characterPartData = nullptr;
  Ref<SceneObject> iconSelected;

  void SetData(const CharacterPartData& part);
  void OnClick();

  FIELDS(icon, iconSelected)
  ACTIONS(OnClick)
};

class CharacterPartItemRowUI : public ScrollCell {
 public:
  // Its size in the prefab sets how many parts BuildRows puts in a row.
  std::vector<Ref<CharacterPartItemUI>> listCharacterPartItemUIs;
  std::vector<const CharacterPartData*> listCharacterPartData;

  void SetData(const std::vector<const CharacterPartData*>& parts);

  FIELDS(listCharacterPartItemUIs)
};
