/*
 * Registers the InGameAnimationControl class and does nothing else.
 */
#include "game/stage/InGameAnimationControl.h"

REGISTER(InGameAnimationControl);
