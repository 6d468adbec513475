#include "engine/audio/AudioData.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioDecoder.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavcodec/vorbis_parser.h>
#include <libavformat/avformat.h>
#include <libavutil/intreadwrite.h>
}

namespace {

constexpr double kShort = 10;              // s: sounds up to here are held decoded
constexpr size_t kMostBytes = 512u << 20;  // of one sound, compressed
constexpr int64_t kMostSamples = 1ll << 32;

// What the codec makes of each packet of a track, in samples, as far as that shows without decoding.
class SampleCounter {
 public:
  explicit SampleCounter(const AVStream& track)
      : clock_(track.time_base), rate_(track.codecpar->sample_rate) {
    if (track.codecpar->codec_id == AV_CODEC_ID_VORBIS)
      vorbis_ = av_vorbis_parse_init(track.codecpar->extradata, track.codecpar->extradata_size);
  }
  ~SampleCounter() { av_vorbis_parse_free(&vorbis_); }
  SampleCounter(const SampleCounter&) = delete;
  SampleCounter& operator=(const SampleCounter&) = delete;

  // -1: only decoding can tell.
  int64_t Count(const AVPacket& packet) {
    // Containers are wrong about Vorbis wherever a short packet follows a long one.
    if (vorbis_) return std::max(av_vorbis_parse_frame(vorbis_, packet.data, packet.size), 0);
    return IsExact(clock_, rate_) ? packet.duration / (clock_.den / rate_) : -1;
  }

  static bool IsExact(AVRational clock, int rate) { return clock.num == 1 && clock.den % rate == 0; }

 private:
  const AVRational clock_;
  const int rate_;
  AVVorbisParseContext* vorbis_ = nullptr;
};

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

  const AVStream& track = *format.streams[index];
  std::shared_ptr<AudioData> data(new AudioData);
  data->codec_ = avcodec_parameters_alloc();
  avcodec_parameters_copy(data->codec_, track.codecpar);
  data->rate_ = track.codecpar->sample_rate;
  const int channels = track.codecpar->ch_layout.nb_channels;
  if (data->rate_ < 1000 || data->rate_ > 768000 || channels < 1 || channels > 32)
    return error = "sound of no usual form", nullptr;

  std::vector<Told> told;
  SampleCounter counter(track);
  AVPacket* packet = av_packet_alloc();
  while (av_read_frame(&format, packet) >= 0 && data->bytes_.size() < kMostBytes) {
    if (packet->stream_index == index && packet->size > 0) {
      data->AddPacket(packet->data, packet->size);
      const auto [before, after] = Padding(*packet);
      told.push_back({counter.Count(*packet), TimeInFile(format, track, packet->pts),
                      std::clamp(double(packet->duration) * av_q2d(track.time_base), 0., 1e6), before,
                      after});
    }
    av_packet_unref(packet);
  }
  av_packet_free(&packet);
  constexpr const char* kUnreadable = "its sound can't be decoded";
  if (told.empty()) return error = kUnreadable, nullptr;
  if (told[0].before == 0) told[0].before = track.codecpar->initial_padding;
  data->bytes_.shrink_to_fit();
  data->AddPacket(nullptr, 0);
  told.push_back({});
  if (!data->CountSamples(told)) return error = kUnreadable, nullptr;
  const int64_t end =
      data->Place(told, StartOf(format, track), SampleCounter::IsExact(track.time_base, data->rate_));
  if (end <= 0 || end > kMostSamples) return error = kUnreadable, nullptr;
  data->SetEnd(end);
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
  data->SetEnd(count);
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

// Decoding a whole song just to count would take 0.1 s. So packets are taken at their word where they tell
// how much is in them, except for the first ones, which show whether that holds, and the last ones.
bool AudioData::CountSamples(std::vector<Told>& told) {
  AudioCodec codec(*codec_);
  if (!codec.IsOpen()) return false;
  constexpr size_t kFirst = 16, kLast = 4, kWarmUp = 12;
  const size_t count = packets_.size();
  bool trusted = true;
  for (size_t i = 0; i < count; ++i) {
    const bool isFirst = i < kFirst, isLast = i + kLast >= count;
    if (trusted && !isFirst && i + kLast + kWarmUp < count) continue;
    if (trusted && !isFirst && i + kLast + kWarmUp == count) codec.Flush();
    int64_t samples = 0;
    codec.Decode(bytes_.data() + packets_[i].offset, packets_[i].size, [&](const AVFrame& frame) {
      samples += frame.nb_samples;
      rate_ = std::max(frame.sample_rate, 1000);
    });
    if (i > 0 && isFirst && samples != told[i].samples) trusted = false;
    if (!trusted || isFirst || isLast) told[i].samples = samples;
  }
  return true;
}

// Each packet follows the one before, unless the file leaves a gap between them. The answer is where the last
// one ends.
int64_t AudioData::Place(const std::vector<Told>& told, double start, bool isExact) {
  const int64_t jitter = rate_ / 20;  // files are no more exact about when a packet is to sound
  int64_t next = std::llround(start * rate_) - told[0].before;
  // Newer decoders of Vorbis also give what comes before the sound.
  if (told[0].before == 0 && told[0].samples > 0 && told[0].time)
    next = std::min<int64_t>(next, std::llround(*told[0].time * rate_));
  for (size_t i = 0; i < told.size(); ++i) {
    const Told& packet = told[i];
    const int64_t ahead = packet.time ? std::llround(*packet.time * rate_) - next : 0;
    if (i > 0 && ahead > jitter) next += ahead;
    packets_[i].start = next;
    int64_t samples = packet.samples - packet.after;
    // Some files say only by the time and duration of the last packet where the sound ends.
    if (isExact && i + 2 == told.size() && std::abs(ahead) <= jitter)
      samples = std::min<int64_t>(samples, std::llround(packet.duration * rate_)) + ahead;
    next += std::max<int64_t>(std::min(samples, packet.samples), 0);
  }
  return next;
}

void AudioData::SetEnd(int64_t sample) {
  end_ = sample;
  SetSeconds(double(sample) / rate_);
}

void AudioData::SetSeconds(double seconds) {
  seconds_ = seconds;
  frames_ = std::llround(seconds * kFrameRate);
}
