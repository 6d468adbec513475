// The harbour's mix, played with a finger.

#include "engine/animation/Animator.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/physics/BoxCollider.h"
#include "engine/platform/Window.h"
#include "engine/services/Desktop.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"
#include "game/ads/AdsManager.h"
#include "game/basis/GameConfig.h"
#include "game/loopmixer/mix/ListRecordedController.h"
#include "game/loopmixer/mix/LoopCharacter.h"
#include "game/loopmixer/mix/LoopCharacterIcon.h"
#include "game/loopmixer/mix/LoopCharacterIconDragAndDrop.h"
#include "game/loopmixer/mix/LoopCharacterSlot.h"
#include "game/loopmixer/mix/LoopGameActionTrackingController.h"
#include "game/loopmixer/mix/LoopGameTopBarMenuUI.h"
#include "game/loopmixer/mix/LoopMusicController.h"
#include "game/loopmixer/mix/MusicLoopGameController.h"
#include "game/save/SaveStore.h"
#include "game/save/SettingController.h"
#include "game/stage/triggers/CharacterLoopTrigger.h"
#include "tests/game/menus/MenuTest.h"

namespace {

// Opens the harbour's mix for each test. The helpers fetch the controllers through their static
// instance at every call, since turning the screen or loading a scene replaces them and a kept
// reference would point to the old one.
class LoopMixTest : public MenuTest {
 protected:
  void SetUp() override {
    MenuTest::SetUp();
    GoHome();
    Level().SetGameMode(GameMode::FreePlay);
    Open();
  }
  // The song is set before the scene is loaded, because the name of the scene depends on it.
  // Returns only when the mix plays, so that a test can tap at once. The result is void because
  // ASSERT needs it.
  void Open(const std::string& id = "harbourmix") {
    Level().StartGame(GameMode::FreePlay, id);
    Scenes::Load(LevelController::GetSceneGameName());
    ASSERT_TRUE(Until([] { return MusicLoopGameController::instance && Mix().IsPlaying(); }));
  }
  // Brings the mix into the given scene. Turning loads another scene, so it waits until that one
  // plays; if the scene is already right, nothing is turned.
  void Turn(const std::string& scene) {
    if (Scenes::ActiveName() != scene) Mix().OnClickButtonRotateScreen();
    ASSERT_TRUE(IsIn(scene));
    ASSERT_TRUE(Until([] { return MusicLoopGameController::instance && Mix().IsPlaying(); }));
  }
  static MusicLoopGameController& Mix() { return *MusicLoopGameController::instance; }
  static LoopMusicController& Clock() { return *Mix().loopMusicController; }
  // Unlike the mix, the recorder lives on from one scene to the next, so a recording can go on
  // while the screen is turned.
  static LoopGameActionTrackingController& Recorder() {
    return *LoopGameActionTrackingController::Instance();
  }
  static LoopCharacterSlot& Place(int index) { return *Mix().loopCharacterSlots[index]; }

  // Who stands where, "-" for nobody; what is muted is in brackets.
  static std::string Stage() {
    std::string text;
    for (const auto& slot : Mix().loopCharacterSlots) {
      const std::string name = slot->IsDefaultCharacter() ? "-" : slot->character->Object()->name;
      text += (text.empty() ? "" : " ") + (slot->isMute ? "(" + name + ")" : name);
    }
    return text;
  }
};

// Where a channel of a recording is first heard after a frame; -1: nowhere.
long FirstSound(const std::vector<float>& samples, int channel, size_t after = 0) {
  // The samples are stereo and interleaved: frame i has its left value at 2 * i and its right one
  // at 2 * i + 1. The result counts frames, 44100 to the second.
  for (size_t i = after; i < samples.size() / 2; ++i)
    if (std::abs(samples[2 * i + channel]) > 0.01f) return long(i);
  return -1;
}

// When somebody is heard after a pause, in tenths of a second after the first.
std::vector<long> Entries(const std::vector<float>& samples) {
  // A tenth of a second. Shorter silences, such as where a wave crosses zero, belong to the same
  // sound.
  constexpr long kPause = 4410;
  std::vector<long> entries;
  const long first = FirstSound(samples, 0);
  // With last two pauses before the start, the first sound counts even in frame 0, as 0 + 8820 is
  // more than 4410. A silent recording has first at -1, and i >= 0 keeps the loop from running.
  for (long i = first, last = -2 * kPause; i >= 0 && i < long(samples.size() / 2); ++i) {
    if (std::abs(samples[2 * i]) < 0.01f) continue;
    // Counted from the first sound, so two recordings compare even if one begins later. An entry
    // 52920 frames after the first becomes 12.
    if (i - last > kPause) entries.push_back(std::lround(double(i - first) / 4410));
    last = i;
  }
  return entries;
}

}  // namespace

