/*
 * ApplyVolume returns without changing any volume level.
 */
#include "game/selection/SettingController.h"

void SettingController::ApplyVolume() {}
