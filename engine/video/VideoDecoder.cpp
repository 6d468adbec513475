/*
 * Decodes one video stream with FFmpeg and turns the picture due at a given time into an upright
 * RGBA bitmap. ReadAt drives it all: it seeks if the time lies behind or far ahead, decodes until
 * the picture in next_ is later than asked, and converts the one in shown_. Both frames live on
 * between calls, so steady playback decodes each picture once.
 */
#include "engine/video/VideoDecoder.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <utility>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswscale/swscale.h>
}

namespace {

constexpr int kLongestSide = 1280;  // larger pictures are scaled down: no phone-sized window shows more

// av_frame_unref clears the data pointers, so an empty frame serves as "none" throughout.
bool HasPixels(const AVFrame* frame) { return frame->data[0] != nullptr; }

}  // namespace

VideoDecoder::VideoDecoder(const MediaSource& source) : shown_(av_frame_alloc()), next_(av_frame_alloc()) {
  std::string error;
  file_ = OpenMedia(source, error);
  const AVCodec* codec = nullptr;
  if (file_) stream_ = av_find_best_stream(file_.get(), AVMEDIA_TYPE_VIDEO, -1, -1, &codec, 0);
  // Leaves codec_ null, as does a failed open below; ReadAt then returns nothing.
  if (stream_ < 0 || !codec) return;
  // The demuxer drops the packets of discarded streams, so sound isn't read out for nothing.
  for (int i = 0; i < int(file_->nb_streams); ++i)
    if (i != stream_) file_->streams[i]->discard = AVDISCARD_ALL;
  turn_ = ReadTurn();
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

const AVStream& VideoDecoder::Track() const { return *file_->streams[stream_]; }

std::optional<Bitmap> VideoDecoder::ReadAt(double seconds) {
  if (!codec_) return {};
  if ((HasPixels(shown_) && seconds < shownFrom_) || IsFarAhead(seconds)) Seek(seconds);
  bool changed = false;
  while (HasPixels(next_) || DecodeNext()) {
    // With pictures at 0, 0.04 and 0.08 s, a time of 0.05 ends with 0.04 in shown_ and 0.08
    // waiting in next_. While shown_ is empty, at the start or after a seek, the first picture is
    // taken whatever its time.
    if (HasPixels(shown_) && TimeOf(*next_) > seconds) break;
    std::swap(shown_, next_);
    av_frame_unref(next_);
    changed = true;
  }
  if (!changed) return {};
  // If the first picture is at 0.1 s and 0 was asked for, this stores 0, so a call for 0.03
  // doesn't count as going back and seek again.
  shownFrom_ = std::min(TimeOf(*shown_), seconds);  // the first picture is also seen before its time
  return Convert(*shown_);
}

bool VideoDecoder::IsFarAhead(double seconds) const {
  constexpr double kFar = 1;
  const AVFrame* newest = HasPixels(next_) ? next_ : shown_;
  const double reached = HasPixels(newest) ? TimeOf(*newest) : 0;
  if (seconds < reached + kFar) return false;
  // Decoding can only begin at a whole picture; it may well lie behind what is decoded already.
  auto* track = const_cast<AVStream*>(&Track());
  const int64_t time = TimeInTrack(*file_, *track, seconds);
  const int whole = av_index_search_timestamp(track, time, AVSEEK_FLAG_BACKWARD);
  const AVIndexEntry* entry = avformat_index_get_entry(track, whole);
  // Having reached 5 s and asked for 20, a whole picture at 18 is worth the jump; one at 4 would
  // mean decoding the same stretch twice. With no index entry it just decodes on.
  return entry && TimeInFile(*file_, *track, entry->timestamp).value_or(0) > reached + kFar;
}

bool VideoDecoder::DecodeNext() {
  AVPacket* packet = av_packet_alloc();
  int code;
  // EAGAIN means that the decoder wants more packets before it can give a picture.
  while ((code = avcodec_receive_frame(codec_, next_)) == AVERROR(EAGAIN)) {
    const bool isEnd = av_read_frame(file_.get(), packet) < 0;
    // At the end a null packet makes the decoder hand out the pictures it still holds; after those
    // it reports the end and the loop stops.
    if (isEnd || packet->stream_index == stream_) avcodec_send_packet(codec_, isEnd ? nullptr : packet);
    av_packet_unref(packet);
  }
  av_packet_free(&packet);
  return code >= 0;
}

void VideoDecoder::Seek(double seconds) {
  const int64_t time = TimeInTrack(*file_, Track(), seconds);
  // If the jump fails, frames and decoder stay as they are and decoding goes on from the old
  // place.
  if (av_seek_frame(file_.get(), stream_, time, AVSEEK_FLAG_BACKWARD) < 0) return;
  // The decoder still holds data from the old place, and after the end it takes no packets until
  // it is flushed.
  avcodec_flush_buffers(codec_);
  av_frame_unref(shown_);
  av_frame_unref(next_);
}

double VideoDecoder::TimeOf(const AVFrame& frame) const {
  return TimeInFile(*file_, Track(), frame.best_effort_timestamp).value_or(0);
}

VideoDecoder::Turn VideoDecoder::ReadTurn() const {
  const uint8_t* data = nullptr;
  size_t size = 0;
#if LIBAVFORMAT_VERSION_MAJOR >= 61  // FFmpeg 7; the next one has no other way
  const AVCodecParameters& codec = *Track().codecpar;
  if (const AVPacketSideData* found = av_packet_side_data_get(codec.coded_side_data, codec.nb_coded_side_data,
                                                              AV_PKT_DATA_DISPLAYMATRIX)) {
    data = found->data;
    size = found->size;
  }
#else
  data = av_stream_get_side_data(&Track(), AV_PKT_DATA_DISPLAYMATRIX, &size);
#endif
  int32_t matrix[9];
  if (!data || size < sizeof matrix) return {};
  std::memcpy(matrix, data, sizeof matrix);
  const auto sign = [&](int i) { return (matrix[i] > 0) - (matrix[i] < 0); };
  // The matrix leads from stored pixels to the screen, a Turn the other way. For quarter turns the
  // inverse is the transpose, hence index 3 before 1. Only signs are kept, so scaling drops out.
  const Turn turn{sign(0), sign(3), sign(1), sign(4)};
  const bool isUpright = turn.rightX && turn.downY && !turn.rightY && !turn.downX;
  const bool isOnItsSide = turn.rightY && turn.downX && !turn.rightX && !turn.downY;
  // Slanted or incomplete matrices fall back to no turn; mirrored ones pass.
  return isUpright || isOnItsSide ? turn : Turn{};
}

std::optional<Bitmap> VideoDecoder::Convert(const AVFrame& frame) {
  // Pixels of some formats are not square.
  const AVRational aspect = av_guess_sample_aspect_ratio(file_.get(), file_->streams[stream_], nullptr);
  // 720 x 576 with pixels of 16:15 becomes 768 wide. An unknown aspect has a numerator of 0 and
  // counts as square.
  const double wide = frame.width * (aspect.num > 0 ? av_q2d(aspect) : 1);
  // 1920 x 1080 shrinks by 2/3 to 1280 x 720; the 1 keeps small pictures from being enlarged.
  const double scale = std::min(1., kLongestSide / std::max<double>(wide, frame.height));
  const int width = std::max(1, int(std::lround(wide * scale)));
  const int height = std::max(1, int(std::lround(frame.height * scale)));
  converter_ = sws_getCachedContext(converter_, frame.width, frame.height, AVPixelFormat(frame.format), width,
                                    height, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr);
  if (!converter_) return {};
  // Where the file names no colour space, pictures from 720 rows up are taken as BT.709, the usual
  // one for HD.
  const bool isHd = frame.colorspace == AVCOL_SPC_UNSPECIFIED && frame.height >= 720;
  sws_setColorspaceDetails(
      converter_, sws_getCoefficients(isHd ? int(AVCOL_SPC_BT709) : int(frame.colorspace)),
      frame.color_range == AVCOL_RANGE_JPEG, sws_getCoefficients(SWS_CS_DEFAULT), 1, 0, 1 << 16, 1 << 16);
  // It writes whole blocks of pixels, beyond the end of a row.
  const int row = (width + 31) / 16 * 16;
  pixels_.resize(size_t(row) * height);
  uint8_t* const to[] = {reinterpret_cast<uint8_t*>(pixels_.data())};
  const int bytesInRow[] = {row * 4};
  sws_scale(converter_, frame.data, frame.linesize, 0, frame.height, to, bytesInRow);
  return Turned(width, height, row);
}

Bitmap VideoDecoder::Turned(int width, int height, int row) const {
  const bool isOnItsSide = turn_.rightX == 0;
  Bitmap picture{isOnItsSide ? height : width, isOnItsSide ? width : height, {}};
  picture.rgba.resize(size_t(width) * height * 4);
  // Steps through pixels_ for one pixel right or down on the screen. For the turn {0, -1, 1, 0}
  // right is -row and down is 1, so the walk starts at the stored picture's lower left corner:
  // left 0, top height - 1.
  const int right = turn_.rightX + turn_.rightY * row, down = turn_.downX + turn_.downY * row;
  const int left = turn_.rightX + turn_.downX > 0 ? 0 : width - 1;
  const int top = turn_.rightY + turn_.downY > 0 ? 0 : height - 1;
  uint8_t* to = picture.rgba.data();
  // Writes the lowest row of the screen first, so the bitmap's rows run from bottom to top.
  for (int y = picture.height - 1; y >= 0; --y) {
    const uint32_t* from = pixels_.data() + top * row + left + y * down;
    for (int x = 0; x < picture.width; ++x, to += 4) std::memcpy(to, from + x * right, 4);
  }
  return picture;
}
