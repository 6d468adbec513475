/*
 * Drives the settings screen and the pages opened from it, partly by tapping named controls and
 * partly by calling the handlers directly, then checks Preferences, the shown text and the events
 * sent. The fixture reaches the screen through the hub, so the menus and singletons behind it are
 * running. The later tests cover the two ways to measure a delay, by tapping to a song or to a
 * click, and what a player who starts from scratch must not inherit. Animated pages need some
 * steps before they can be tapped or measured.
 */
#include "engine/assets/Resources.h"
#include "engine/audio/AudioSource.h"
#include "engine/platform/Window.h"
#include "engine/services/Analytics.h"
#include "engine/services/Device.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/achievements/screens/AchievementNotification.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/online/PlayerPPStore.h"
#include "game/rewards/RewardSystem.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/save/SaveStore.h"
#include "game/settings/AdjustTapAreaPositionController.h"
#include "game/settings/RecommendAdjustLatencyDialog.h"
#include "game/settings/SettingAdjustLatencyAudioController.h"
#include "game/settings/SettingMusicDelayController.h"
#include "game/settings/SettingScreen.h"
#include "tests/game/menus/MenuTest.h"

namespace {

class SettingScreenTest : public MenuTest {
 protected:
  void SetUp() override {
    MenuTest::SetUp();
    GoToHub();
    Tap("Settings");
    settings = Scenes::FindFirst<SettingScreen>();
    ASSERT_TRUE(settings);
  }
  // Switching the object off and on runs what the screen does on closing and opening, without
  // loading a scene, so the settings pointer stays valid.
  void Reopen() {
    settings->Object()->SetActive(false);
    settings->Object()->SetActive(true);
    Step();
  }

  SettingScreen* settings = nullptr;
};

}  // namespace

TEST_F(SettingScreenTest, StepsStayWithinTheirEnds) {
  // One row: the value stored first, the handler called, and the value expected under the same key
  // afterwards.
  struct Case {
    void (SettingScreen::*operation)();
    const char* key;
    float from, to;
  };
  // The ends behave in two ways: volume stops at 0 and 10, while quality, language and tap line
  // wrap around. The tap line goes from 2 to 0 and back, leaving out 3, because no place of the
  // player's own is stored yet.
  const Case cases[] = {
      {&SettingScreen::OnIncreaseVolume, "volume_level", 10, 10},
      {&SettingScreen::OnDecreaseVolume, "volume_level", 0, 0},
      {&SettingScreen::OnDecreaseVolume, "volume_level", 5, 4},
      {&SettingScreen::OnMinusQuality, "setting_quality", 0, 3},
      {&SettingScreen::OnAddQuality, "setting_quality", 3, 0},
      {&SettingScreen::OnPreviousLanguageIndex, "CurrentLanguage", 0, 10},
      {&SettingScreen::OnNextLanguageIndex, "CurrentLanguage", 10, 0},
      {&SettingScreen::OnAddTapAreaPosition, "tap_area_position", 2, 0},
      {&SettingScreen::OnMinusTapAreaPosition, "tap_area_position", 0, 2},
  };
  SettingScreen& screen = *settings;
  for (const Case& c : cases) {
    Preferences::SetInt(c.key, int(c.from));
    (screen.*c.operation)();
    EXPECT_EQ(Preferences::GetInt(c.key), int(c.to)) << c.key << " " << c.from;
  }
  // Fractions stop at their ends. A step of the delay is 10 ms, so 995 would become 1005 and is
  // held at 1000.
  const Case fractions[] = {
      {&SettingScreen::OnAddTilesHopePlayerSensitivity, "player_sensitivity", 1, 1.1f},
      {&SettingScreen::OnAddTilesHopePlayerSensitivity, "player_sensitivity", 10, 10},
      {&SettingScreen::OnMinusTilesHopPlayerSensitivity, "player_sensitivity", 0.5f, 0.5f},
      {&SettingScreen::OnPreviousCommonMapZoom, "common_map_zoom", 0, 0},
      {&SettingScreen::OnAddDelayTime, "timeNoteDelay", 995, 1000},
      {&SettingScreen::OnMinusDelayTime, "timeNoteDelay", -1000, -1000},
  };
  for (const Case& c : fractions) {
    Preferences::SetFloat(c.key, c.from);
    (screen.*c.operation)();
    EXPECT_EQ(Preferences::GetFloat(c.key), c.to) << c.key << " " << c.from;
  }
}

