#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Needs.h"

class Sprite;
class SpriteRenderer;

// The number of hits that pops up at the end of a turn without a miss.
class ComboTextEffect : public Component, public HasNeeds {
 public:
  Ref<SceneObject> container;
  std::vector<Ref<SpriteRenderer>> numSprites;  // digits from left to right
  std::vector<Ref<Sprite>> numSpritesSource;    // 0 to 9

  void ShowComboText(int count);
  void Preview(int count);  // it stays

  FIELDS(container, numSprites, numSpritesSource)
  NEEDS(container, numSprites, Digits())

 private:
  bool Digits() const { return numSpritesSource.size() >= 10; }
  void ShowDigits(int count);
};
