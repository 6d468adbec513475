#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Needs.h"

class SpriteRenderer;
class Texture;
class VideoPlayer;

// Lets a sprite glow in the colours of a video. Without a track of them it records one, for developers: it is
// written to the data folder, to be put into the scene.
class ColorFromVideo : public Component, public HasNeeds {
 public:
  Ref<VideoPlayer> videoPlayer;
  std::vector<Color> Colors;
  std::vector<double> ColorTimes;  // in seconds of the video
  int deltaColorChange = 5;        // of 255: smaller changes are left out
  Ref<SpriteRenderer> targetSpriteRenderer;

  void Start() override;
  void OnFrameReady();
  static Color AverageColor(const Texture& picture);

  FIELDS(videoPlayer, Colors, ColorTimes, deltaColorChange, targetSpriteRenderer)
  NEEDS(videoPlayer)

 private:
  Routine<> RecordColors();
  Routine<> PlayColors();
  void Show(Color color);

  Color lastColor_{0, 0, 0, 0};
};
