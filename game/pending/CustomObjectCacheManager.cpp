/*
 * Finishes preloading at once and offers no cache slot for any key.
 */
#include "game/content/CustomObjectCacheManager.h"

Routine<> CustomObjectCacheManager::PreloadAll() { co_return; }
// The outer pointer itself is null, so it must be tested before the Ref it would lead to.
Ref<SceneObject>* CustomObjectCacheManager::Slot(const std::string&) { return nullptr; }
