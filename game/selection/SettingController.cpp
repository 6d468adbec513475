/*
 * Registers SettingController and does nothing else.
 */
#include "game/selection/SettingController.h"

REGISTER(SettingController);
