// A song from its scene's first frame to what it leaves behind.

#include <functional>
#include <set>

#include "engine/animation/AnimationGraph.h"
#include "engine/animation/Animator.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/net/Http.h"
#include "engine/platform/Window.h"
#include "engine/scene/World.h"
#include "engine/services/AdNetwork.h"
#include "engine/storage/Bundle.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiFinder.h"
#include "engine/video/VideoScreen.h"
#include "game/ads/AdsManager.h"
#include "game/ads/AppOpenAdsManager.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/foundation/dialog/Dialog.h"
#include "game/foundation/overlay/AlphaLoading.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/widgets/ShowAnimation.h"
#include "game/hud/bars/MusicTimeBar.h"
#include "game/loopmixer/mix/MusicLoopGameController.h"
#include "game/play/music/YoutubeVideoPlayer.h"
#include "game/play/notes/NoteMappingData.h"
#include "game/play/song/GameContainerController.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"
#include "game/settings/SettingScreen.h"
#include "game/singers/CharacterGif.h"
#include "game/singers/PianoSoundController.h"
#include "game/stage/actions/DataEventHandler.h"
#include "game/stage/actions/InGameAnimationControl.h"
#include "game/stage/maps/AllModLoader.h"
#include "game/stage/maps/IntroData.h"
#include "game/stage/maps/TestMap.h"
#include "game/stage/triggers/EventTrigger.h"
#include "game/stage/words/TextGameController.h"
#include "tests/engine/net/LocalServer.h"
#include "tests/game/play/PlayTest.h"

namespace {

// ---- States: on a bare stage -------------------------------------------------------------------------

class GameStateTest : public PlayTest {
 protected:
  // Ends as soon as play begins. A result of false means that it hadn't begun in the whole time,
  // so checks that expect false run through all their seconds.
  bool IsPlayingWithin(float seconds) {
    for (float time = 0; time < seconds && !game->isPlaying(); time += 1 / 60.f) Step();
    return game->isPlaying();
  }
};

TEST_F(GameStateTest, PlayStartsWhenStageAnimationsAndMusicAreThere) {
  const std::function<void()> stage = [this] { game->isLoadDone = true; };
  const std::function<void()> animations = [this] { game->OnStartAnimationsDone(); };
  // The music reports in two steps: the flag that it can start comes first, then the call that
  // asks for the start.
  const std::function<void()> sound = [this] {
    music->canStartGame = true;
    game->startGame();
  };
  // These are all six orders of three events. After the first and after the second, play must
  // still be waiting for 3 s; after the third it has to begin, whichever came last.
  const std::function<void()> orders[][3] = {{stage, animations, sound}, {stage, sound, animations},
                                             {animations, stage, sound}, {animations, sound, stage},
                                             {sound, stage, animations}, {sound, animations, stage}};
  for (const auto& order : orders) {
    SCOPED_TRACE(&order - orders);
    game->gameState = GameState::PREPARING;
    // One game goes through all the orders, so everything that the events set has to be taken
    // back, or the next order would start with some of them already there.
    game->isLoadDone = game->animations.isDone = game->isGameStarted = music->canStartGame = false;
    order[0]();
    EXPECT_FALSE(IsPlayingWithin(3));
    order[1]();
    EXPECT_FALSE(IsPlayingWithin(3));
    order[2]();
    EXPECT_TRUE(IsPlayingWithin(3));
  }
}

TEST_F(GameStateTest, TheMusicComesInWithGoInSlowSongsToo) {
  auto* countIn = SceneObject::Make("CountIn")->Add<IntroData>();
  countIn->goSprite = SceneObject::Make("Go", countIn->Object());
  game->gameUI->gStartGameCountDown = countIn->Object();
  for (const int bpm : {180, 90, 75, 60}) {
    SCOPED_TRACE(bpm);
    music->bpm = bpm;
    // A beat lasts 60 / bpm seconds: a third of a second at 180, but a whole one at 60. A lead of
    // fixed length in seconds would fit one of these tempos and miss the others.
    music->timePerBeat = 60.f / bpm;
    music->time = 0;
    game->gameState = GameState::PREPARING;
    countIn->goSprite->SetActive(false);
    game->isLoadDone = false;  // a film of the stage takes its time
    // The count-down is asked for while the stage is still loading and stays so for 180 frames.
    // Neither the word nor the music may use up that time.
    game->BeginCountDown(false);
    Step(180);
    game->isLoadDone = true;
    for (int i = 0; i < 300 && !countIn->goSprite->IsActive(); ++i) Step();
    // When the word appears the music is at most just beginning, and six frames later it is
    // moving. Both checks are needed: the first alone would also hold for music that doesn't start
    // at all.
    EXPECT_LT(music->time, 0.05f);
    Step(6);
    EXPECT_GT(music->time, 0);
  }
}

TEST_F(GameStateTest, VideosMayGoWhileTheyLoad) {
  SceneObject* films = SceneObject::Make("Films", map->Object());
  map->videoPlayer = SceneObject::Make("First", films)->Add<VideoPlayer>();
  map->videoPlayer->address = "https://films.test/harbour.webm";
  SceneObject::Make("Second", films)->Add<VideoPlayer>()->clip = Resources::Load<VideoClip>("Tools/Lamps");
  // The routine waits for both films, one from an address and one from a clip. They are destroyed
  // while it waits, and it has to finish instead of waiting for, or reaching into, what is gone.
  const auto loading = game->StartRoutine(game->PreloadVideosRoutine());
  EXPECT_TRUE(loading.IsRunning());
  DestroyNow(map->videoPlayer->Object());
  DestroyNow(films);
  Step(2);
  EXPECT_FALSE(loading.IsRunning());
}

TEST_F(GameStateTest, OnlySomeWaysLeadFromOneStateToAnother) {
  using enum GameState;
  // Each case sets a state, calls one method and compares the state at once, without a frame
  // between. Resuming leads to PREPARING and not straight to PLAYING, and a tutorial's pause is
  // ended by ResumeTutorial, not by ResumeGame. Mind the names: EndSong leads to PRE_GAME_OVER,
  // while PreGameOver leads to GAME_OVER.
  const struct {
    GameState from;
    void (GameController::*happens)();
    GameState to;
  } cases[] = {
      {PREPARING, &GameController::PauseGame, PAUSE},
      {PLAYING, &GameController::PauseGame, PAUSE},
      {PLAYING, &GameController::PauseTutorial, PAUSE_TUTORIAL},
      {PLAYING, &GameController::PreGameOver, GAME_OVER},
      {PLAYING, &GameController::EndSong, PRE_GAME_OVER},
      {PAUSE, &GameController::ResumeGame, PREPARING},
      {PAUSE, &GameController::PauseTutorial, PAUSE},
      {PAUSE, &GameController::ResumeTutorial, PAUSE},
      {PAUSE_TUTORIAL, &GameController::PauseGame, PAUSE_TUTORIAL},
      {PAUSE_TUTORIAL, &GameController::ResumeGame, PAUSE_TUTORIAL},
      {PAUSE_TUTORIAL, &GameController::ResumeTutorial, PLAYING},
      // What is over stays over.
      {GAME_OVER, &GameController::PauseGame, GAME_OVER},
      {GAME_OVER, &GameController::ResumeGame, GAME_OVER},
      {GAME_OVER, &GameController::EndSong, GAME_OVER},
      {PRE_GAME_OVER, &GameController::PauseGame, PRE_GAME_OVER},
      {PRE_GAME_OVER, &GameController::ResumeGame, PRE_GAME_OVER},
      {PRE_GAME_OVER, &GameController::PreGameOver, PRE_GAME_OVER},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(&test - cases);
    // With everything loaded and ready, only the state decides whether a call has an effect.
    game->isLoadDone = game->animations.isDone = game->isGameStarted = music->canStartGame = true;
    game->gameState = test.from;
    (game->*test.happens)();
    EXPECT_EQ(NameOf(game->gameState), NameOf(test.to));
  }
}

// ---- Whole songs, in their scene ---------------------------------------------------------------------

class GameFlowTest : public GameTest {
 protected:
  // One note of the player, due at 1.5 s. Tests that let it pass count on exactly one miss, and
  // those that look for this chart recognise it by its single note.
  static constexpr char kOneNote[] = R"({ "bpm": 120, "num_note": 1, "track_1": [{ "notes": [[
      { "note_id": 2, "start_time": 1.5, "mustHitSection": true }]] }] })";

  void SetUp() override {
    GameTest::SetUp();
    // Without these delays and the opening scenes, a song's clock can be compared with the times
    // in its chart. Tests that need the scenes switch them on themselves.
    GameConfig::DELAY_TIME_PLAY_MUSIC = GameConfig::DELAY_TIME_CUSTOM_DEFAULT = 0;
    GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY = 0;
    SceneObject::Make("Level")->Add<LevelController>();
    level = LevelController::ins.Get();
    song->id = song->songName = "tutorial";
    song->gameType = GameType::Vesk;
    level->listSong = {song};
    level->gameDifficultMode = DifficultyMode::normal;
  }

  // The song comes over the network, with all of its play.
  void UsePack(const std::string& id, const std::string& map, std::map<std::string, std::string> files = {}) {
    const std::string path = "maps/" + id + ".json", address = "https://a.test/" + id;
    files[path] = map;
    Http::Answer(address, {.status = 200, .body = PackBundle(id, {path}, files)});
    song->id = id;
    // Not being in the build sends the game to the address, where the answer prepared above lies
    // ready. The file's name comes from the id, so id and path have to agree.
    song->isIncludeInBuild = false;
    song->songUrlCollection.songUrls[1].assetUrl = address;
  }
  void StartSong(const char* scene = "Game") {
    Scenes::Load(scene);
    Step();
    // This pointer belongs to the scene just loaded. Whoever loads another one, or starts the song
    // again, has to fetch it anew before using it.
    game = GameController::THIS.Get();
  }
  void Until(const std::function<bool()>& test, float seconds = 10) {
    // The limit counts in frames of a sixtieth of a second and not by the clock on the wall. The
    // assertion below leaves just this helper: after a failure the calling test goes on, with the
    // failure noted.
    for (float time = 0; time < seconds && !test(); time += 1 / 60.f) Step();
    ASSERT_TRUE(test());
  }
  void PlayTo(float time) {
    // The clock alone isn't enough, since it may have passed the time while the game stands still.
    // The limit is ten seconds longer than the time asked for, which leaves room for loading and
    // the count-down.
    Until([&] { return game->isPlaying() && game->clock.Position() >= time; }, time + 10);
  }
  void PlayItself() {
    // The notes are played by the game itself only after loading is done, so call this before
    // PlayTo and not before StartSong.
    Until([this] { return game->isLoadDone; });
    game->AutoPlay();
  }
  void Tap(const std::string& name) {
    SCOPED_TRACE(name);
    // A control may appear some frames later, for example after a popup has opened. Press and
    // release then fall into different frames, as they would with a finger.
    Until([&] { return UiFinder::Control(name); });
    SceneObject* control = UiFinder::Control(name);
    Input::FeedTouch(0, TouchPhase::Began, UiFinder::CenterOf(*control));
    Step();
    Input::FeedTouch(0, TouchPhase::Ended, UiFinder::CenterOf(*control));
    Step(2);
  }
  // The stage of the song from now on, with nobody and nothing on it.
  MapData* MakeStage(const char* text, bool hasMusic) {
    auto* chart = new TextAsset;
    chart->text = text;
    SceneObject* stage = World::MakeBare("stage", true);
    auto* map = static_cast<MapData*>(World::AddBare(*stage, ClassOf<MapData>()));
    // One chart serves all three difficulties, so the tests on such a stage needn't care which is
    // chosen.
    map->noteDatas = {chart, chart, chart};
    if (hasMusic) map->musicInst = AudioClip::Silence(5);
    level->mapPreload = stage;
    // The preloaded stage is tied to the id that the song has now. A test that renames its song
    // has to do so before it calls this.
    level->mapPreloadId = song->id;
    return map;
  }
  // A song from a pack, on whose stage is a film of two seconds.
  SongPtr MakeFilm(bool isOnlyPicture) {
    // The flag decides what the film is: with false its sound is the song's music, with true it is
    // a moving picture beside music of another source.
    const std::string stage = R"({ "MapData": { "noteDatas": ["Charts/tide"], "videoPlayer": "Film",
                                                "isYoutubeVideoOnly": )" +
                              std::string(isOnlyPicture ? "true" : "false") + R"( },
      "children": [{ "name": "Film", "VideoPlayer": {}, "VideoSitePlayer": {}, "VideoScreen": { "player": "Film" },
        "YoutubeVideoPlayer": { "youtubeUrl": "tests/engine/assets/Video/redblue.mp4" } }] })";
    Http::Answer("https://a.test/tide",
                 {.status = 200,
                  .body = PackBundle("pack", {"Maps/tide.json"},
                                     {{"Maps/tide.json", stage}, {"Charts/tide.json", kOneNote}})});
    // A copy of the usual song, so that the mode and type agree and the two can lend each other
    // stage and music. Both stand in listAllSongs, where a borrowed id is looked up.
    const auto film = std::make_shared<Song>(*song);
    film->id = "tide";
    film->isIncludeInBuild = false;
    film->songUrlCollection.songUrls[1].assetUrl = "https://a.test/tide";
    level->listAllSongs = {song, film};
    return film;
  }
  // How far the notes are from where the music that is heard wants them, in seconds.
  float NotesAheadOfMusic() const {
    // Above zero the notes are early, below zero late. Tests allow one frame, 1 / 60 s.
    return game->clock.Position() - game->musicController->GetCurrentTimePlay();
  }

  SongPtr song = std::make_shared<Song>();
  LevelController* level = nullptr;
  GameController* game = nullptr;
};

