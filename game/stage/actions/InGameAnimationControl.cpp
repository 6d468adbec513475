#include "game/stage/actions/InGameAnimationControl.h"

REGISTER(InGameAnimationControl);