TEST_F(LoopMixTest, WhoIsCalledAtOnceStays) {
  Scenes::Load(LevelController::GetSceneGameName());
  // Catches the moment when the tray is there but the mix does not play yet. A tap in that gap
  // must be kept and carried out later.
  ASSERT_TRUE(Until([] { return UiFinder::Control("pincers") && !Mix().IsPlaying(); }));
  Tap("pincers");
  ASSERT_TRUE(Until([] { return Mix().IsPlaying(); }));
  EXPECT_EQ(Stage(), "pincers - - - - - - -");
}

TEST_F(LoopMixTest, AllSingersStartOnOneSample) {
  // Clips of a tenth of a second, one heard only on the left and the other only on the right, so
  // that the recording tells the two singers apart.
  std::vector<float> left(2 * 4410), right(2 * 4410);
  for (int i = 0; i < 4410; ++i) left[2 * i] = right[2 * i + 1] = 0.4f;
  Mix().loopCharacterIcons[0]->character->musicLoop.musicLoops = {AudioClip::FromSamples(left, 2, 44100)};
  Mix().loopCharacterIcons[1]->character->musicLoop.musicLoops = {AudioClip::FromSamples(right, 2, 44100)};

  // Records as long as it lives, so it is made before the first tap.
  const Audio::Recording heard;
  Tap("pincers");
  Step(60);
  const long first = FirstSound(heard.samples, 0);
  EXPECT_GE(first, 0);
  Tap("quills");
  // About 4.3 s after the first singer, still within the loop of 4.8 s; the 60 frames that follow
  // lead past its end.
  Step(200);
  EXPECT_EQ(FirstSound(heard.samples, 1), -1);  // waits for the next loop
  Step(60);
  const long together = FirstSound(heard.samples, 1);
  ASSERT_GE(together, 0);
  // The first singer's second loop is searched for from one second after the first, when that
  // short clip has long ended. Both must begin on the very same sample, not merely in the same
  // frame.
  EXPECT_EQ(FirstSound(heard.samples, 0, size_t(first) + 44100), together);
  EXPECT_NEAR((together - first) / 44100., 4.8, 0.02);
}

TEST_F(LoopMixTest, SingersComeGoAndAreHushed) {
  Tap("pincers");
  Tap("fennel");
  Tap("lady");
  EXPECT_EQ(Stage(), "pincers fennel lady - - - - -");
  // The buttons for solo and remove act on the selected place, so one has to be selected first.
  Mix().OnSelectSlot(&Place(1));
  Mix().OnButtonSoloClick();
  EXPECT_EQ(Stage(), "(pincers) fennel (lady) (-) (-) (-) (-) (-)");
  EXPECT_EQ(Place(0).audioSource->volume, 0);
  // Changed while the others are muted. When they are heard again they must take the new volume,
  // not the one they had before.
  SettingController::CurrentVolume = 0.3f;
  Mix().OnButtonRemoveClick();  // with the soloist gone, all are heard again
  EXPECT_EQ(Place(0).audioSource->volume, 0.3f);
  EXPECT_EQ(Stage(), "pincers - lady - - - - -");
  EXPECT_FALSE(Mix().loopCharacterIcons[10]->IsSelected());

  // Onto a taken place: who stood there goes back to the tray.
  Mix().loopCharacterIcons[3]->tempSlot = &Place(0);
  // With tempSlot set, the singer goes to that place and not to the first free one, which would be
  // the second.
  Mix().loopCharacterIcons[3]->InvokeAllOnClickEvent();
  EXPECT_EQ(Stage(), "arms - lady - - - - -");
  EXPECT_FALSE(Mix().loopCharacterIcons[0]->IsSelected());
  Tap("Restart");
  EXPECT_EQ(Stage(), "- - - - - - - -");
}

