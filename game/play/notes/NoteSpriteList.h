#pragma once
// On a note's template: moving pictures for its parts, by lane. A lane without any keeps the still one.

#include <vector>

#include "engine/scene/Component.h"

class Sprite;

struct SpriteListData {
  std::vector<Ref<Sprite>> sprites;

  FIELDS(sprites)
};

class NoteSpriteList : public Component {
 public:
  std::vector<SpriteListData> iconSpriteList, iconSpriteListOpponent;
  std::vector<SpriteListData> lineSpriteList, lineSpriteListOpponent;
  std::vector<SpriteListData> lineEndSpriteList, lineEndSpriteListOpponent;

  FIELDS(iconSpriteList, iconSpriteListOpponent, lineSpriteList, lineSpriteListOpponent, lineEndSpriteList,
         lineEndSpriteListOpponent)
};
