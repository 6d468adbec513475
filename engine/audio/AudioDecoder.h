#pragma once
// Decodes the sound of a clip from any frame on.

#include <functional>
#include <vector>

#include "engine/audio/AudioData.h"

struct AVCodecContext;
struct AVFrame;
struct SwrContext;

// Turns packets into samples, as the codec has them.
class AudioCodec {
 public:
  explicit AudioCodec(const AVCodecParameters& parameters);
  ~AudioCodec();
  AudioCodec(const AudioCodec&) = delete;
  AudioCodec& operator=(const AudioCodec&) = delete;

  bool IsOpen() const { return context_ != nullptr; }
  // Whatever came before is forgotten.
  void Flush();
  // A damaged packet gives nothing. Size 0: what the codec still holds.
  void Decode(const uint8_t* packet, int size, const std::function<void(const AVFrame&)>& use);

 private:
  AVCodecContext* context_ = nullptr;
  AVFrame* frame_ = nullptr;
};

class AudioDecoder {
 public:
  explicit AudioDecoder(const AudioData& data);  // which must outlive it
  ~AudioDecoder();

  // The same frames come out of here as when it is decoded from the start.
  void Seek(int64_t frame);
  // The next frames; silence after the end.
  void Read(AudioFrame* to, int count);

 private:
  void DecodeNext();
  void AddSilence(int64_t most);
  void Convert(const AVFrame& samples, int64_t start, int64_t end);
  void Resample(const uint8_t* const* planes, int count);
  void SetUpResampler(int format, int channels);

  const AudioData& data_;
  AudioCodec codec_;
  SwrContext* resampler_ = nullptr;
  int format_ = -1, channels_ = 0;  // what the resampler takes
  size_t next_ = 0;                 // packet
  int64_t position_ = 0;            // the sample that the resampler gets next; earlier ones are dropped
  std::vector<AudioFrame> ready_;
  size_t taken_ = 0;  // of `ready_`
};
