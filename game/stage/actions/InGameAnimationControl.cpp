/*
 * Registers a component that holds two flags and no behaviour.
 */
#include "game/stage/actions/InGameAnimationControl.h"

#include "engine/assets/PackClasses.h"

REGISTER_FOR_PACKS(InGameAnimationControl);
