/*
 * Makes video files loadable as assets. The loader moves the file's bytes into a shared string,
 * lets VideoData::Read examine them and wraps the result in a clip; on failure it logs the reason
 * and returns null.
 */
#include "engine/video/VideoClip.h"

#include <utility>

#include "engine/core/Log.h"
#include "engine/video/VideoData.h"

REGISTER(VideoClip);

namespace {

AssetLoader clips(
    ClassOf<VideoClip>(), {"mp4", "webm", "mkv", "mov"},
    [](const std::string& path, std::string_view extension, std::string bytes) -> Asset* {
      std::string error;
      auto data = VideoData::Read({{}, std::make_shared<const std::string>(std::move(bytes))}, error);
      if (data) return new VideoClip(std::move(data));
      Log::Error(path + "." + std::string(extension) + ": " + error);
      return nullptr;
    });

}  // namespace

VideoClip::VideoClip(std::shared_ptr<VideoData> data) : data_(std::move(data)) {}

float VideoClip::Length() const { return data_ ? float(data_->Seconds()) : 0; }