TEST_F(SettingScreenTest, AnotherLanguageIsSpokenEverywhere) {
  // Index 1 is English, and the step back from it leads to German at 0.
  Preferences::SetInt("CurrentLanguage", 1);
  settings->scrollRect->SetVerticalPosition(0);
  Step();
  Tap("Backup");  // so that it has been seen in English
  Tap("Close");
  settings->OnPreviousLanguageIndex();
  Step();
  EXPECT_TRUE(IsShown("Einstellungen"));
  EXPECT_TRUE(IsShown("Version 6.0.0"));
  // This dialog was already filled with English text above, so it has to be translated again and
  // not just on first use.
  Tap("Backup");
  EXPECT_TRUE(IsShown("Sicherungen brauchen einen Server"));
  Tap("Close");
  settings->scrollRect->SetVerticalPosition(1);
  Tap("Back");
  EXPECT_TRUE(IsShown("Freies Spiel"));

  Tap("Settings");
  Tap("Language");
  Step(30);
  EXPECT_TRUE(IsShown("Deutsch"));
  Engine::Stop();
  EXPECT_FALSE(log.Has("already destroyed")) << "the game ends while its languages are listed";
}

TEST_F(SettingScreenTest, ThePlayerPlacesTheTapLine) {
  Tap("OwnTapLine");
  // Places a finger and lifts it at the same height; the steps between let the page see the press
  // before the release.
  const auto drag = [this](float y) {
    Input::FeedTouch(0, TouchPhase::Began, {270, y});
    Step(2);
    Input::FeedTouch(0, TouchPhase::Ended, {270, y});
    Step();
  };
  // The place is cut to whole pixels, 212.7 to 212. The press at 420 is ignored rather than
  // limited, so 212 remains.
  drag(212.7f);
  drag(420);  // too high
  Tap("Apply");
  EXPECT_EQ(SettingController::CustomTapAreaPosition(), 212);
  EXPECT_TRUE(IsShown("212"));
  // Now that a place of the player's own exists, 3 belongs to the cycle: one step on leads from 3
  // to 0, one step back returns to 3.
  settings->OnAddTapAreaPosition();
  EXPECT_EQ(SettingController::TapAreaPositionSetting, 0);
  settings->OnMinusTapAreaPosition();
  EXPECT_EQ(SettingController::TapAreaPositionSetting, 3);
  // The place keeps its share of the height: 212 * 1171 / 960 = 258.6, shown as 259.
  Screen::Simulate(540, 1171);
  GoToHub();
  Tap("Settings");
  EXPECT_TRUE(IsShown("259")) << "a window of another height";
}

TEST_F(SettingScreenTest, TheTapLineStaysWhereItWasPutWhateverTheWindowsShape) {
  // One window is wide and one tall, since a layout that scales by one side could be right in the
  // first and wrong in the other.
  for (const auto& [width, height] : {std::pair{1920, 1080}, {540, 960}}) {
    Screen::Simulate(width, height);
    Step();
    SettingController::SetCustomTapAreaPosition(200);
    settings->OnShowCustomTapAreaPositionScreen();
    Step();
    const auto* page = Scenes::FindFirst<AdjustTapAreaPositionController>();
    EXPECT_NEAR(page->tapArea->Object()->Position().y, 200, 0.1f) << width;
    Screen::Simulate(width, height * 2);  // while it is open
    Step();
    // Doubling the height moves the line from 200 to 400 while the page is open. Back at the first
    // height, Apply has to store 200 again, without drift from the conversions.
    EXPECT_NEAR(page->tapArea->Object()->Position().y, 400, 0.1f) << width;
    Screen::Simulate(width, height);
    Step();
    Tap("Apply");
    EXPECT_EQ(SettingController::CustomTapAreaPosition(), 200) << width;
  }
}

TEST_F(SettingScreenTest, TellsOfOneChangedDelay) {
  Device().model = "Lantern";
  Reopen();
  settings->OnAddDelayTime();
  settings->OnSelectBluetoothDeviceSpeakerSetting();
  settings->OnMinusDelayTime();
  // Bluetooth starts at its default of 400, and one step down gives 390. The device's delay went
  // from 0 to 10 before the switch.
  EXPECT_EQ(settings->txtDelayTime->text, "390ms");
  Reopen();
  const auto told = [](const char* output, float delay) {
    return std::ranges::count(Analytics::Sent(),
                              AnalyticsEvent{std::string("design:AdjustLatency:Lantern:") + output, delay});
  };
  // Two delays were changed, but just the device's is sent, and once.
  EXPECT_EQ(told("device", 10), 1);
  EXPECT_EQ(told("bluetooth", 390), 0);
}

