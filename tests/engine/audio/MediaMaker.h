/*
 * Builds a media file in memory through libavformat and returns its bytes as a string. Tracks are
 * added first, then packets are written, and taking the file ends it. The container header is
 * written with the first packet, so a track can't be added after that. Sound goes in as raw
 * samples, while pictures pass through an encoder that the maker keeps between calls. A packet can
 * also be copied from an existing file without encoding it again.
 */
#pragma once
// Writes small files with sound and pictures, in memory.

#include <cmath>
#include <cstring>
#include <string>
#include <vector>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/display.h>
}

class MediaMaker {
 public:
  explicit MediaMaker(const char* container) {
    avformat_alloc_output_context2(&format_, nullptr, container, nullptr);
    // The muxer writes into a growing buffer in memory, which Take must close to get at the bytes.
    avio_open_dyn_buf(&format_->pb);
  }

  AVStream* AddTrack(const AVCodecParameters& codec) {
    AVStream* track = avformat_new_stream(format_, nullptr);
    avcodec_parameters_copy(track->codecpar, &codec);
    // Codec tags belong to a container; 0 lets the muxer choose one that suits its own.
    track->codecpar->codec_tag = 0;
    return track;
  }

  // One channel of 16 bits.
  AVStream* AddSound(int rate) {
    AVCodecParameters* codec = avcodec_parameters_alloc();
    codec->codec_type = AVMEDIA_TYPE_AUDIO;
    codec->codec_id = AV_CODEC_ID_PCM_S16LE;
    codec->format = AV_SAMPLE_FMT_S16;
    codec->sample_rate = rate;
    codec->bits_per_coded_sample = 16;
    // One sample of one channel takes two bytes.
    codec->block_align = 2;
    av_channel_layout_default(&codec->ch_layout, 1);
    AVStream* track = AddTrack(*codec);
    // This is a wish: writing the header may replace it with a time base the container prefers.
    track->time_base = {1, rate};
    avcodec_parameters_free(&codec);
    return track;
  }

  void Write(AVStream* track, double seconds, double duration, const void* bytes, size_t size,
             int flags = AV_PKT_FLAG_KEY) {
    AVPacket* packet = av_packet_alloc();
    av_new_packet(packet, int(size));
    std::memcpy(packet->data, bytes, size);
    // Must come before the time base is read, because the header may change it. With a base of
    // 1/44100, 0.5 seconds become 22050 ticks.
    Begin();
    packet->pts = packet->dts = std::llround(seconds / av_q2d(track->time_base));
    packet->flags = flags;
    packet->duration = std::llround(duration / av_q2d(track->time_base));
    Write(track, packet);
    av_packet_free(&packet);
  }

  void WriteSound(AVStream* track, double seconds, const std::vector<int16_t>& samples) {
    // With one channel the number of samples is the number of frames: 22050 samples at 44100 Hz
    // last 0.5 seconds.
    Write(track, seconds, double(samples.size()) / track->codecpar->sample_rate, samples.data(),
          samples.size() * sizeof samples[0]);
  }

  // Written with WritePicture, to be 25 a second or slower. Only the first one is whole.
  AVStream* AddPictures(int width, int height) {
    // Kept for WritePicture, which needs the same encoder for all pictures, as later ones build on
    // earlier ones.
    pictures_ = avcodec_alloc_context3(avcodec_find_encoder(AV_CODEC_ID_MPEG4));
    pictures_->width = width;
    pictures_->height = height;
    pictures_->pix_fmt = AV_PIX_FMT_YUV420P;
    pictures_->time_base = {1, 1000};
    // The distance between whole pictures, long enough that a short film has one at its start and
    // then just differences.
    pictures_->gop_size = 600;
    pictures_->bit_rate = 1000000;
    // Puts the codec's headers into the context instead of the packets. They exist once the
    // encoder is open, so the parameters are copied after that.
    pictures_->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
    avcodec_open2(pictures_, nullptr, nullptr);
    AVCodecParameters* codec = avcodec_parameters_alloc();
    avcodec_parameters_from_context(codec, pictures_);
    AVStream* track = AddTrack(*codec);
    track->time_base = {1, 1000};
    avcodec_parameters_free(&codec);
    return track;
  }

