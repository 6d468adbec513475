// Somebody taps by ear, always equally late, and saves what a screen says of that. Then the notes of a song are
// on the line whenever they tap.

#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Time.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/play/music/MusicController.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/song/GameController.h"
#include "game/play/song/LevelData.h"
#include "game/save/SettingController.h"
#include "game/settings/SettingAdjustLatencyAudioController.h"
#include "game/settings/SettingMusicDelayController.h"
#include "tests/game/menus/MenuTest.h"

namespace {

constexpr float kFrame = 1 / 30.f;  // of a slow device

class CalibrationTest : public MenuTest {
 protected:
  void WaitUntil(const std::function<bool()>& test) {
    for (int i = 0; i < 2000 && !test(); ++i) Step(1, kFrame);
    ASSERT_TRUE(test());
  }
  template <class T>
  T* Open() {
    GoToHub();
    GameConfig::DELAY_TIME_PLAY_MUSIC = 0.05f;  // notes come so much after their sound
    MenuTest::Tap("Settings");
    auto* screen = Scenes::FindFirst<T>(true);
    screen->Object()->SetActive(true);
    return screen;
  }
  // Somewhere between two frames, and for a while, as fingers do.
  void Press(double time) {
    WaitUntil([time] { return Time::real + kFrame >= time; });
    const Vec2 place = UiFinder::CenterOf(*UiFinder::Control("Touch"));
    const double ago = Time::real + kFrame - time;
    key.empty() ? Input::FeedTouch(0, TouchPhase::Began, place, ago) : Input::FeedKey(key, true, ago);
    Step(4, kFrame);
    key.empty() ? Input::FeedTouch(0, TouchPhase::Ended, place) : Input::FeedKey(key, false);
    Step(2, kFrame);
  }

  // The time at which the next sound comes out of the speaker.
  double NextSound() {
    Audio::Recording heard;
    const double start = Time::real;
    const auto isLoud = [](float sample) { return std::abs(sample) > 0.01f; };
    WaitUntil([&] { return std::ranges::any_of(heard.samples, isLoud); });
    const auto first = std::ranges::find_if(heard.samples, isLoud);
    return start + double(first - heard.samples.begin()) / 2 / 44100;
  }

  void TapToClicks(float late) {
    auto* screen = Open<SettingAdjustLatencyAudioController>();
    Step(30);
    const double first = NextSound();
    Step(30);
    const double second = NextSound();
    Press(second + (second - first) + late);  // in time with them
    while (screen->offsetTimeText->text != screen->offsetTimeTouchText->text && screen->offsetTime < 500)
      screen->InCreaseOffsetTime();
    MenuTest::Tap("Done");
  }

  void TapAlong(float late) {
    auto* screen = Open<SettingMusicDelayController>();
    WaitUntil([&] { return screen->isMusicLoaded; });
    screen->StartChecking();
    Step();
    for (int i = 0; i < 5; ++i)
      Press(Time::real + screen->noteViews[i]->startTime - GameConfig::DELAY_TIME_PLAY_MUSIC + late -
            screen->MusicTime());
    screen->ApplyOffsetTimeToSlider();
    screen->SaveOffsetTime();
  }

  // How far the first notes of a song are from the line when this player taps them, at most, in ms.
  float BesideNotes(float late) {
    Level().StartGame(GameMode::FreePlay, "freshice");
    Scenes::Load("Game");
    Step(2);
    const GameController& game = *GameController::THIS;
    WaitUntil([&] { return game.isPlaying(); });
    int met = 0;
    float most = 0;
    for (const NotePtr& note : game.musicController->levelData->boxes) {
      if (!note->mustHitSection) continue;
      const auto sinceTap = [&] {
        return game.musicController->GetCurrentTimePlay() - note->start_time - late;
      };
      WaitUntil([&] { return sinceTap() >= 0; });
      const float line = game.notes.first.tTapArea->Position().y;
      game.notes.ForEach([&](const BoxBase& shown) {
        if (shown.noteStartTime != note->start_time) return;
        const float beyond = (line - shown.boxPosition().y) / game.clock.boxSpeed;
        most = std::max(most, std::abs(beyond - sinceTap()) * 1000);
        ++met;
      });
      if (met >= 5) return most;
    }
    return 1000;
  }

  std::string key;  // with which they tap; none: with a finger
};

}  // namespace

TEST_F(CalibrationTest, WhoeverTapsByEarStandsOnTheNotes) {
  GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY = 0;
  for (const float late : {0.f, 0.06f, 0.15f}) {
    key = late == 0 ? "" : late < 0.1f ? "f" : "space";
    for (const bool isToSong : {false, true}) {
      SettingController::SetTimeNoteDelay(-100);
      isToSong ? TapAlong(late) : TapToClicks(late);
      EXPECT_LT(BesideNotes(late), 10) << late << (isToSong ? " to a song" : " to clicks");
    }
  }
}
