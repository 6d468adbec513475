/*
 * Checks playback in two ways: by the time and state a source reports, and by the samples that
 * come out. The fixture builds a source on a new object and makes repeatable noise. Time moves
 * only through Step, where sixty default steps make one second, so positions can be worked out by
 * hand. To judge the sound, a test creates a Recording, steps while it lives and takes the largest
 * magnitude in it.
 */
#include "engine/audio/AudioSource.h"

#include <cmath>

#include "engine/audio/Audio.h"
#include "engine/scene/SceneObject.h"
#include "tests/engine/EngineTest.h"

namespace {

// Noise counts and spaces its samples by this rate, and one frame at it is the unit of the time
// checks.
constexpr int kRate = 44100;

class AudioSourceTest : public EngineTest {
 protected:
  AudioSource* Make(AudioClip* clip) {
    auto* source = SceneObject::Make("Source")->Add<AudioSource>();
    source->clip = clip;
    return source;
  }

  // Noise that is the same on every run; `sign` -1 is what silences it.
  static AudioClip* Noise(float seconds, float sign = 1) {
    // Frames are cut to a whole number before doubling, so the count stays even for two channels.
    std::vector<float> samples(size_t(seconds * kRate) * 2);
    uint32_t state = 1;
    for (float& sample : samples) {
      state = state * 1664525 + 1013904223;
      // The upper 16 bits, divided by 4, give 0 to 16383, so a sample reaches at most about 0.5
      // and has one sign throughout. Two clips made with opposite signs add up to exactly zero.
      sample = sign * std::floor(float(state >> 16) / 4) / 32767;
    }
    return AudioClip::FromSamples(samples, 2, kRate);
  }

