/*
 * Runs REGISTER for Character; nothing in it belongs to one instance.
 */
#include "game/presentation/Character.h"

REGISTER(Character);
