#include "engine/ui/Mask.h"

REGISTER(RectMask);
REGISTER(Mask);
