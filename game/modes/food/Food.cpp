/*
 * Registers both food asset types, Food with the macro for packs.
 */
#include "game/modes/food/Food.h"

#include "engine/assets/PackClasses.h"
#include "engine/graphics/Sprite.h"

REGISTER_FOR_PACKS(Food);
REGISTER(FoodList);
