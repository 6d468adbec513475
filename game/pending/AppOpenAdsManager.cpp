/*
 * Accepts app-open ad calls and returns at once; the load callback is not run.
 */
#include "game/ads/AppOpenAdsManager.h"

REGISTER(AppOpenAdsManager);

void AppOpenAdsManager::AppOpen_LoadAds(std::function<void()>) {}
void AppOpenAdsManager::AppOpen_ShowAdIfAvailable(bool) {}
