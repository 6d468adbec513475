#include "game/catalogue/songs/EventDataMaster.h"

REGISTER(EventDataMaster);
