/*
 * Checks which song a start leads to, where the game goes on from there, how scores are stored and
 * which weeks are open. Most tests start a mode on the small catalogue, move with NextSong,
 * PreviousSong or ReplaySong, and then compare the controller's fields or the stored preferences.
 * The songs a1 to c1 have positions 0 to 4 and their weeks the numbers 0 to 2. Tests that change
 * the catalogue do so before the call that builds the list or the weeks from it. The last two
 * tests look at SongData itself, downloaded and built in.
 */
#include "game/catalogue/songs/LevelController.h"

#include "engine/assets/Resources.h"
#include "engine/storage/Bundle.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/EventDataMaster.h"
#include "game/save/SaveStore.h"
#include "tests/game/catalogue/LevelTest.h"

using LevelControllerTest = LevelTest;

// A missing song becomes a text too, so a failed comparison prints "none" instead of reading
// through a null pointer.
static std::string IdOf(const SongPtr& song) { return song ? song->id : "none"; }

// ---- Into a song ----

TEST_F(LevelControllerTest, AFreshStartClearsTheScoresAndGoingOnDoesNot) {
  // The name of an instantiated object is accepted as an id: "(Clone)" is cut off before the
  // search and before the id is stored.
  level->StartGame(GameMode::StoryMode, "b1(Clone)");
  EXPECT_EQ(IdOf(level->GetCurrentSong()), "b1");
  EXPECT_EQ(Preferences::GetText("last-level-StoryMode"), "b1");
  level->AddScore(900, false);
  level->ContinueGame(GameMode::StoryMode, "b2");
  EXPECT_EQ(level->currentScore, 900);
  level->StartGame(GameMode::StoryMode, "b2");
  EXPECT_EQ(level->currentScore, 0);
  EXPECT_EQ(level->lastScoredWeek, -1);
}

TEST_F(LevelControllerTest, AStoryWithoutASongBeginsWithItsWeekAndAnUnknownOneWithTheFirst) {
  // Week 1 is "b", hence b1 for the empty id. An unknown id falls back to the first song of the
  // list and ignores the week.
  level->currentWeek = 1;
  level->StartGame(GameMode::StoryMode, "");
  EXPECT_EQ(IdOf(level->GetCurrentSong()), "b1");
  level->StartGame(GameMode::StoryMode, "gone");
  EXPECT_EQ(IdOf(level->GetCurrentSong()), "a1");
  EXPECT_TRUE(log.Has("Can not find level id gone"));
}

TEST_F(LevelControllerTest, EachModeHasItsOwnListAndScene) {
  // Each flag takes a different song out of some lists. The story loses a2 and the hidden b2,
  // which leaves 3 of 5; free play loses b2 alone, which leaves 4.
  catalogue->listSong[1]->isFreePlayOnly = true;
  catalogue->listSong[2]->hasNoteUpMode = false;
  catalogue->listSong[3]->isShow = false;
  catalogue->listSong[4]->gameType = GameType::Tunklet;
  struct Case {
    GameMode mode;
    size_t songs;
    const char* scene;  // of c1
  };
  const Case cases[] = {
      {GameMode::StoryMode, 3, "GameContainer"},
      {GameMode::FreePlay, 4, "GameContainer"},
      {GameMode::FreePlayNoteUp, 2, "GameDownToUp"},
      {GameMode::FreePlayLandscape, 4, "GameContainerLandscape"},
      {GameMode::Food, 4, "GameFood"},
  };
  for (const Case& c : cases) {
    level->StartGame(c.mode, "c1");
    EXPECT_EQ(level->listSong.size(), c.songs) << NameOf(c.mode);
    EXPECT_EQ(LevelController::GetSceneGameName(), c.scene) << NameOf(c.mode);
  }
}

TEST_F(LevelControllerTest, AnEventPlaysItsOwnWeeksAndRemembersHowFar) {
  EventDataMaster event;
  event.eventId = "summer";
  // Week "c" comes twice, so the event's list is c1, a1, a2, c1, and an id alone does not tell
  // which c1 is meant.
  event.eventWeeksData = {{"c"}, {"a"}, {"c"}};
  level->eventService.currentEvent = &event;
  level->EnterEventMode();
  level->ContinueGame(GameMode::EventMode, "");
  EXPECT_EQ(IdOf(level->GetCurrentSong()), "c1");
  EXPECT_EQ(catalogue->listSong[4]->week, 2) << "its week in the event is that of a copy";

  // c1 is the whole of the event's first week. The call therefore returns no song, but still moves
  // on to week 1 and stores that under the event's id.
  EXPECT_EQ(level->NextSong(), nullptr);
  EXPECT_EQ(level->currentWeek, 1);
  EXPECT_EQ(Preferences::GetInt("summercurrent-week-unlock"), 1);
  // With week 2 as the current one, c1 must be found at position 3 and not at 0.
  level->currentWeek = 2;
  level->ContinueGame(GameMode::EventMode, "c1");
  level->ReplaySong();
  EXPECT_EQ(level->currentSongId, 3) << "the second time that the event has it";
  level->QuitEventMode();
  EXPECT_EQ(level->eventId, "");
}