TEST_F(SettingScreenTest, DebugModeTakesFiveTapsWhereItIsAllowed) {
  GameConfig::DEBUG_MODE_ENABLE = 0;
  // These nine taps must not count towards the five. If they did, the four after them would
  // already switch debug mode on.
  for (int i = 0; i < 9; ++i) settings->OnClickEnableDebugMode();
  EXPECT_FALSE(SaveStore::isDebugMode);
  GameConfig::DEBUG_MODE_ENABLE = 1;
  for (int i = 0; i < 4; ++i) settings->OnClickEnableDebugMode();
  EXPECT_FALSE(SaveStore::isDebugMode);
  settings->OnClickEnableDebugMode();
  EXPECT_TRUE(SaveStore::isDebugMode);
  EXPECT_TRUE(IsIn("Home"));
}

// ---- How late the sound is ---------------------------------------------------------------------------

TEST_F(SettingScreenTest, TapsAlongToASongGiveTheDelay) {
  SettingController::SetTimeNoteDelay(40);
  auto* screen = Scenes::FindFirst<SettingMusicDelayController>(true);
  screen->Object()->SetActive(true);
  ASSERT_TRUE(Until([&] { return screen->isMusicLoaded; }));
  Tap("Take");
  EXPECT_EQ(SettingController::GetTimeNoteDelay(), 40) << "there is nothing to take yet";
  screen->StartChecking();
  for (size_t i = 0; i < 8; ++i) {
    // The tap is meant 20 ms after the note, but time moves in steps of 2 ms, so it lands 20 to 22
    // ms late. That is why 21 is expected, give or take 1.5.
    const float due = screen->noteViews[i]->startTime + 0.02f;
    while (screen->MusicTime() < due) Step(1, 0.002f);
    screen->HandleTouchInput();
    EXPECT_TRUE(screen->noteViews[i]->isTouched);
  }
  ASSERT_EQ(screen->touchOffsets.size(), 8u);
  for (const float offset : screen->touchOffsets) EXPECT_NEAR(offset, 21, 1.5f);
  Tap("Take");
  EXPECT_NEAR(SettingController::GetTimeNoteDelay(), 21, 1.5f);

  screen->OnReplay();
  EXPECT_FALSE(screen->noteViews[0]->isTouched);
  // Saving rounds to the nearest whole millisecond: -12.7 becomes -13, where cutting would give
  // -12.
  screen->offsetTimeSlider->SetValue(-12.7f);
  screen->SaveOffsetTime();
  EXPECT_EQ(SettingController::GetTimeNoteDelay(), -13);
  screen->offsetTimeSlider->SetValue(30);
  // Closing stores a moved slider as well, without SaveOffsetTime being called.
  screen->OnClose();
  EXPECT_EQ(SettingController::GetTimeNoteDelay(), 30);
}

TEST_F(SettingScreenTest, WhoeverOnlyLooksAtTheDelayLeavesItAsItIs) {
  std::erase_if(LevelController::ins->listSong,
                [](const SongPtr& song) { return song->id == Song::TutorialId; });
  LevelController::ins->listAllSongs = LevelController::ins->listSong;  // there is nothing to tap along to
  auto* screen = Scenes::FindFirst<SettingMusicDelayController>(true);
  const auto look = [&] {
    screen->Object()->SetActive(true);
    Step(3);
    screen->OnClose();
  };
  // Each value would change if closing always saved: 33.3 would be rounded, and 5000 lies beyond
  // the 1000 at which the delay ends. So an untouched slider must not write.
  for (const float delay : {33.3f, -33.3f, 5000.f}) {
    SettingController::SetTimeNoteDelay(delay);
    look();
    EXPECT_EQ(Preferences::GetFloat("timeNoteDelay"), delay);
  }
  settings->OnSelectBluetoothDeviceSpeakerSetting();
  look();
  // The page shows a default for bluetooth; merely showing it must not store it, or a later change
  // of the default would no longer reach this player.
  EXPECT_FALSE(Preferences::Has("timeNoteDelaybluetooth"));
}

