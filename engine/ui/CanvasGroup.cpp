/*
 * Registers the group for packs; its behaviour is in the header.
 */
#include "engine/ui/CanvasGroup.h"

#include "engine/assets/PackClasses.h"

REGISTER_FOR_PACKS(CanvasGroup);
