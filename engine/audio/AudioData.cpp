#include "engine/audio/AudioData.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioDecoder.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/intreadwrite.h>
}

namespace {

constexpr double kShort = 10;              // s: sounds up to here are held decoded
constexpr size_t kMostBytes = 512u << 20;  // of one sound, compressed
constexpr int64_t kMostSamples = 1ll << 32;

// How long the packet says it is, in samples; -1 if it can't say so exactly.
int64_t Duration(const AVPacket& packet, AVRational timeBase, int rate) {
  if (timeBase.num != 1 || timeBase.den % rate != 0) return -1;
  return packet.duration / (timeBase.den / rate);
}

// How many samples at the packet's begin and end are no part of the sound.
std::pair<uint32_t, uint32_t> Padding(const AVPacket& packet) {
  size_t size = 0;
  const uint8_t* data = av_packet_get_side_data(&packet, AV_PKT_DATA_SKIP_SAMPLES, &size);
  if (!data || size < 8) return {0, 0};
  return {AV_RL32(data), AV_RL32(data + 4)};
}

}  // namespace

AudioData::~AudioData() { avcodec_parameters_free(&codec_); }

std::shared_ptr<AudioData> AudioData::Read(const MediaSource& source, std::string& error) {
  const MediaFile file = OpenMedia(source, error);
  return file ? Read(*file, error) : nullptr;
}

std::shared_ptr<AudioData> AudioData::Read(AVFormatContext& format, std::string& error) {
  const int index = av_find_best_stream(&format, AVMEDIA_TYPE_AUDIO, -1, -1, nullptr, 0);
  if (index < 0) return error = "no sound in it", nullptr;
  for (unsigned i = 0; i < format.nb_streams; ++i)
    if (int(i) != index) format.streams[i]->discard = AVDISCARD_ALL;

  const AVStream& stream = *format.streams[index];
  std::shared_ptr<AudioData> data(new AudioData);
  data->codec_ = avcodec_parameters_alloc();
  avcodec_parameters_copy(data->codec_, stream.codecpar);
  data->rate_ = stream.codecpar->sample_rate;
  const int channels = stream.codecpar->ch_layout.nb_channels;
  if (data->rate_ < 1000 || data->rate_ > 768000 || channels < 1 || channels > 32)
    return error = "sound of no usual form", nullptr;

  std::vector<int64_t> durations;
  int64_t before = 0, after = 0;
  AVPacket* packet = av_packet_alloc();
  while (av_read_frame(&format, packet) >= 0 && data->bytes_.size() < kMostBytes) {
    if (packet->stream_index == index && packet->size > 0) {
      data->AddPacket(packet->data, packet->size);
      durations.push_back(Duration(*packet, stream.time_base, data->rate_));
      const auto [begin, end] = Padding(*packet);
      before += begin;
      after += end;
    }
    av_packet_unref(packet);
  }
  av_packet_free(&packet);
  data->bytes_.shrink_to_fit();
  data->AddPacket(nullptr, 0);
  durations.push_back(0);

  int64_t end = data->CountSamples(durations) - after;
  // Some containers say only by the duration of the last packet where the sound ends.
  const size_t last = durations.size() - 2;
  if (durations.size() > 1 && durations[last] > 0)
    end = std::min(end, data->packets_[last].start + durations[last]);
  if (end <= before || end > kMostSamples) return error = "its sound can't be decoded", nullptr;
  data->SetSpan(before, end);
  return data;
}

std::shared_ptr<AudioData> AudioData::Make(const std::vector<float>& samples, int channels, int rate) {
  std::shared_ptr<AudioData> data(new AudioData);
  data->codec_ = avcodec_parameters_alloc();
  data->codec_->codec_type = AVMEDIA_TYPE_AUDIO;
  data->codec_->codec_id = AV_CODEC_ID_PCM_S16LE;
  data->codec_->format = AV_SAMPLE_FMT_S16;
  data->codec_->sample_rate = data->rate_ = rate;
  av_channel_layout_default(&data->codec_->ch_layout, channels);

  std::vector<int16_t> numbers(samples.size());
  std::transform(samples.begin(), samples.end(), numbers.begin(),
                 [](float sample) { return int16_t(std::lround(std::clamp(sample, -1.f, 1.f) * 32767)); });
  const int64_t count = samples.size() / channels;
  constexpr int64_t kInPacket = 4096;
  for (int64_t start = 0; start < count; start += kInPacket) {
    const int64_t some = std::min(kInPacket, count - start);
    data->AddPacket(reinterpret_cast<const uint8_t*>(&numbers[start * channels]), int(some * channels * 2));
    data->packets_.back().start = start;
  }
  data->SetSpan(0, count);
  return data;
}

std::shared_ptr<AudioData> AudioData::Silence(double seconds) {
  std::shared_ptr<AudioData> data(new AudioData);
  data->SetSeconds(seconds);
  return data;
}

std::shared_ptr<const std::vector<AudioFrame>> AudioData::Decoded() {
  if (decoded_ || IsSilent() || seconds_ > kShort) return decoded_;
  std::vector<AudioFrame> frames(frames_);
  AudioDecoder(*this).Read(frames.data(), int(frames_));
  return decoded_ = std::make_shared<const std::vector<AudioFrame>>(std::move(frames));
}

void AudioData::AddPacket(const uint8_t* bytes, int size) {
  packets_.push_back({bytes_.size(), size, 0});
  bytes_.insert(bytes_.end(), bytes, bytes + size);
}

// Decoding a whole song just to count would take 0.1 s. So packets are taken at their word where they know
// their duration, except for the first ones, which show whether that holds, and the last ones.
int64_t AudioData::CountSamples(const std::vector<int64_t>& durations) {
  AudioCodec codec(*codec_);
  if (!codec.IsOpen()) return 0;
  constexpr size_t kFirst = 16, kLast = 4, kWarmUp = 12;
  const size_t count = packets_.size();
  bool trusted = true;
  int64_t total = 0;
  for (size_t i = 0; i < count; ++i) {
    packets_[i].start = total;
    const bool isFirst = i < kFirst, isLast = i + kLast >= count;
    if (trusted && !isFirst && i + kLast + kWarmUp < count) {
      total += durations[i];
      continue;
    }
    if (trusted && !isFirst && i + kLast + kWarmUp == count) codec.Flush();
    int64_t samples = 0;
    codec.Decode(bytes_.data() + packets_[i].offset, packets_[i].size, [&](const AVFrame& frame) {
      samples += frame.nb_samples;
      rate_ = std::max(frame.sample_rate, 1000);
    });
    total += !trusted || isFirst || isLast ? samples : durations[i];
    if (i > 0 && isFirst && samples != durations[i]) trusted = false;
  }
  return total;
}

void AudioData::SetSpan(int64_t begin, int64_t end) {
  begin_ = begin;
  end_ = end;
  SetSeconds(double(end - begin) / rate_);
}

void AudioData::SetSeconds(double seconds) {
  seconds_ = seconds;
  frames_ = std::llround(seconds * kFrameRate);
}