TEST_F(SettingScreenTest, StartingFromScratchIsAskedFirst) {
  SaveStore::SetCoins(777);
  PlayerPPStore::UpdateAllSongBest("freshice", 120);
  // From here on the state lives in running objects, not just in Preferences, so deleting the
  // stored values alone would carry it over to the new player.
  BoostEffectState::isHealthActive = true;
  LevelController::ins->gameDifficultMode = DifficultyMode::hell;
  DataTransaction::Instance()->songIdNewRatingFreePlay = "freshice";
  settings->AskToClearData();
  Step(60);
  const auto place = [](const char* answer) { return UiFinder::CenterOf(*UiFinder::Control(answer)).x; };
  EXPECT_LT(place("Yes"), place("No")) << "as in all questions";
  Tap("No");
  EXPECT_EQ(SaveStore::GetCoins(), 777);
  settings->AskToClearData();
  Step(60);
  // Both messages are queued before the answer. They belong to the old player, so clearing has to
  // drop them too, and the checks after entering the hub give them time to appear.
  Scenes::FindFirst<AchievementNotificationController>(true)->Show({std::make_shared<GeneralAchievement>()});
  RewardSystem::ins()->ShowLater({.feats = {"Of before"}});
  Tap("Yes");
  ASSERT_TRUE(IsIn("Home"));
  EXPECT_EQ(SaveStore::GetCoins(), 100);
  EXPECT_EQ(PlayerPPStore::GetAllSongTotalPP(), 0);
  EXPECT_FALSE(BoostEffectState::isHealthActive);
  EXPECT_EQ(LevelController::ins->gameDifficultMode, DifficultyMode::normal);
  EXPECT_EQ(DataTransaction::Instance()->songIdNewRatingFreePlay, "") << "nobody has won this medal";
  Step(30);
  Tap("Enter");
  Step(30);
  EXPECT_FALSE(Scenes::FindFirst<AchievementNotificationItemController>()) << "nobody has done this";
  EXPECT_FALSE(RewardSystem::ins()->IsShowing());
  Tap("Play");
  EXPECT_TRUE(IsIn("Game")) << "the story is open";
}

TEST_F(SettingScreenTest, WhereTheNoteWasTellsTheDelay) {
  auto* screen = Scenes::FindFirst<SettingAdjustLatencyAudioController>(true);
  screen->Object()->SetActive(true);
  Step();
  // The distance goes to the nearest click and is rounded to tens: 1.978 is 22 ms before the click
  // at 2.0 and 1.983 is 17 ms before it, both giving -20, while 0.104 is 104 ms after one and
  // gives 100.
  const std::pair<float, const char*> taps[] = {{1.978f, "-20ms"}, {1.983f, "-20ms"}, {0.104f, "100ms"}};
  for (const auto& [heard, measured] : taps) {
    screen->audioSource->SetTime(heard);  // a click begins every two seconds
    screen->OnClickButtonTouchNote();
    EXPECT_EQ(screen->offsetTimeTouchText->text, measured) << heard;
  }
  SettingController::CurrentAudioOutputDeviceSelected = "bluetooth";
  // Reset goes back to the default of the chosen output, 400 for bluetooth and not 0. One step
  // down then makes 390, which Done stores.
  screen->OnClickButtonResetOffsetTime();
  EXPECT_EQ(screen->lineTransform->LocalPosition().y, -140);
  EXPECT_EQ(SettingController::GetTimeNoteDelay("bluetooth"), 400);
  screen->DecreaseOffsetTime();
  screen->OnClickButtonDone();
  EXPECT_EQ(SettingController::GetTimeNoteDelay("bluetooth"), 390);
}

TEST_F(SettingScreenTest, TheOwlOffersToSetTheDelay) {
  settings->Object()->SetActive(false);
  auto* dialog =
      Instantiate(Resources::Load<RecommendAdjustLatencyDialog>("maps/TutorialAdjustLatencyAudioCanvas"));
  bool isOver = false;
  // The callback tells the caller that the dialog has finished. It must have run once the last
  // words are confirmed with Continue, after the detour through the click page.
  dialog->Load("", [&] { isOver = true; });
  Step(2);
  Tap("Yes");
  EXPECT_TRUE(IsShown("Tap to a click"));
  Tap("Done");
  Tap("Back");
  // The owl's closing words come some time after Back, hence the long wait before looking for
  // them.
  Step(300);
  EXPECT_TRUE(IsShown("Much better. The settings can do it again whenever you change headphones."));
  Tap("Continue");
  EXPECT_TRUE(isOver);
}
