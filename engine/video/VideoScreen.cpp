/*
 * Draws the player's current picture as one quad, centred in a camera's world view; Draw and
 * IsAllCovered both use Place, so the test for cover matches what is drawn.
 */
#include "engine/video/VideoScreen.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"

REGISTER_FOR_PACKS(VideoScreen);

void VideoScreen::Draw(Painter& painter, float /*pixelsPerUnit*/) {
  if (const Texture* picture = player ? player->Picture() : nullptr)
    painter.Quad(picture, {}, Place(*picture), {0, 0, 1, 1}, color);
}

Rect VideoScreen::Place(const Texture& picture) const {
  const Rect view = WorldBounds();
  const float wide = view.width / picture.Width(), high = view.height / picture.Height();
  // A view of 16 by 9 and a picture of 4 by 3 give 4 and 3: filling takes 4 and cuts 16 by 12
  // above and below, fitting takes 3 and leaves 12 by 9.
  const float scale = fills ? std::max(wide, high) : std::min(wide, high);
  const Vec2 size{picture.Width() * scale, picture.Height() * scale};
  const Vec2 corner = view.Center() - size * 0.5f;
  return {corner.x, corner.y, size.x, size.y};
}

bool VideoScreen::IsAllCovered() const {
  const Texture* picture = player ? player->Picture() : nullptr;
  if (!picture) return false;
  constexpr float kEdge = 0.99f;  // what nobody sees
  const Rect view = WorldBounds(), place = Place(*picture);
  return place.width >= view.width * kEdge && place.height >= view.height * kEdge;
}

// A stage has a camera of its own, and takes its videos along.
Rect VideoScreen::WorldBounds() const {
  const bool isSeen = camera && camera->Shows(*Object());
  const Camera* seen = isSeen ? camera.Get() : Camera::ThatShows(*Object());
  // With no camera the bounds are empty.
  return seen ? seen->WorldView() : Rect{};
}