TEST_F(LoopMixTest, ADraggedSingerLandsWhereItIsDropped) {
  const struct {
    const char* scene;
    int width, height;
    bool isTrayWhole;  // else it scrolls
  } cases[] = {{"GameContainer", 540, 960, true},
               {"GameContainerLandscape", 960, 540, true},
               {"GameContainerLandscape", 960, 1080, false}};
  for (const auto& [scene, width, height, isTrayWhole] : cases)
    for (const int framesOnIcon : {2, 20}) {
      SCOPED_TRACE(testing::Message() << scene << " " << width << "x" << height << " " << framesOnIcon);
      Turn(scene);
      Screen::Simulate(width, height);
      // The case before has left its singer on the stage, and turning the screen keeps it there.
      Mix().OnRestartAll();
      Step(5);
      const Vec2 icon = UiFinder::CenterOf(*UiFinder::Control("drains"));
      // Places stand in the world and icons on the canvas, so the target goes through the camera.
      // Both are worked out after the five steps, when the new screen size has taken effect.
      const Vec2 place = Mix().mainCamera->WorldToScreen(Place(6).boxCollider2D->WorldBounds().Center());
      Input::FeedTouch(0, TouchPhase::Began, icon);
      Step(framesOnIcon);
      Input::FeedTouch(0, TouchPhase::Moved, place);
      Step(20);
      if (isTrayWhole) {
        EXPECT_EQ(UiFinder::CenterOf(*UiFinder::Control("drains")), icon) << "the tray moves";
      }
      Input::FeedTouch(0, TouchPhase::Ended, place);
      Step(3);
      EXPECT_EQ(Stage(), "- - - - - - drains -");
    }
}

TEST_F(LoopMixTest, AHandAlongALongTrayTakesNobodyOutOfIt) {
  Turn("GameContainerLandscape");
  Screen::Simulate(960, 1080);
  Step(5);
  // A mostly sideways move scrolls the tray, and a mostly upward one takes the singer out. At the
  // end of the tray nothing can scroll, but a sideways move must still not turn into a drag.
  const struct {
    Vec2 way;
    bool isDragging;
  } cases[] = {{{-200, 20}, false}, {{200, 20}, false}, {{8, 30}, true}};  // the second is at the tray's end
  for (const auto& [way, isDragging] : cases) {
    const Vec2 icon = UiFinder::CenterOf(*UiFinder::Control("arms"));
    Input::FeedTouch(0, TouchPhase::Began, icon);
    Step(2);
    Input::FeedTouch(0, TouchPhase::Moved, icon + way);
    Step(20);
    EXPECT_EQ(Mix().currentLoopCharacterIconDragAndDrop->IsDragging(), isDragging) << way.x;
    Input::FeedTouch(0, TouchPhase::Ended, icon + way);
    // The tray may still be gliding, so it is given a second before it is put back to its start
    // for the next case.
    Step(60);
    Mix().listIconScrollRect->SetScrolled({});
  }
}

TEST_F(LoopMixTest, TheLampsGoOutForAll) {
  for (const char* name : {"pincers", "quills", "drains", "arms", "codfather", "roofs", "lamps"}) Tap(name);
  const std::string full = Stage();
  Tap("LampsOut");
  EXPECT_EQ(Stage(), full);
  EXPECT_TRUE(Mix().isHorror);
  // The dark version has its own loops, longer and slower: 6.8 s at 70 beats a minute against 4.8
  // s at 99. The clock has to follow, or the singers would be cut off.
  EXPECT_FLOAT_EQ(Clock().TIME_LOOP, 6.8f);
  EXPECT_EQ(Clock().bpm, 70);
  // Seven of the eight places are taken; the last has nobody who could change.
  for (int i = 0; i < 7; ++i) EXPECT_TRUE(Place(i).character->isGlitch);
  Tap("LampsOn");
  EXPECT_EQ(Stage(), full);
  EXPECT_EQ(Clock().bpm, 99);
  EXPECT_FALSE(Place(0).character->isGlitch);
}

TEST_F(LoopMixTest, WhoBelongsTogetherBringsASurprise) {
  for (const char* mix : {"harbourmix", "rooftopmix"}) {
    Scenes::Load("ModeSelect5");
    Step(5);
    Open(mix);
    const auto surprises = Scenes::FindAll<CharacterLoopTrigger>();
    EXPECT_GE(surprises.size(), 2u) << mix;
    for (CharacterLoopTrigger* surprise : surprises) {
      const std::string name = surprise->Object()->name;
      const SceneObject* found =
          Mix().portraitCanvas->Object()->Find("SafeArea/Surprises/" + name + "/Star/Found");
      ASSERT_TRUE(found) << name;
      // Cleared for each surprise, so that singers left from the one before do not help to
      // complete it.
      Mix().OnRestartAll();
      // Before each tap the surprise must still be hidden, so it takes the whole group and not
      // just some of them.
      for (const std::string& singer : surprise->tags) {
        EXPECT_FALSE(found->IsActive()) << name;
        Tap(singer);
      }
      EXPECT_TRUE(found->IsActive()) << name;
      Step(6);
      EXPECT_TRUE(surprise->Get<Animator>()->Object()->Child(0)->IsActive()) << name << " can be seen";
    }
  }
}

