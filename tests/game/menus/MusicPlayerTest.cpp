/*
 * Operates the hub's music player and checks how it shares the sound with the menu music. The
 * fixture opens the player before each test, and After triggers a song change and waits until
 * something plays. Two sources are compared throughout, the player's own audioSource and the
 * background music of AudioManager2: while the player sounds, the other has to be silent, and it
 * returns when the player stops.
 */
#include "game/menus/player/MusicPlayerScreen.h"

#include "engine/audio/AudioSource.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/save/SaveStore.h"
#include "game/save/SettingController.h"
#include "game/settings/SettingAdjustLatencyAudioController.h"
#include "tests/game/menus/MenuTest.h"

namespace {

class MusicPlayerTest : public MenuTest {
 protected:
  void SetUp() override {
    MenuTest::SetUp();
    GoToHub();
    Tap("Listen");
    Step(30);
  }
  MusicPlayerScreen& Player() { return *MusicPlayerScreen::ins; }
  // The song that plays after the press of a button, or at the end of the one before.
  std::string After(const std::string& button) {
    if (button == "end") {
      AudioSource& source = *Player().audioSource;
      // With 0.3 seconds left, the 30 steps, about half a second, carry the song past its end.
      source.SetTime(source.clip->Length() - 0.3f);
      Step(30);
    } else {
      Tap(button);
    }
    // The result is not checked: if nothing starts within the limit, the name shown is returned
    // all the same and the caller's comparison decides.
    Until([&] { return Player().audioSource->IsPlaying(); });
    return Player().songNameTxt->text;
  }
};

}  // namespace

TEST_F(MusicPlayerTest, SongsFollowOneAnotherAsOnAPhone) {
  const SongList& songs = Level().listSong;
  EXPECT_EQ(Player().songNameTxt->text, "Music");
  EXPECT_EQ(After("Next"), songs[0]->songName);
  EXPECT_FALSE(AudioManager2::Instance()->IsPlayingBGM());
  // The list is a ring: Previous on the first song leads to the last, and Next from there to the
  // first again.
  EXPECT_EQ(After("Buttons/Previous"), songs.back()->songName);
  EXPECT_EQ(After("Next"), songs[0]->songName);
  EXPECT_EQ(After("end"), songs[1]->songName);
  // Two presses lead from the starting mode, which went on to songs[1] at the end of songs[0], to
  // the one that repeats a single song.
  Player().OnClickButtonRepeatMusic();
  Player().OnClickButtonRepeatMusic();
  EXPECT_EQ(After("end"), songs[1]->songName) << "again and again";
  SaveStore::SetPlayRepeatMusicType(MusicPlayerScreen::PLAY_REPEAT_NONE);
  // Done by hand, since After("end") would wait its full ten seconds for a song that isn't to
  // come.
  Player().audioSource->SetTime(Player().audioSource->clip->Length() - 0.3f);
  Step(30);
  EXPECT_FALSE(Player().IsPlaying());
  EXPECT_EQ(Player().songTimeTxt->text, "00:00");
  Tap("Turn/Play");
  EXPECT_TRUE(Player().IsPlaying());

  // The slider counts in seconds. The 30 steps add about half a second, so the text still reads
  // 00:05.
  Player().songPlayProgress->SetValue(5);
  Step(30);
  EXPECT_EQ(Player().songTimeTxt->text, "00:05");
  Tap("Turn/Pause");
  // While paused, the time text has to follow the slider at once, without a step.
  Player().songPlayProgress->SetValue(2);
  EXPECT_EQ(Player().songTimeTxt->text, "00:02");
  SettingController::onVolumeChange.Invoke(0.5f);
  EXPECT_EQ(Player().audioSource->volume, 0.5f);

  Tap("Controls/Stop");
  EXPECT_TRUE(AudioManager2::Instance()->IsPlayingBGM());
  Tap("Listen");
  Step(30);
  EXPECT_TRUE(UiFinder::Control("Turn/Play")) << "it comes again";
  EXPECT_EQ(Player().songNameTxt->text, "Music");
}