TEST_F(GameFlowTest, EachDifficultyIsPlayedToItsResult) {
  for (const DifficultyMode difficulty :
       {DifficultyMode::easy, DifficultyMode::normal, DifficultyMode::hard, DifficultyMode::hell}) {
    SCOPED_TRACE(NameOf(difficulty));
    level->gameDifficultMode = difficulty;
    StartSong();
    PlayItself();
    PlayTo(1);
    // Counts what the player is expected to hit: the player's own notes, without skipped ones and
    // without those with a tag. It is done during play, when the chart of this difficulty is
    // loaded.
    const int notes =
        int(std::ranges::count_if(game->musicController->levelData->boxes, [](const NotePtr& note) {
          return note->mustHitSection && !note->isSkip && note->note_tag.empty();
        }));
    Until([] { return Scenes::ActiveName() == "GameResult"; }, 100);

    const DataTransaction& result = *DataTransaction::Instance();
    EXPECT_EQ(result.gameResult, GameResultType::WIN);
    EXPECT_EQ(result.hits.perfectCount, notes);
    EXPECT_EQ(result.TotalNote(), notes);
    EXPECT_EQ(result.gameAccuracy, 100);
    EXPECT_EQ(result.ratingFC, "SFC");
    // Every note was hit perfectly, so a score of three points a note or less would mean that hits
    // were lost on the way to the result.
    EXPECT_GT(result.songScore, notes * 3);
    EXPECT_EQ(result.matchRecorder->score, result.songScore);
    EXPECT_EQ(result.matchRecorder->songId, "tutorial");
    EXPECT_EQ(result.matchRecorder->difficulty, difficulty);
    EXPECT_EQ(level->currentScore, result.songScore) << "it counts once";
    // The level object stays for the next difficulty, so its sum is set back by hand; otherwise
    // the comparison above would fail from the second round on.
    level->currentScore = 0;
  }
}

// Through changes of speed and frames of uneven length.
TEST_F(GameFlowTest, EveryNoteMeetsTheLineWhenItsBeatIsHeard) {
  song->id = "staticstorm";
  StartSong();
  // Nobody plays here, and without this the missed notes would end the song long before its last
  // note.
  GameController::notDie = true;
  PlayTo(0);
  const size_t notes =
      std::ranges::count_if(game->musicController->levelData->boxes,
                            [](const NotePtr& note) { return note->mustHitSection && !note->isSkip; });
  std::set<const BoxBaseData*> met;
  float worst = 0;
  for (int frame = 0; Scenes::ActiveName() == "Game" && game->isPlaying(); ++frame) {
    // The first of each forty frames takes 50 ms instead of about 17, like a hitch on a slow
    // device.
    const float length = frame % 40 ? 1 / 60.f : 1 / 20.f;
    Step(1, length);
    const float heard = game->musicController->GetCurrentTimePlay();
    game->notes.ForEach([&](const BoxBase& note) {
      // Notes come from above, so one whose y is still greater than that of the row hasn't
      // arrived.
      if (note.isOpponent || note.boxPosition().y > game->notes.first.tTapArea->Position().y) return;
      if (!met.insert(note.boxBaseData.get()).second) return;
      // A note may cross the line anywhere in the frame, from heard - length to heard. The middle
      // of that is taken and half a frame forgiven. With a frame of 0.0167 and 2.000 heard, a note
      // due at 1.990 gives 0.0017 - 0.0083, below zero and in time; one due at 1.980 gives 0.0117
      // - 0.0083 = 0.0033, too late.
      worst = std::max(worst, std::abs(heard - length / 2 - note.noteStartTime) - length / 2);
    });
  }
  EXPECT_LT(worst, 0.001f) << "outside of the frame in which it is due";
  // The worst value says nothing about notes that didn't come at all, so their number is compared,
  // too.
  EXPECT_EQ(met.size(), notes);
}

TEST_F(GameFlowTest, EachHealthBarCountsAndItsFacesNodToTheBeat) {
  for (const char* bar : {PlayerStorage::DEFAULT_HEALTH_BAR, "bottle", "ridge", "dial", "bunting"}) {
    SCOPED_TRACE(bar);
    PlayerStorage::SetInUse("healthbar-", bar);
    StartSong();
    PlayTo(0);
    // The text shows the health cut to a whole number, not rounded: 49.9 would read 49.
    EXPECT_EQ(game->healthBar->txtHealth->text, std::to_string(TruncToInt(game->run.health.currentHealth)));
    // Each face has to grow beyond 1.1 of its size within a second. The two are waited for one
    // after the other, so they needn't do so in the same frame.
    for (const Ref<Image>& face : {game->healthBar->myIcon, game->healthBar->opIcon})
      Until([&] { return face->Object()->LocalScale().x > 1.1f; }, 1);
  }
}

TEST_F(GameFlowTest, APausedSongGoesOnWhereItWas) {
  StartSong();
  PlayTo(6);
  Tap("Pause");
  // The end of a slow motion sets the pace of time. Coming during a pause, it must not set the
  // song going, so the scale has to remain 0.
  game->FinishSlowMotion();  // of the stage, just then
  EXPECT_EQ(Time::scale, 0);
  const float time = game->musicController->GetCurrentTimePlay();
  Step(120);
  EXPECT_EQ(game->gameState, GameState::PAUSE);
  EXPECT_EQ(game->musicController->GetCurrentTimePlay(), time);
  Tap("Continue");
  // A second after Continue the song still prepares, and the music stands exactly where it was.
  // Only then does it go on, from the same place and together with the notes.
  Step(60);
  EXPECT_EQ(game->gameState, GameState::PREPARING) << "the player gets ready";
  EXPECT_EQ(game->musicController->GetCurrentTimePlay(), time);
  PlayTo(time + 1);
  EXPECT_NEAR(NotesAheadOfMusic(), 0, 1 / 60.f);
}

