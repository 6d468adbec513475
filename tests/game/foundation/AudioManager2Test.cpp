/*
 * Checks the shared AudioManager2, which plays music and short sounds from sources on its own
 * object. The first source belongs to the music and more are added for sounds, so the tests read
 * results off Sources() by index. A soft change of music takes many frames, and the tests advance
 * them to look before, during and after it. Some reach the manager through scene events, objects
 * or a button instead of calling it.
 */
#include "game/foundation/audio/AudioManager2.h"

#include "engine/assets/Resources.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneFile.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Canvas.h"
#include "game/foundation/scene/SceneController.h"
#include "game/foundation/widgets/ButtonKey.h"
#include "game/save/SettingController.h"
#include "tests/game/GameTest.h"

namespace {

class AudioManager2Test : public GameTest {
 protected:
  AudioManager2& Manager() { return *AudioManager2::Instance(); }
  // The music's first, then those of short sounds as they were needed.
  std::vector<AudioSource*> Sources() { return Manager().Object()->GetAll<AudioSource>(); }

  // Both are silent and last a minute, longer than a test runs, so they differ by identity alone
  // and do not end by themselves.
  Ref<AudioClip> song = AudioClip::Silence(60), tune = AudioClip::Silence(60);
};

TEST_F(AudioManager2Test, SoundsAtTheStoredVolumes) {
  Manager().PlayBGMusicTemp(song, false);
  Manager().PlaySFX("se_bt");
  EXPECT_FLOAT_EQ(Sources()[0]->volume, 0.3f);
  EXPECT_TRUE(Sources()[0]->loop);
  EXPECT_FLOAT_EQ(Sources()[1]->volume, 0.5f);

  SettingController::VolumeLevel = 5;
  SettingController::ApplySetting();
  // Level 5 halves both volumes, 0.3 and 0.5, on sources that are already in use.
  EXPECT_FLOAT_EQ(Sources()[0]->volume, 0.15f);
  EXPECT_FLOAT_EQ(Sources()[1]->volume, 0.25f);

  Manager().ChangeBGMusicVolume(0.8f);
  Manager().MusicOn(false);
  Manager().EffectOn(false);
  EXPECT_EQ(Sources()[0]->volume, 0);
  // The fallback of 9 can't be mistaken for a stored 0, so this shows that switching the music off
  // is saved.
  EXPECT_EQ(Preferences::GetFloat("MUSIC_VOLUME_KEY", 9), 0);
  Manager().PlaySFX("gameOverEnd", "", 0.8f);  // important enough to be heard in any case
  EXPECT_FLOAT_EQ(Sources()[2]->volume, 0.4f);
  Manager().MusicOn(true);
  // The music returns at 0.3 halved by the level, not at the 0.8 set before.
  EXPECT_FLOAT_EQ(Sources()[0]->volume, 0.15f);

  Manager().Mute(true);
  Manager().Mute(false);
  EXPECT_TRUE(Manager().IsMute());
}

TEST_F(AudioManager2Test, TheSeventhSoundCutsTheFirst) {
  for (int i = 0; i < 6; ++i) Manager().PlaySFX(tune);
  // One source for the music and six for sounds, which is the limit: the next sound takes over the
  // first of the six and cuts off its tune.
  ASSERT_EQ(Sources().size(), 7u);
  Manager().PlaySFX("se_bt");
  EXPECT_EQ(Sources().size(), 7u);
  Step(60);
  EXPECT_FALSE(Sources()[1]->IsPlaying());  // the short one is over
  EXPECT_TRUE(Sources()[2]->IsPlaying());
  Manager().PlaySFX("no such sound");
  EXPECT_TRUE(log.Has("Not found: Audio/no such sound"));
}

TEST_F(AudioManager2Test, MusicChangesSoftlyInAPausedGameToo) {
  Time::scale = 0;
  Manager().PlayBGMusicTemp(song, false);
  Manager().PlayBGMusic(tune, true);
  // At frame 15 the old music is nearly silent but its clip is still in place; by 25 the new one
  // is rising, and by 45 it has reached 0.3.
  Step(15);
  EXPECT_EQ(Manager().GetBgmClip(), song);
  EXPECT_LT(Sources()[0]->volume, 0.03f);
  Step(10);
  EXPECT_EQ(Manager().GetBgmClip(), tune);
  EXPECT_LT(Sources()[0]->volume, 0.09f);
  Step(20);
  EXPECT_FLOAT_EQ(Sources()[0]->volume, 0.3f);

  // The tune has run for some 20 frames by now, so after a restart 10 more frames would not get
  // past this value.
  const float time = Sources()[0]->Time();
  Manager().PlayBGMusic(tune, true);  // it plays already
  Manager().PlayBGM();
  Step(10);
  EXPECT_GT(Sources()[0]->Time(), time);
  EXPECT_FLOAT_EQ(Sources()[0]->volume, 0.3f);
}

TEST_F(AudioManager2Test, MenuMusicComesBackWithTheMenu) {
  // PlayBGMusic sets the music that menus return to; PlayBGMusicTemp leaves that choice alone.
  Manager().PlayBGMusic(song, false);
  Manager().PlayBGMusicTemp(tune, false);  // of a stage
  const auto enter = [&](const std::string& scene) {
    Scenes::OnLoaded().Invoke(scene);
    Step(70);
  };
  enter(SceneController::SCENE_GAME);
  EXPECT_EQ(Manager().GetBgmClip(), tune);
  for (const std::string& menu : {SceneController::SCENE_MODE_SELECT(), SceneController::SCENE_LEADERBOARD,
                                  SceneController::SCENE_EVENT_REGULAR}) {
    Manager().PlayBGMusicTemp(tune, false);
    enter(menu);
    EXPECT_TRUE(Manager().IsPlayingBGM());
    EXPECT_EQ(Manager().GetBgmClip(), song);
  }
}

// Whoever starts a song at once hears nothing but the song.
TEST_F(AudioManager2Test, WhatIsAboutToPlayStopsWithTheMusic) {
  Manager().PlayBGMusic(tune, false);
  // Two ways to have music about to start. The first also makes song the menu music, on which the
  // second relies, so their order matters.
  const std::function<void()> plans[] = {
      [&] { Manager().PlayBGMusic(song, true); },
      [&] {
        Manager().StopBGM();
        Scenes::OnLoaded().Invoke(SceneController::SCENE_MODE_SELECT());
      },
  };
  for (const auto& plan : plans) {
    for (const bool isPaused : {false, true}) {
      plan();
      Step(5);
      if (isPaused) {
        EXPECT_TRUE(Manager().PauseBGM());
      } else {
        Manager().StopBGM();
      }
      Step(90);
      EXPECT_FALSE(Manager().IsPlayingBGM());
      // A pause keeps the song that was about to play, so it can be resumed; a stop drops the
      // clip, which leaves nothing to play.
      Manager().PlayBGM();
      EXPECT_EQ(Manager().IsPlayingBGM(), isPaused);
      EXPECT_EQ(Manager().GetBgmClip(), isPaused ? song : nullptr);
    }
  }
}

TEST_F(AudioManager2Test, PlaysAPartOfTheMusic) {
  Manager().PlayBGMusic(song, false);
  Manager().StartRoutine(Manager().SetRangeBGMMusic(true, 10, 12));
  // 180 frames are 3 seconds: from 10 to 12, back to 10 and on to 11. Once the loop is off, the
  // part ends a second later and the clip is let go, within the 70 frames below.
  Step(180);
  EXPECT_NEAR(Sources()[0]->Time(), 11, 0.1f);
  Manager().SetBGMLoop(false);
  Step(70);
  EXPECT_FALSE(Manager().GetBgmClip());
}

TEST_F(AudioManager2Test, ObjectsSoundAsTheyComeAndGo) {
  Step();  // the music of the game is there first
  SceneObject* object = Instantiate(MakeTemplate(Resources::Library(), R"({
    "name": "Gate", "PlaySoundOnEnable": { "listAudioClip": ["Audio/menuMusic", "Audio/se_bt"] },
    "PlaySoundOnDisable": { "listAudioClip": ["Audio/se_bt_ok"] } })",
                                                 "test"));
  Step(30);
  EXPECT_EQ(Manager().GetBgmClip()->name, "menuMusic");  // too long for anything else
  EXPECT_EQ(Sources().size(), 2u);
  object->SetActive(false);
  EXPECT_TRUE(Sources()[1]->IsPlaying());
  object->SetActive(true);  // so that it sounds once more while the game ends
}

TEST_F(AudioManager2Test, AButtonSoundsUnderAKeyAsUnderAFinger) {
  SceneObject* menu = SceneObject::Make("Menu");
  menu->Add<Canvas>();
  Instantiate(Resources::Load<SceneObject>("Prefabs/Ui/Button"), menu)->Add<ButtonKey>()->keys = {"escape"};
  Step(2);
  Input::FeedKey("escape", true);
  Step();
  // One source for the music and one for the sound of the button.
  ASSERT_EQ(Sources().size(), 2u);
  EXPECT_TRUE(Sources()[1]->IsPlaying());
}

}  // namespace
