/*
 * Checks what a song works out from its own fields and from shared state: addresses, unlock keys,
 * speed and age, and the lists that GameStatic keeps. The difficulty and the date that separates
 * new songs from old come from LevelController::ins, so each test gets a fresh controller before
 * it asks. Teardown resets GameConfig, which lets tests change it freely.
 */
#include "game/catalogue/songs/Song.h"

#include "engine/scene/SceneObject.h"
#include "engine/storage/Preferences.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/GameStatic.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/save/SaveStore.h"
#include "game/save/SettingController.h"
#include "tests/game/GameTest.h"

namespace {

class SongTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    level = SceneObject::Make("Level")->Add<LevelController>();
    LevelController::ins = level;
    song.id = "harbour_tide";
  }
  void TearDown() override {
    GameConfig::Reset();
    GameTest::TearDown();
  }

  LevelController* level;
  Song song;
};

}  // namespace

TEST_F(SongTest, DifficultiesWithoutAddressesUseThoseOfNormal) {
  auto& urls = song.songUrlCollection;
  song.isIncludeInBuild = false;
  // Without any address there is nothing to fetch, even for a song that isn't in the build.
  EXPECT_FALSE(song.NeedToDownloadAsset());
  urls.songUrls[1] = {DifficultyMode::normal, "n", "nb"};
  // A backup alone counts as an address: hard keeps its empty main one and its own bundle name,
  // and takes nothing from normal.
  urls.songUrls[2] = {DifficultyMode::hard, "", "hb"};
  struct {
    DifficultyMode difficulty;
    // Easy and hell have no addresses, so they share normal's bundle name as well as its
    // addresses, and one download serves all three.
    const char *main, *backup, *pack;
  } const cases[] = {{DifficultyMode::easy, "n", "nb", "harbour_tide"},
                     {DifficultyMode::hard, "", "hb", "harbour_tide-hard"},
                     {DifficultyMode::hell, "n", "nb", "harbour_tide"}};
  for (const auto& [difficulty, main, backup, pack] : cases) {
    level->gameDifficultMode = difficulty;
    EXPECT_EQ(song.AssetUrl(), main);
    EXPECT_EQ(song.BackupAssetUrl(), backup);
    EXPECT_EQ(urls.GetBundleName(song.id, difficulty), pack);
    EXPECT_TRUE(song.NeedToDownloadAsset());
  }
  // Blank addresses are left out.
  EXPECT_EQ(urls.AllUrls(), (std::vector<std::string>{"n", "nb", "hb"}));
}

TEST_F(SongTest, UnlocksHaveKeysOfTheirOwn) {
  GameConfig::IS_LOCK_NOTE_UP = 1;
  song.SetNoteUpUnlocked(GameMode::FreePlay);
  EXPECT_EQ(Preferences::GetInt("unlock-note_up-harbour_tide"), 1);
  // Story mode has a key with its own prefix, so an unlock in free play doesn't carry over.
  EXPECT_FALSE(song.IsNoteUpUnlocked(GameMode::StoryModeNoteUp));
  song.SetNoteUpUnlocked(GameMode::StoryModeNoteUp);
  EXPECT_EQ(Preferences::GetInt("StoryModeNoteUp-unlock-note_up-harbour_tide"), 1);

  EXPECT_FALSE(song.IsSwapCharacterUnlocked());
  song.SetSwapCharacterUnlocked();
  EXPECT_TRUE(song.IsSwapCharacterUnlocked());
  song.id = Song::TutorialId;
  // Only harbour_tide was unlocked above; the tutorial needs no stored unlock.
  EXPECT_TRUE(song.IsSwapCharacterUnlocked());
}

TEST_F(SongTest, SmallQuestions) {
  song.speedMultiple = 2;
  // A difficulty outside the known ones falls back to the song's general speed.
  EXPECT_EQ(song.GetSpeedMultiple(DifficultyMode(7)), 2);
  // Without a mod the week is the id up to its underscore.
  EXPECT_EQ(song.ModOrWeekId(), "harbour");
  song.modId = "night";
  EXPECT_EQ(song.ModOrWeekId(), "night");
  EXPECT_EQ(song.GetInstFileName(), "harbour_tide_Inst");

  song.musicPreviewAssetUrl = "https://a.test/readme.txt";
  song.musicPreviewAssetBackupUrl = "https://b.test/tide.ogg";
  // The main address doesn't lead to a sound file, so the backup is used.
  EXPECT_EQ(song.MusicPreviewAssetUrl(), "https://b.test/tide.ogg");

  level->NewSongCreatedDate = *DateTime::Parse("05/01/2024 00:00");
  // The day itself still counts as new, and a date that can't be read doesn't.
  for (const auto& [date, isNew] : {std::pair("05/01/2024", true), {"04/30/2024", false}, {"soon", false}}) {
    song.createdDate = date;
    EXPECT_EQ(song.IsNew(), isNew) << date;
  }
}

TEST_F(SongTest, TheListRemembersWhatWasUnlocked) {
  GameConfig::NUMBER_SONG_LAST_UNLOCK = 2;
  for (const char* id : {"a", "b", "c"}) GameStatic::setLastSongsUnlock(id);
  // Only the last two are kept, so the third unlock pushes out "a".
  EXPECT_EQ(GameStatic::getListLastSongsUnlock(), (std::vector<std::string>{"b", "c"}));

  level->listSong.clear();
  for (const char* id : {"a", "b", "c", "d"}) {
    level->listSong.push_back(std::make_shared<Song>());
    level->listSong.back()->id = id;
  }
  EXPECT_EQ(GameStatic::getNextSong("c")->id, "d");
  // The list doesn't wrap round at either end.
  EXPECT_FALSE(GameStatic::getNextSong("d"));
  EXPECT_FALSE(GameStatic::getPreviousSong("a"));
  GameConfig::NUMBER_ADS_TO_UNLOCK_SONG = 1;
  const auto unlock = [](const char* id) { SaveStore::SetSongUnlocked(GameMode::FreePlay, id, 1); };
  unlock("b");
  EXPECT_EQ(GameStatic::getFirstSongLock(GameMode::FreePlay), 0);
  unlock("a");
  EXPECT_EQ(GameStatic::getFirstSongLock(GameMode::FreePlay), 1);
  // The search starts behind "c", which is locked too but isn't returned, and gives fewer than
  // five when the list ends.
  EXPECT_EQ(GameStatic::getListSongIDToUnlock(GameMode::FreePlay, "c", 5), std::vector<std::string>{"d"});
}
