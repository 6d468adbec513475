/*
 * Registers the singleton AssetBundleCenter through the REGISTER macro.
 */
#include "game/content/AssetBundleCenter.h"

REGISTER(AssetBundleCenter);
