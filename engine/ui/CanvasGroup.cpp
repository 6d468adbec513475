#include "engine/ui/CanvasGroup.h"

REGISTER(CanvasGroup);
