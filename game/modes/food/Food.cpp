#include "game/modes/food/Food.h"

#include "engine/graphics/Sprite.h"

REGISTER(Food);
REGISTER(FoodList);
