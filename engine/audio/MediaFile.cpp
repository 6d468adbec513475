/*
 * Opens a container through FFmpeg, by path or from bytes in memory, and converts between a
 * track's own clock and seconds counted from the start of the file. In-memory input is pulled
 * through a ByteReader, which shares ownership of the bytes. The deleter of MediaFile frees that
 * reader too, so an opened file needs no other cleanup. TimeInFile and TimeInTrack undo each other
 * up to rounding: both shift by FileStart and scale by the track's time base.
 */
#include "engine/audio/MediaFile.h"

#include <algorithm>
#include <cmath>
#include <cstring>

extern "C" {
#include <libavformat/avformat.h>
}

namespace {

// No playlists and no device inputs: these name other files and addresses.
constexpr const char* kContainers =
    "ogg,mp3,wav,w64,flac,aac,ac3,aiff,au,caf,amr,mov,matroska,avi,asf,flv,mpeg,mpegts,m4v,h264,hevc";

struct ByteReader {
  std::shared_ptr<const std::string> bytes;
  int64_t position = 0;

  static int Read(void* opaque, uint8_t* to, int size) {
    auto& self = *static_cast<ByteReader*>(opaque);
    const int64_t left = int64_t(self.bytes->size()) - self.position;
    // FFmpeg wants the end told by this code, not by a count of 0.
    if (left <= 0) return AVERROR_EOF;
    const int count = int(std::min<int64_t>(left, size));
    std::memcpy(to, self.bytes->data() + self.position, count);
    self.position += count;
    return count;
  }

  static int64_t Seek(void* opaque, int64_t offset, int whence) {
    auto& self = *static_cast<ByteReader*>(opaque);
    const int64_t size = self.bytes->size();
    // This is a question, not a move: the position must stay.
    if (whence & AVSEEK_SIZE) return size;
    whence &= ~AVSEEK_FORCE;
    const int64_t base = whence == SEEK_CUR ? self.position : whence == SEEK_END ? size : 0;
    // A refused seek leaves the position alone. Exactly `size` is allowed; the next Read then
    // reports the end.
    if (base + offset < 0 || base + offset > size) return AVERROR(EINVAL);
    return self.position = base + offset;
  }
};

AVIOContext* MakeByteReader(std::shared_ptr<const std::string> bytes) {
  constexpr int kBuffer = 1 << 14;
  return avio_alloc_context(static_cast<unsigned char*>(av_malloc(kBuffer)), kBuffer, 0,
                            new ByteReader{std::move(bytes)}, &ByteReader::Read, nullptr, &ByteReader::Seek);
}

// FFmpeg leaves a custom reader to its maker. The buffer is taken from `io`, since FFmpeg may have
// replaced the one first allocated.
void FreeByteReader(AVIOContext* io) {
  if (!io) return;
  delete static_cast<ByteReader*>(io->opaque);
  av_freep(&io->buffer);
  avio_context_free(&io);
}

// What lies before 0 only prepares a codec.
double FileStart(const AVFormatContext& format) {
  return format.start_time == AV_NOPTS_VALUE ? 0 : std::max(double(format.start_time) / AV_TIME_BASE, 0.);
}

}  // namespace

void MediaCloser::operator()(AVFormatContext* format) const {
  // Must be read before the close, which frees `format`. For a file opened by path the close frees
  // `pb` itself.
  AVIOContext* own = format->flags & AVFMT_FLAG_CUSTOM_IO ? format->pb : nullptr;
  avformat_close_input(&format);
  FreeByteReader(own);
}

MediaFile OpenMedia(const MediaSource& source, std::string& error) {
  av_log_set_level(AV_LOG_QUIET);  // what matters of it is in our own log
  AVFormatContext* format = avformat_alloc_context();
  AVIOContext* own = source.bytes ? MakeByteReader(source.bytes) : nullptr;
  format->pb = own;
  AVDictionary* options = nullptr;
  av_dict_set(&options, "format_whitelist", kContainers, 0);
  av_dict_set(&options, "protocol_whitelist", "file", 0);
  // The prefix keeps a name with a colon, such as "a:b.ogg", from being read as a protocol.
  const std::string address = own ? "" : "file:" + source.file;
  int code = avformat_open_input(&format, address.c_str(), nullptr, &options);
  av_dict_free(&options);
  if (code < 0) {
    // A failed avformat_open_input has freed `format`, but not the custom reader.
    FreeByteReader(own);
    error = MediaError(code);
    return nullptr;
  }
  MediaFile file(format);
  code = avformat_find_stream_info(format, nullptr);
  if (code >= 0) return file;
  error = MediaError(code);
  return nullptr;
}

std::optional<double> TimeInFile(const AVFormatContext& format, const AVStream& track, int64_t time) {
  constexpr double kMost = 1e6;  // s: anything else is damage
  // With a time base of 1/1000 and a file start of 0.5 s, time 2500 gives 2 s; TimeInTrack makes
  // 2500 of it again.
  const double seconds = double(time) * av_q2d(track.time_base) - FileStart(format);
  if (time == AV_NOPTS_VALUE || std::abs(seconds) > kMost) return {};
  return seconds;
}

int64_t TimeInTrack(const AVFormatContext& format, const AVStream& track, double seconds) {
  return std::llround((seconds + FileStart(format)) / av_q2d(track.time_base));
}

double StartOf(const AVFormatContext& format, const AVStream& track) {
  return std::max(TimeInFile(format, track, track.start_time).value_or(0), 0.);
}

std::string MediaError(int code) {
  char text[AV_ERROR_MAX_STRING_SIZE] = "";
  av_strerror(code, text, sizeof text);
  return text;
}
