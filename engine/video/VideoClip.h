#pragma once
// A video among the game's content: "Intro/city" is assets/Intro/city.mp4, or another of the usual kinds.

#include <memory>

#include "engine/assets/Asset.h"

struct VideoData;

class VideoClip : public Asset {
 public:
  explicit VideoClip(std::shared_ptr<VideoData> data = nullptr);

  float Length() const;  // in seconds
  const std::shared_ptr<VideoData>& Data() const { return data_; }

 private:
  std::shared_ptr<VideoData> data_;
};
