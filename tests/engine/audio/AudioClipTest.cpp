#include "engine/audio/AudioClip.h"

#include <cmath>
#include <fstream>
#include <iterator>
#include <numbers>

#include "engine/assets/Resources.h"
#include "engine/audio/AudioDecoder.h"
#include "tests/engine/EngineTest.h"

namespace {

class AudioClipTest : public EngineTest {
 protected:
  static std::string FileBytes(const std::string& file) {
    std::ifstream in("tests/engine/assets/Audio/" + file, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
  }

  static std::vector<AudioFrame> Read(const AudioClip& clip, int64_t from, int count) {
    AudioDecoder decoder(*clip.Data());
    decoder.Seek(from);
    std::vector<AudioFrame> frames(count);
    decoder.Read(frames.data(), count);
    return frames;
  }

  // How far the frames are from what all the files hold: a tone that rises from 300 to 1500 Hz in 2 s.
  static double Distance(const std::vector<AudioFrame>& frames, int64_t from) {
    double sum = 0;
    for (const AudioFrame& frame : frames) {
      const double seconds = double(from++) / kFrameRate;
      const double tone = 0.5 * std::sin(2 * std::numbers::pi * (300 * seconds + 300 * seconds * seconds));
      sum += std::pow(frame.left / 32768. - tone, 2);
    }
    return std::sqrt(sum / double(frames.size()));
  }
};

TEST_F(AudioClipTest, EveryKindOfFileIsInTimeToTheSample) {
  for (const char* path : {"Audio/vorbis", "Audio/layer3", "Audio/aac", "Audio/opus48"}) {
    const auto* clip = Resources::Load<AudioClip>(path);
    ASSERT_TRUE(clip) << path;
    EXPECT_FLOAT_EQ(clip->Length(), 2) << path;
    for (int64_t from : {0, 30011, 70001}) {
      const auto frames = Read(*clip, from, 5000);
      const double distance = Distance(frames, from);
      EXPECT_LT(distance, 0.04) << path << " from " << from;
      EXPECT_LT(distance, Distance(frames, from + 1)) << path << " from " << from;
      EXPECT_LT(distance, Distance(frames, from - 1)) << path << " from " << from;
    }
  }
}

TEST_F(AudioClipTest, BrokenFilesAreNoneOrSoundButNeverACrash) {
  const std::string good = FileBytes("vorbis.ogg");
  const std::pair<const char*, std::string> noSounds[] = {
      {"empty", ""},
      {"text", "no sound"},
      {"only its head", good.substr(0, 60)},
      {"zeros", std::string(5000, '\0')},
      {"a list of other files", "#EXTM3U\n#EXTINF:1,\ntests/engine/assets/Audio/vorbis.ogg\n"}};
  for (const auto& [what, bytes] : noSounds) {
    EXPECT_FALSE(AudioClip::FromBytes(bytes, what)) << what;
    EXPECT_TRUE(log.Has(std::string(what) + ": ")) << what;
  }
  EXPECT_FALSE(AudioClip::FromFile("nowhere/song.mp3"));
  EXPECT_TRUE(log.Has("nowhere/song.mp3: "));

  uint32_t random = 1;
  for (const char* file : {"vorbis.ogg", "layer3.mp3", "aac.m4a", "opus48.opus"}) {
    for (int round = 0; round < 20; ++round) {
      std::string bytes = FileBytes(file);
      for (int i = 0; i < 1 + round * 4; ++i) {
        random = random * 1664525 + 1013904223;
        bytes[(random >> 8) % bytes.size()] = char(random >> 24);
      }
      if (round % 2) bytes.resize(bytes.size() * round / 20);
      if (const AudioClip* clip = AudioClip::FromBytes(bytes, file))
        Read(*clip, clip->Data()->Frames() / 2, 5000);
    }
  }
}

}  // namespace