TEST_F(LoopMixTest, AMixIsRecordedKeptSentAndPlayed) {
  Tap("pincers");
  // Muted before the recording starts, so the recording has to keep the state it began with and
  // not only what happens later.
  Place(0).ToggleMute();
  Recorder().StartTracking();
  Step(30);
  Tap("lady");
  Tap("LampsOut");
  EXPECT_FALSE(Recorder().CanStopTracking());
  // The recording was too short to be stopped; without a least time it may end now.
  GameConfig::MIN_TIME_RECORD = 0;
  EXPECT_TRUE(Recorder().CanStopTracking());
  Recorder().StopTracking();
  const std::string recorded = Stage();
  // Two actions for the state at the start, the singer and the mute, then lady, the lamps and the
  // end.
  ASSERT_EQ(Recorder().actions.size(), 5u);
  EXPECT_TRUE(Recorder().SaveRecordedAction("harbourmix"));
  // Goes to the clipboard, which is read again at the end of this test.
  Recorder().ShareRecordedAction("harbourmix");

  // From the list of songs …
  Scenes::Load("ModeSelect5");
  Step(5);
  Tap("FreePlay");
  ModeSelectController::ins->OpenSubScreen("search_Harbour Sings");
  Step(10);
  Tap("Recorded");
  Step(30);
  EXPECT_TRUE(IsShown("01/06/2024"));
  Tap("Row/Play");
  // First waits for the replay to begin. Waiting only for its end would succeed at once, before
  // anything was played.
  ASSERT_TRUE(Until([] { return MusicLoopGameController::instance && Recorder().isReplaying; }));
  ASSERT_TRUE(Until([] { return !Recorder().isReplaying; }));
  EXPECT_EQ(Stage(), recorded);
  EXPECT_TRUE(Mix().isHorror);
  Tap("quills");  // rests until the preview is left
  EXPECT_EQ(Stage(), recorded);

  // … and from the clipboard.
  LoopGameActionTrackingDataWrapper mix;
  EXPECT_TRUE(MixRecord::DecompressActionTrackingData(Desktop::Clipboard(), mix));
  EXPECT_EQ(mix.actionTrackingDatas.size(), 5u);
}

TEST_F(LoopMixTest, ARecordingSoundsLikeThePlay) {
  // Each singer gets three seconds of silence with a tenth of a second of sound at its own second,
  // so that every entry shows who was heard and when.
  for (const int second : {0, 1, 2}) {  // of the loop, in which that singer is heard
    std::vector<float> clip(3 * 44100);
    std::fill_n(clip.begin() + second * 44100, 4410, 0.4f);
    Mix().loopCharacterIcons[second]->character->musicLoop.musicLoops = {
        AudioClip::FromSamples(clip, 1, 44100)};
  }
  // Clicks the icon itself and steps one frame, so that the number of frames is exact, which the
  // comparison below needs.
  const auto tap = [this](int icon) { Mix().loopCharacterIcons[icon]->OnClick(), Step(); };
  tap(0);
  tap(1);
  Step(200);  // into their loop

  std::vector<long> live, again;
  {
    // Stands in a block of its own, so that it ends with it and does not go on through the replay.
    const Audio::Recording heard;
    Recorder().StartTracking();
    Step(180);
    tap(2);
    Step(320);
    Recorder().StopTracking();
    live = Entries(heard.samples);
  }
  {
    const Audio::Recording heard;
    Recorder().StartReplaying();
    // As many frames as were recorded: 180, one for the tap and 320.
    Step(501);
    again = Entries(heard.samples);
  }
  // The recording runs from about 3.4 s to 11.7 s, with loops beginning at 4.8 s and 9.6 s. The
  // first two singers are heard in both. The third joins at 6.4 s, waits for the second loop and
  // is heard at 11.6 s. In tenths after the first entry that is about 0, 10, 48, 58 and 68.
  EXPECT_EQ(live.size(), 5u);
  EXPECT_EQ(again, live);
}

