#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Needs.h"

class Image;
class Sprite;

// A number in drawn digits. Too large a one shows as nines, and 0 not at all.
class NumberSprite : public Component, public HasNeeds {
 public:
  std::vector<Ref<Sprite>> numberSprites;  // 0 to 9
  std::vector<Ref<Image>> numberImages;    // the first digit first

  void SetNumber(int number);

  FIELDS(numberSprites, numberImages)
  NEEDS(numberImages)
  ACTIONS(SetNumber)
};
