#pragma once
// Decodes the pictures of a video.

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/audio/MediaFile.h"
#include "engine/graphics/Bitmap.h"

struct AVCodecContext;
struct AVFrame;
struct AVStream;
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
  // How the file wants its pictures turned: where a step to the right and one down on the screen lead in
  // them.
  struct Turn {
    int rightX = 1, rightY = 0, downX = 0, downY = 1;
  };

  const AVStream& Track() const;
  Turn ReadTurn() const;
  // Is it quicker to jump there than to decode all between?
  bool IsFarAhead(double seconds) const;
  void Seek(double seconds);
  bool DecodeNext();
  double TimeOf(const AVFrame& frame) const;
  std::optional<Bitmap> Convert(const AVFrame& frame);
  Bitmap Turned(int width, int height, int row) const;

  MediaFile file_;
  int stream_ = -1;
  Turn turn_;
  AVCodecContext* codec_ = nullptr;
  SwsContext* converter_ = nullptr;
  AVFrame* shown_ = nullptr;  // the newest that is due; without pixels before the first
  AVFrame* next_ = nullptr;   // the one after it, if it is decoded yet
  double shownFrom_ = 0;      // s
  std::vector<uint32_t> pixels_;
};
