/*
 * Runs REGISTER for HealthBar, the base of the bar for trying characters out.
 */
#include "game/presentation/HealthBar.h"

REGISTER(HealthBar);
