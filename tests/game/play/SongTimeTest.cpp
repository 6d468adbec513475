// The music, the notes and the beat of a song, through all that can happen to its time.

#include <array>
#include <functional>

#include "engine/audio/AudioClip.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Files.h"
#include "game/basis/Pool.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/play/music/ITickable.h"
#include "game/play/music/MusicController.h"
#include "game/play/music/MusicPlayer.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/song/GameController.h"
#include "game/play/song/LevelData.h"
#include "game/save/SettingController.h"
#include "game/stage/maps/MapData.h"
#include "game/stage/triggers/LogicTrigger.h"
#include "game/stage/triggers/TimeMusicTrigger.h"
#include "tests/game/GameTest.h"

namespace {

constexpr float kFrame = 1 / 60.f;

// Writes down the music's time at each beat it is told of, which lets a test compare beats with
// the times wanted.
class Dancer : public Component, public ITickable {
 public:
  std::vector<float> beats;  // when, in the music
  Ref<MusicController> music;

  void Tick(int) override { beats.push_back(music->GetCurrentTimePlay()); }
};

// A song of 40 s with a note a second. The game itself sleeps: the test takes its steps.
class SongTimeTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    SceneObject* asleep = SceneObject::Make("Asleep");
    // The controller gets no frames of its own, so Play below is the only thing that moves the
    // clock and the notes. The music sits on an object that is awake and does run with each Step.
    asleep->SetActive(false);
    LevelController::ins = asleep->Add<LevelController>();
    game = asleep->Add<GameController>();
    game->mapData = asleep->Add<MapData>();
    game->mapData->musicInst = AudioClip::Silence(40);
    game->isLoadDone = true;

    game->boxsContainer = SceneObject::Make("Notes");
    SceneObject* top = SceneObject::Make("Top");
    top->SetLocalPosition({0, kTop, 0});
    game->defaulBoxPos.assign(4, top);
    game->clock.boxSpeed = 6.25f;
    // 9 units at 6.25 a second make a lead-in of 1.44 s.
    game->clock.distanceMoving = kTop - line;

    SceneObject* clock = SceneObject::Make("Clock");
    music = clock->Add<MusicController>();
    music->musicPlayer = clock->Add<MusicPlayer>();
    game->musicController = music;

    std::string notes;
    // Chart times are in milliseconds: [1000, 0] to [39000, 0], all in lane 0 and without a tag.
    for (int second = 1; second < 40; ++second)
      notes += (notes.empty() ? "[" : ", [") + std::to_string(second * 1000) + ", 0]";
    Files::Write(
        Files::Data() + "/song.json",
        R"({"song": {"bpm": 120, "notes": [{"mustHitSection": true, "sectionNotes": [)" + notes + "]}]}}");
    song = std::make_shared<Song>();
    song->id = "song";
  }

  // Starts the song from its file and waits up to ten frames for the music. It can be called again
  // within a test to load anew. An ASSERT that fails in here leaves only this helper, not the
  // test.
  void Load() {
    ASSERT_TRUE(music->Init(song, game));
    music->LoadMusic();
    for (int i = 0; i < 10 && !music->CanStartGame(); ++i) Step();
    ASSERT_TRUE(music->CanStartGame());
    Step();
  }

  // Frames of play, with the music once the lead-in is over.
  void Play(float seconds) {
    for (float left = seconds; left > 0; left -= kFrame) {
      // The order is that of a frame of the game: the music moves on first, the clock follows its
      // time, the notes follow the clock, and the music is started once the lead-in has run out.
      Step();
      game->clock.Step(kFrame, music->GetCurrentTimePlay());
      game->MoveNoteContainer();
      if (music->IsMusicDue()) music->PlayMusic();
    }
  }

  // Puts a note where it would be now if it had come down from the top, given the clock and speed
  // at this moment. Both must be set before the call.
  BoxBase* Place(float startTime) {
    auto* note = SceneObject::Make("Note", game->boxsContainer.Get())->Add<BoxBase>();
    note->noteStartTime = startTime;
    note->Object()->SetLocalPosition({0, game->GetNoteHeight(startTime, false, false), 0});
    if (!game->notes.boxSquarePool) game->notes.boxSquarePool = Pool::Make();
    // The game finds its notes through the pool. Without this, changes of speed or line would pass
    // the note by.
    game->notes.boxSquarePool->MarkInUse(note->Object());
    return note;
  }

  static constexpr float kTop = 6;
  float line = -3;

  GameController* game;
  MusicController* music;
  SongPtr song;
};

}  // namespace