TEST_F(LevelControllerTest, LaterCopiesHandOverTheirCatalogueAndGo) {
  // The fixture's controller came first and stays. A Ref is needed here, because it turns null
  // when the newcomer is destroyed, where a plain pointer would dangle.
  Ref<LevelController> later = SceneObject::Make("later")->Add<LevelController>();
  Step();
  EXPECT_FALSE(later);
  EXPECT_EQ(LevelController::ins, level);
}

TEST_F(LevelControllerTest, ANewerCatalogueKeepsTheSongAndTheWeek) {
  level->currentWeek = 1;
  level->StartGame(GameMode::StoryMode, "b2");
  SongData newer;
  // Here b2 moves from position 3 to 4 and its week from 1 to 2, so song and week have to be found
  // again by id and not by number.
  for (const char* id : {"z1", "z2", "a1", "b1", "b2"})
    newer.listSong.push_back(MakeSong(id, std::string(1, id[0])));
  level->PrepareListSong(&newer);
  EXPECT_EQ(IdOf(level->GetCurrentSong()), "b2");
  EXPECT_EQ(level->GetWeekIdByWeek(level->currentWeek), "b");
  EXPECT_TRUE(level->IsWeekUnlocked(GameMode::StoryMode, 0)) << "a newcomer can begin at once";
  // Goes back to the fixture's catalogue while `newer` still exists, and checks the move in the
  // other direction too.
  level->PrepareListSong(catalogue);
  EXPECT_EQ(IdOf(level->GetCurrentSong()), "b2");
}

// ---- From song to song ----

TEST_F(LevelControllerTest, AStoryGoesOnIntoTheNextWeekAndUnlocksIt) {
  level->StartGame(GameMode::StoryMode, "a2");
  EXPECT_TRUE(level->IsClearWeek());
  EXPECT_FALSE(level->IsWeekUnlocked(GameMode::StoryMode, 1));
  EXPECT_EQ(IdOf(level->NextSong()), "b1");
  EXPECT_EQ(level->currentWeek, 1);
  // The key holds the week's id, not its number, so the unlocking outlives a catalogue with its
  // weeks in another order.
  EXPECT_EQ(Preferences::GetInt("WeekUnlock-b-StoryMode"), 1);
  EXPECT_FALSE(level->IsClearWeek());
}

TEST_F(LevelControllerTest, WhereSongsLead) {
  struct Case {
    GameMode mode;
    bool isTry;
    const char* from;
    const char* next;
    const char* previous;
  };
  // `previous` is asked for after NextSong has moved on: from a1 to a2 and back to a1. A try ends
  // with its week, so a2 has no next song there, while free play goes on to b1 and stays on c1 at
  // the end of the list.
  const Case cases[] = {
      {GameMode::StoryMode, false, "a1", "a2", "a1"}, {GameMode::StoryMode, true, "a2", "none", "a2"},
      {GameMode::StoryMode, true, "b1", "b2", "b1"},  {GameMode::FreePlay, false, "a2", "b1", "a2"},
      {GameMode::FreePlay, false, "c1", "c1", "b2"},
  };
  for (const Case& c : cases) {
    level->StartGame(c.mode, c.from, c.isTry);
    // The cases share one controller; this keeps the week that one of them ended in out of the
    // next.
    level->currentWeek = level->GetCurrentSong()->week;
    EXPECT_EQ(IdOf(level->NextSong()), c.next) << NameOf(c.mode) << " " << c.from;
    EXPECT_EQ(IdOf(level->PreviousSong()), c.previous) << NameOf(c.mode) << " " << c.from;
  }
  level->currentSongId = 0;
  EXPECT_EQ(level->PreviousSong(), nullptr);
  EXPECT_FALSE(level->IsWeekUnlocked(GameMode::StoryMode, 1)) << "a try unlocks nothing";
}

TEST_F(LevelControllerTest, WeeksBeyondTheLimitStayClosed) {
  // Weeks are counted from 0: b2 is the last song of week 1, and c1 after it would belong to week
  // 2.
  GameConfig::MAX_WEEK_SHOW_IN_GAME = 1;
  level->StartGame(GameMode::FreePlay, "b2");
  EXPECT_EQ(level->NextSong(), nullptr);
}

