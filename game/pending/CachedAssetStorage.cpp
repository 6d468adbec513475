/*
 * Reports cached assets as unexpired, whatever SetCachedTime was given.
 */
#include "game/save/CachedAssetStorage.h"

// False means the entry still counts as valid, so a key with no recorded time is treated as fresh
// too.
bool CachedAssetStorage::IsCacheExpired(const std::string&, float) { return false; }
void CachedAssetStorage::SetCachedTime(DateTime, const std::string&) {}
