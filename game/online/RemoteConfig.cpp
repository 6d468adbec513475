#include "game/online/RemoteConfig.h"

REGISTER(RemoteConfig);
