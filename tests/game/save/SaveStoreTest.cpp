/*
 * Checks what the save classes leave in Preferences and in data files, and what they make of
 * values that are old, damaged or too large. Many tests write on one side and read on the other, a
 * typed setter against a raw key or the reverse, so a renamed key fails here even while setter and
 * getter still agree. Several expect a default before anything is written, and so need to start
 * from empty preferences. The data file tests damage the file between Save and Load and look at
 * the log and at the copy put beside it.
 */
#include "game/save/SaveStore.h"

#include "engine/scene/SceneObject.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/Song.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/save/AchievementStorage.h"
#include "game/save/AdsBannerStorage.h"
#include "game/save/CachedAssetStorage.h"
#include "game/save/ChallengeStorage.h"
#include "game/save/DataFileStore.h"
#include "game/save/GameClock.h"
#include "game/save/GameIntroStorage.h"
#include "game/save/PlayerStorage.h"
#include "game/save/RawCloudAdsBanner.h"
#include "tests/game/GameTest.h"

using SaveStoreTest = GameTest;

// Players' saves are found by these literal keys, so a changed key loses what is stored under it.
// They follow no common pattern: the mode stands before the id in unlock_song_StoryMode_s1, but
// behind it in WeekUnlock-w1-FreePlay.
TEST_F(SaveStoreTest, ValuesStandUnderTheKeysOfEarlierVersions) {
  SaveStore::AddCoins(5);
  SaveStore::SetSongUnlocked(GameMode::StoryMode, "s1", 1);
  SaveStore::SetCharacterTestSongAdsWatched("s1", "bf", 2);
  SaveStore::SetWeekUnlocked(GameMode::FreePlay, "w1", 1);
  SaveStore::SetCharacterUnlocked("OP-", "dad", 1);
  SaveStore::SetBoostItemCount(BoostItemType::GhostTap, 3);
  SaveStore::TrySetRating("s1", DifficultyMode::hard, 4, GameMode::FreePlay);
  PlayerStorage::SetCurrentNoteUpWeekUnlock(2);
  AchievementStorage::SetCollected("7");
  ChallengeStorage::SetGotOverByAds("3", "7");
  GameIntroStorage::SetIntroSeen("https://x/intro.mp4");

  // Coins are added to the default of a new player, not to zero, hence the sum in the first row.
  const std::pair<const char*, int> stored[] = {
      {"PlayerCoin", GameConfig::DEFAULT_PLAYER_COIN + 5},
      {"unlock_song_StoryMode_s1", 1},
      {"ads_song_CharacterTest_bf_s1", 2},
      {"WeekUnlock-w1-FreePlay", 1},
      {"OP-UnlockCharacterdad", 1},
      {"num_GhostTap", 3},
      {"Rating_FreePlay_s1_hard", 4},
      {"current-week-unlock_note-up", 2},
      {"AchievementStorage_Collected_7", 1},
      {"ChallengeStorage_GetOverByAds_3_7", 1},
      {"gameintro-https://x/intro.mp4", 1},
  };
  for (const auto& [key, value] : stored) EXPECT_EQ(Preferences::GetInt(key), value) << key;

  PlayerStorage::SetInUse("GF-", "heron");
  AchievementStorage::AddNoMissedSongInWeek(2, "s1");
  AchievementStorage::AddNoMissedSongInWeek(2, "s2");
  // A song added twice stays in the list once, in its first place: "s1,s2" and not "s1,s2,s1".
  AchievementStorage::AddNoMissedSongInWeek(2, "s1");
  CachedAssetStorage::SetCachedTime(DateTime::UtcNow(), "https://x.org/a b.zip");
  EXPECT_EQ(Preferences::GetText("GF-InUseCharacter"), "heron");
  EXPECT_EQ(Preferences::GetText("NoMissedSongsInWeekKey_2"), "s1,s2");
  EXPECT_TRUE(Preferences::Has("CachedAssetDataKey/httpsx.orgab.zip"));
}

TEST_F(SaveStoreTest, DownloadsGrowOld) {
  const std::string url = "https://x.org/week2.bundle";
  // With no stored time a download counts as expired, however long it may be kept.
  EXPECT_TRUE(CachedAssetStorage::IsCacheExpired(url, 1000));
  // One day is 24 hours, between the two limits that follow, which shows that the limit is counted
  // in hours.
  CachedAssetStorage::SetCachedTime(DateTime::UtcNow() - Duration::Days(1), url);
  EXPECT_TRUE(CachedAssetStorage::IsCacheExpired(url, 23.5f));
  EXPECT_FALSE(CachedAssetStorage::IsCacheExpired(url, 24.5f));
  EXPECT_FALSE(PlayerStorage::IsSongAssetExpired("s1"));  // stored before times were kept
  EXPECT_TRUE(AdsBannerStorage::IsBannerEventSubmissionDue());
  AdsBannerStorage::SetBannerEventSubmissionNow();
  EXPECT_FALSE(AdsBannerStorage::IsBannerEventSubmissionDue());
}