  // The colours of its quarters, in reading order: "rgbw" is red, green, blue and white.
  void WritePicture(AVStream* track, double seconds, double duration, const std::string& quarters) {
    AVFrame* frame = av_frame_alloc();
    frame->width = pictures_->width;
    frame->height = pictures_->height;
    frame->format = pictures_->pix_fmt;
    frame->pts = std::llround(seconds * 1000);
    // Allocates the planes from the size and format, which must be set by now.
    av_frame_get_buffer(frame, 0);
    for (int plane = 0; plane < 3; ++plane) {
      // Colour planes have half the size, rounded up: 5 pixels need 3 colour samples.
      const int width = plane ? (frame->width + 1) / 2 : frame->width;
      const int height = plane ? (frame->height + 1) / 2 : frame->height;
      // The lower half adds 2 and the right half adds 1 to the index, so in "rgbw" the lower left
      // quarter takes index 2, blue.
      for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
          frame->data[plane][y * frame->linesize[plane] + x] =
              Yuv(quarters[(y >= height / 2) * 2 + (x >= width / 2)])[plane];
    }
    avcodec_send_frame(pictures_, frame);
    av_frame_free(&frame);
    AVPacket* packet = av_packet_alloc();
    // Runs until the encoder asks for another frame. The packet's own flags are passed on, so that
    // differences aren't marked as key pictures.
    while (avcodec_receive_packet(pictures_, packet) >= 0)
      Write(track, seconds, duration, packet->data, packet->size, packet->flags);
    av_packet_free(&packet);
  }

  // The whole file.
  std::string Take() {
    // Must be the last call on a maker, as it frees the context and the encoder. The trailer goes
    // first, while the buffer is still open; the bytes then belong to the caller and are copied
    // before being freed.
    av_write_trailer(format_);
    uint8_t* bytes = nullptr;
    const int size = avio_close_dyn_buf(format_->pb, &bytes);
    std::string file(reinterpret_cast<char*>(bytes), size);
    av_free(bytes);
    avformat_free_context(format_);
    avcodec_free_context(&pictures_);
    return file;
  }

  // The first track of a file, as it is, in another container.
  static std::string Repack(const std::string& file, const char* container) {
    // Here `file` is the name of a file to open, not its bytes as Take returns them.
    AVFormatContext* from = nullptr;
    avformat_open_input(&from, file.c_str(), nullptr, nullptr);
    avformat_find_stream_info(from, nullptr);
    MediaMaker maker(container);
    AVStream* track = maker.AddTrack(*from->streams[0]->codecpar);
    // The header settles the new track's time base, which the rescaling below reads.
    maker.Begin();
    AVPacket* packet = av_packet_alloc();
    while (av_read_frame(from, packet) >= 0) {
      av_packet_rescale_ts(packet, from->streams[0]->time_base, track->time_base);
      maker.Write(track, packet);
    }
    av_packet_free(&packet);
    avformat_close_input(&from);
    return maker.Take();
  }

 private:
  void Begin() {
    // Stays false if the header fails, so the next packet tries again.
    if (!begun_) begun_ = avformat_write_header(format_, nullptr) >= 0;
  }
  void Write(AVStream* track, AVPacket* packet) {
    packet->stream_index = track->index;
    // Takes over the packet's data and leaves the packet blank, so callers can fill it again or
    // free it.
    av_interleaved_write_frame(format_, packet);
  }

  static const uint8_t* Yuv(char colour) {
    // In the order of the planes: brightness, then the two colour differences. A letter other than
    // r, g or b gives white.
    static constexpr uint8_t kRed[] = {81, 90, 240}, kGreen[] = {145, 54, 34}, kBlue[] = {41, 240, 110},
                             kWhite[] = {235, 128, 128};
    return colour == 'r' ? kRed : colour == 'g' ? kGreen : colour == 'b' ? kBlue : kWhite;
  }

  AVFormatContext* format_ = nullptr;
  AVCodecContext* pictures_ = nullptr;
  bool begun_ = false;
};
