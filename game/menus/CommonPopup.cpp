/*
 * Registers CommonPopup and adds no behaviour of its own here.
 */
#include "game/menus/CommonPopup.h"

REGISTER(CommonPopup);