TEST_F(MusicPlayerTest, ItCanBePausedBeforeTheSongIsThere) {
  // Both calls come without a step between them, so the pause arrives while the clip is still
  // missing. The clip's later arrival must not start the song.
  Player().OnClickButtonNext(false);
  Player().OnClickButtonPause();
  Until([&] { return bool(Player().audioSource->clip); });
  Step(5);
  EXPECT_FALSE(Player().audioSource->IsPlaying());
  Tap("Turn/Play");
  EXPECT_TRUE(Player().audioSource->IsPlaying());
}

TEST_F(MusicPlayerTest, WhatCantBeFetchedCanBeTriedAgain) {
  // A copy, so that the broken address doesn't get into the catalogue's own song.
  const auto song = std::make_shared<Song>(*Level().listSong[0]);
  song->musicPreviewAssetUrl = "https://example.org/gone.ogg";
  // The second round shows that the failure cleared currentSong and left the player ready for the
  // same song.
  for (int i = 0; i < 2; ++i) {
    Player().Play(song);
    EXPECT_EQ(Player().currentSong, song);
    Step(5);
    EXPECT_FALSE(Player().currentSong);
    EXPECT_TRUE(Player().btnPlay->IsActive());
  }
}

TEST_F(MusicPlayerTest, NothingSoundsOverIt) {
  AudioManager2& menu = *AudioManager2::Instance();
  Player().OnClickButtonHide();
  Step(30);
  Tap("FreePlay");
  Step(60);
  ASSERT_TRUE(menu.IsPlayingBGM()) << "a taste of the first song";
  After("Footer/Listen");
  After("Next");
  // This puts the player out of sight but leaves its song playing while other menus are visited.
  Player().OnClickButtonHide();
  Step(30);
  // Opening a song and going back are both moments at which the menu could start its own music
  // again.
  for (const char* step : {"Fish Scales", "TopBar/Back"}) {
    Tap(step);
    Step(60);
    EXPECT_TRUE(Player().IsPlaying());
    EXPECT_FALSE(menu.IsPlayingBGM()) << step;
  }
  // Hide, unlike OnClickButtonHide, ends the playing, and the menu music has to be back without a
  // step.
  Player().Hide();
  EXPECT_TRUE(menu.IsPlayingBGM());
}

TEST_F(MusicPlayerTest, ItPlaysOnAloneWhenAWeekStaysLocked) {
  After("Next");
  Player().OnClickButtonHide();
  for (const char* control : {"Story", "NextWeek", "Unlock"}) {
    Step(60);
    Tap(control);
  }
  ASSERT_TRUE(Until([] { return !ModeSelectController::ins->isEnteringGame; }));  // there are no ads
  EXPECT_TRUE(Player().IsPlaying());
  EXPECT_FALSE(AudioManager2::Instance()->IsPlayingBGM());
}

TEST_F(MusicPlayerTest, NothingSoundsOverASongThatTookItsTime) {
  AudioManager2& menu = *AudioManager2::Instance();
  Player().OnClickButtonNext(false);
  // Started while the player's song is still on its way, so its arrival has to silence music that
  // began after the request.
  menu.ResumeMenuMusic();  // whoever looks at other songs meanwhile hears something
  EXPECT_TRUE(Until([&] { return Player().IsPlaying(); }));
  EXPECT_FALSE(menu.IsPlayingBGM());
}

TEST_F(MusicPlayerTest, ItEndsWithTheMenusAndGivesBackTheirMusic) {
  After("Next");
  Scenes::Load("Scratch");
  Step(90);
  EXPECT_TRUE(AudioManager2::Instance()->IsPlayingBGM());
}

TEST_F(MusicPlayerTest, ItRestsWhileThePlayerListensForClicks) {
  After("Next");
  SceneObject& clicks = *Scenes::FindFirst<SettingAdjustLatencyAudioController>(true)->Object();
  Tap("Settings");
  // Switching this object on pauses the song and switching it off resumes it, each within the call
  // itself.
  clicks.SetActive(true);
  EXPECT_FALSE(Player().audioSource->IsPlaying());
  clicks.SetActive(false);
  EXPECT_TRUE(Player().audioSource->IsPlaying());
}
