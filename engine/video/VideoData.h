#pragma once
// A video as it was found: where its bytes are, how long it is, and its sound.

#include <memory>
#include <string>

#include "engine/audio/MediaFile.h"

class AudioData;

struct VideoData {
  MediaSource source;
  // As long as the video: silent where there is none.
  std::shared_ptr<AudioData> sound;

  double Seconds() const;
  // None, with the reason, when there is no picture in it that we can read. It reads the file to its end.
  static std::shared_ptr<VideoData> Read(MediaSource source, std::string& error);
};