TEST_F(GameFlowTest, WhoeverHasReadTheOpeningCanPauseWhileTheStageStillLoads) {
  level->gameMode = GameMode::StoryMode;
  song->id = "freshice";
  StartSong();
  Until([this] {
    // Held at false in each frame, so that the stage can't finish loading however long the dialog
    // takes. The dialog is read line by line until the game counts as started.
    game->isLoadDone = false;
    if (auto* talk = Scenes::FindFirst<Dialog>()) talk->ShowNextLine();
    return game->isGameStarted;
  });
  Step(2);
  EXPECT_FALSE(UiFinder::Control("Skip"));
  EXPECT_TRUE(UiFinder::Control("Pause"));
}

// Its resources never finish loading, so whatever waits for this singer waits until something else
// ends it.
class LateSinger : public Character {
  Routine<> LoadCharacterResource() override {
    while (true) co_await NextFrame();
  }
};
REGISTER(LateSinger);

TEST_F(GameFlowTest, WhoeverWaitsLongForASingerCanLeaveTheSong) {
  MapData* map = MakeStage(kOneNote, true);
  map->opPlayer = static_cast<Character*>(World::AddBare(*map->Object(), ClassOf<LateSinger>()));
  // The loading screen is up, as it is when a player comes from the menu, and the way out has to
  // be reachable while it shows.
  SceneLoading::Instance()->StartLoading();
  // The boost is active before the song, which is left before it has begun. So it must not be used
  // up.
  BoostEffectState::isHealthActive = true;
  StartSong();
  Tap("Cancel");
  Until([] { return Scenes::ActiveName() == SceneController::SCENE_MODE_SELECT(); });
  EXPECT_TRUE(BoostEffectState::isHealthActive) << "it is paid for";
}

TEST_F(GameFlowTest, ASilentServerIsAskedOnlyOnceForEachSinger) {
  const LocalServer server([](const std::string&) { return std::string(LocalServer::kThenNothing); });
  Http::UseNetwork();
  MapData* map = MakeStage(kOneNote, true);
  GifAnimation idle;
  idle.url = server.url + "/idle";
  for (const auto role : {CharacterRole::Boyfriend, CharacterRole::Girlfriend, CharacterRole::Opponent}) {
    SceneObject* object = SceneObject::Make(NameOf(role), map->Object());
    object->Add<SpriteRenderer>();
    auto* singer = object->Add<CharacterGif>();
    singer->characterData.animations = {idle};
    map->SideOf(role).main = singer;
    // The main singer appears twice more in the list. Asking the server for each mention would
    // make three waits for one singer.
    map->SideOf(role).all = {singer, singer};  // as stages do
  }
  StartSong();
  // The limit leaves 20 s for each of the three singers and 2 s more, so there is no room to wait
  // for the same one again.
  Until([this] { return game->isLoadDone; }, 3 * 20 + 2);
}

TEST_F(GameFlowTest, WhoeverComesWithAVoiceSingsTheirSide) {
  PlayerStorage::SetInUse("", "pumpernickel");
  song->id = "freshice";
  StartSong();
  PlayItself();
  PlayTo(11.5f);  // the rival holds a note, which is on the song's own track
  // While the rival sings, the song's own voice track is heard. When the player's notes come, it
  // has to fall silent, for the chosen singer's voice takes over; both at once would sing the same
  // line twice.
  const AudioSource& track = *game->musicController->musicPlayer->voiceSource;
  const auto isSinging = [] {
    return std::ranges::any_of(
        PianoSoundController::Instance()->Object()->GetAllInChildren<AudioSource>(true),
        [](AudioSource* voice) { return voice->IsPlaying(); });
  };
  EXPECT_EQ(track.volume, 1);
  EXPECT_FALSE(isSinging());
  PlayTo(15.7f);
  EXPECT_EQ(track.volume, 0);
  EXPECT_TRUE(isSinging());
  // Death has to stop a voice that is in the middle of a note. After the free revival the song
  // goes back a little, and the same note has to sound again.
  game->healthBar->Decrease(999);
  EXPECT_FALSE(isSinging());
  Tap("Next");
  Tap("Free");
  PlayTo(15.7f);
  EXPECT_TRUE(isSinging()) << "once more";

  const auto& sung = game->musicController->voiceData->boxes;
  const auto next = std::ranges::find_if(
      sung, [](const NotePtr& note) { return note->isBfVoice && note->start_time > 16; });
  const Vec2 pause = UiFinder::CenterOf(*UiFinder::Control("Pause"));
  Input::FeedTouch(0, TouchPhase::Began, pause);
  // The finger already rests on Pause. It is lifted in the very frame in which the next note would
  // begin, so the pause and the start of the voice meet; the voice must not be left sounding.
  Until([&] { return game->musicController->GetCurrentTimePlay() + 1 / 60.f > (*next)->start_time; });
  Input::FeedTouch(0, TouchPhase::Ended, pause);
  Step();
  EXPECT_FALSE(isSinging()) << "who pauses just then";
}

TEST_F(GameFlowTest, WhoeverChoosesTheRivalSingsAsTheRival) {
  song->id = "freshice";
  level->isSwapCharacter = true;
  StartSong();
  PlayItself();
  PlayTo(11.5f);  // the crab holds a note
  const MapData& stage = *game->mapData;
  // The singers change roles and not just looks: the player's one is the object that was the
  // rival, it holds the rival's note, and the health bar shows its face.
  EXPECT_EQ(stage.myPlayer->Object()->name, "Rival");
  EXPECT_TRUE(stage.myPlayer->isHolding);
  EXPECT_FALSE(stage.opPlayer->isHolding);
  EXPECT_EQ(game->healthBar->myIcon->sprite, stage.myPlayer->icon);
  // Who looks to the right goes on so: a note in the left lane is sung to the left.
  EXPECT_EQ(stage.myPlayer->MapDirection(0), 0);
}

TEST_F(GameFlowTest, WhereNoPictureOfASingerComesTheUsualOneSings) {
  CharacterGifData ghost;
  ghost.id = "ghost";
  ghost.animations.resize(1);
  ghost.animations[0].name = "Idle";
  // The one animation this singer has can't be fetched, so loading has to end with a singer that
  // isn't made of GIFs instead of an empty place.
  ghost.animations[0].url = "https://gone.test/idle.gif";
  ASSERT_TRUE(ghost.Save());
  PlayerStorage::SetInUse("", "ghost");
  StartSong();
  Until([this] { return game->isLoadDone; });
  const Ref<Character> singer = game->mapData->myPlayer;
  ASSERT_TRUE(singer && singer->IsActive());
  EXPECT_FALSE(dynamic_cast<const CharacterGif*>(singer.Get()));
}

TEST_F(GameFlowTest, HoweverTheWindowIsPulledAllLanesStayInSight) {
  Screen::Simulate(900, 600);
  StartSong();
  PlayTo(0);
  for (const Vec2 window : {Vec2{900, 600}, {540, 960}, {400, 960}, {1600, 600}}) {
    SCOPED_TRACE(window.x / window.y);
    Screen::Simulate(int(window.x), int(window.y));
    Step();
    for (int lane = 0; lane < 4; ++lane) {
      const SceneObject* target = game->notes.first.tTapArea->Find("Lane" + std::to_string(lane));
      const float x = game->mainCamera->WorldToScreen(target->Position()).x / window.x;
      // In any of these shapes, each lane's target has to lie between a tenth and nine tenths of
      // the width. The window changes during play, so a layout worked out once at the start
      // wouldn't do.
      EXPECT_NEAR(x, 0.5f, 0.4f);
    }
  }
}

TEST_F(GameFlowTest, WhatTheCameraFollowsStaysInTheMiddleOfAnyWindow) {
  StartSong();
  PlayTo(0);
  SceneObject* boat = SceneObject::Make("Boat", game->mapData->Object());
  boat->SetLocalPosition({2, 1});
  game->FocusObject(boat);
  game->camera.focusObjectTime = 1.2f;
  for (const Vec2 window : {Vec2{1600, 900}, {540, 960}}) {
    // After five frames the camera is still moving. The window changes just then, so the goal of
    // the move has to follow the new shape, too.
    Step(5);  // on the way there
    Screen::Simulate(int(window.x), int(window.y));
    Step(60);
    EXPECT_NEAR(game->mapCamera->WorldToScreen(boat->Position()).x / window.x, 0.5f, 0.01f);
  }
  Step(15);
  EXPECT_FALSE(game->camera.isFocusingObject) << "another window is no reason to stay longer";
}

TEST_F(GameFlowTest, ASpotlightFallsOnItsSingerInAWideWindowToo) {
  Screen::Simulate(1280, 720);
  song->id = "bassline";
  StartSong();
  PlayTo(0);
  const SceneObject* stage = game->mapData->Object();
  stage->GetInChildren<EventTrigger>()->SendEvent("Spotlight on the rival");
  Step(30);
  const SpriteRenderer* light = nullptr;
  // Several parts may carry the same picture of a spot. The one that is lit is the one at full
  // opacity, which is why there are some frames of waiting before the search.
  for (const auto* part : stage->GetAllInChildren<SpriteRenderer>())
    if (part->sprite == Resources::Load<Sprite>("Stages/Cellar/Spot") && part->color.a == 1) light = part;
  ASSERT_TRUE(light);
  EXPECT_NEAR(light->Object()->Position().x, game->mapData->opPlayer->Object()->Position().x, 0.01f);
}

TEST_F(GameFlowTest, ARivalMadeOfBonesStaysInAWideWindow) {
  Screen::Simulate(1280, 720);
  Preferences::SetText("OP-InUseCharacter", "old-herringbone");
  song->id = "closingbell";
  StartSong();
  PlayTo(0);
  // The camera goes to the player's side, which pushes the rival towards the left edge. At x = 0
  // or below, the rival would have left the window.
  game->FocusCharacter(game->mapData->myPlayer);
  Step(60);
  EXPECT_GT(game->mapCamera->WorldToScreen(game->mapData->opPlayer->Object()->Position()).x, 0);
}