TEST_F(SongTimeTest, NotesReachTheLineOnTimeWhateverHappens) {
  const auto revive = [this] {
    music->PauseMusic();
    game->RollBackSong(2);
  };
  struct Case {
    const char* what;
    float after;  // s of play
    std::function<void()> happens;
    // Seeks and skips remove the notes on the screen, so in those cases the note is placed after
    // the event rather than before.
    bool clearsNotes = false;
  };
  // The lead-in is 1.44 s, so 0.5 s of play stops inside it, 2 s is about 0.56 s into the music
  // and 8 s about 6.56 s.
  const Case cases[] = {
      {"nothing", 8, [] {}},
      {"a pause", 8,
       [this] {
         music->PauseMusic();
         Step(30);
         music->PlayMusic();
       }},
      {"a pause in the lead-in", 0.5f, [this] { Step(30); }},
      {"a revival", 8, revive},
      {"a revival at once", 2, revive},
      {"twice the speed", 8, [this] { game->ChangeSpeed(12.5f); }},
      {"less speed, by and by", 8, [this] { game->AddScrollSpeed(-3, 0.5f); }},
      {"a speed that can't be", 8, [this] { game->ChangeSpeed(0); }},
      {"another delay", 8,
       [this] {
         SettingController::SetTimeNoteDelay(100);
         game->isGameStarted = true;
         game->LoadNoteTimeDelayConfig();
       }},
      {"the line moves", 8,
       [this] {
         // The test's own idea of the line moves along, as the arrival is measured against it.
         line += 0.5f;
         game->UpdateBoxPosition(0.5f);
       }},
      {"a seek ahead", 8, [this] { game->SeekToTime(20); }, true},
      {"a seek back", 8, [this] { game->SeekToTime(1); }, true},
      {"a skip in the lead-in", 0.5f, [this] { game->SkipTime(5); }, true},
  };
  Load();
  for (const Case& test : cases) {
    SCOPED_TRACE(test.what);
    // Undoes whatever the case before did to the music, delay, speed and line. The clock begins
    // last, when speed and distance are right again, since the lead-in depends on them.
    music->PauseMusic();
    music->SetTimePlayMusic(0);
    game->timeNoteDelay = 0;
    game->ChangeSpeed(6.25f);
    game->clock.distanceMoving = kTop - (line = -3);
    game->clock.Begin(0);
    Play(test.after);

    if (test.clearsNotes) test.happens();
    // Due one second from now, counted after a seek if there was one, so that the note is still on
    // its way when the event strikes.
    const float time = game->clock.MusicTime() + 1;
    const BoxBase* note = Place(time);
    if (!test.clearsNotes) test.happens();
    const auto height = [&] { return note->Object()->Position().y; };
    // Ends after 600 frames, 10 s of play, so a note that got stuck fails the check below instead
    // of hanging the test.
    for (int i = 0; i < 600 && height() > line; ++i) Play(kFrame);
    // The chart time and the game's own offset together, give or take the one frame in which the
    // line is crossed.
    EXPECT_NEAR(music->GetCurrentTimePlay(), time + game->GetSpawnTimeOffset(), kFrame * 1.01f);
    game->notes.boxSquarePool->DestroyAll();
  }
}

// A long note is as long as it is to be held.
TEST_F(SongTimeTest, LongNotesGrowWithTheSpeed) {
  Load();
  BoxBase* note = Place(3);
  note->lengthNote = 1;
  // A note that is already being held has to grow too: 1 s at 6.25 units a second becomes 12.5
  // when the speed doubles.
  note->isTouched = true;
  note->sizeY = 6.25f;
  game->ChangeSpeed(12.5f);
  EXPECT_EQ(note->sizeY, 12.5f);
}

