#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Math.h"

class Sprite;

// Something to eat.
class Food : public Asset {
 public:
  Ref<Sprite> foodImage;
  int health = 0;  // that a meal gives; set by the song that it was earned with
  float weight = 0;
  Color color;  // it is served by rivals of a colour like that

  FIELDS(foodImage, health, weight, color)
};

class FoodList : public Asset {
 public:
  std::vector<Ref<Food>> list;

  FIELDS(list)
};
