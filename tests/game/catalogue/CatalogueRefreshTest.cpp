/*
 * Checks how the game renews its songs, advertised songs and singers from the web when it starts.
 * Refresh replaces the loader with a new one and runs enough frames for the canned replies to be
 * taken in. The outcome shows in the level's song data, in the number of requests sent and in the
 * count of announcements. Files kept by one Refresh are there for the next, so the order of the
 * steps within a test matters.
 */
#include "engine/net/Http.h"
#include "engine/storage/Bundle.h"
#include "engine/storage/Files.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/catalogue/songs/SongDataLoaderController.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "tests/game/catalogue/LevelTest.h"

namespace {

constexpr char kSongs[] = "https://songs.test/songs", kAds[] = "https://songs.test/ads";

class CatalogueRefreshTest : public LevelTest {
 protected:
  // Packs one asset the way the loader expects it; songs is the inside of the JSON list, without
  // its brackets.
  static HttpReply Catalogue(const std::string& songs) {
    return {.status = 200,
            .body = PackBundle("catalogue", {"songs.asset.json"},
                               {{"songs.asset.json", R"({"is": "SongData", "listSong": [)" + songs + "]}"}})};
  }
  // As at the next start of the game.
  void Refresh() {
    // Destruction is put off, so a frame has to pass before the old loader is gone. The static
    // pointer is cleared as well, because a loader that finds an earlier one loads nothing, as the
    // last test shows.
    if (loader) DestroyLater(loader->Object());
    Step();
    SongDataLoaderController::ins = nullptr;
    loader = SceneObject::Make("loader")->Add<SongDataLoaderController>();
    // Both are set before the next frame, so the loader has the shipped ads and no announcement is
    // missed.
    loader->defaultSongDataAds = shippedAds;
    loader->onDownloadedSongData.Add([this] { ++news; });
    Step(20);
    // These flags mean that the attempt is over, not that something came: they are also set when
    // there is no address at all.
    EXPECT_TRUE(loader->isDownloadedSongData && loader->isDownloadedSongDataAds);
  }
  std::string FirstSong() const { return level->songData->listSong[0]->id; }

  SongDataLoaderController* loader = nullptr;
  Ref<SongData> shippedAds;
  // Runs on over the loaders of a test, as Refresh does not set it back.
  int news = 0;
};

}  // namespace

TEST_F(CatalogueRefreshTest, WithoutAnAddressNothingIsAsked) {
  Refresh();
  EXPECT_TRUE(Http::Sent().empty());
  EXPECT_EQ(news, 0);
}

TEST_F(CatalogueRefreshTest, OnlyAWholeCatalogueTakesThePlaceOfTheOldOne) {
  GameConfig::SONG_DATA_URL = kSongs;
  GameConfig::SONG_DATA_ADS_URL = kAds;
  // An advertised song needs no pack address, while the same kind of entry makes a catalogue of
  // playable songs useless in the cases below.
  Http::Answer(kAds, Catalogue(R"({"id": "poster", "isIncludeInBuild": false})"));
  // Each reply goes with the first song expected after it. A server error, a web page sent with
  // status 200 and a song that can't be had from anywhere leave "a1" in place.
  const std::pair<HttpReply, const char*> cases[] = {
      {{.status = 500}, "a1"},
      {{.status = 200, .body = "<html>Please log in</html>"}, "a1"},
      {Catalogue(R"({"id": "nowhere", "isIncludeInBuild": false})"), "a1"},
      {Catalogue(R"({"id": "new"})"), "new"},
  };
  for (const auto& [reply, first] : cases) {
    Http::Answer(kSongs, reply);
    Refresh();
    EXPECT_EQ(FirstSong(), first);
  }
  // Of the four replies only the last was taken, so there was one announcement.
  EXPECT_EQ(news, 1);
  ASSERT_TRUE(level->songDataAds);
  EXPECT_EQ(level->songDataAds->listSong[0]->songType, SongType::ADS);

  // The kept catalogue is read from the disk: no request goes out, yet its songs are announced
  // again.
  const size_t sent = Http::Sent().size();
  Refresh();
  EXPECT_EQ(Http::Sent().size(), sent) << "it is still fresh";
  EXPECT_EQ(news, 2);
  Files::Write(SongData::AbsoluteCachedSongDataAssetPath(), "damaged");
  Refresh();
  EXPECT_EQ(news, 3) << "it came anew";

  // The kept catalogue came from the old address, so its age does not count for the new one. A bad
  // reply must neither replace that file nor pass as a fresh one, which is why the second round
  // asks again.
  GameConfig::SONG_DATA_URL = "https://songs.test/moved";
  for (const HttpReply& reply : {HttpReply{.status = 200, .body = "<html>Please log in</html>"},
                                 Catalogue(R"({"id": "nowhere", "isIncludeInBuild": false})")}) {
    Http::Answer("*moved", reply);
    const size_t before = Http::Sent().size();
    Refresh();
    EXPECT_GT(Http::Sent().size(), before) << "nothing good has come from there yet";
    EXPECT_TRUE(SongData::LoadDownloaded(SongData::AbsoluteCachedSongDataAssetPath()))
        << "the next start has nothing but the songs that ship with the game";
  }
}

