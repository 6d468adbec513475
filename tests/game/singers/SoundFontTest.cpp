/*
 * Checks how a note becomes a sound: a singer's recording is cut into regions described by JSON, a
 * region is chosen for the note, and the clip is played from there at a pitch that makes up the
 * difference. InitSoundFont has to come before Sing, since it reads the regions and fits the voice
 * to the chart's average note. The sound itself comes from the one PianoSoundController, whose
 * audio sources and sample rate are shared by whoever sings. Without a voice, the same controller
 * plays lane instruments or piano recordings.
 */
#include "game/singers/SoundFont.h"

#include "engine/assets/Resources.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "game/play/song/LevelData.h"
#include "game/singers/Character.h"
#include "game/singers/PianoSoundController.h"
#include "tests/game/GameTest.h"

using SoundFontTest = GameTest;

TEST_F(SoundFontTest, TheRegionThatFitsBest) {
  const SoundFontData voice(
      R"([{"key": 72}, {"key": 48}, {"pitch_keycenter": 50}, {"key": 60, "lokey": 55, "hikey": 61}])",
      "voice");
  // The mean of 72, 48 and 60. Were the region with pitch_keycenter 50 counted too, it would be
  // 57.5.
  EXPECT_EQ(voice.averageKey, 60);
  // 57 lies within 55 to 61 and gets 60. For 62 the key 60 would be nearer, but its range ends at
  // 61, so 72 is taken, which is 10 away where 48 is 14. Notes beyond both ends get the outermost
  // key.
  for (const auto& [note, key] : {std::pair(48, 48), {57, 60}, {62, 72}, {80, 72}, {30, 48}})
    EXPECT_EQ(voice.FindRegion(note)->key, key) << note;
  // Empty text, an empty list, an object instead of a list and a region without a key all give a
  // voice in which no region is found.
  for (const char* broken : {"", "[]", "{}", R"([{"offset": 3}])"})
    EXPECT_FALSE(SoundFontData(broken, "broken").FindRegion(60)) << broken;

  // Whole octaves are added or taken away until the note is within 12 of the centre, both ends
  // included: 96 goes down by 24 to 72 and stops there, 97 needs 36 and ends at 61.
  for (const auto& [note, folded] :
       {std::pair(79, 67), {41, 53}, {72, 72}, {48, 48}, {73, 61}, {96, 72}, {97, 61}})
    EXPECT_EQ(FoldNote(note, 60), folded) << note;
}

TEST_F(SoundFontTest, ACharacterSingsWithItsVoice) {
  TextAsset regions;
  regions.text = R"([{"key": 72, "offset": 1000, "end": 3000, "loop_start": 2000, "loop_end": 2500}])";
  auto* singer = SceneObject::Make("Singer")->Add<Character>();
  auto* chart = SceneObject::Make("Chart")->Add<LevelData>();
  chart->averageBfMidi = 50;
  singer->InitSoundFont(chart, true);
  EXPECT_FALSE(singer->IsVoiceEnabled());

  singer->SoundFontClip = AudioClip::FromSamples(std::vector<float>(4000), 1, 1000);
  singer->SoundFontTextAsset = &regions;
  // At 1000 samples a second the offsets above read as milliseconds: the region runs from 1 s to 3
  // s and its loop from 2 s to 2.5 s.
  singer->soundFontSampleRate = 1000;
  singer->InitSoundFont(chart, true);
  // The only key, 72, is 22 above the chart's average of 50. The shift is one full octave, neither
  // the exact 22 nor the nearer 24.
  EXPECT_EQ(singer->soundFontData->offsetKey, 12);

  auto* player = PianoSoundController::Instance();
  player->sampleRate = 48000;  // of somebody else
  BoxBaseData note;
  note.midi = 55;   // 67 in its range
  note.length = 4;  // longer than the recording: the loop goes round
  singer->Sing(note);
  Step();
  auto* source = player->GetInChildren<AudioSource>();
  // 55 + 12 = 67, five half tones below the recorded 72. The start at 1 s also shows that the
  // singer's own rate was used, as 1000 samples at 48000 would be only 0.02 s.
  EXPECT_FLOAT_EQ(source->pitch, std::exp2(-5 / 12.f));
  EXPECT_NEAR(source->Time(), 1, 0.05f);
  float highest = 0;
  // After 3.5 s the note of 4 s still sounds, though the region would be over in about 2.7 s at
  // this pitch. The clip holds 4 s, but what lies behind the region's end at 3 s must not be
  // heard.
  for (int i = 0; i < 35; ++i) {
    Step(1, 0.1f);
    highest = std::max(highest, source->Time());
  }
  EXPECT_TRUE(source->IsPlaying());
  EXPECT_LT(highest, 3.01f);
  Step(10, 0.1f);
  EXPECT_FALSE(source->IsPlaying());

  singer->Sing(note);
  EXPECT_EQ(player->GetInChildren<AudioSource>(), source) << "used again";
  player->StopSound();
  Step();
  EXPECT_FALSE(source->IsPlaying());
}