TEST_F(LoopMixTest, APreviewThatEndsInASoloCanBeSeenAgain) {
  Tap("pincers");
  Tap("lady");
  Recorder().StartTracking();
  Step(30);
  Mix().SetCharacterSoloState(&Place(0), true);
  const std::string solo = Stage();
  Step(60);
  Recorder().StopTracking();
  // The first replay leaves the solo on. The second must begin from the recorded start, or the
  // solo would meet a stage that is already hushed.
  for (const int time : {1, 2}) {
    Recorder().StartReplaying();
    // The solo came after 30 of 90 frames, so after 60 it is on and the replay is still running.
    Step(60);
    EXPECT_EQ(Stage(), solo) << time;
    Recorder().StopReplaying();
  }
}

TEST_F(LoopMixTest, OnlyMixesCanBePasted) {
  // The first two songs exist but are not mixes, and the third does not exist at all, so each case
  // expects its own message.
  const std::pair<const char*, const char*> cases[] = {
      {"freshice", "not a mix"}, {"quaybattle", "not a mix"}, {"nowhere", "found"}};
  for (const auto& [song, message] : cases) {
    Scenes::Load("LoopGames");
    Step(20);
    Tap("Paste");
    Step(20);
    auto* popup = Scenes::FindFirst<RecordedPreviewPopup>();
    // A mix as a player would paste it: a005 names the song, and a000 lists what happens in it.
    popup->recordDataInputField->SetValue(R"({"a005":")" + std::string(song) +
                                          R"(","a000":[{"a001":0,"a004":0,"a002":2,"a003":0}]})");
    popup->OnPreview();
    Step(20);
    EXPECT_TRUE(IsShown(message)) << song;
    // A refused mix leaves the player on the page where it was pasted.
    EXPECT_EQ(Scenes::ActiveName(), "LoopGames") << song;
  }
}

TEST_F(LoopMixTest, WhatCanNeverComeDoesNotHoldUpAMix) {
  LoopGameActionTrackingDataWrapper mix;
  // The first action has an a004 of 1e99, which no replay could wait for. It must not hold up the
  // second, which brings pincers to the third place, nor the end.
  ASSERT_TRUE(MixRecord::DecompressActionTrackingData(
      R"({"a005":"harbourmix","a000":[{"a001":4,"a004":1e99},{"a001":0,"a004":0,"a002":2,"a003":0}]})", mix));
  // Handed over before Open, as the scene takes the preview from here while it starts.
  Level().previewRecordedData = std::make_shared<LoopGameActionTrackingDataWrapper>(mix);
  Open();
  ASSERT_TRUE(Until([] { return MusicLoopGameController::instance && Recorder().isPreviewingRecorded; }));
  EXPECT_TRUE(Until([] { return !Recorder().isReplaying; }));
  EXPECT_EQ(Stage(), "- - pincers - - - - -");
}

TEST_F(LoopMixTest, TheStageCanBeTouchedAgainAfterAPreview) {
  // Without a least time, Stop works right after Record.
  GameConfig::MIN_TIME_RECORD = 0;
  // Ten frames after each tap let a menu open or close before the next button is looked for.
  const auto tap = [this](std::initializer_list<const char*> buttons) {
    for (const char* button : buttons) {
      Tap(button);
      Step(10);
    }
  };
  tap({"pincers", "Menu", "Record", "Close", "pincers"});
  Place(0).OnClick();
  tap({"lady", "Menu", "Stop", "Preview", "Close"});
  EXPECT_TRUE(Until([] { return !Recorder().isReplaying; }));
  tap({"StopPreview", "pincers"});
  // These are lady, who came during the recording, and pincers, who has just been called back. If
  // the icon still took pincers for present, the tap would send somebody away.
  EXPECT_EQ(Mix().GetNumCharacterOnSlot(), 2) << "who left in the recording sends nobody off";
  Tap("Restart");
  EXPECT_EQ(Stage(), "- - - - - - - -");
}

