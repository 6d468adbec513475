#include "engine/video/VideoDecoder.h"

#include <algorithm>
#include <cmath>
#include <utility>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswscale/swscale.h>
}

namespace {

constexpr int kLongestSide = 1280;  // larger pictures are scaled down: no phone-sized window shows more
constexpr double kFarAhead = 3;     // s: from here on it is quicker to jump than to decode all between

bool HasPixels(const AVFrame* frame) { return frame->data[0] != nullptr; }

}  // namespace

VideoDecoder::VideoDecoder(const MediaSource& source) : shown_(av_frame_alloc()), next_(av_frame_alloc()) {
  std::string error;
  file_ = OpenMedia(source, error);
  const AVCodec* codec = nullptr;
  if (file_) stream_ = av_find_best_stream(file_.get(), AVMEDIA_TYPE_VIDEO, -1, -1, &codec, 0);
  if (stream_ < 0 || !codec) return;
  for (int i = 0; i < int(file_->nb_streams); ++i)
    if (i != stream_) file_->streams[i]->discard = AVDISCARD_ALL;
  codec_ = avcodec_alloc_context3(codec);
  avcodec_parameters_to_context(codec_, file_->streams[stream_]->codecpar);
  if (avcodec_open2(codec_, codec, nullptr) < 0) avcodec_free_context(&codec_);
}

VideoDecoder::~VideoDecoder() {
  avcodec_free_context(&codec_);
  sws_freeContext(converter_);
  av_frame_free(&shown_);
  av_frame_free(&next_);
}

std::optional<Bitmap> VideoDecoder::ReadAt(double seconds) {
  if (!codec_) return {};
  const bool isBehind = HasPixels(shown_) && seconds < TimeOf(*shown_);
  const bool isFarAhead = seconds > (HasPixels(shown_) ? TimeOf(*shown_) : 0) + kFarAhead;
  if (isBehind || isFarAhead) Seek(seconds);
  bool changed = false;
  while (HasPixels(next_) || DecodeNext()) {
    if (HasPixels(shown_) && TimeOf(*next_) > seconds) break;
    std::swap(shown_, next_);
    av_frame_unref(next_);
    changed = true;
  }
  if (!changed) return {};
  return Convert(*shown_);
}

bool VideoDecoder::DecodeNext() {
  AVPacket* packet = av_packet_alloc();
  int code;
  while ((code = avcodec_receive_frame(codec_, next_)) == AVERROR(EAGAIN)) {
    const bool isEnd = av_read_frame(file_.get(), packet) < 0;
    if (isEnd || packet->stream_index == stream_) avcodec_send_packet(codec_, isEnd ? nullptr : packet);
    av_packet_unref(packet);
  }
  av_packet_free(&packet);
  return code >= 0;
}

void VideoDecoder::Seek(double seconds) {
  const AVStream& stream = *file_->streams[stream_];
  const int64_t start = stream.start_time == AV_NOPTS_VALUE ? 0 : stream.start_time;
  const int64_t time = start + std::llround(seconds / av_q2d(stream.time_base));
  av_seek_frame(file_.get(), stream_, time, AVSEEK_FLAG_BACKWARD);  // to the whole picture before
  avcodec_flush_buffers(codec_);
  av_frame_unref(shown_);
  av_frame_unref(next_);
}

double VideoDecoder::TimeOf(const AVFrame& frame) const {
  const AVStream& stream = *file_->streams[stream_];
  if (frame.best_effort_timestamp == AV_NOPTS_VALUE) return 0;
  const int64_t start = stream.start_time == AV_NOPTS_VALUE ? 0 : stream.start_time;
  return double(frame.best_effort_timestamp - start) * av_q2d(stream.time_base);
}

Bitmap VideoDecoder::Convert(const AVFrame& frame) {
  // Pixels of some formats are not square.
  const AVRational aspect = av_guess_sample_aspect_ratio(file_.get(), file_->streams[stream_], nullptr);
  const double wide = frame.width * (aspect.num > 0 ? av_q2d(aspect) : 1);
  const double scale = std::min(1., kLongestSide / std::max<double>(wide, frame.height));
  Bitmap picture;
  picture.width = std::max(1, int(std::lround(wide * scale)));
  picture.height = std::max(1, int(std::lround(frame.height * scale)));
  picture.rgba.resize(size_t(picture.width) * picture.height * 4);

  converter_ =
      sws_getCachedContext(converter_, frame.width, frame.height, AVPixelFormat(frame.format), picture.width,
                           picture.height, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr);
  if (!converter_) return picture;
  const bool isHd = frame.colorspace == AVCOL_SPC_UNSPECIFIED && frame.height >= 720;
  sws_setColorspaceDetails(
      converter_, sws_getCoefficients(isHd ? int(AVCOL_SPC_BT709) : int(frame.colorspace)),
      frame.color_range == AVCOL_RANGE_JPEG, sws_getCoefficients(SWS_CS_DEFAULT), 1, 0, 1 << 16, 1 << 16);
  const int row = picture.width * 4;
  uint8_t* const top[] = {picture.rgba.data() + size_t(picture.height - 1) * row};
  const int upwards[] = {-row};
  sws_scale(converter_, frame.data, frame.linesize, 0, frame.height, top, upwards);
  return picture;
}