// Of which a frame has several.
TEST_F(SoundFontTest, AVoiceThatLoopsASingleWaveEndsInTime) {
  TextAsset regions;
  regions.text = R"([{"key": 60, "offset": 0, "end": 500, "loop_start": 400, "loop_end": 404}])";
  auto* singer = SceneObject::Make("Singer")->Add<Character>();
  singer->SoundFontClip = AudioClip::FromSamples(std::vector<float>(1000), 1, 1000);
  singer->SoundFontTextAsset = &regions;
  singer->soundFontSampleRate = 1000;
  singer->InitSoundFont(SceneObject::Make("Chart")->Add<LevelData>(), true);
  BoxBaseData note;
  // Takes the shift off beforehand, so that the note lands on the recorded key 60 and the clip
  // runs at its natural speed.
  note.midi = 60 - singer->soundFontData->offsetKey;
  note.length = 2;
  singer->Sing(note);
  auto* source = PianoSoundController::Instance()->GetInChildren<AudioSource>();
  Step(115);
  EXPECT_TRUE(source->IsPlaying());
  // The loop is only 4 ms long. However far a frame overshoots it, the position has to come back
  // before the region's end at 0.5 s.
  EXPECT_LT(source->Time(), 0.5f);
  Step(20);
  EXPECT_FALSE(source->IsPlaying());
}

TEST_F(SoundFontTest, LanesHaveInstrumentsAndTheRestIsAPiano) {
  auto* player = PianoSoundController::Instance();
  const auto expectSound = [&](int midi, int lane, const Ref<AudioClip>& clip, float halfTones) {
    BoxBaseData note;
    note.midi = midi;
    // Only the first source below the player is looked at, so the sound of the case before must
    // not keep it busy.
    player->StopSound();
    player->PlaySound(note, nullptr, lane);
    const auto* source = player->GetInChildren<AudioSource>();
    EXPECT_EQ(source->clip, clip) << midi;
    EXPECT_FLOAT_EQ(source->pitch, std::exp2(halfTones / 12)) << midi;
  };
  expectSound(60, 0, Resources::Load<AudioClip>("Audio/Instruments/Piano/60"), 0);
  expectSound(109, 0, player->Instrument1, 4);  // no key of it
  const Ref<AudioClip> drum = AudioClip::FromSamples({0, 0}, 1, 1000);
  player->customInstruments = {player->Instrument1, drum};
  player->SetInstOffsets({48, 50, 52, 54});
  // Lane 1 plays the second instrument, and 60 is 10 above its offset of 50. Lane 5 wraps round to
  // the same instrument and offset.
  expectSound(60, 1, drum, 10);
  expectSound(60, 5, drum, 10);
  player->SetInstOffsets({48});
  // The list of one has nothing for lane 1. The result of -2 means that 60 is measured against 62,
  // not against 48 or the earlier 50.
  expectSound(60, 1, drum, -2);
}
