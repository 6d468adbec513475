#pragma once
// Decodes the pictures of a video.

#include <optional>

#include "engine/audio/MediaFile.h"
#include "engine/graphics/Bitmap.h"

struct AVCodecContext;
struct AVFrame;
struct SwsContext;

class VideoDecoder {
 public:
  explicit VideoDecoder(const MediaSource& source);
  ~VideoDecoder();
  VideoDecoder(const VideoDecoder&) = delete;
  VideoDecoder& operator=(const VideoDecoder&) = delete;

  // The picture that is seen at this time; none if it is still the last one.
  std::optional<Bitmap> ReadAt(double seconds);

 private:
  bool DecodeNext();
  void Seek(double seconds);
  double TimeOf(const AVFrame& frame) const;
  Bitmap Convert(const AVFrame& frame);

  MediaFile file_;
  int stream_ = -1;
  AVCodecContext* codec_ = nullptr;
  SwsContext* converter_ = nullptr;
  AVFrame* shown_ = nullptr;  // the newest that is due; without pixels before the first
  AVFrame* next_ = nullptr;   // the one after it, if it is decoded yet
};
