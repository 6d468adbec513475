/*
 * Turns the packets of a sound into stereo 16-bit frames at kFrameRate. Read() hands out `ready_`
 * and calls DecodeNext() when that is used up; the packet goes through the codec, Convert() cuts
 * off what is not to be heard, and Resample() appends the rest to `ready_`. `position_` and packet
 * starts count samples at the sound's own rate, while Seek() and Read() count frames of the
 * output.
 */
#include "engine/audio/AudioDecoder.h"

#include <algorithm>
#include <numeric>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libswresample/swresample.h>
}

AudioCodec::AudioCodec(const AVCodecParameters& parameters) {
  const AVCodec* codec = avcodec_find_decoder(parameters.codec_id);
  if (!codec) return;
  context_ = avcodec_alloc_context3(codec);
  frame_ = av_frame_alloc();
  avcodec_parameters_to_context(context_, &parameters);
  context_->flags2 |= AV_CODEC_FLAG2_SKIP_MANUAL;  // AudioData knows what belongs to the sound
  // Decoding frames on several threads would hold them back by some packets, but DecodeNext()
  // takes what comes out as the sound of the packet just sent.
  context_->thread_count = 1;
  // Freeing also sets the pointer to null, which is what IsOpen() looks at.
  if (avcodec_open2(context_, codec, nullptr) < 0) avcodec_free_context(&context_);
}

AudioCodec::~AudioCodec() {
  avcodec_free_context(&context_);
  av_frame_free(&frame_);
}

void AudioCodec::Flush() { avcodec_flush_buffers(context_); }

void AudioCodec::Decode(const uint8_t* bytes, int size, const std::function<void(const AVFrame&)>& use) {
  AVPacket* packet = av_packet_alloc();
  packet->data = const_cast<uint8_t*>(bytes);
  packet->size = size;
  // Null starts the draining; after it the codec takes no more packets until Flush(). One packet
  // may give several frames or none, hence the loop below.
  avcodec_send_packet(context_, size ? packet : nullptr);
  av_packet_free(&packet);
  while (avcodec_receive_frame(context_, frame_) >= 0) use(*frame_);
}

AudioDecoder::AudioDecoder(const AudioData& data) : data_(data), codec_(*data.codec_) {
  SetUpResampler(data_.codec_->format, data_.codec_->ch_layout.nb_channels);
}

AudioDecoder::~AudioDecoder() { swr_free(&resampler_); }

// Runs again when the codec's frames differ in form from what the header told. If it fails,
// `resampler_` stays null and Read() gives silence.
void AudioDecoder::SetUpResampler(int format, int channels) {
  format_ = format;
  channels_ = channels;
  AVChannelLayout in, out;
  av_channel_layout_default(&in, channels);
  av_channel_layout_default(&out, 2);
  swr_free(&resampler_);
  swr_alloc_set_opts2(&resampler_, &out, AV_SAMPLE_FMT_S16, kFrameRate, &in, AVSampleFormat(format),
                      data_.rate_, 0, nullptr);
  const double both[] = {1, 1};
  if (channels == 1) swr_set_matrix(resampler_, both, 1);  // else it would turn the sound down
  if (swr_init(resampler_) < 0) swr_free(&resampler_);
}

void AudioDecoder::Seek(int64_t frame) {
  // The resampler starts on whole steps only, where samples and frames fall together, and some frames early.
  const int common = std::gcd(data_.rate_, kFrameRate);
  // At 48,000 samples a second the common divisor is 300, so 160 samples make 147 frames. Frame
  // 1000 then gives step (1000 - 64) / 147 = 6, position 960, and 1000 - 882 = 118 frames to drop.
  // At 44,100 a step is one frame and nothing is dropped.
  const int64_t samplesInStep = data_.rate_ / common, framesInStep = kFrameRate / common;
  const int64_t early = common == kFrameRate ? 0 : 64;
  const int64_t step = std::max<int64_t>(frame - early, 0) / framesInStep;
  position_ = step * samplesInStep;

  // Codecs need some packets before they give the right sound.
  constexpr int64_t kWarmUp = 12;
  const auto& packets = data_.packets_;
  const auto after =
      std::upper_bound(packets.begin(), packets.end(), position_,
                       [](int64_t sample, const auto& packet) { return sample < packet.start; });
  // The packet before `after` holds the position. If that is packet 20, decoding starts at packet
  // 8, and Convert() drops all that lies before `position_`.
  next_ = std::max<int64_t>(after - packets.begin() - 1 - kWarmUp, 0);
  codec_.Flush();
  // Starting it over clears what it still holds from the old place.
  if (resampler_) swr_init(resampler_);

  ready_.clear();
  const size_t tooEarly = frame - step * framesInStep;
  while (ready_.size() < tooEarly && next_ < packets.size()) DecodeNext();
  taken_ = std::min(tooEarly, ready_.size());
}

