/*
 * Registers both masks; their work is done in Enable and Disable.
 */
#include "engine/ui/Mask.h"

#include "engine/assets/PackClasses.h"

REGISTER_FOR_PACKS(RectMask);
REGISTER_FOR_PACKS(Mask);