TEST_F(LevelControllerTest, AReplayTakesTheScoreBack) {
  level->StartGame(GameMode::StoryMode, "a1");
  level->AddScore(500, false);
  level->NextSong();
  level->AddScore(1200, false);
  // No song is really played here, so the score to be taken back is set by hand: 500 + 1200 - 1200
  // leaves 500, for the run as well as for the week.
  DataTransaction::Instance()->songScore = 1200;
  EXPECT_EQ(IdOf(level->ReplaySong()), "a2");
  EXPECT_EQ(level->currentScore, 500);
  EXPECT_EQ(level->weekScore, 500);
}

TEST_F(LevelControllerTest, PracticeGoesOnWithTheSongThatWasPlayed) {
  catalogue->listSong[0]->isFreePlayOnly = true;  // the story has one song less than the catalogue
  level->StartGame(GameMode::StoryMode, "b1");
  // In the story's list b1 is at position 1, in the full catalogue at 2. Keeping the position
  // across the change of mode would replay a2.
  level->SetGameMode(GameMode::PracticeFreePlay);
  EXPECT_EQ(IdOf(level->ReplaySong()), "b1");
}

// ---- Scores ----

TEST_F(LevelControllerTest, ScoresAreStoredForRunWeekAndSong) {
  level->StartGame(GameMode::StoryMode, "a1");
  const std::pair<const char*, int> songs[] = {{"a1", 700}, {"a2", 800}, {"b1", 900}};
  for (const auto& [id, score] : songs) {
    level->ContinueGame(GameMode::StoryMode, id);
    level->AddScore(score, false);
  }
  level->AddScore(5000, true);  // not the whole song
  level->isBotPlay = true;
  level->AddScore(9000, false);
  // The run has 700 + 800 + 900 = 2400, week "a" 700 + 800 = 1500. Single songs are stored under
  // free play even when the story was played, so the story's key for b1 stays at 0. Neither the
  // 5000 nor the bot's 9000 may show up anywhere.
  const std::pair<const char*, int> stored[] = {
      {"high_score_StoryMode_mode-story", 2400}, {"high_score_StoryMode_week-a", 1500},
      {"high_score_StoryMode_week-b", 900},      {"high_score_FreePlay_a2", 800},
      {"high_score_FreePlay_b1", 900},           {"high_score_StoryMode_b1", 0}};
  for (const auto& [key, value] : stored) EXPECT_EQ(Preferences::GetInt(key), value) << key;
  EXPECT_EQ(level->GetHighScore(100, "b1"), 2400) << "of the whole run";
}

TEST_F(LevelControllerTest, ScoresOfNumberedWeeksAreTakenOverOnce) {
  // The old key has the week's number: 1 is "b" in this catalogue. The flag is set to 0 so that
  // the first call converts; the second must leave the 70 alone although the old key now says 90.
  Preferences::SetInt("high_score_StoryMode_week-1", 70);
  SaveStore::SetHighScoreConverted(0);
  level->ConvertHighScoreOldToNew();
  EXPECT_EQ(Preferences::GetInt("high_score_StoryMode_week-b"), 70);
  Preferences::SetInt("high_score_StoryMode_week-1", 90);
  level->ConvertHighScoreOldToNew();
  EXPECT_EQ(Preferences::GetInt("high_score_StoryMode_week-b"), 70);
}

// ---- Weeks ----

TEST_F(LevelControllerTest, WeeksFollowTheCatalogueUnlessItSaysOtherwise) {
  EXPECT_EQ(LevelController::GetNextWeek(0), 1);
  EXPECT_EQ(LevelController::GetNextWeeks(2), std::vector<int>{});
  EXPECT_EQ(LevelController::GetNextWeekCanUnlock(2), -1);
  EXPECT_EQ(LevelController::GetNextWeekId(2), "");
  // The relations are built from the catalogue beforehand, so a later change needs
  // BuildWeekRelationships. GetNextWeeks then answers in ascending order, but
  // GetNextWeeksCanUnlock in the order written, and the story follows its first, "c". Week "b" is
  // unlocked along with it.
  catalogue->weeksRelationships = {{"a", {"c", "b"}, {}, {"c", "b"}}};
  level->BuildWeekRelationships();
  EXPECT_EQ(LevelController::GetNextWeeks(0), (std::vector{1, 2}));
  EXPECT_EQ(LevelController::GetNextWeeksCanUnlock(0), (std::vector{2, 1}));
  level->StartGame(GameMode::StoryMode, "a2");
  EXPECT_EQ(IdOf(level->NextSong()), "c1");
  EXPECT_TRUE(level->IsWeekUnlocked(GameMode::StoryMode, 1));
}

