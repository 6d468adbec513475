#include "engine/video/VideoScreen.h"

#include "engine/assets/PackClasses.h"

#include <algorithm>

REGISTER_FOR_PACKS(VideoScreen);

void VideoScreen::Draw(Painter& painter, float /*pixelsPerUnit*/) {
  const Texture* picture = player ? player->Picture() : nullptr;
  if (!picture) return;
  const Rect view = WorldBounds();
  const float wide = view.width / picture->Width(), high = view.height / picture->Height();
  const float scale = fills ? std::max(wide, high) : std::min(wide, high);
  const Vec2 size{picture->Width() * scale, picture->Height() * scale};
  const Vec2 corner = view.Center() - size * 0.5f;
  painter.Quad(picture, {}, {corner.x, corner.y, size.x, size.y}, {0, 0, 1, 1}, color);
}

Rect VideoScreen::WorldBounds() const {
  const Camera* seen = camera ? camera.Get() : Camera::Main();
  return seen ? seen->WorldView() : Rect{};
}
