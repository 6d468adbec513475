#pragma once
// Writes small files with sound and pictures, in memory.

#include <cmath>
#include <cstring>
#include <string>
#include <vector>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

class MediaMaker {
 public:
  explicit MediaMaker(const char* container) {
    avformat_alloc_output_context2(&format_, nullptr, container, nullptr);
    avio_open_dyn_buf(&format_->pb);
  }

  AVStream* AddTrack(const AVCodecParameters& codec) {
    AVStream* track = avformat_new_stream(format_, nullptr);
    avcodec_parameters_copy(track->codecpar, &codec);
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
    codec->block_align = 2;
    av_channel_layout_default(&codec->ch_layout, 1);
    AVStream* track = AddTrack(*codec);
    track->time_base = {1, rate};
    avcodec_parameters_free(&codec);
    return track;
  }

  void Write(AVStream* track, double seconds, double duration, const void* bytes, size_t size) {
    AVPacket* packet = av_packet_alloc();
    av_new_packet(packet, int(size));
    std::memcpy(packet->data, bytes, size);
    Begin();
    packet->pts = packet->dts = std::llround(seconds / av_q2d(track->time_base));
    packet->duration = std::llround(duration / av_q2d(track->time_base));
    Write(track, packet);
    av_packet_free(&packet);
  }

  void WriteSound(AVStream* track, double seconds, const std::vector<int16_t>& samples) {
    Write(track, seconds, double(samples.size()) / track->codecpar->sample_rate, samples.data(),
          samples.size() * sizeof samples[0]);
  }

  // The whole file.
  std::string Take() {
    av_write_trailer(format_);
    uint8_t* bytes = nullptr;
    const int size = avio_close_dyn_buf(format_->pb, &bytes);
    std::string file(reinterpret_cast<char*>(bytes), size);
    av_free(bytes);
    avformat_free_context(format_);
    return file;
  }

  // The first track of a file, as it is, in another container.
  static std::string Repack(const std::string& file, const char* container) {
    AVFormatContext* from = nullptr;
    avformat_open_input(&from, file.c_str(), nullptr, nullptr);
    avformat_find_stream_info(from, nullptr);
    MediaMaker maker(container);
    AVStream* track = maker.AddTrack(*from->streams[0]->codecpar);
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
    if (!begun_) begun_ = avformat_write_header(format_, nullptr) >= 0;
  }
  void Write(AVStream* track, AVPacket* packet) {
    packet->stream_index = track->index;
    av_interleaved_write_frame(format_, packet);
  }

  AVFormatContext* format_ = nullptr;
  bool begun_ = false;
};