// Each round either copies frames or decodes one more step, which may yield nothing, as with
// warm-up packets.
void AudioDecoder::Read(AudioFrame* to, int count) {
  while (count > 0) {
    if (taken_ == ready_.size()) {
      ready_.clear();
      taken_ = 0;
      if (next_ == data_.packets_.size()) break;
      DecodeNext();
      continue;
    }
    const int some = int(std::min<size_t>(count, ready_.size() - taken_));
    std::copy_n(ready_.begin() + taken_, some, to);
    taken_ += some;
    to += some;
    count -= some;
  }
  std::fill_n(to, count, AudioFrame{0, 0});
}

// A gap is filled without moving `next_`, so the same packet comes up again until its start is
// reached: 10,000 missing samples take three calls, of 4096, 4096 and 1808.
void AudioDecoder::DecodeNext() {
  const AudioData::Packet& packet = data_.packets_[next_];
  // What the file leaves out, or a damaged packet lacks, is silence: all after it stays in its place.
  if (position_ < packet.start) return AddSilence(packet.start - position_);
  const bool isLast = ++next_ == data_.packets_.size();
  // `next_` already points to the following packet here, and where that one starts, this one's
  // sound must end.
  const int64_t end = isLast ? data_.end_ : std::min(data_.end_, data_.packets_[next_].start);
  int64_t start = packet.start;
  codec_.Decode(data_.bytes_.data() + packet.offset, packet.size, [&](const AVFrame& samples) {
    Convert(samples, start, end);
    start += samples.nb_samples;
  });
  // The resampler holds back some samples for its filter; this gets them out.
  if (isLast) Resample(nullptr, 0);
}

void AudioDecoder::AddSilence(int64_t most) {
  const int count = int(std::min<int64_t>(most, 4096));
  const auto format = AVSampleFormat(format_);
  const int bytes = av_samples_get_buffer_size(nullptr, channels_, count, format, 1);
  // This moves on even if no silence can be made, or Read() would stay at this gap forever.
  position_ += count;
  if (bytes <= 0) return;
  std::vector<uint8_t> silence(bytes);
  std::vector<uint8_t*> planes(channels_);
  av_samples_fill_arrays(planes.data(), nullptr, silence.data(), channels_, count, format, 1);
  // Zero bytes are not silence in every format: unsigned 8-bit samples rest at 128.
  av_samples_set_silence(planes.data(), 0, count, channels_, format);
  Resample(planes.data(), count);
}

// With `position_` 1000, a frame of 1024 samples from 900 on and `end` 1500, the first 100 are
// skipped and 500 are used. Nothing is left of a frame wholly before the position or past the end.
void AudioDecoder::Convert(const AVFrame& samples, int64_t start, int64_t end) {
  const int64_t skipped = position_ - start;
  const int64_t count = std::min<int64_t>(start + samples.nb_samples, end) - position_;
  if (skipped < 0 || count <= 0) return;
  const int channels = samples.ch_layout.nb_channels;
  if (samples.format != format_ || channels != channels_) SetUpResampler(samples.format, channels);

  const auto format = AVSampleFormat(samples.format);
  const bool planar = av_sample_fmt_is_planar(format);
  // Planar formats have a plane for each channel, packed ones a single plane with the channels
  // side by side. Skipping 100 samples of 16-bit stereo is 200 bytes in each plane, or 400 in the
  // packed one.
  const int64_t offset = skipped * av_get_bytes_per_sample(format) * (planar ? 1 : channels);
  std::vector<const uint8_t*> planes(planar ? channels : 1);
  for (size_t i = 0; i < planes.size(); ++i) planes[i] = samples.extended_data[i] + offset;
  Resample(planes.data(), int(count));
  position_ += count;
}

void AudioDecoder::Resample(const uint8_t* const* planes, int count) {
  if (!resampler_) return;
  const size_t before = ready_.size();
  // This is an upper bound, so `ready_` is cut back below to what was really made.
  const int room = std::max(swr_get_out_samples(resampler_, count), 0);
  ready_.resize(before + room);
  auto* out = reinterpret_cast<uint8_t*>(ready_.data() + before);
  const int made = swr_convert(resampler_, &out, room, const_cast<const uint8_t**>(planes), count);
  ready_.resize(before + std::max(made, 0));
}
