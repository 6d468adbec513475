#include "game/foundation/scene/SceneController.h"

REGISTER(SceneController);