TEST_F(GameFlowTest, WhatASingerThrowsReachesTheOtherInAWideWindowToo) {
  Screen::Simulate(1280, 720);
  song->id = "freshice";
  StartSong();
  PlayTo(0);
  const SceneObject* stage = game->mapData->Object();
  stage->GetInChildren<EventTrigger>()->SendEvent("Catch");
  const SceneObject* fish = stage->Find("Stage/Game/Fish");
  ASSERT_TRUE(fish);
  float reach = 0;
  for (int frame = 0; frame < 60; ++frame) {
    Step();
    // The fish flies and comes down within the 60 frames, so its farthest point is kept and not
    // its last one.
    reach = std::max(reach, fish->Position().x);
  }
  const float fox = game->mapData->myPlayer->Object()->Position().x;
  // It has to come most of the way but not past its catcher: for a fox at 3, between 2.1 and 3.
  EXPECT_TRUE(0.7f * fox < reach && reach < fox) << reach << " of " << fox;
}

TEST_F(GameFlowTest, WhoeverTurnsAwayFindsTheSongPaused) {
  Scenes::Load("Game");
  for (const char* when : {"before it begins", "while it plays", "while it counts in again"}) {
    SCOPED_TRACE(when);
    Window::SetFocus(false);
    Step();
    // Fetched in each round, because in the first one the scene comes up only with the step above.
    game = GameController::THIS.Get();
    Step(300);
    Window::SetFocus(true);
    EXPECT_EQ(game->gameState, GameState::PAUSE);
    // A count-down that went on unseen would start the song by itself after the pause, so the
    // state alone isn't enough.
    EXPECT_FALSE(game->gameUI->countDownRoutine.IsRunning());
    Tap("Continue");
  }
}

TEST_F(GameFlowTest, NoSongBeginsBehindTheAdThatGreetsWhoeverComesBack) {
  auto network = std::make_unique<ScriptedAds>();
  ScriptedAds* ads = network.get();
  ads->available = {AdKind::AppOpen};
  AdNetwork::Use(std::move(network));
  // With both limits at zero, neither the number of songs played nor the time since another ad
  // keeps this one from showing.
  GameConfig::NUMBER_TIME_PLAY_GAME_CAN_SHOW_OPEN_ADS = 0;
  GameConfig::TIME_BETWEEN_NORMAL_ADS_AND_APP_OPEN_ADS = 0;
  Scenes::Load("Game");
  SceneObject::Make("ads")->Add<AdsManager>()->Init();
  AppOpenAdsManager::Instance()->AppOpen_LoadAds();
  Step();
  Window::SetFocus(false);
  Window::SetFocus(true);
  ASSERT_EQ(ads->shown, std::vector{AdKind::AppOpen});
  // The window has its focus again, but the ad covers the game. Five seconds later the song must
  // still be waiting behind it.
  Step(300);
  EXPECT_EQ(GameController::THIS->gameState, GameState::PAUSE);
  ads->Close();
}

TEST_F(GameFlowTest, ATestedStageStandsInForThatOfEverySong) {
  auto* tester = SceneObject::Make("Tester")->Add<TestMap>();
  tester->testMap = MakeStage(kOneNote, true)->Object();
  // MakeStage has also offered its stage as the preloaded one. This is taken away, so that the
  // stage can reach the song through the tester alone.
  level->mapPreload = nullptr;
  // Twice, because the tester's stage has to outlive the first play and the change to another
  // scene.
  for (int time = 0; time < 2; ++time) {
    tester->Test("tutorial");
    Until([] {
      return Scenes::ActiveName() == "Game" && GameController::THIS && GameController::THIS->isLoadDone;
    });
    // One note is the mark of the stage made here; the real song of this id would bring its own
    // chart.
    EXPECT_EQ(GameController::THIS->musicController->levelData->boxesOriginal.size(), 1u);
    Scenes::Load("Home");
    Step(2);
  }
}

TEST_F(GameFlowTest, ASongWaitsWhenTheHeadphonesArePulledOut) {
  StartSong();
  PlayTo(6);
  Audio::OnOutputChanged().Invoke();
  Step(120);
  EXPECT_EQ(game->gameState, GameState::PREPARING);
  // The song goes back two seconds, from 6 to 4, and stays in preparation until the player has
  // answered the popup.
  EXPECT_NEAR(game->musicController->GetCurrentTimePlay(), 4, 0.1f);
  Tap("OK");
  PlayTo(6);
  EXPECT_NEAR(NotesAheadOfMusic(), 0, 1 / 60.f);
  Tap("Pause");
  // Other headphones have another delay. The change comes during a pause, and the game has to take
  // it over when it goes on instead of keeping the value from the start.
  SettingController::SetTimeNoteDelay(70);  // of others, which come while it is paused
  Audio::OnOutputChanged().Invoke();
  Tap("Continue");
  PlayTo(7);
  EXPECT_EQ(game->timeNoteDelay, 70);
}

TEST_F(GameFlowTest, TheEndOnTheStageCanBeSkipped) {
  StartSong();
  PlayTo(1);
  game->EndSong();
  EXPECT_FALSE(game->animations.isDone);
  // Applying the settings shows and hides parts of the screen. It must not bring back the pause
  // button, since the song is over and there is nothing left to pause.
  game->gameUI->ApplySetting();  // some are sent to the settings from here
  EXPECT_FALSE(game->gameUI->buttonPause->IsActive());
  Tap("Skip");
  EXPECT_TRUE(game->animations.isDone);
  Until([] { return Scenes::ActiveName() == "GameResult"; }, 2);
}

TEST_F(GameFlowTest, AFilmOfTheStageIsSeen) {
  StartSong();
  PlayTo(1);
  auto* film = SceneObject::Make("Film", game->mapData->Object())->Add<VideoPlayer>();
  // The film gets an address but no screen of its own. The game has to add one that fills the view
  // of the stage's camera, and has to give the film the volume of the settings.
  film->address = "tests/engine/assets/Video/redblue.mp4";
  film->Object()->SetLayer(game->mapData->Object()->Layer());
  game->mapData->listEndAnimation = {film->Object()};
  SettingController::CurrentVolume = 0.5f;
  game->EndSong();
  Until([&] { return film->IsPlaying(); });
  EXPECT_EQ(film->volume, 0.5f);
  const auto* screen = film->Get<VideoScreen>();
  ASSERT_TRUE(screen && screen->player == film);
  EXPECT_EQ(screen->WorldBounds(), game->mapCamera->WorldView());
  Until([] { return Scenes::ActiveName() == "GameResult"; });
}

TEST_F(GameFlowTest, WhoHasHitNothingHasWonNothing) {
  const int coins = SaveStore::GetCoins();
  // Nobody touches anything here. At 1 s no note was due, at 6 s some were missed: neither a song
  // without notes so far nor one with misses may count as won or bring coins.
  for (const float end : {1, 6}) {  // before the first note, and after some
    StartSong();
    PlayTo(end);
    game->EndSong();
    Until([] { return Scenes::ActiveName() == "GameResult"; });
    EXPECT_FALSE(DataTransaction::Instance()->IsWin()) << end;
  }
  EXPECT_EQ(SaveStore::GetCoins(), coins);
}

TEST_F(GameFlowTest, AfterTheLastSongComesTheMenu) {
  StartSong();
  PlayTo(1);
  // The list holds one song, so there is no next one and the way leads to the menu.
  game->NextLevel();
  Until([] { return Scenes::ActiveName() == SceneController::SCENE_MODE_SELECT(); });
}

TEST_F(GameFlowTest, WhatHasToBeSeenIsNotSkipped) {
  StartSong();
  PlayTo(1);
  for (const bool canIgnore : {false, true, true}) {
    auto* scene = SceneObject::Make("Scene", game->mapData->Object());
    scene->Add<Animator>()->controller = Resources::Load<AnimationGraph>("Stages/Motion/EndPose");
    scene->Add<InGameAnimationControl>()->canIgnore = canIgnore;
    scene->SetActive(false);
    game->mapData->listEndAnimation.push_back(scene);
  }
  // The scene that stood first in the list goes, which leaves the three made here: one that has to
  // be seen and two that may be skipped.
  game->mapData->listEndAnimation.erase(game->mapData->listEndAnimation.begin());
  const auto scenes = game->mapData->listEndAnimation;
  game->EndSong();
  Until([&] { return scenes[0]->IsActive(); });
  // Skipping has no effect on the first scene, so it is ended by hand below. The second skip then
  // has to pass over both others at once, or two seconds wouldn't be enough for the result.
  game->SkipAnimation();
  EXPECT_TRUE(scenes[0]->IsActive());
  scenes[0]->SetActive(false);
  Until([&] { return scenes[1]->IsActive(); });
  game->SkipAnimation();
  Until([] { return Scenes::ActiveName() == "GameResult"; }, 2);
}

TEST_F(GameFlowTest, AStartedAgainSongIsAFreshOne) {
  StartSong();
  PlayItself();
  PlayTo(12);
  EXPECT_GT(game->run.score, 0);
  Tap("Pause");
  Tap("Start again");
  EXPECT_TRUE(UiFinder::CoverOf(*UiFinder::Control("Start again"))) << "or a second tap would count, too";
  // This reference becomes empty when the old game is destroyed. Waiting for that makes sure that
  // the controller fetched next belongs to the new song.
  const Ref<GameController> before = game;
  Until([&] { return !before; });
  game = GameController::THIS.Get();
  PlayTo(1);
  EXPECT_EQ(game->run.score, 0);
  EXPECT_EQ(level->currentScore, 0);
}

