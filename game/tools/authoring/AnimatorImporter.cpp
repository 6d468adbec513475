/*
 * Registers the import settings, an asset that holds values and no behaviour.
 */
#include "game/tools/authoring/AnimatorImporter.h"

REGISTER(AnimatorImporter);