TEST_F(LevelControllerTest, TheStoryKeepsItsWeeksWhateverWasOpenedLast) {
  for (int song : {2, 3}) catalogue->listSong[song]->hasNoteUpMode = false;  // the whole of week "b"
  level->SetGameMode(GameMode::FreePlayNoteUp);
  level->PrepareListSong(catalogue);
  EXPECT_EQ(LevelController::GetNextWeek(0), 2) << "there is no other way for notes that run upwards";
  // Changing the mode has to rebuild the weeks by itself; no PrepareListSong follows that could do
  // it.
  level->SetGameMode(GameMode::StoryMode);
  EXPECT_EQ(level->weeksInfo.size(), 3u);
  EXPECT_EQ(LevelController::GetNextWeek(0), 1);
}

TEST_F(LevelControllerTest, TheFirstWeekOfALargeModIsOpen) {
  // Mod "m" has one week and "n" has two, so with a minimum of 2 only "n" gets its first week,
  // number 1, for nothing. Week "a" would be open as well if it were not closed by hand.
  for (const SongPtr& song : catalogue->listSong)
    song->modId = song->id == "a1" || song->id == "a2" ? "m" : "n";
  level->PrepareListSong(catalogue);
  GameConfig::MIN_WEEK_IN_MOD_TO_UNLOCK_FIRST_WEEK = 2;
  SaveStore::SetWeekUnlocked(GameMode::StoryMode, "a", 0);
  EXPECT_FALSE(level->IsWeekUnlocked(GameMode::StoryMode, 0));
  EXPECT_TRUE(level->IsWeekUnlocked(GameMode::StoryMode, 1));
  EXPECT_FALSE(level->IsWeekUnlocked(GameMode::StoryMode, 2));
  EXPECT_EQ(level->GetMaxWeekUnlocked(GameMode::StoryMode), 1);
}

TEST_F(LevelControllerTest, AClearedWeekPaysForEachSong) {
  catalogue->listSong[0]->numCoinBonusHell = 50;
  level->StartGame(GameMode::StoryMode, "a2");
  level->gameDifficultMode = DifficultyMode::hell;
  // A song's own bonus takes the place of the general one: a1 pays its 50, and a2, which has none,
  // the configured amount.
  const int bonus = 50 + GameConfig::NUM_COIN_BONUS_EACH_SONG_WEEK_CLEAR_HELL;
  EXPECT_EQ(level->GetCoinBonusWhenClearWeek(), bonus);
}

// ---- Catalogues ----

TEST_F(LevelControllerTest, ADownloadedCatalogueCountsOnlyWhenItsSongsCanBeHad) {
  // Packs the given songs as a one-file catalogue, always in the same place, and loads it as a
  // download.
  const auto load = [](const std::string& songs) {
    const std::string file = SongData::AbsoluteCachedSongDataAssetPath();
    Files::Write(file,
                 PackBundle("catalogue", {"songs.asset.json"},
                            {{"songs.asset.json", R"({"is": "SongData", "listSong": [)" + songs + "]}"}}));
    return SongData::LoadDownloaded(file);
  };
  const Ref<SongData> good = load(R"({"id": "built in"}, {"id": "far", "isIncludeInBuild": false,
      "songUrlCollection": {"songUrls": [{"difficultMode": "normal", "assetUrl": "https://a.b/c"}]}})");
  ASSERT_TRUE(good);
  EXPECT_EQ(good->listSong.size(), 2u);
  // Refused in turn: a song that is neither in the build nor has an address, a list without songs,
  // and one whose songs are hidden or ask for a newer engine.
  EXPECT_FALSE(load(R"({"id": "nowhere", "isIncludeInBuild": false})"));
  EXPECT_FALSE(load(""));
  EXPECT_FALSE(load(R"({"id": "hidden", "isShow": false}, {"id": "later", "minEngineVersion": 90000})"));
  Files::Write(SongData::AbsoluteCachedSongDataAssetPath(), "no bundle");
  EXPECT_FALSE(SongData::LoadDownloaded(SongData::AbsoluteCachedSongDataAssetPath()));
}

TEST_F(LevelControllerTest, TheBuiltInCatalogueIsWhole) {
  const auto* data = Resources::Load<SongData>("SongData");
  ASSERT_TRUE(data);
  ASSERT_FALSE(data->listSong.empty());
  EXPECT_EQ(data->listSong[0]->id, Song::TutorialId);
  for (const SongPtr& song : data->listSong) {
    EXPECT_TRUE(Resources::Exists("maps/" + song->id)) << song->id;
    EXPECT_TRUE(Files::Exists(Files::FromAddress(song->MusicPreviewAssetUrl()).value_or(""))) << song->id;
    // The three charts are asked of this game type alone; the empty suffix is the normal
    // difficulty.
    if (song->gameType != GameType::Vesk) continue;
    for (const char* difficulty : {"-easy", "", "-hard"})
      EXPECT_TRUE(Resources::Exists("Level/" + song->id + difficulty)) << song->id << difficulty;
  }
}
