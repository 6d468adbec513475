/*
 * Registers the base of all graphics, and the shadow for packs.
 */
#include "engine/ui/Graphic.h"

#include "engine/assets/PackClasses.h"

REGISTER(Graphic);
REGISTER_FOR_PACKS(Shadow);
