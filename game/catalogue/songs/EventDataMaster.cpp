/*
 * Registers EventDataMaster as a class that asset packs may hold.
 */
#include "game/catalogue/songs/EventDataMaster.h"

#include "engine/assets/PackClasses.h"

REGISTER_FOR_PACKS(EventDataMaster);
