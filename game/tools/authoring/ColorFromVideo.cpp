/*
 * Turns a video into a list of average colours with their times, or plays such a list back on a
 * sprite. Start chooses: a filled Colors is played, an empty one is recorded in debug mode. While
 * recording, each new picture of the video reaches OnFrameReady, which keeps a colour if it
 * differs enough from the last one kept; at the end both lists are written as JSON.
 */
#include "game/tools/authoring/ColorFromVideo.h"

#include <array>
#include <cmath>

#include "engine/assets/PackClasses.h"
#include "engine/core/Log.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/storage/Files.h"
#include "engine/storage/JsonFields.h"
#include "engine/video/VideoPlayer.h"
#include "game/save/SaveStore.h"

REGISTER_FOR_PACKS(ColorFromVideo);

void ColorFromVideo::Start() {
  if (!videoPlayer) return;
  if (!Colors.empty()) {
    StartRoutine(PlayColors());
  } else if (SaveStore::isDebugMode) {
    StartRoutine(RecordColors());
  }
}

void ColorFromVideo::Show(Color color) {
  if (targetSpriteRenderer) targetSpriteRenderer->color = color;
}

// ---- Recording ---------------------------------------------------------------------------------------

Routine<> ColorFromVideo::RecordColors() {
  while (videoPlayer && !videoPlayer->IsPrepared()) co_await NextFrame();
  if (!videoPlayer) co_return;
  const int listener = videoPlayer->onPicture.Add(Bind([this] { OnFrameReady(); }));
  Log::Info("Playing Video");
  while (videoPlayer && videoPlayer->IsPlaying()) co_await NextFrame();
  if (videoPlayer) videoPlayer->onPicture.Remove(listener);
  Log::Info("Done Playing Video");
  const std::string file = Files::Data() + "/ColorTrack.json";
  const Json track = Json::Object({{"Colors", ToJson(Colors)}, {"ColorTimes", ToJson(ColorTimes)}});
  if (Files::Write(file, track.Print())) Log::Info(std::to_string(Colors.size()) + " colours are in " + file);
}

void ColorFromVideo::OnFrameReady() {
  const Texture* picture = videoPlayer->Picture();
  if (!picture) return;
  const Color color = AverageColor(*picture);
  // Measured against the last colour kept, not the last picture, so slow fades add up. With 5, red
  // going 100, 103, 106 skips 103 and keeps 106. One channel is enough. As lastColor_ begins at
  // black, an almost black opening adds nothing.
  const float least = float(deltaColorChange) / 255;
  const auto differs = [least](float a, float b) { return std::abs(a - b) > least; };
  if (!differs(color.r, lastColor_.r) && !differs(color.g, lastColor_.g) && !differs(color.b, lastColor_.b))
    return;
  lastColor_ = color;
  Colors.push_back(color);
  ColorTimes.push_back(videoPlayer->Time());
  Show(color);
}

Color ColorFromVideo::AverageColor(const Texture& picture) {
  const std::vector<uint8_t> pixels = picture.Pixels();
  std::array<double, 3> sums{};
  // Four bytes make a pixel and the fourth is left out of the mean. An empty picture gives black,
  // because the count below is at least 1.
  for (size_t i = 0; i + 3 < pixels.size(); i += 4)
    for (size_t channel = 0; channel < 3; ++channel) sums[channel] += pixels[i + channel];
  const double count = std::max<double>(1, double(pixels.size() / 4));
  const auto mean = [&](size_t channel) { return float(int(sums[channel] / count)) / 255; };
  return {mean(0), mean(1), mean(2), 1};
}

// ---- Playing -----------------------------------------------------------------------------------------

Routine<> ColorFromVideo::PlayColors() {
  for (size_t next = 0; videoPlayer && !ColorTimes.empty() && videoPlayer->Time() < ColorTimes.back();) {
    // At most one colour is taken a frame, so after a delay the track catches up over the next
    // frames.
    if (next < std::min(Colors.size(), ColorTimes.size()) && videoPlayer->Time() > ColorTimes[next])
      Show(Colors[next++]);
    co_await NextFrame();
  }
}