  static float Peak(const Audio::Recording& recording) {
    float peak = 0;
    for (float sample : recording.samples) peak = std::max(peak, std::abs(sample));
    return peak;
  }
};

// One and a half frames, about 34 microseconds, as tolerance for a position.
constexpr float kSample = 1.5f / kRate;

TEST_F(AudioSourceTest, TimeFollowsPlayPauseSeekPitchAndEnd) {
  AudioSource* source = Make(AudioClip::Silence(10));
  source->Play();
  EXPECT_TRUE(source->IsPlaying());
  Step(60);
  EXPECT_NEAR(source->Time(), 1, kSample);

  source->Pause();
  const float paused = source->Time();
  Step(30);
  EXPECT_FALSE(source->IsPlaying());
  EXPECT_EQ(source->Time(), paused);
  source->Play();
  Step(30);
  EXPECT_NEAR(source->Time(), 1.5f, kSample) << "goes on from where it was paused";

  source->SetTime(4.2f);
  EXPECT_EQ(source->Time(), 4.2f) << "reads back at once";
  // One second at pitch 2 covers two seconds of the clip, 4.2 to 6.2; the next one at 0.5 covers
  // half a second, to 6.7.
  source->pitch = 2;
  Step(60);
  EXPECT_NEAR(source->Time(), 6.2f, kSample);
  source->pitch = 0.5f;
  Step(60);
  EXPECT_NEAR(source->Time(), 6.7f, kSample);

  // Eight seconds at pitch 0.5 would cover 4 seconds, more than the 3.3 that are left, so the clip
  // runs out.
  Step(60 * 8);
  EXPECT_FALSE(source->IsPlaying());
  EXPECT_EQ(source->Time(), 10) << "stays at the end";
  source->Play();
  Step(60);
  EXPECT_NEAR(source->Time(), 0.5f, kSample) << "plays from the start again";

  source->Stop();
  EXPECT_EQ(source->Time(), 0);
  source->SetTime(-3);
  EXPECT_EQ(source->Time(), 0);
  source->SetTime(7.5f);
  EXPECT_EQ(source->Time(), 7.5f) << "is kept while stopped";
  source->Play();
  source->loop = true;
  // Six seconds at pitch 0.5 move 3 seconds on from 7.5; 10.5 wraps round the 10 second clip to
  // 0.5.
  Step(6 * 60);
  EXPECT_NEAR(source->Time(), 0.5f, kSample) << "loops";
}

// One source plays what silences the other. One clip is short enough to be held decoded, the other is decoded
// as it plays: any difference of a sample between them would be heard.
TEST_F(AudioSourceTest, SourcesStayTogetherToTheSample) {
  AudioSource* voice = Make(Noise(9));
  AudioSource* music = Make(Noise(12, -1));
  const auto both = [&](auto&& work) { work(*voice), work(*music); };
  // The recording has to exist before the steps, since it is what collects their sound.
  const auto listen = [&](float seconds) {
    Audio::Recording recording;
    Step(int(seconds * 60));
    return Peak(recording);
  };

  both([](AudioSource& source) { source.Play(); });
  EXPECT_EQ(listen(0.5f), 0);
  both([](AudioSource& source) { source.Pause(); });
  // Steps of an odd length make the pause last no whole number of usual frames.
  Step(7, 0.0123f);
  both([](AudioSource& source) { source.Play(); });
  EXPECT_EQ(listen(0.5f), 0) << "after a pause";
  both([](AudioSource& source) { source.SetTime(3.14159f); });
  EXPECT_EQ(listen(0.5f), 0) << "after a jump";
  both([](AudioSource& source) { source.pitch = 1.37f; });
  EXPECT_EQ(listen(0.5f), 0) << "at another pitch";
  both([](AudioSource& source) { source.pitch = 1; });
  EXPECT_EQ(listen(0.5f), 0) << "back at the first pitch";

  music->mute = true;
  EXPECT_GT(listen(0.5f), 0.3f) << "there was something to be silenced";
  music->mute = false;
  Step();
  // Neighbouring noise samples are unrelated, so a shift by a single frame is enough to stop them
  // cancelling.
  music->SetTime(music->Time() + 1.f / kRate);
  EXPECT_GT(listen(0.5f), 0.1f) << "one sample apart can be heard";
}

TEST_F(AudioSourceTest, AnotherPitchAddsNoFalseTones) {
  const struct {
    // Output at 44100 Hz can carry tones up to 22050 Hz. 15000 Hz at pitch 2 would be 30000 Hz
    // and, unfiltered, fold back to 14100 Hz, so silence is expected; 2000 Hz becomes 4000 Hz and
    // must stay at full strength.
    float pitch, tone, heard;  // Hz; as a part of full loudness
  } cases[] = {{2, 2000, 0.5f}, {2, 15000, 0},   {1.5f, 18000, 0},
               {4, 7000, 0},    {4, 1000, 0.5f}, {0.5f, 15000, 0.5f}};
  for (const auto& [pitch, tone, heard] : cases) {
    std::vector<float> samples(12 * kRate);  // longer than what is held decoded
    for (size_t i = 0; i < samples.size(); ++i)
      samples[i] = 0.5f * std::sin(float(i % kRate) * tone * 6.2831853f / kRate);
    AudioSource* source = Make(AudioClip::FromSamples(samples, 1, kRate));
    source->pitch = pitch;
    source->Play();
    // 75 steps are 1.25 seconds. At pitch 4 the whole case uses 7 of the 12 seconds, so the clip
    // can't end early.
    Step(5 * 60 / 4);
    Audio::Recording recording;  // of what nobody has listened to so far
    Step(30);
    source->Stop();
    recording.samples.erase(recording.samples.begin(), recording.samples.begin() + 1000);  // it fades in
    EXPECT_NEAR(Peak(recording), heard, 0.005f) << tone << " Hz at pitch " << pitch;
    // Two samples are added because a sine may be crossing zero at one of them.
    EXPECT_GT(std::abs(recording.samples[0]) + std::abs(recording.samples[9]), heard / 10) << "at once";
    Step(5);
  }
}

TEST_F(AudioSourceTest, StopsWithItsObjectItsClipAndItsTime) {
  const struct {
    const char* what;
    void (*end)(AudioSource&);
  } cases[] = {
      {"another clip", [](AudioSource& source) { source.clip = AudioClip::Silence(5); }},
      {"clip unloaded", [](AudioSource& source) { delete source.clip.Get(); }},
      {"deactivated", [](AudioSource& source) { source.Object()->SetActive(false); }},
      {"switched off", [](AudioSource& source) { source.SetEnabled(false); }},
      {"stopped after a while", [](AudioSource& source) { source.StopAfter(0.05f); }},
  };
  for (const auto& one : cases) {
    AudioSource* source = Make(Noise(2));
    source->Play();
    // The one-shot lasts 0.02 seconds and is over within the five steps, so the clip itself is
    // what still plays at the check.
    source->PlayOneShot(Noise(0.02f));
    Step(5);
    EXPECT_TRUE(source->IsPlaying()) << one.what;
    one.end(*source);
    Step(5);
    EXPECT_FALSE(source->IsPlaying()) << one.what;
    // Recording starts five steps after the end, so just what is left by then counts.
    Audio::Recording recording;
    Step(5);
    EXPECT_EQ(Peak(recording), 0) << one.what;
  }
  AudioSource* source = Make(Noise(2));
  source->playOnWake = true;
  source->SetEnabled(false);
  // Switching it off and on again is what makes playOnWake start the clip, without a call of Play.
  source->SetEnabled(true);
  Step(2);
  EXPECT_TRUE(source->IsPlaying());
  DestroyNow(source->Object());
  Step(2);
  Audio::Recording recording;
  Step(5);
  EXPECT_EQ(Peak(recording), 0);
}

TEST_F(AudioSourceTest, OneShotsOverlapAndLoudSumsDoNotCrack) {
  AudioSource* source = Make(nullptr);
  Ref<AudioClip> clip = Noise(0.5f);
  Audio::Recording recording;
  source->PlayOneShot(clip, 0.5f);
  Step(15);
  const float one = Peak(recording);
  // Twelve equal copies at up to 0.5 would add up to about 6, yet the peak must stay within 1.
  for (int i = 0; i < 12; ++i) source->PlayOneShot(clip);
  Step(15);
  EXPECT_TRUE(source->IsPlaying());
  const float many = Peak(recording);
  // 15 and 16 steps make 31, one more than the 30 that the half second clip lasts.
  Step(16);
  EXPECT_FALSE(source->IsPlaying());
  EXPECT_NEAR(one, 0.25f, 0.01f);
  EXPECT_GT(many, 0.9f);
  EXPECT_LE(many, 1);
}

}  // namespace
