/*
 * Registers AssetDeliveryDownload through the REGISTER macro and does nothing else.
 */
#include "game/content/AssetDeliveryDownload.h"

REGISTER(AssetDeliveryDownload);