TEST_F(GameFlowTest, AStartedAgainSongLeavesTheScoreOfTheOneBefore) {
  // The shared result still holds the 500 points of the song before, which are in the sum already.
  // Starting this song again may take off what it added itself, which is nothing, and not that old
  // score.
  DataTransaction::Instance()->songScore = 500;
  StartSong();
  PlayTo(1);
  level->gameMode = GameMode::StoryMode;
  level->currentScore = 500;
  level->ReplaySong();
  EXPECT_EQ(level->currentScore, 500);
}

TEST_F(GameFlowTest, ATouchEffectStaysAsLongAsItIsChosen) {
  const auto effectOfNotes = [this] {
    StartSong();
    PlayTo(0.5f);
    // Looks at a note that waits in the pool, so the choice has to reach notes when they are made
    // and not when they are hit.
    return game->notes.boxSquarePool->freeItems.at(0)->Get<BoxBase>()->touchEffPrefab;
  };
  Preferences::SetText("toucheffect-InUseCharacter", "splash");
  EXPECT_TRUE(effectOfNotes());
  // With the choice gone, the next start must not find the splash left over from the one before.
  Preferences::Delete("toucheffect-InUseCharacter");
  EXPECT_FALSE(effectOfNotes());
}

TEST_F(GameFlowTest, ADefeatIsForgivenUntilThereWereTooMany) {
  StartSong();
  PlayTo(8);
  const float time = game->musicController->GetCurrentTimePlay();
  game->healthBar->Decrease(999);
  // A second blow in the same frame must not count as a second defeat; the one revival below shows
  // that it didn't.
  game->healthBar->Decrease(999);
  EXPECT_EQ(game->gameState, GameState::GAME_OVER);
  Tap("Next");
  Tap("Free");
  EXPECT_EQ(level->numRevival, 1);
  // The song resumes two seconds before the defeat, with full health. Back at that point the
  // player still can't die, and 1.1 s later can again.
  EXPECT_NEAR(game->musicController->GetCurrentTimePlay(), time - 2, 0.01f);
  EXPECT_EQ(game->run.health.currentHealth, game->run.health.MAX_HEALTH);
  PlayTo(time);
  EXPECT_NEAR(NotesAheadOfMusic(), 0, 1 / 60.f);
  EXPECT_TRUE(game->IsUnDying());
  PlayTo(time + 1.1f);
  EXPECT_FALSE(game->IsUnDying());

  // With the revivals used up, Next leads straight to the result. The song is lost, yet its score
  // is kept and added to the level's.
  level->numRevival = GameConfig::NUMBER_REVIVAL_TIME;
  game->run.score = 100;
  game->healthBar->Decrease(999);
  Tap("Next");
  Until([] { return Scenes::ActiveName() == "GameResult"; });
  EXPECT_EQ(DataTransaction::Instance()->gameResult, GameResultType::LOSE);
  EXPECT_EQ(DataTransaction::Instance()->songScore, 100);
  EXPECT_EQ(level->currentScore, 100);
}

TEST_F(GameFlowTest, AStagesOwnGameOverHasAWayOn) {
  StartSong();
  PlayTo(1);
  // This animator has nothing to play, so it can't report an end. The offer to go on has to come
  // all the same.
  game->mapData->animCustomGameOver = SceneObject::Make("Ghost", game->mapData->Object())->Add<Animator>();
  game->healthBar->Decrease(999);
  Tap("Next");
  Until([] { return UiFinder::Control("Free"); });
}

// A count-down that was under way when the player died, or left, starts nothing.
TEST_F(GameFlowTest, NothingPlaysAfterTheEnd) {
  StartSong();
  PlayTo(3);
  game->PauseGame();
  game->ResumeGame();
  // Half a second after the resume, the count-down is under way. The player's death has to cancel
  // it, or play would begin within the five seconds that follow.
  Step(30);
  game->PreGameOver();
  Step(300);
  EXPECT_EQ(game->gameState, GameState::GAME_OVER);
}

TEST_F(GameFlowTest, TheSettingsMoveTheTapLineOfAPausedSong) {
  StartSong();
  PlayTo(1);
  const SceneObject& row = *game->notes.first.tTapArea;
  const float before = row.LocalPosition().y;
  Tap("Pause");
  Tap("Settings");
  Scenes::FindFirst<SettingScreen>()->OnAddTapAreaPosition();
  // Time stands still in the pause, yet the row has to slide to its new place. So its movement
  // can't go by the game's time.
  Step(40);
  EXPECT_EQ(game->gameState, GameState::PAUSE);
  EXPECT_GT(row.LocalPosition().y, before + 0.5f);
}

TEST_F(GameFlowTest, WhoeverLooksIntoTheSettingsWhileTheSongLoadsStillHasAStage) {
  StartSong();
  Until([this] { return bool(game->mapData); });
  ASSERT_FALSE(game->isLoadDone) << "as for a singer from afar";
  // The search includes inactive objects, because the settings haven't been opened yet. They are
  // opened and closed while the map is there but not loaded, and the size of the stage must come
  // out unchanged.
  auto* settings = Scenes::FindFirst<SettingScreen>(true);
  settings->Object()->SetActive(true);
  settings->Object()->SetActive(false);
  PlayTo(1);
  EXPECT_EQ(game->mapData->Object()->LocalScale().x, 1);
}

TEST_F(GameFlowTest, AContainerTakesInWhatThePackBrings) {
  song->id = "harbourmix";
  Scenes::Load("GameContainer");
  Step(30);
  auto* container = Scenes::FindFirst<GameContainerController>();
  EXPECT_TRUE(container->isMapLoaded);
  EXPECT_TRUE(container->GetInChildren<MusicLoopGameController>());
  // With the game inside the container hidden, nothing can be played or left by its own buttons,
  // so the player has to be told.
  container->Object()->Child(0)->SetActive(false);
  Until([] { return UiFinder::Control("OK"); });

  // A stage that is no game of its own has nothing to play there, and no way out.
  for (const char* id : {"tutorial", "missing"}) {
    song->id = id;
    Scenes::Load("GameContainer");
    Step();  // and what the last one had said is gone
    Until([] { return UiFinder::Control("OK"); });
  }
}

TEST_F(GameFlowTest, WhatAPackHasGotWrongIsToldToWhoeverWantsToPlayIt) {
  // Each pack starts from a map that works and spoils one thing: a part set to null under a
  // sleeping canvas, two games in one, own bars announced but not brought, and bars that are
  // hidden. All of them have to end in a message.
  const std::pair<const char*, const char*> packs[] = {
      {"sleeper", R"({ "from": "maps/quaybattle", "children": [
        { "name": "Canvas", "active": false, "MusicBattleGameUI": { "preparePhaseStatus": null } }] })"},
      {"twobattles", R"({ "from": "maps/quaybattle", "children": [{ "from": "maps/roofbattle" }] })"},
      {"barsfornothing", R"({ "from": "maps/harbourmix", "children": [
        { "name": "Game", "MusicLoopGameController": { "isUseCustomGameUI": true } }] })"},
      {"hiddenbars",
       R"({ "from": "maps/harbourmix", "children": [{ "name": "Canvas", "active": false }] })"}};
  for (const auto& [id, map] : packs) {
    SCOPED_TRACE(id);
    UsePack(id, map);
    Scenes::Load("GameContainer");
    Step();  // and what the last one had said is gone
    Until([] { return UiFinder::Control("OK"); });
    // The game runs on for a second behind the message, so that a fault in its later frames would
    // show as well.
    Step(60);
  }
}

TEST_F(GameFlowTest, EscapeLeadsOutOfAMixOrBattleWhateverItsPackShows) {
  const auto press = [this] {
    Input::FeedKey("escape", true);
    Step();
    Input::FeedKey("escape", false);
    Step();
    // Tells whether the key has set off the way out. The key is pressed and released in separate
    // frames, so the next press counts as a new one.
    return Scenes::FindFirst<GameContainerController>()->isLoadingScene;
  };
  for (const std::string game : {"quaybattle", "harbourmix"}) {
    SCOPED_TRACE(game);
    // A canvas at order 800 with a picture over the whole screen covers whatever lies below it.
    // Touches can't get through, which makes the key the one way out.
    UsePack("lid-" + game, R"({ "from": "maps/)" + game + R"(", "children": [
      { "name": "Lid", "Canvas": { "sortingOrder": 800 }, "children": [
        { "name": "All", "UiRect": { "anchorMin": [0, 0], "anchorMax": [1, 1] }, "Image": {} }] }] })");
    Scenes::Load("GameContainer");
    Step(90);  // the loading screen goes
    ASSERT_FALSE(UiFinder::Control("OK"));
    // An open question takes the key first and the game stays. Once it is answered with No, the
    // same key has to lead out.
    CommonPopup::Ask("", "Shall we?", [] {});
    EXPECT_FALSE(press()) << "the question comes first";
    Tap("No");
    EXPECT_TRUE(press());
  }
}

TEST_F(GameFlowTest, AnAnimationMayShowTheWayOutOfAMix) {
  for (const bool shows : {true, false}) {
    SCOPED_TRACE(shows);
    // One animation shows the canvas after half a second, the other leaves it hidden. After a
    // second, a message may be there only in the second case, so the check has to wait and not
    // judge by the first frame.
    const std::string keys = shows ? "0: false, 0.5: true" : "0: false";
    UsePack(shows ? "unveiled" : "veiled",
            R"({ "from": "maps/harbourmix", "Animator": { "controller": "Veil" },
                 "children": [{ "name": "Canvas", "active": false }] })",
            {{"Veil.json", R"({ "is": "AnimationGraph", "states": [{ "clip": "VeilClip" }] })"},
             {"VeilClip.json",
              R"({ "is": "AnimationClip", "tracks": { "Canvas": { "active": ")" + keys + R"(" } } })"}});
    Scenes::Load("GameContainer");
    Step(60);
    EXPECT_EQ(bool(UiFinder::Control("OK")), !shows) << "what the player is told";
  }
}

