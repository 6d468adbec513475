/*
 * Leaves the banner area unchanged and maps any screen point to a value-initialised Vec3.
 */
#include "game/ads/BannerArea.h"

void BannerArea::Show() {}
void BannerArea::Hide() {}
Vec3 BannerArea::ScreenToWorldInOtherCamera(Vec2, const Camera&) { return {}; }