// A time stored while the clock was 400 days ahead would keep a download fresh, or a daily gift
// closed, for more than a year. Such dates have to read as past, for both the caches and the plain
// getters.
TEST_F(SaveStoreTest, DatesOfAClockThatStoodAheadAreLongPast) {
  const std::string url = "https://x.org/week2.bundle";
  const DateTime ahead = DateTime::Now() + Duration::Days(400);
  CachedAssetStorage::SetCachedTime(ahead, url);
  PlayerStorage::SetSongDataCachedTime(ahead);
  SaveStore::SetLastTimeGetMoreCoin(ahead);
  SaveStore::SetLastLoginTime(ahead);
  EXPECT_TRUE(CachedAssetStorage::IsCacheExpired(url, 1000));
  EXPECT_TRUE(PlayerStorage::IsSongDataExpired());
  EXPECT_LT(SaveStore::GetLastTimeGetMoreCoin(), DateTime::Now());
  EXPECT_LT(SaveStore::GetLastLoginTime(), DateTime::Now());

  // A date slightly ahead is still believed, since changing time zones can cause it: nine hours
  // pass, 400 days do not.
  CachedAssetStorage::SetCachedTime(DateTime::UtcNow() + Duration::Hours(9), url);
  EXPECT_FALSE(CachedAssetStorage::IsCacheExpired(url, 1000)) << "only a journey to the west";
}

TEST_F(SaveStoreTest, OldScoresAndAdCountsStillCount) {
  // The two literals join into one key, with the mode directly before the song and no separator
  // between them.
  Preferences::SetInt(
      "high_score_-2vesker"
      "s1",
      50);
  Preferences::SetInt("ads_song_s1-2vesker", 2);  // this one has the mode behind the song
  EXPECT_EQ(SaveStore::GetHighScore(GameMode::TwoVesker, "s1"), 50);
  EXPECT_EQ(SaveStore::GetSongAdsWatched(GameMode::TwoVesker, "s1"), 2);
  // Equalling the old 50 is no new record, and a refused score must not write the newer key
  // either. 51 beats it, and from then on the getter has to return 51 although the test never
  // removed the old entry.
  EXPECT_FALSE(SaveStore::TrySetHighScore(GameMode::TwoVesker, "s1", 50));
  EXPECT_FALSE(Preferences::Has("high_score_TwoVesker_s1"));
  EXPECT_TRUE(SaveStore::TrySetHighScore(GameMode::TwoVesker, "s1", 51));
  EXPECT_EQ(SaveStore::GetHighScore(GameMode::TwoVesker, "s1"), 51);
}

TEST_F(SaveStoreTest, ARatingGivesWayOnlyToABetterOne) {
  const auto rate = [](int rating) {
    return SaveStore::TrySetRating("s1", DifficultyMode::easy, rating, GameMode::FreePlay);
  };
  // A rating of 0 is accepted for a song without one, so "not rated" must stay distinct from
  // "rated 0". After that only a higher value returns true.
  EXPECT_TRUE(rate(0));
  EXPECT_TRUE(rate(3));
  EXPECT_FALSE(rate(3));
  EXPECT_TRUE(rate(4));
}

TEST_F(SaveStoreTest, SongsForCoinsStayLockedWhereAdsAreOff) {
  Song song;
  song.id = "s1";
  // A song with the default unlock type is open without any stored mark; BY_COIN closes it until
  // the mark is set.
  EXPECT_TRUE(SaveStore::IsSongUnlocked(GameMode::FreePlay, song));
  song.unlockType = SongUnlockType::BY_COIN;
  EXPECT_FALSE(SaveStore::IsSongUnlocked(GameMode::FreePlay, song));
  SaveStore::SetSongUnlocked(GameMode::FreePlay, "s1", 1);
  EXPECT_TRUE(SaveStore::IsSongUnlocked(GameMode::FreePlay, song));
}

TEST_F(SaveStoreTest, ASongWithRisingNotesIsTheOneFromTheList) {
  Song song;
  song.id = "s1";
  song.unlockType = SongUnlockType::BY_COIN;
  SaveStore::SetSongUnlocked(GameMode::FreePlayNoteUp, "s1", 1);
  SaveStore::SetSongFavorite(GameMode::FreePlayNoteUp, "s1", 1);
  EXPECT_TRUE(SaveStore::IsSongUnlocked(GameMode::FreePlay, song));
  EXPECT_TRUE(SaveStore::IsSongFavorite(GameMode::FreePlay, "s1"));
  // FreePlayNoteUp and FreePlay share their marks, but the sharing ends there: the same song stays
  // locked in TwoVesker.
  EXPECT_FALSE(SaveStore::IsSongUnlocked(GameMode::TwoVesker, song));
}

