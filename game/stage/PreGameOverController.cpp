/*
 * Registers the PreGameOverController class and does nothing else.
 */
#include "game/stage/PreGameOverController.h"

REGISTER(PreGameOverController);