TEST_F(CatalogueRefreshTest, SongsDoNotStandInForThoseThatAdvertise) {
  GameConfig::SONG_DATA_ADS_URL = kAds;
  GameConfig::SONG_DATA_BACKUP_URL = kSongs;
  Http::Answer(kSongs, Catalogue(R"({"id": "new"})"));
  shippedAds = new SongData;
  Refresh();
  // A single request leaves no room for a second try at the songs' backup address.
  EXPECT_EQ(Http::Sent().size(), 1u);
  // The spare address for ads is read from the ads that ship with the game.
  shippedAds->cloudSongDataBackupUrl = "https://spare.test/ads";
  Http::Answer("*spare*", Catalogue(R"({"id": "poster"})"));
  Refresh();
  EXPECT_EQ(level->songDataAds->listSong[0]->id, "poster");
}

TEST_F(CatalogueRefreshTest, NewSongsWaitUntilTheChosenOneIsOver) {
  GameConfig::SONG_DATA_URL = kSongs;
  Http::Answer(kSongs, Catalogue(R"({"id": "new"})"));
  // An open loading screen stands for a song that was chosen. Refresh still ends as usual, but the
  // new list is held back until the screen closes, so the list does not change under that song.
  SceneLoading::Instance()->StartLoading();
  Refresh();
  EXPECT_EQ(FirstSong(), "a1");
  SceneLoading::Instance()->EndLoading();
  Step(60);
  EXPECT_EQ(FirstSong(), "new");
}

TEST_F(CatalogueRefreshTest, SingersComeFromAfarToo) {
  GameConfig::CHARACTER_CLOUD_URL = "https://songs.test/singers";
  GameConfig::CUSTOM_CHARACTER_CLOUD_URL = "https://songs.test/custom.json";
  // The manager names its collection by the file beside it. Only boyfriends is given, with one
  // singer, so opponents has to come from the game's own data.
  const std::map<std::string, std::string> files = {
      {"resourceManager.json", R"({"is": "ResourceManager", "boyfriends": "boyfriends"})"},
      {"boyfriends.json",
       R"({"is": "CharacterResourceCollection", "characterResources": ["characters/default-bf"]})"}};
  Http::Answer(
      "*singers",
      {.status = 200, .body = PackBundle("singers", {"resourceManager.json", "boyfriends.json"}, files)});
  Http::Answer("*custom.json", {.status = 200, .body = R"({"data": {"a": {"ID": "duck", "Data": "{}"}}})"});
  Refresh();
  const auto* singers = SelectedCharacterResource::Instance();
  ASSERT_TRUE(singers->GetCollection("boyfriends"));
  EXPECT_EQ(singers->GetCollection("boyfriends")->characterResources.size(), 1u);
  EXPECT_TRUE(singers->GetCollection("opponents")) << "those of the game stay where there are no others";
  EXPECT_EQ(singers->customCharacters.size(), 1u);
}

TEST_F(CatalogueRefreshTest, ComingBackToTheTitleLoadsNothingAnew) {
  GameConfig::SONG_DATA_URL = kSongs;
  GameConfig::CUSTOM_CHARACTER_CLOUD_URL = "https://songs.test/custom.json";
  Http::Answer(kSongs, Catalogue(R"({"id": "new"})"));
  Http::Answer("*custom.json", {.status = 200, .body = R"({"data": {"a": {"ID": "duck", "Data": "{}"}}})"});
  Refresh();
  const size_t sent = Http::Sent().size();
  // With 12 hours the kept files would be fresh anyway; with 0 they would not, so only the loader
  // that is already there can hold back the request.
  for (const int cachedHours : {12, 0}) {
    GameConfig::NUM_HOUR_EXPIRE_SONGDATA = cachedHours;
    // Unlike in Refresh, the static pointer is left as it is, so this is a second loader within
    // the same run.
    SceneObject::Make("another")->Add<SongDataLoaderController>();
    Step(20);
  }
  EXPECT_EQ(Http::Sent().size(), sent);
  // Custom singers would be doubled if the second loader added them again.
  EXPECT_EQ(SelectedCharacterResource::Instance()->customCharacters.size(), 1u);
}
