/*
 * Checks that AudioClip and AudioDecoder give the right sound at the right frame for several
 * formats, keep gaps in time, reload released data and withstand broken files. The files hold a
 * known rising tone, so any stretch that is read can be compared with the formula in Tone. Read
 * starts a fresh decoder at a given frame, and Distance measures the error, supposing that the
 * stretch starts at a given place in the tone.
 */
#include "engine/audio/AudioClip.h"

#include <cmath>
#include <fstream>
#include <iterator>
#include <numbers>
#include <span>

#include "engine/assets/Resources.h"
#include "engine/audio/AudioDecoder.h"
#include "tests/engine/EngineTest.h"
#include "tests/engine/audio/MediaMaker.h"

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
  static double Tone(double seconds) {
    // The phase is the pitch summed over time: 300 + 600t Hz gives 300t + 300t² turns. At 2 s the
    // pitch is 300 + 1200 = 1500 Hz.
    return 0.5 * std::sin(2 * std::numbers::pi * (300 * seconds + 300 * seconds * seconds));
  }

  // The root of the mean square error on the left channel, with samples scaled to -1 to 1. Frames
  // must not be empty, since their number divides the sum.
  static double Distance(std::span<const AudioFrame> frames, int64_t from) {
    double sum = 0;
    for (const AudioFrame& frame : frames)
      sum += std::pow(frame.left / 32768. - Tone(double(from++) / kFrameRate), 2);
    return std::sqrt(sum / double(frames.size()));
  }

  // The tone without loss, with `gap` seconds left out of the file after the first second.
  static std::string Plain(const char* container, double gap) {
    constexpr int kInPacket = 441;
    MediaMaker maker(container);
    AVStream* track = maker.AddSound(kFrameRate);
    for (int first = 0; first < 2 * kFrameRate; first += kInPacket) {
      std::vector<int16_t> samples(kInPacket);
      for (int i = 0; i < kInPacket; ++i) samples[i] = int16_t(32767 * Tone(double(first + i) / kFrameRate));
      // The gap is made by the time stamps alone: packets from the first second on are dated
      // later, and no silence is written.
      maker.WriteSound(track, double(first) / kFrameRate + (first < kFrameRate ? 0 : gap), samples);
    }
    return maker.Take();
  }

  static void ExpectTone(const AudioClip* clip, const std::string& what) {
    ASSERT_TRUE(clip) << what;
    EXPECT_FLOAT_EQ(clip->Length(), 2) << what;
    // The start, two places inside and one near the end, each reached by a seek.
    for (int64_t from : {0, 30011, 70001, 83200}) {
      const auto frames = Read(*clip, from, 5000);
      const double distance = Distance(frames, from);
      EXPECT_LT(distance, 0.04) << what << " from " << from;
      // Lossy formats never match exactly, so the place is proved by comparison: one frame earlier
      // or later has to fit worse.
      EXPECT_LT(distance, Distance(frames, from + 1)) << what << " from " << from;
      EXPECT_LT(distance, Distance(frames, from - 1)) << what << " from " << from;
    }
  }
};

TEST_F(AudioClipTest, EveryKindOfFileIsInTimeToTheSample) {
  for (const char* path : {"Audio/vorbis", "Audio/layer3", "Audio/aac", "Audio/opus48"})
    ExpectTone(Resources::Load<AudioClip>(path), path);
  ExpectTone(AudioClip::FromBytes(Plain("wav", 0), "wav"), "wav");
  const std::string webm = MediaMaker::Repack("tests/engine/assets/Audio/opus48.opus", "webm");
  ExpectTone(AudioClip::FromBytes(webm, "webm"), "webm");
}

TEST_F(AudioClipTest, WhatAFileLeavesOutIsSilentAndTheRestOnTime) {
  constexpr int kGap = kFrameRate / 2;
  const AudioClip* clip = AudioClip::FromBytes(Plain("matroska", 0.5), "gap");
  ASSERT_TRUE(clip);
  EXPECT_NEAR(clip->Length(), 2.5, 0.001);
  const auto all = Read(*clip, 0, 5 * kFrameRate / 2);
  EXPECT_LT(Distance({all.data(), kFrameRate}, 0), 0.01);
  // Leaves 50 frames at either edge of the gap, where the sound may still fade.
  for (int i = kFrameRate + 50; i < kFrameRate + kGap - 50; ++i) ASSERT_EQ(all[i].left, 0) << i;
  // After the gap, frame n holds what the tone has at n - kGap: 2 s into the clip one hears 1.5 s
  // of the tone. The first check reads straight through the gap, the second seeks past it.
  for (int64_t from : {kFrameRate + kGap + 50, 2 * kFrameRate}) {
    EXPECT_LT(Distance({&all[from], 5000}, from - kGap), 0.01);
    EXPECT_LT(Distance(Read(*clip, from, 5000), from - kGap), 0.01) << "after a jump";
  }
}

TEST_F(AudioClipTest, ComesBackFromItsFileAfterNobodyReferredToIt) {
  const auto* clip = Resources::Load<AudioClip>("Audio/vorbis");
  ASSERT_TRUE(clip);
  // Weak, so that the test itself does not keep the data alive. The clip stays valid and fetches
  // its data again when asked.
  const std::weak_ptr<AudioData> data = clip->Data();
  const float length = clip->Length();
  const int64_t frames = clip->Data()->Frames();
  Resources::ReleaseUnused();
  EXPECT_TRUE(data.expired());
  EXPECT_EQ(clip->Length(), length);
  EXPECT_EQ(clip->Data()->Frames(), frames);
}

TEST_F(AudioClipTest, BrokenFilesAreNoneOrSoundButNeverACrash) {
  const std::string good = FileBytes("vorbis.ogg");
  const std::pair<const char*, std::string> noSounds[] = {
      {"empty", ""},
      {"text", "no sound"},
      {"only its head", good.substr(0, 60)},
      {"zeros", std::string(5000, '\0')},
      {"a list of other files", "#EXTM3U\n#EXTINF:1,\ntests/engine/assets/Audio/vorbis.ogg\n"}};
  // The list names a file that exists, and still has to count as no sound.
  for (const auto& [what, bytes] : noSounds) {
    EXPECT_FALSE(AudioClip::FromBytes(bytes, what)) << what;
    EXPECT_TRUE(log.Has(std::string(what) + ": ")) << what;
  }
  EXPECT_FALSE(AudioClip::FromFile("nowhere/song.mp3"));
  EXPECT_TRUE(log.Has("nowhere/song.mp3: "));

  // A fixed start, so each run does the same damage and a crash can be repeated.
  uint32_t random = 1;
  for (const char* file : {"vorbis.ogg", "layer3.mp3", "aac.m4a", "opus48.opus"}) {
    for (int round = 0; round < 20; ++round) {
      std::string bytes = FileBytes(file);
      // From 1 changed byte in round 0 to 77 in round 19. Odd rounds also cut the file, to 5% in
      // round 1 and 95% in round 19.
      for (int i = 0; i < 1 + round * 4; ++i) {
        random = random * 1664525 + 1013904223;
        bytes[(random >> 8) % bytes.size()] = char(random >> 24);
      }
      if (round % 2) bytes.resize(bytes.size() * round / 20);
      // Either outcome is fine, a clip or none. The test passes by getting through, seeks into the
      // middle included.
      if (const AudioClip* clip = AudioClip::FromBytes(bytes, file))
        Read(*clip, clip->Data()->Frames() / 2, 5000);
    }
  }
}

}  // namespace
