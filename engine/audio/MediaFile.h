#pragma once
// Opens files with sound or video, or the bytes of one. They may come from anywhere: only common containers
// are read, and none can make us open another file or address.

#include <memory>
#include <string>

struct AVFormatContext;

struct MediaSource {
  std::string file;
  std::shared_ptr<const std::string> bytes;  // taken instead of the file, if set
};

struct MediaCloser {
  void operator()(AVFormatContext* format) const;
};
using MediaFile = std::unique_ptr<AVFormatContext, MediaCloser>;

// None, with the reason, when it is no such file.
MediaFile OpenMedia(const MediaSource& source, std::string& error);

// What an FFmpeg error code means.
std::string MediaError(int code);