TEST_F(GameFlowTest, SingersMayStandBesideWhatLeadsTheirMixOnAWideScreenToo) {
  // The slot lies under Quay, beside the game object and not below it, and is named by a path from
  // the root. The landscape scene has to find it there and still begin to play.
  UsePack("beside", R"({
    "children": [
      { "name": "Game", "MusicLoopGameController": { "loopMusicController": "/Clock",
                                                     "loopCharacterSlots": ["/Quay/Place"] } },
      { "name": "Quay", "children": [{ "from": "Mixes/Place", "name": "Place" }] },
      { "name": "Clock", "LoopMusicController": {} },
      { "name": "Camera", "Camera": { "isMain": true } },
      { "name": "Canvas", "Canvas": {}, "children": [{ "name": "SafeArea", "UiRect": {} }] }] })");
  level->gameMode = GameMode::FreePlayLandscape;
  Scenes::Load("GameContainerLandscape");
  Until([] { return MusicLoopGameController::instance && MusicLoopGameController::instance->IsPlaying(); });
}

// ---- Stages ------------------------------------------------------------------------------------------

TEST_F(GameFlowTest, LampsAboveTheStageHangLowerInAWideWindow) {
  StartSong();
  PlayTo(1);
  const SceneObject* lamps = game->mapData->Object()->Find("Stage/Place/Lamps");
  const auto* lamp = lamps->Find("Lamp4")->Get<SpriteRenderer>();
  for (const auto& [width, height] : {std::pair(1000, 900), {1280, 720}, {1920, 800}}) {
    Screen::Simulate(width, height);
    Step(120);  // beats move them, too
    // Height counts from the bottom, so the middle of the lamp has to stay below 95 percent of it.
    // The beats move the lamps, hence the two seconds in each window.
    EXPECT_LT(game->mapCamera->WorldToScreen(lamp->WorldBounds().Center()).y, height * 0.95f) << width;
  }
  Screen::Simulate(540, 960);
  Step();
  // Back in the tall window the lamps are as drawn, which shows that no shift adds up from one
  // window to the next. The height gets some play for the beats.
  EXPECT_EQ(lamps->LocalScale(), Vec3(1, 1, 1));
  EXPECT_EQ(lamps->LocalPosition().x, 0);
  EXPECT_NEAR(lamps->LocalPosition().y, 0, 0.2f);
}

TEST_F(GameFlowTest, WhoListensIsSeenBelowTheSingersInAWideWindow) {
  StartSong();
  PlayTo(1);
  const SceneObject* listeners = game->mapData->Object()->Find("Stage/Listeners");
  const Vec3 place = listeners->LocalPosition();
  const auto* head = listeners->Find("First/Heads/Left")->Get<SpriteRenderer>();
  for (const auto& [width, height] : {std::pair(1280, 720), {1920, 800}}) {
    Screen::Simulate(width, height);
    Step();
    // The top of a head is measured, since this is what has to be seen: above the lowest tenth of
    // the window, but lower than where the singers stand, so that they aren't covered.
    const float top = head->WorldBounds().Top();
    EXPECT_GT(game->mapCamera->WorldToScreen({0, top}).y, height * 0.1f) << width;
    EXPECT_LT(top, game->mapData->myPlayer->Object()->Position().y) << width;
  }
  Screen::Simulate(540, 960);
  Step();
  EXPECT_NEAR(listeners->LocalPosition().y, place.y, 1e-4f);
}

TEST_F(GameFlowTest, AVeryWideWindowShowsMoreBesideTheSingersAndNotLessAboveThem) {
  Screen::Simulate(1280, 720);
  StartSong();
  PlayTo(0);
  // Divided by the scale of the background, the upper edge is given in units of the stage. Windows
  // that show the stage at different sizes can then be compared.
  const auto top = [this] { return game->mapCamera->WorldView().Top() / game->background->LocalScale().y; };
  const float before = top();
  Screen::Simulate(1920, 800);
  Step();
  EXPECT_NEAR(top(), before, 0.1f);
  const SceneObject* stage = game->mapData->Object();
  for (const auto& singer : {game->mapData->opPlayer, game->mapData->myPlayer}) {
    game->FocusCharacter(singer);
    Step(60);
    const Rect view = game->mapCamera->WorldView();
    // Stages are drawn seven units to each side of their middle. Even with the camera at one
    // singer, the view must not pass that edge, or emptiness would show beside the picture.
    const float reach = 7 * stage->WorldScale().x + 0.01f;  // so far, stages are drawn
    EXPECT_LE(stage->Position().x - reach, view.x);
    EXPECT_GE(stage->Position().x + reach, view.Right());
  }
}

TEST_F(GameFlowTest, NoFrogOfThePondSitsBehindTheSingersAtTheSidesOfAWideWindow) {
  song->id = "croakoclock";
  Screen::Simulate(540, 960);
  StartSong();
  PlayTo(1);
  const SceneObject* lilies = game->mapData->Object()->Find("Stage/Lilies");
  // The place in the tall window, taken before any change, so that the end of the test can tell
  // whether the lilies came back exactly.
  const Vec3 drawn = lilies->Find("Lily5")->LocalPosition();
  for (const auto& [width, height] : {std::pair(1024, 768), {1280, 720}, {1920, 800}}) {
    Screen::Simulate(width, height);
    Step(2);
    const float player = game->mapData->myPlayer->Object()->Position().x;
    const float rival = game->mapData->opPlayer->Object()->Position().x;
    for (const char* name : {"Lily1", "Lily2", "Lily3", "Lily4", "Lily5", "Lily6"}) {
      const float x = lilies->Find(name)->Position().x;
      // Each lily has to lie between the singers, at least 0.9 from either: with the rival at -4
      // and the player at 4, that means between -3.1 and 3.1.
      EXPECT_GT(x - rival, 0.9f) << width << " " << name;
      EXPECT_GT(player - x, 0.9f) << width << " " << name;
    }
  }
  Screen::Simulate(540, 960);
  Step(2);
  EXPECT_EQ(lilies->Find("Lily5")->LocalPosition(), drawn);
}

TEST_F(GameFlowTest, AnotherStageAndAnotherMusicCountForOneSong) {
  const auto other = std::make_shared<Song>();
  other->id = "nightsignal";
  level->listAllSongs.push_back(other);  // it isn't for the mode that is played
  Preferences::SetText("MAP-InUseCharacter", "nightsignal");
  Preferences::SetText("SONG-InUseCharacter", "nightsignal");
  StartSong();
  PlayTo(1);
  EXPECT_EQ(game->mapData->Object()->name, "nightsignal(Clone)");
  EXPECT_EQ(game->musicController->currentSong->id, "nightsignal");
  EXPECT_TRUE(game->isCustomSong);

  // The stage alone: what happens on it goes by the chart that is played.
  Preferences::SetText("MAP-InUseCharacter", "nightsignal");
  // The choice is made again before each start, because it counts for one song. The music isn't
  // chosen this time, so it is the song's own.
  StartSong();
  PlayTo(1);
  const auto* events = Resources::Load<SceneObject>("Level/tutorial-events")->Get<DataEventHandler>();
  EXPECT_EQ(DataEventHandler::ins->listNoteEvents.size(), events->listNoteEvents.size());
  EXPECT_EQ(DataEventHandler::ins->listNoteEvents[0].noteTag, events->listNoteEvents[0].noteTag);
  // Exactly one handler may be there. If the borrowed stage kept its own beside that of the song,
  // events of two charts would run together.
  EXPECT_EQ(game->mapData->Object()->GetAllInChildren<DataEventHandler>().size(), 1u);

  // A medley needs none of its stages then; what it tells is its own.
  song->id = "roundtrip";
  // The opening scenes are needed here, since the medley tells its story in a dialog. The setting
  // is taken back below for the starts that follow.
  GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY = 1;
  Preferences::SetText("MAP-InUseCharacter", "nightsignal");
  StartSong();
  Until([] {
    const auto* talk = Scenes::FindFirst<Dialog>();
    return talk && talk->dialogText->text.starts_with("A round trip");
  });
  game->SkipAnimation();
  PlayTo(1);
  EXPECT_EQ(game->mapData->Object()->name, "nightsignal(Clone)");
  // This kind of overlay belongs to the change between stages. With one borrowed stage for the
  // whole medley there is nothing to change.
  EXPECT_FALSE(Scenes::FindFirst<AlphaLoading>());
  GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY = 0;
  song->id = "tutorial";

  // Gone from the catalogue meanwhile.
  Preferences::SetText("MAP-InUseCharacter", "gone");
  Preferences::SetText("SONG-InUseCharacter", "gone");
  StartSong();
  PlayTo(1);
  // An unknown id falls back to the song's own stage and music, and the useless choices are
  // deleted.
  EXPECT_EQ(game->mapData->Object()->name, "tutorial(Clone)");
  EXPECT_EQ(game->musicController->currentSong->id, "tutorial");
  EXPECT_FALSE(Preferences::Has("MAP-InUseCharacter"));
  EXPECT_FALSE(Preferences::Has("SONG-InUseCharacter"));
}