TEST_F(SongTimeTest, TheStageCatchesUpWithAJump) {
  std::string done;
  // Out of order on purpose: the jump has to fire them by time, 3 before 5.
  for (const int time : {5, 3, 15}) {
    SceneObject* object = SceneObject::Make("Trigger");
    auto* action = object->Add<LogicTrigger>();
    action->OnTrigger.Add([&done, time] { done += std::to_string(time) + " "; });
    auto* trigger = object->Add<TimeMusicTrigger>();
    trigger->timeTrigger = float(time);
    trigger->listTrigger = {action};
  }
  Load();
  game->SkipTime(10);
  EXPECT_EQ(done, "3 5 ");
  // Going back fires nothing, but what lies after 4 s may fire again. So the jump to 20 gives 5 a
  // second time and then 15, while 3 stays done.
  game->SeekToTime(4);
  EXPECT_EQ(done, "3 5 ");
  game->SeekToTime(20);
  EXPECT_EQ(done, "3 5 5 15 ");
}

// Notes run as fast as they would have, had the song been played up to there.
TEST_F(SongTimeTest, AJumpCatchesUpWithTheSpeed) {
  game->clock.baseBoxSpeed = 6;
  // Time, speed as a multiple of the base speed, and seconds the change takes. The first would
  // last until 12 s but is replaced by the second at 4 s, so a jump has to replay them in order
  // and not just add them up.
  const std::array<float, 3> changes[] = {{2, 0.5f, 10}, {4, 1.5f, 0.5f}, {9.5f, 2, 1}};
  for (const auto& [time, speed, duration] : changes) {
    SceneObject* object = SceneObject::Make("Trigger");
    auto* action = object->Add<LogicTrigger>();
    action->OnTrigger.Add(
        [this, speed = speed, duration = duration] { game->ChangeScrollSpeed(speed, duration); });
    auto* trigger = object->Add<TimeMusicTrigger>();
    trigger->timeTrigger = time;
    trigger->listTrigger = {action};
  }
  Load();
  game->SkipTime(10);
  // The change from 1.5 to 2 began at 9.5 s and takes 1 s, so at 10 s it has reached 1.75, which
  // is 10.5 units a second.
  EXPECT_NEAR(game->clock.boxSpeed, 1.75f * 6, 0.2f) << "the last change is half done";
  Step(60);
  EXPECT_NEAR(game->clock.boxSpeed, 2 * 6, 0.01f);
}

TEST_F(SongTimeTest, AnotherStartSkipsWhatComesBefore) {
  LevelController::ins->startTimeCustom = 10;
  LevelController::ins->endTimeCustom = 20;
  Load();
  EXPECT_EQ(game->clock.MusicTime(), 10);
  EXPECT_EQ(game->clock.LeadInLeft(), game->clock.timeMoving());
  // The chart has a note at 10 s as well, but it is skipped along with those before it.
  EXPECT_EQ(music->GetNextNote(20)->start_time, 11);

  // This ends near 18.8 s in the music. By 19 s no new notes are given out, though the song itself
  // goes on to 20, which leaves the last notes time to arrive.
  Play(game->clock.timeMoving() + 8.8f);
  EXPECT_FALSE(music->CheckEndSong());
  EXPECT_TRUE(music->CanGenerateNextNote());
  Play(0.2f);
  EXPECT_FALSE(music->CheckEndSong());
  EXPECT_FALSE(music->CanGenerateNextNote());
  Play(1);
  EXPECT_TRUE(music->CheckEndSong());
  const float end = music->GetCurrentTimePlay();
  Step(10);
  // Once over, the music stays where it stopped, however many frames follow.
  EXPECT_EQ(music->GetCurrentTimePlay(), end);
}

