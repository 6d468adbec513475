#pragma once
// Shows a video over the whole view of a camera: behind the stage or before it, by its sorting order.

#include "engine/graphics/Camera.h"
#include "engine/graphics/Renderer.h"
#include "engine/video/VideoPlayer.h"

class VideoScreen : public Renderer {
 public:
  Ref<VideoPlayer> player;
  Ref<Camera> camera;  // none, or one that doesn't show it: see Camera::ThatShows
  bool fills = true;   // the whole view, even if its edges are cut off; or else all of the video is seen
  Color color;

  void Draw(Painter& painter, float pixelsPerUnit) override;
  Rect WorldBounds() const override;
  bool IsAllCovered() const;  // nothing of the view is left beside the picture

  FIELDS_OF(Renderer, player, camera, fills, color)

 private:
  Rect Place(const Texture& picture) const;
};