TEST_F(GameFlowTest, AFilmThatIsTheMusicIsHeardElsewhereAndSeenOnItsStage) {
  const SongPtr film = MakeFilm(false);
  for (const SongPtr& sung : {song, film})
    for (const char* borrowed : {"MAP-InUseCharacter", "SONG-InUseCharacter"}) {
      SCOPED_TRACE(sung->id + " " + borrowed);
      level->listSong = {sung};
      // Whichever song is sung, the other one lends its stage or its music, which makes four
      // combinations.
      Preferences::SetText(borrowed, (sung == song ? film : song)->id);
      StartSong();
      PlayTo(0.5f);
      // The music is the film's if the film is sung on a borrowed stage, or if the other song
      // borrows its music. Written out: film with MAP is true, song with SONG is true, the two
      // others are false.
      const bool isFilm = (sung == film) == (borrowed[0] == 'M');
      // The film lasts two seconds, so the length tells which music is playing. In all four cases
      // the film runs, but its picture shows only where the stage is the film's.
      EXPECT_EQ(game->musicController->totalTimePlay == 2, isFilm);
      EXPECT_TRUE(game->mapData->videoPlayer->IsPlaying());
      EXPECT_NE(bool(Scenes::FindFirst<VideoScreen>()), isFilm) << "its picture stays on its stage";
    }
}

TEST_F(GameFlowTest, AFilmThatIsOnlyAPictureStaysWithItsStage) {
  const SongPtr film = MakeFilm(true);
  Preferences::SetText("MAP-InUseCharacter", film->id);
  StartSong();
  PlayTo(0.5f);
  const Ref<VideoPlayer> picture = game->mapData->videoPlayer;
  EXPECT_TRUE(picture && picture->IsPlaying());
  // The borrowed film runs along as a picture. If its two seconds had become the length of the
  // song, it would have been taken for the music.
  EXPECT_GT(game->musicController->totalTimePlay, 2) << "it isn't the music";
}

TEST_F(GameFlowTest, AMedleyWandersFromStageToStage) {
  Preferences::SetText("GF-InUseCharacter", "madame-octavia");
  song->id = "roundtrip";
  StartSong();
  GameController::notDie = true;
  std::string stages;
  for (const float time : {20.f, 27.f, 70.f}) {  // the second stage is new to a full bar
    PlayTo(time);
    const auto& singer = game->mapData->opPlayer;
    ASSERT_TRUE(singer && singer->IsActive());
    // The stage is told by the parent of the rival's singer, so the list shows that singers change
    // along with their stage.
    stages += singer->Object()->Parent()->name + " ";
    // The former stage has to be gone by now, or there would be one more child with each change.
    EXPECT_EQ(game->background->Children().size(), 2u) << "the shell and one stage";
    const auto& companion = game->mapData->girlFriendPlayer;
    // The companion was chosen by the player and so stays the same on each stage, but has to move
    // to the layer of the stage's camera to be seen.
    EXPECT_EQ(companion->characterResource.resource->id, "madame-octavia");
    EXPECT_EQ(companion->Object()->Layer(), singer->Object()->Layer()) << "the stage's camera shows both";
    // Health is filled up first, so that the state of the listeners has one right answer. A stage
    // that came in later has to hear of it as well as the first one did.
    game->healthBar->RefillFull();
    PlayTo(time + 0.1f);
    auto* listeners = singer->Object()->Parent()->Find("Stage/Listeners");
    ASSERT_TRUE(listeners);
    EXPECT_EQ(listeners->Get<Animator>()->CurrentState(), "All") << "who watches knows the player's health";
  }
  EXPECT_EQ(stages, "freshice(Clone) longwave(Clone) loosetiles(Clone) ");
  EXPECT_GT(game->run.hits.missCount, 50) << "its notes come all the way";
}

TEST_F(GameFlowTest, AWordToSpellStandsBeforeTheNotesNotOnTheStage) {
  song->id = "nightsignal";
  StartSong();
  PlayTo(0);
  // Two cameras draw the game, one the stage and one the notes. The word has to belong to the
  // second, or it would lie behind the notes' layer and move with the stage.
  EXPECT_EQ(Camera::ThatShows(*TextGameController::ins->Object()), game->mainCamera.Get());
}

TEST_F(GameFlowTest, AMedleyAlsoBeginsIfItsStageSleptWhileItLoaded) {
  song->id = "roundtrip";
  StartSong();
  Until([this] { return game->mapData && game->mapData->allModLoader->IsActive(); });
  ASSERT_FALSE(game->mapData->allModLoader->isLoadMapDone);
  // Switching the stage off and on interrupts a loader that isn't done. It has to carry on or
  // begin again, otherwise the song would wait for it without end.
  for (const bool isAwake : {false, true}) game->mapData->Object()->SetActive(isAwake);
  PlayTo(0);
}

TEST_F(GameFlowTest, WhoeverPausesBetweenTwoStagesIsNotLeftInTheDark) {
  song->id = "roundtrip";
  StartSong();
  GameController::notDie = true;
  // This moment lies in the change from the first stage to the second, while the dark overlay is
  // up.
  PlayTo(24.85f);
  EXPECT_TRUE(Scenes::FindFirst<AlphaLoading>());
  // With time standing still, the overlay has to vanish within ten frames, so it can't depend on
  // the game's time.
  Time::scale = 0;
  Step(10);
  EXPECT_FALSE(Scenes::FindFirst<AlphaLoading>());
}

TEST_F(GameFlowTest, ABareStageIsEnoughAndMayBringItsOwnBars) {
  MapData* map = MakeStage(kOneNote, true);
  map->healthBarCustom = Resources::Load<SceneObject>("Prefabs/Play/HealthBar");
  map->timeBarCustom = Resources::Load<SceneObject>("Prefabs/Play/Hud")->Find("Hud/Time");
  map->tapArea = Resources::Load<SceneObject>("Prefabs/Play/ShootingLine");
  StartSong();
  // A reference that turns empty when its object is destroyed. It shows that the usual bar is gone
  // and not merely hidden, and its place is kept to compare with that of the new one.
  const Ref<SceneObject> usual = game->healthBar->Object();
  const Vec3 place = usual->Position();
  PlayTo(0);
  EXPECT_FALSE(usual);
  EXPECT_EQ(game->healthBar->Object()->Position(), place);
  EXPECT_TRUE(game->healthBar->IsActive());
  EXPECT_TRUE(game->timeBar->IsActive());
  EXPECT_EQ(game->notes.first.tTapArea->name, "ShootingLine(Clone)") << "a row may be no arrows";
  Until([] { return Scenes::ActiveName() == "GameResult"; }, 15);
  // The music is five seconds of silence and nobody plays, so the chart's single note is missed
  // and the song still reaches its result.
  EXPECT_EQ(DataTransaction::Instance()->hits.missCount, 1);
}

TEST_F(GameFlowTest, BarsOfAStageAreAsWideAsTheUsualOnesInAnyWindow) {
  for (const int width : {540, 1700}) {
    SCOPED_TRACE(width);
    Screen::Simulate(width, 960);
    const auto barIn = [this](const char* itsOwn) {
      // A new stage for each call, as the bar belongs to the stage. Without a name the stage
      // brings none, and the usual bar is measured.
      MakeStage(kOneNote, true)->timeBarCustom =
          itsOwn ? Resources::Load<SceneObject>("Prefabs/Play/Hud")->Find(itsOwn) : nullptr;
      StartSong();
      PlayTo(0);
      return UiRect::Of(*game->timeBar->Object()).ScreenRect();
    };
    const Rect usual = barIn(nullptr);
    // Compared as rectangles on the screen, so the size and place of the bar count, whatever its
    // parent and scale are.
    EXPECT_EQ(barIn("Hud/Time"), usual);
  }
}

TEST_F(GameFlowTest, TheTimeIsBesideABarThatWantsItThere) {
  MapData* map = MakeStage(kOneNote, true);
  SceneObject* bar = Instantiate(Resources::Load<SceneObject>("Prefabs/Play/HealthBar"));
  // Bar and clock are made before the song's scene is loaded and serve as its originals, so they
  // have to outlive the change of scenes.
  Scenes::KeepForever(bar);
  bar->Get<HealthBar>()->timeBarTransformPosition = SceneObject::Make("Clock", bar);
  bar->Add<ShowAnimation>()->showAnimType = ShowAnimType::MOVE_FROM_TOP;
  map->healthBarCustom = bar;
  SceneObject* time = Instantiate(Resources::Load<SceneObject>("Prefabs/Play/Hud")->Find("Hud/Time"));
  Scenes::KeepForever(time);
  time->Add<ShowAnimation>()->showAnimType = ShowAnimType::MOVE_FROM_TOP;
  map->timeBarCustom = time;
  StartSong();
  Until([this] { return game->isLoadDone && game->timeBar->IsActive(); }, 10);
  // Taken as soon as the bar is active, when it is still above the upper edge. Both parts slide
  // in, and the clock must not take a place on the way as its last one.
  const Vec3 first = game->timeBar->Object()->Position();
  PlayTo(1);
  // The mark called Clock was put on the bar without an offset, so the two positions have to be
  // equal at the end.
  EXPECT_EQ(game->timeBar->Object()->Position(), game->healthBar->Object()->Position());
  EXPECT_GT(first.y, Screen::Height()) << "it slides in, too";
}

