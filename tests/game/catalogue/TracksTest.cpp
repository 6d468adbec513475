// What the player hears of every shipped sound is what is in its file, at the same time.

#include <cmath>
#include <filesystem>

#include "engine/assets/Resources.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Files.h"
#include "tests/game/GameTest.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

namespace {

constexpr int kRate = 44100;

// The left channel of a Vorbis file, decoded from its first packet to its last.
std::vector<float> Decode(const std::string& file) {
  std::vector<float> samples;
  AVFormatContext* format = nullptr;
  if (avformat_open_input(&format, file.c_str(), nullptr, nullptr) < 0) return samples;
  avformat_find_stream_info(format, nullptr);
  const AVCodecParameters& parameters = *format->streams[0]->codecpar;
  EXPECT_EQ(parameters.sample_rate, kRate) << file;
  AVCodecContext* codec = avcodec_alloc_context3(avcodec_find_decoder(parameters.codec_id));
  avcodec_parameters_to_context(codec, &parameters);
  avcodec_open2(codec, nullptr, nullptr);
  AVPacket* packet = av_packet_alloc();
  AVFrame* frame = av_frame_alloc();
  while (av_read_frame(format, packet) >= 0) {
    avcodec_send_packet(codec, packet);
    av_packet_unref(packet);
    while (avcodec_receive_frame(codec, frame) >= 0) {
      const auto* left = reinterpret_cast<const float*>(frame->data[0]);
      samples.insert(samples.end(), left, left + frame->nb_samples);
    }
  }
  av_frame_free(&frame);
  av_packet_free(&packet);
  avcodec_free_context(&codec);
  avformat_close_input(&format);
  return samples;
}

// The last page of an Ogg file says how many samples are in all.
int64_t SamplesIn(const std::string& bytes) {
  const size_t page = bytes.rfind("OggS");
  int64_t samples = 0;
  for (int i = 7; i >= 0; --i) samples = samples << 8 | uint8_t(bytes.at(page + 6 + i));
  return samples;
}

class TracksTest : public GameTest {
 protected:
  // How far what sounds from `from` on is from the file, of 1 for all of it.
  double Difference(const std::vector<float>& file, double from) {
    source->SetTime(float(from));
    source->Play();
    Audio::Recording recording;
    Step(15);
    const int64_t end = std::llround(source->Time() * kRate), count = recording.samples.size() / 2;
    double least = 1;
    for (int64_t late = -2; late <= 2; ++late) {          // Time() is no more exact
      double difference = 0, all = 1e-6 * double(count);  // near silence, 16 bits are coarse
      for (int64_t i = 500; i < count; ++i) {             // before, it fades in
        const float there = file.at(end - count + i - late);
        difference += std::pow(recording.samples[2 * i] - there, 2);
        all += there * there;
      }
      least = std::min(least, std::sqrt(difference / all));
      heard = std::max(heard, all);
    }
    return least;
  }

  Ref<AudioSource> source;
  double heard = 0;
};

TEST_F(TracksTest, SoundAsTheirFilesFromStartToEnd) {
  source = SceneObject::Make("Source")->Add<AudioSource>();
  int tracks = 0;
  for (const char* folder : {"Audio", "Songs"}) {
    for (const auto& entry : std::filesystem::directory_iterator("assets/" + std::string(folder))) {
      const std::filesystem::path& file = entry.path();
      if (file.extension() != ".ogg") continue;
      source->clip = Resources::Load<AudioClip>(std::string(folder) + "/" + file.stem().string());
      ASSERT_TRUE(source->clip) << file;
      const int64_t samples = SamplesIn(*Files::Read(file.string()));
      EXPECT_EQ(std::llround(source->clip->Length() * kRate), samples) << file;
      if (samples <= 2 * kRate) continue;
      ++tracks;
      heard = 0;
      const std::vector<float> whole = Decode(file.string());
      for (double part : {0.1, 0.3, 0.5, 0.7, 0.9, 1.}) {
        const double from = part * (source->clip->Length() - 0.3);
        EXPECT_LT(Difference(whole, from), 0.05) << file << " from " << from << " s";
      }
      EXPECT_GT(heard, 1) << file;
    }
  }
  EXPECT_GT(tracks, 20);
}

}  // namespace
