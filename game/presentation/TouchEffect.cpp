/*
 * Runs REGISTER for TouchEffect, and adds no code to the type.
 */
#include "game/presentation/TouchEffect.h"

REGISTER(TouchEffect);