TEST_F(LoopMixTest, TheTrayLeavesTheStageInSight) {
  // With seven places taken, nearly the whole width of the stage is measured.
  for (const char* singer : {"pincers", "lady", "quills", "arms", "drains", "roofs", "lamps"}) Tap(singer);
  for (const char* scene : {"GameContainer", "GameContainerLandscape"}) {
    Turn(scene);
    // From a narrow upright screen to very wide ones; the camera has to fit the stage into what
    // the tray leaves free in each.
    for (const auto& [width, height] :
         {std::pair(540, 960), {900, 1000}, {1366, 700}, {1920, 1080}, {2560, 1080}, {2560, 1000}}) {
      SCOPED_TRACE(testing::Message() << scene << " " << width << "x" << height);
      Screen::Simulate(width, height);
      Step(5);
      const float tray = Mix().listIconScrollRect->Object()->Rect()->ScreenRect().Top();
      for (const auto& slot : Mix().loopCharacterSlots) {
        if (!slot->gSelected) continue;
        const Rect ring = slot->gSelected->Get<SpriteRenderer>()->WorldBounds();
        // Screen heights count upwards: the lower edge of the ring must not be below the top of
        // the tray, nor the top of a singer above the screen.
        EXPECT_GE(Mix().mainCamera->WorldToScreen(Vec3(ring.x, ring.y)).y, tray);
        for (const auto* part : slot->character->Object()->GetAllInChildren<SpriteRenderer>())
          EXPECT_LE(Mix().mainCamera->WorldToScreen(Vec3(0, part->WorldBounds().Top())).y, height);
      }
      // The open menu must fit as well. It is closed again, as the next size begins without it.
      Tap("Menu");
      EXPECT_LE(UiFinder::Control("Leave")->Rect()->ScreenRect().Right(), width);
      Tap("Close");
    }
  }
}

TEST_F(LoopMixTest, TheStageIsTheSameOnAWideScreen) {
  Tap("pincers");
  Tap("lady");
  Place(0).ToggleMute();
  Recorder().StartTracking();
  Step(30);
  const std::string stage = Stage();
  // Turning loads another scene, so the singers, the mute and the running recording all have to be
  // carried over.
  Mix().OnClickButtonRotateScreen();
  ASSERT_TRUE(IsIn("GameContainerLandscape"));
  ASSERT_TRUE(Until([] { return MusicLoopGameController::instance && Mix().IsPlaying(); }));
  EXPECT_EQ(Stage(), stage);
  const UiRect& tray = *Mix().topBarMenu->Object()->Parent()->Rect();
  EXPECT_EQ(tray.Bottom(), 10) << "there is no banner below";
  ads->available = {AdKind::Banner};
  // The banner is measured in pixels of the screen, so the tray is compared through ScreenRect
  // below.
  ads->bannerSize = {float(Screen::Width()), 50};
  ads->Load(AdKind::Banner);
  Step(2);
  AdsManager::SetBanner(true);
  Step(3);
  EXPECT_GT(tray.ScreenRect().y, 50) << "it stands on the one that has come";
  EXPECT_TRUE(Recorder().isTracking) << "the recording goes on";
  // Only the state at the start: two singers and one mute. Putting them back on the new stage must
  // not be recorded again.
  EXPECT_EQ(Recorder().actions.size(), 3u);
  // The 30 frames before the turn are half a second, which the clock of the recording keeps.
  EXPECT_GE(Recorder().currentTime, 0.5f);
  EXPECT_TRUE(Mix().topBarMenu->buttonStopRecord->IsActiveSelf());
  Recorder().StopTracking();
  Mix().OnClickButtonRotateScreen();
  ASSERT_TRUE(IsIn("GameContainer"));
  ASSERT_TRUE(Until([] { return MusicLoopGameController::instance && Mix().IsPlaying(); }));
  EXPECT_TRUE(Mix().topBarMenu->buttonSaveRecord->IsActiveSelf()) << "what was recorded can still be kept";
  // Stopping has added the fourth action.
  EXPECT_EQ(Recorder().actions.size(), 4u);
  Mix().topBarMenu->OnClickSaveRecord();
  Turn("GameContainerLandscape");
  EXPECT_FALSE(Mix().topBarMenu->buttonSaveRecord->IsActiveSelf()) << "once is enough";

  // Who leaves before all places are taken finds them free next time.
  Mix().OnClickButtonRotateScreen();
  ASSERT_TRUE(IsIn("GameContainer"));
  // Five frames and no wait for IsPlaying: the scene is left while the singers from the other one
  // are still on their way. They must not turn up in the mix that is opened next.
  Step(5);
  Scenes::Load("ModeSelect5");
  Step(5);
  Open();
  EXPECT_EQ(Stage(), "- - - - - - - -");
}