TEST_F(SongTimeTest, AStartPastTheEndIsNone) {
  LevelController::ins->startTimeCustom = 500;
  game->clock.Begin(500);  // so far nobody knows how long the music is
  Load();
  // The start lies beyond the 40 s of music, so it is dropped and the song begins at 0 with a full
  // lead-in.
  EXPECT_EQ(game->clock.MusicTime(), 0);
  EXPECT_EQ(game->clock.LeadInLeft(), game->clock.timeMoving());
}

TEST_F(SongTimeTest, TheBeatFollowsMusicAndTempo) {
  Dancer* dancer = SceneObject::Make("Dancer")->Add<Dancer>();
  dancer->music = music;
  music->Add(dancer->Object());
  Load();
  // Set after Load, which brings the level data. Two seconds at 120 make 4 beats or 16 steps; from
  // there it is 60, one beat or 4 steps a second, which the check of currentStep counts on.
  music->levelData->listBPMChanged = {{0, 2, 120, 120, 0, 0, 16, 4}, {2, 99, 120, 60, 16, 4, 999, 999}};
  Play(game->clock.timeMoving() + 0.05f);
  EXPECT_GT(dancer->beats.size(), 2u);  // before the music as well
  dancer->beats.clear();
  Play(4.2f);
  // Two beats a second, then one; each as much after its time as notes are.
  const float late = game->GetSpawnTimeOffset();
  // The beat at the change of tempo comes with the change itself, at 2 s sharp. As the offset is
  // added to every entry below, it is taken off here first.
  const std::vector<float> wanted{0, 0.5f, 1, 1.5f, 2 - late, 3, 4};
  ASSERT_EQ(dancer->beats.size(), wanted.size());
  for (size_t i = 0; i < wanted.size(); ++i) EXPECT_NEAR(dancer->beats[i], wanted[i] + late, 0.12f) << i;
  EXPECT_EQ(music->currentStep, 16 + int((music->GetCurrentTimePlay() - 2) * 4));

  // After a jump back, the next beat comes on time.
  music->SetTimePlayMusic(2.5f);
  dancer->beats.clear();
  Play(1);
  // From 2.5 to 3.5 s only the beat of 3 s falls due. The beats passed over by the jump must not
  // be made up for.
  ASSERT_EQ(dancer->beats.size(), 1u);
  EXPECT_NEAR(dancer->beats[0], 3 + late, kFrame * 1.01f);
}

TEST_F(SongTimeTest, OwnMusicIsForOneSong) {
  const Ref<AudioClip> own = AudioClip::Silence(25);
  LevelController::ins->customAudioClip = own;
  Load();
  EXPECT_EQ(music->GetTotalTimePlay(), 25);
  // Both loads use the same song, so the length going back from 25 to 40 shows that the clip was
  // really let go.
  LevelController::ins->ResetCustomSong();
  Load();
  EXPECT_EQ(music->GetTotalTimePlay(), 40);
}

TEST_F(SongTimeTest, MusicThatCannotBeHadIsToldOnce) {
  game->mapData->musicInst = nullptr;
  ASSERT_TRUE(music->Init(song, game));
  int errors = 0;
  // Added before LoadMusic, so that an error raised at once is counted. The ten frames after it
  // show that it isn't raised again.
  music->musicPlayer->onLoadMusicError.Add([&] { ++errors; });
  music->LoadMusic();
  Step(10);
  EXPECT_EQ(errors, 1);
  EXPECT_FALSE(music->CanStartGame());
  EXPECT_TRUE(log.Has("/MusicData/song_Inst.mp3"));
}

TEST_F(SongTimeTest, HowManyNotesAreOnTheScreenTogether) {
  ASSERT_TRUE(music->Init(song, game));
  EXPECT_EQ(music->GetMaxNoteByTag("", -1, 2.5f), 4);
  // No note is in lane 1, and below none is tagged hurt, yet both give 2: that is the least one
  // gets, even where nothing is found.
  EXPECT_EQ(music->GetMaxNoteByTag("", 1, 2.5f), 2);
  EXPECT_EQ(music->GetMaxNoteByTag("hurt", -1, 2.5f), 2);
}
