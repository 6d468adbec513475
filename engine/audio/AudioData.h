#pragma once
// The sound of a clip: kept compressed, as packets in memory, so that it can be decoded from any place at
// once. Whatever the file was, what comes out are frames at one rate.

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/audio/MediaFile.h"

struct AVCodecParameters;

constexpr int kFrameRate = 44100;  // that of nearly all songs

struct AudioFrame {
  int16_t left, right;
};

class AudioData {
 public:
  // None, with the reason, when there is no sound in it that we can read.
  static std::shared_ptr<AudioData> Read(const MediaSource& source, std::string& error);
  // The same from an open file, which is read to its end.
  static std::shared_ptr<AudioData> Read(AVFormatContext& format, std::string& error);
  // Channels in turns, -1 to 1.
  static std::shared_ptr<AudioData> Make(const std::vector<float>& samples, int channels, int rate);
  static std::shared_ptr<AudioData> Silence(double seconds);

  ~AudioData();

  double Seconds() const { return seconds_; }
  // Cuts it, or adds silence.
  void SetSeconds(double seconds);
  int64_t Frames() const { return frames_; }
  bool IsSilent() const { return packets_.empty(); }
  // For the game's thread: all frames of a short sound, held from the first call on. Long sounds give none:
  // they are decoded as they play.
  std::shared_ptr<const std::vector<AudioFrame>> Decoded();
  void ForgetDecoded() { decoded_.reset(); }

 private:
  friend class AudioDecoder;

  struct Packet {
    size_t offset;
    int size;       // 0: the codec gives what it still holds
    int64_t start;  // the sample with which its sound begins; below 0 it is no part of the sound
  };
  // What a file says of a packet.
  struct Told {
    int64_t samples = 0;         // that the codec makes of it
    std::optional<double> time;  // at which it is to sound, in seconds from the file's start
    double duration = 0;
    int64_t before = 0, after = 0;  // samples at its begin and end that are no part of the sound
  };

  AudioData() = default;
  void AddPacket(const uint8_t* bytes, int size);
  bool CountSamples(std::vector<Told>& told);
  int64_t Place(const std::vector<Told>& told, double start, bool isExact);
  void SetEnd(int64_t sample);

  AVCodecParameters* codec_ = nullptr;
  int rate_ = kFrameRate;
  std::vector<uint8_t> bytes_;
  std::vector<Packet> packets_;
  int64_t end_ = 0;  // sample; codecs put something after it
  int64_t frames_ = 0;
  double seconds_ = 0;
  std::shared_ptr<const std::vector<AudioFrame>> decoded_;
};