TEST_F(SaveStoreTest, NoteColoursGoByTheSlotOfTheirSkin) {
  // The colour goes into slot 3, while the getter reads the slot chosen for the skin. "arrow_2"
  // looks up the slot of "arrow", so the colour appears only once that slot is set to 3.
  SaveStore::SetNoteColor("arrow_2", {0, 0.5f, 1}, 3);
  EXPECT_EQ(SaveStore::GetNoteColor("arrow_2"), Color());
  SaveStore::SetNoteColorSlot("arrow", 3);
  EXPECT_EQ(SaveStore::GetNoteColor("arrow_2"), (Color{0, 0.5f, 1}));
}

TEST_F(SaveStoreTest, AnUnreadableDateIsLongAgo) {
  // Text that can't be parsed yields DateTime{}, the earliest value, instead of failing; for a
  // cache that means expired.
  Preferences::SetText("last-time-login", "31 février");
  EXPECT_EQ(SaveStore::GetLastLoginTime(), DateTime{});
  Preferences::SetText("CachedSongDataKey", "31 février");
  EXPECT_TRUE(PlayerStorage::IsSongDataExpired());
}

TEST_F(SaveStoreTest, BackupHoldsEveryModeOnceForEachSongAndWeek) {
  auto* levels = SceneObject::Make("levels")->Add<LevelController>();
  // The count below depends on the two songs alone, so whatever the controller already lists has
  // to go first.
  levels->listAllSongs.clear();
  for (const char* id : {"a", "b"}) {
    auto song = std::make_shared<Song>();
    song->id = id;
    song->weekId = "w";
    levels->listAllSongs.push_back(song);
  }
  SaveStore::SetCoins(7);
  const auto all = SaveStore::EnumerateBackupData();
  // This makes 16 * 10 + 1 = 161 entries. Both songs belong to week "w", whose entries must come
  // once and not once per song; the single entry outside the product is the coins, which stand
  // last.
  EXPECT_EQ(all.size(), 16u * (1 + 3 * 2 + 3) + 1);
  EXPECT_EQ(all.back().key + "=" + all.back().data, "PlayerCoin=7");
}

TEST_F(SaveStoreTest, DebugTimeRunsOnlyInDebugMode) {
  const DateTime later = DateTime::Now() + Duration::Days(3);
  GameClock::SetDebugTime(later);
  // The debug time is already set here but ignored until debug mode is on. Comparing two readings
  // of the clock also needs both to give the same instant.
  EXPECT_EQ(GameClock::GetNow(), DateTime::Now());
  SaveStore::isDebugMode = true;
  EXPECT_EQ(GameClock::GetNow(), later);
  GameClock::ResetDebugTime();
  EXPECT_EQ(GameClock::GetNow(), DateTime::Now());
}

TEST_F(SaveStoreTest, TheBackupIdStaysTheSame) {
  const std::string id = PlayerStorage::GetBackupDataId();
  EXPECT_EQ(id.size(), 36u);
  EXPECT_EQ(PlayerStorage::GetBackupDataId(), id);
}

TEST_F(SaveStoreTest, BannersAreCountedUpToAHundred) {
  std::vector<std::string> ids;
  // These are the ids "0" to "100", one more than is kept. The click on "0" must join the counter
  // its view created instead of adding another.
  for (int i = 0; i < 101; ++i) ids.push_back(std::to_string(i));
  AdsBannerStorage::CountBannerViews(ids);
  AdsBannerStorage::MarkBannerClicked("0");
  const auto counters = AdsBannerStorage::TakeBannerCounters();
  ASSERT_EQ(counters.size(), 100u);
  EXPECT_EQ(counters[0].viewed, 1);
  EXPECT_EQ(counters[0].clicked, 1);
  // Taking the counters also empties them, so the same views are not handed out twice.
  EXPECT_TRUE(AdsBannerStorage::TakeBannerCounters().empty());
}

TEST_F(SaveStoreTest, AServerCanNotFillThePreferences) {
  AdsBannerStorage::SetCachedBanners({.banners = {{.id = "small"}}});
  // The text is 1 << 20 = 1,048,576 characters long. The list is refused as a whole, and the one
  // cached before it stays instead of being cleared.
  AdsBannerStorage::SetCachedBanners({.banners = {{.id = "large", .text = std::string(1 << 20, 'a')}}});
  ASSERT_EQ(AdsBannerStorage::GetCachedBanners().banners.size(), 1u);
  EXPECT_EQ(AdsBannerStorage::GetCachedBanners().banners[0].id, "small");
}