// With all that its author has got wrong.
TEST_F(GameFlowTest, AStageFromAPackPlays) {
  const std::map<std::string, std::string> files = {
      {"Charts/tide.json", kOneNote},
      {"Charts/events.json", R"({ "song": { "events": [[500, [["Lamp", "off", ""]]]] } })"},
      {"Maps/tide.json", R"({ "name": "Tide",
        "MapData": { "noteDatas": ["Charts/tide"], "musicInst": "Songs/tutorial_Inst", "shortNote": "Lamp",
                     "longNote": "Lamp", "healthBarCustom": "Lamp", "timeBarCustom": "Bare", "tapArea": "Bare",
                     "textScoreBonusEffect": "Bare", "comboTextEachTurnEffect": "Bare",
                     "listStartAnimation": [null, "Nobody", "Count", "Film", "Talk", "Rival", "Boat"], "introAsset": "Count",
                     "videoPlayer": "Film", "isYoutubeVideoOnly": true,
                     "myPlayer": "Boat/Player", "opPlayer": "Rival", "girlFriendPlayer": "assets:chars/heron",
                     "allModLoader": "Hall",
                     "listTick": [null], "opPlayers": [null] },
        "DataEventHandler": { "eventJsonV2": "Charts/events", "listNoteEvents": [{
          "eventType": "DATA_MUSIC_TRIGGER", "noteID": -2, "noteTag": "Lamp-off-", "mustHitSection": true,
          "onTrigger": [["Lamp", "SetActive", false]] }] },
        "children": [
          { "name": "Lamp" }, { "name": "Bell" }, { "name": "Hall", "active": false, "AllModLoader": {} },
          { "from": "chars/codfather", "name": "Rival" },
          { "name": "Boat", "active": false, "children": [{ "from": "Prefabs/bf-gif-prefab", "name": "Player",
            "CharacterGif": { "characterData": { "animations": [
              { "name": "Idle", "url": "jar:file://!/assets/chars/fridge-pete/Idle.gif" }] } } }] },
          { "name": "Hasty", "AnimationTool": {},
            "LogicTrigger": { "OnEnableEvent": [["Hasty", "ChangeScrollSpeed", "2:0"]] } },
          { "name": "Talk", "Dialog": { "dialogTextId": "freshiceDialogue" } },
          { "name": "Film", "VideoSitePlayer": {}, "YoutubeVideoPlayer": {},
            "VideoPlayer": { "address": "tests/engine/assets/Video/redblue.mp4" } },
          { "name": "Count", "IntroData": {}, "Animator": { "controller": "Stages/Motion/Swoop" } },
          { "name": "Bare", "MusicTimeBar": {}, "ComboTextEffect": {}, "TextScoreBonusEffect": {},
            "TapAreaController": { "sNotesLayer1": ["Nobody"] }, "children": [{ "name": "Frame" }] },
          { "name": "Later", "TimeMusicTrigger": { "timeTrigger": 1, "listTrigger": [null, "."] },
            "LogicTrigger": { "OnTrigger": [["Bell", "SetActive", false]] } }] })"}};
  Http::Answer("https://a.test/tide", {.status = 200, .body = PackBundle("pack", {"Maps/tide.json"}, files)});
  song->id = "tide";
  song->isIncludeInBuild = false;
  song->songUrlCollection.songUrls[1].assetUrl = "https://a.test/tide";
  level->gameMode = GameMode::StoryMode;
  // The first start uses a row chosen by the player, which stands in for the broken one of the
  // stage. The second goes back to the usual notes, where the broken row must be turned down and
  // stay hidden.
  PlayerStorage::SetInUse("NOTE-", "compass");  // takes the place of its broken row
  StartSong();
  PlayTo(0);
  EXPECT_TRUE(game->notes.first.tapAreaController);
  PlayerStorage::SetInUse("NOTE-", "default-note");
  StartSong();
  const auto isThere = [this](const char* name) { return game->mapData->Object()->Find(name)->IsActive(); };
  PlayTo(0.4f);
  EXPECT_TRUE(isThere("Lamp") && isThere("Bell"));
  const MapData& stage = *game->mapData;
  // The player's singer sits in an inactive boat, the rival comes from a prefab and the companion
  // from the assets. All three have to be active and to have a picture.
  for (const Ref<Character>& singer : {stage.myPlayer, stage.opPlayer, stage.girlFriendPlayer})
    EXPECT_TRUE(singer && singer->IsActive() && singer->spriteRenderer->sprite);
  EXPECT_FALSE(isThere("Bare")) << "no broken row beside the usual one";
  // The chart's event at 500 ms puts out the lamp, so it is looked at 0.1 s before and after. The
  // bell goes by the trigger at 1 s, whose list also holds an empty entry.
  PlayTo(0.6f);
  EXPECT_TRUE(!isThere("Lamp") && isThere("Bell"));
  PlayTo(1.1f);
  EXPECT_FALSE(isThere("Bell"));
  PlayTo(3);
  EXPECT_EQ(game->run.hits.missCount, 1);
}

TEST_F(GameFlowTest, AStageIsNoRowOfArrows) {
  for (const char* scene : {"Game", "GameDownToUp", "ShottingGame"}) {
    SCOPED_TRACE(scene);
    MapData* map = MakeStage(kOneNote, true);
    World::AddBare(*map->Object(), ClassOf<TapAreaController>());
    // The stage names itself as its row and as its line for perfect hits. If the game took that at
    // its word, it would move or hide the whole stage together with the notes.
    map->tapArea = map->perfectArea = map->Object();
    PlayerStorage::SetInUse("NOTE-", scene == std::string("Game") ? "compass" : "");
    StartSong(scene);
    PlayTo(0);
    // It has to hang where stages hang, below the background, and be active, in each of the three
    // scenes.
    EXPECT_EQ(game->mapData->Object()->Parent(), game->background.Get());
    EXPECT_TRUE(game->mapData->Object()->IsActive());
  }
}

TEST_F(GameFlowTest, AStageThatIsItsOwnSingerStays) {
  MapData* map = MakeStage(kOneNote, true);
  // The singer is a component of the stage's root. Replacing it by the chosen singer in the usual
  // way would remove the stage along with it, so here the stage's own one stays.
  map->myPlayer = static_cast<Character*>(World::AddBare(*map->Object(), ClassOf<Character>()));
  PlayerStorage::SetInUse("", "pumpernickel");
  StartSong();
  PlayTo(0);
  EXPECT_EQ(game->mapData->myPlayer->Object(), game->mapData->Object());

  const auto other = std::make_shared<Song>();
  other->id = "nightsignal";
  level->listAllSongs = {song, other};
  // Now another stage is borrowed, so the singer on this root doesn't come along and there has to
  // be one from elsewhere.
  Preferences::SetText("MAP-InUseCharacter", other->id);
  PlayerStorage::SetInUse("", "");
  StartSong();
  PlayTo(0);
  EXPECT_TRUE(game->mapData->myPlayer) << "elsewhere, that stage's own one sings";
}

TEST_F(GameFlowTest, AFilmThatItsStageHidesIsNotTheMusic) {
  for (const bool isOnStage : {true, false}) {
    MapData* map = MakeStage(kOneNote, true);
    SceneObject* hidden = World::MakeBare("Hidden", true);
    SceneObject* film = World::MakeBare("Film", true);
    // Put to sleep before the film is joined to it, so the film can't start even for a moment. In
    // the second round the film stays outside the stage altogether.
    World::SetBareActive(*hidden, false);
    World::Join(*hidden, *map->Object());
    if (isOnStage) World::Join(*film, *hidden);
    map->videoPlayer = static_cast<VideoPlayer*>(World::AddBare(*film, ClassOf<VideoPlayer>()));
    World::AddBare(*film, ClassOf<YoutubeVideoPlayer>());
    map->isYoutubeVideoOnly = true;
    StartSong();
    // A film that can't run has no time to go by. If it were taken for the music, the clock would
    // not reach 1 s.
    PlayTo(1);
  }
}

TEST_F(GameFlowTest, NotesThatEventsHaveChangedAreAsBeforeInTheNextPlay) {
  auto* rules = new NoteMappingData;
  MakeStage(kOneNote, true)->noteMappingData = rules;
  // This rule fits all notes and skips them, and it lies in the rules before the song begins, as
  // if an event of a former play had added it. Since the rules belong to the stage and outlive a
  // play, the start has to clear the list.
  rules->listRuntime = {{.id = NoteMappingData::ID_FOR_ALL_NOTE, .mappingNoteType = -1}};
  StartSong();
  PlayTo(0);
  EXPECT_FALSE(game->musicController->levelData->boxes[0]->isSkip);
}

TEST_F(GameFlowTest, WhoeverTestsASongHasAPanel) {
  SaveStore::isDebugMode = true;
  StartSong();
  PlayTo(1);
  Tap("OpenDebugPanel");
  Tap("SkipTime");
  // The skip goes ten seconds ahead, so from 1 s the clock passes 11.
  EXPECT_GT(game->clock.Position(), 11);
  Tap("OpenDebugPanel");
  Tap("Seek");
  // The second button leads to the middle of the song; a second of tolerance covers the frames
  // that pass during the tap.
  EXPECT_NEAR(game->clock.Position(), game->musicController->GetTotalTimePlay() / 2, 1);
  // The switch is static and outlives the scene, so the next start has to look at it again and
  // leave the panel out.
  SaveStore::isDebugMode = false;
  StartSong();
  PlayTo(1);
  EXPECT_FALSE(UiFinder::Control("OpenDebugPanel"));
}

TEST_F(GameFlowTest, WhateverIsMissingThePlayerIsToldAndNothingCounts) {
  const struct {
    const char* what;
    const char* chart;  // none: there is no stage at all
    bool hasMusic;
  } cases[] = {{"no stage", nullptr, true},
               {"a broken chart", "{ \"notes\": [", true},
               {"an empty chart", "", true},
               {"no music", kOneNote, false}};
  for (const auto& test : cases) {
    SCOPED_TRACE(test.what);
    song->id = "missing";
    // The stage of the case before would otherwise still be offered, and the first case needs to
    // have none.
    level->mapPreload = nullptr;
    if (test.chart) MakeStage(test.chart, test.hasMusic);
    StartSong();
    Until([] { return UiFinder::Control("OK"); });
    // Five seconds behind the message nothing may have begun or been counted. The state is that of
    // a song that is over, the shared result is untouched and the score is 0.
    Step(300);
    EXPECT_EQ(game->gameState, GameState::PRE_GAME_OVER);
    EXPECT_TRUE(DataTransaction::Instance()->IsDefault());
    EXPECT_EQ(level->currentScore, 0);
  }
}

}  // namespace
