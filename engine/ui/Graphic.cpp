#include "engine/ui/Graphic.h"

REGISTER(Graphic);
REGISTER(Shadow);