TEST_F(SaveStoreTest, DataFilesGiveOnlyWhatWasSavedInThem) {
  const std::vector<std::string> names{"a", "b"};
  EXPECT_TRUE(DataFileStore::Save(names, "avatars"));
  EXPECT_EQ(DataFileStore::Load<std::vector<std::string>>("avatars"), names);
  // A file is given back only as the type it was saved from: strings are not converted to numbers,
  // the result is simply empty.
  EXPECT_FALSE(DataFileStore::Load<std::vector<int>>("avatars"));
  EXPECT_FALSE(DataFileStore::Load<std::vector<std::string>>("missing"));
  // A name containing "../" would leave the data folder, so nothing is saved under it.
  EXPECT_FALSE(DataFileStore::Save(names, "../avatars"));
  DataFileStore::Delete("avatars");
  EXPECT_FALSE(DataFileStore::Load<std::vector<std::string>>("avatars"));
}

TEST_F(SaveStoreTest, ADamagedDataFileIsKeptFromTheNextSave) {
  // The JSON breaks off inside the type name, so nothing of this file can be read.
  const std::string file = Files::Data() + "/mixes.dat", damaged = R"({"type": "std::vec)";
  Files::Write(file, damaged);
  EXPECT_FALSE(DataFileStore::Load<std::vector<int>>("mixes"));
  EXPECT_TRUE(log.Has("mixes.dat is damaged"));
  EXPECT_TRUE(DataFileStore::Save(std::vector{1, 2}, "mixes"));
  // The new save takes over mixes.dat itself; the unreadable bytes must survive unchanged beside
  // it.
  EXPECT_EQ(Files::Read(file + ".damaged"), damaged);
}

TEST_F(SaveStoreTest, OneOddValueDoesNotDropADataFile) {
  const std::string file = Files::Data() + "/counters.dat";
  EXPECT_TRUE(DataFileStore::Save(std::vector<BannerCounter>{{"a", 1, 2}, {"b", 3, 4}}, "counters"));
  std::string text = *Files::Read(file);
  // The replaced text is 11 characters long. It matches the first counter, since the second has 3
  // there, and puts an array where a number belongs.
  text.replace(text.find("\"clicked\":1"), 11, "\"clicked\":[]");
  Files::Write(file, text);
  for (int i = 0; i < 2; ++i) {  // the second time it is whole again
    const auto counters = DataFileStore::Load<std::vector<BannerCounter>>("counters");
    ASSERT_TRUE(counters && counters->size() == 2);
    // Only the odd field falls back to 0; its neighbour and the other counter keep their values.
    EXPECT_EQ(counters->at(0).clicked, 0);
    EXPECT_EQ(counters->at(0).viewed, 2);
    EXPECT_EQ(counters->at(1).clicked, 3);
  }
  EXPECT_TRUE(log.Has("counters.dat is damaged, and kept beside: [0].clicked"));
  EXPECT_EQ(Files::Read(file + ".damaged"), text);
  // A second copy would mean that the second load met the damage again, so its absence shows that
  // the first load wrote the repaired file back.
  EXPECT_TRUE(Files::IsMissing(file + ".damaged2"));
}

TEST_F(SaveStoreTest, RestoredNumbersReplaceOnlyWhatTheyCan) {
  Preferences::SetInt("PlayerCoin", 40);
  // "12x" begins with a number, but the whole text has to be one; otherwise the stored 40 stays.
  BackupData{"12x", "PlayerCoin", BackupData::Int32}.WriteBack();
  EXPECT_EQ(Preferences::GetInt("PlayerCoin"), 40);
  EXPECT_TRUE(log.Has("PlayerCoin is no number"));
  BackupData{"12", "PlayerCoin", BackupData::Int32}.WriteBack();
  EXPECT_EQ(Preferences::GetInt("PlayerCoin"), 12);
  for (const char* text : {"0.5", "0,5"}) {
    BackupData{text, "NOTE-Color-R-arrow", BackupData::Single}.WriteBack();
    EXPECT_EQ(Preferences::GetFloat("NOTE-Color-R-arrow"), 0.5f) << text;
    // Without this the second round could pass on the value the first one left.
    Preferences::Delete("NOTE-Color-R-arrow");
  }
  // With no type given, the value is restored as text.
  BackupData{"Zoë", "PlayerNameKey"}.WriteBack();
  EXPECT_EQ(PlayerStorage::GetPlayerName(), "Zoë");
}
