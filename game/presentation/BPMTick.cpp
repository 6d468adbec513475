/*
 * Runs the REGISTER macro for BPMTick, and defines no methods here.
 */
#include "game/presentation/BPMTick.h"

REGISTER(BPMTick);
