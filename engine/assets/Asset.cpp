/*
 * Registers the base asset class and the text asset.
 */
#include "engine/assets/Asset.h"

REGISTER(Asset);
REGISTER(TextAsset);
