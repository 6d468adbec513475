/*
 * Follows song packs, pictures, lists and bundles from a web address to a file and on to a loaded
 * object. Most tests give canned replies for addresses, start a routine, run some frames and then
 * look at the result, the files and the number of requests. The name inside a pack tells which
 * reply it came from. Memory and disk are separate states here: unloading leaves the file, while
 * removing a song takes both. Replies are set before the routine that needs them starts.
 */
#include "game/catalogue/packs/AssetDeliveryDownload.h"

#include "engine/net/Http.h"
#include "engine/storage/Bundle.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/characters/CharacterResource.h"
#include "game/catalogue/packs/DownloadManager.h"
#include "game/catalogue/packs/ObjectSource.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/online/AssetBundleCenter.h"
#include "game/online/AssetServiceClient.h"
#include "game/online/FileDownloaderServiceClient.h"
#include "game/save/CachedAssetStorage.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SettingController.h"
#include "tests/engine/net/LocalServer.h"
#include "tests/game/GameTest.h"

namespace {

constexpr char kMain[] = "https://main.test/packs/tide", kBackup[] = "https://backup.test/tide";

// Makes a bundle with a single template whose object bears the mark. Pack("tide", "first") holds
// Maps/tide.json with the name "first", so Map() returns "first" once it is loaded.
std::string Pack(const std::string& map, const std::string& mark) {
  const std::string file = "Maps/" + map + ".json";
  return PackBundle("tide", {file}, {{file, R"({"name": ")" + mark + "\"}"}});
}

class DeliveryTest : public GameTest {
 protected:
  // The song is not part of the game and has addresses in entry 1 only, which the other
  // difficulties have to share.
  void SetUp() override {
    GameTest::SetUp();
    LevelController::ins = SceneObject::Make("Level")->Add<LevelController>();
    delivery = AssetDeliveryDownload::Instance();
    song = std::make_shared<Song>();
    song->id = "tide";
    song->isIncludeInBuild = false;
    song->songUrlCollection.songUrls[1].assetUrl = kMain;
    song->songUrlCollection.songUrls[1].backupAssetUrl = kBackup;
  }

  // Runs the whole check and download. The callback keeps only whether the latest share was 1, and
  // that also happens after a failure, so finished means that the wait is over; IsLoaded or Map()
  // tells whether the pack is there.
  void Fetch() {
    finished = false;
    delivery->StartRoutine(
        delivery->CheckAndDownloadMap(song, [this](float share) { finished = share == 1; }));
    Step(20);
  }
  // What its template is called.
  std::string Map() {
    const auto map = delivery->GetMap(*song);
    return map ? map->name : "none";
  }

  AssetDeliveryDownload* delivery;
  SongPtr song;
  bool finished;
};

}  // namespace

TEST_F(DeliveryTest, StagesOfTheGameNeedNoPack) {
  song->id = "tutorial";
  song->isIncludeInBuild = true;
  Fetch();
  EXPECT_TRUE(finished);
  EXPECT_TRUE(delivery->IsLoaded(*song));
  // The same stage serves these difficulties, and nothing is asked of the web.
  for (auto difficulty : {DifficultyMode::easy, DifficultyMode::normal, DifficultyMode::hell}) {
    LevelController::ins->gameDifficultMode = difficulty;
    EXPECT_EQ(Map(), "tutorial");
  }
  EXPECT_TRUE(Http::Sent().empty());
}

TEST_F(DeliveryTest, APackIsFetchedOnceAndReplacedWhole) {
  Http::Answer(kMain, {.status = 200, .body = Pack("tide", "first")});
  Fetch();
  EXPECT_TRUE(finished);
  EXPECT_EQ(Map(), "first");
  EXPECT_TRUE(delivery->IsDownloaded(*song));
  EXPECT_FALSE(PlayerStorage::IsSongAssetExpired("tide"));
  // The pack is in memory and its file is fresh, so the count of requests stays at one.
  Fetch();
  EXPECT_EQ(Http::Sent().size(), 1u);
  // Unloaded first, or the copy in memory would hide the damage to the file.
  delivery->UnloadAllCurrentAssets();
  Files::Write(song->GetLocalAssetPath(DifficultyMode::normal), "damaged");
  Fetch();
  EXPECT_EQ(Map(), "first") << "it came anew";

  // Another difficulty without a pack of its own shares it.
  LevelController::ins->gameDifficultMode = DifficultyMode::hell;
  Fetch();
  // One request for the first pack and one for the damaged file; the change of difficulty adds
  // none.
  EXPECT_EQ(Http::Sent().size(), 2u);
  EXPECT_EQ(Map(), "first");

  delivery->RemoveDownloadedSong(*song);
  EXPECT_FALSE(delivery->IsDownloaded(*song));
  EXPECT_EQ(Map(), "none");
  // The template now has another name than the song's id, and must be found all the same.
  Http::Answer(kMain, {.status = 200, .body = Pack("tide-hard", "second")});
  Fetch();
  EXPECT_EQ(Map(), "second") << "the new file, not the one that was open";

  // The ids given here are those to spare; without them the pack goes from memory.
  delivery->UnloadAllCurrentAssets({"tide"});
  EXPECT_EQ(Map(), "second");
  delivery->UnloadAllCurrentAssets();
  EXPECT_EQ(Map(), "none");
  EXPECT_TRUE(delivery->IsLoaded(*song)) << "it is still on the disk";
}

TEST_F(DeliveryTest, WhatIsNoPackIsNotKept) {
  Http::Answer(kMain, {.status = 200, .body = "<html>Please log in</html>"});
  // Status 200 alone does not make a pack. The page is thrown away, so the next Fetch asks again
  // instead of opening it.
  Fetch();
  EXPECT_TRUE(finished);
  EXPECT_FALSE(delivery->IsLoaded(*song));
  Http::Answer(kMain, {.status = 200, .body = Pack("tide", "good")});
  Fetch();
  EXPECT_EQ(Map(), "good");
}

TEST_F(DeliveryTest, TheOtherServerHelpsOut) {
  // Three ways for the main server to fail: an error, an empty body and a page that is no bundle.
  // In each the backup address has to be tried.
  for (const HttpReply& reply : {HttpReply{.status = 500}, HttpReply{.status = 200, .body = ""},
                                 HttpReply{.status = 200, .body = "<html>Please log in</html>"}}) {
    // Without this the pack from the round before would be used and neither server asked.
    delivery->RemoveDownloadedSong(*song);
    Http::Answer(kMain, reply);
    Http::Answer(kBackup, {.status = 200, .body = Pack("tide", "spare")});
    Fetch();
    EXPECT_EQ(Map(), "spare");
  }
  delivery->RemoveDownloadedSong(*song);
  // The pattern also covers the two addresses that had replies of their own, so now both servers
  // fail.
  Http::Answer("*", HttpReply{.status = 404});
  Fetch();
  EXPECT_TRUE(finished);
  EXPECT_FALSE(delivery->IsLoaded(*song));
}

TEST_F(DeliveryTest, APackThatIsOnlyInMemoryIsNotDownloaded) {
  Http::Answer(kMain, {.status = 200, .body = Pack("tide", "tide")});
  Fetch();
  // Only the copy in memory is left. DownloadMap has to report on the file, which can't be had any
  // more.
  Files::Delete(song->GetLocalAssetPath(DifficultyMode::normal));
  Http::Answer("*", HttpReply{.status = 404});
  const auto download = [this] {
    const auto downloading = delivery->StartRoutine(delivery->DownloadMap(song));
    Step(20);
    return downloading.Result();
  };
  // The result is empty until the routine ends, so comparing with false also demands that it has
  // ended.
  EXPECT_EQ(download(), false);
  song->songUrlCollection = {};
  EXPECT_EQ(download(), true) << "nothing has to come from anywhere";
}

TEST_F(DeliveryTest, WhatOneServerSentIsThereForTheOther) {
  Http::Answer("*", {.status = 200, .body = Pack("tide", "tide")});
  // HTML games go through a routine of their own, and both must keep to the same rule.
  const auto fetch = [this] {
    auto fetching = song->gameType == GameType::Tunklet_HTML ? delivery->CheckAndDownloadMapHtml(song)
                                                             : delivery->CheckAndDownloadMap(song);
    delivery->StartRoutine(std::move(fetching));
    Step(20);
  };
  // Two kinds of game, with and without a main address, each server preferred in turn: eight
  // rounds.
  for (const GameType type : {GameType::Vesk, GameType::Tunklet_HTML})
    for (const std::string main : {kMain, ""})
      for (const bool isMainFirst : {true, false}) {
        SCOPED_TRACE(NameOf(type) + " " + main + (isMainFirst ? " main" : " backup"));
        song = std::make_shared<Song>(*song);
        // The id grows by a letter each round (tides, tidess), and the addresses with it, so
        // nothing kept from an earlier round can count.
        song->id += "s";
        song->gameType = type;
        SongUrl& urls = song->songUrlCollection.songUrls[1];
        urls.assetUrl = main.empty() ? "" : main + song->id;
        urls.backupAssetUrl = kBackup + song->id;
        const size_t before = Http::Sent().size();
        SettingController::IsUseMainServer = isMainFirst;
        fetch();
        EXPECT_TRUE(delivery->IsDownloaded(*song));
        // The other server is now preferred and memory is empty, so only the file can spare a
        // second request. If it were tied to one address, the count would go up by two.
        SettingController::IsUseMainServer = !isMainFirst;
        delivery->UnloadAllCurrentAssets();
        fetch();
        EXPECT_EQ(Http::Sent().size(), before + 1);
      }
}

TEST_F(DeliveryTest, AnotherAddressIsAnotherPack) {
  for (const char* version : {"1", "2"})
    Http::Answer("*?" + std::string(version), {.status = 200, .body = Pack("tide", version)});
  for (const char* version : {"1", "2", "1"}) {  // the last one was bad, and is taken back
    // The copy keeps its id, so the address alone tells one pack from the other.
    song = std::make_shared<Song>(*song);
    song->songUrlCollection.songUrls[1].assetUrl = kMain + std::string("?") + version;
    Fetch();
    EXPECT_EQ(Map(), version);
  }
}

TEST_F(DeliveryTest, APackThatIsNeverFreshIsStillPlayed) {
  Http::Answer(kMain, {.status = 200, .body = Pack("tide", "tide")});
  // With these hours no kept file counts as fresh. The pack that has just come must be opened
  // nevertheless, or such a setting would leave the song unplayable.
  for (const int hours : {0, -1}) {
    GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA = hours;
    delivery->RemoveDownloadedSong(*song);
    Fetch();
    EXPECT_EQ(Map(), "tide") << hours;
  }
}

TEST_F(DeliveryTest, APlayerWhoIsTiredOfWaitingMayChangeTheServer) {
  // A wait below zero is over at once, so the question is up before a single frame has run.
  GameConfig::TIME_WAIT_DOWNLOAD_TO_CHANGE_SERVER = -1;
  Http::Answer(kMain, {.status = 200, .body = Pack("tide", "slow")});
  Http::Answer(kBackup, {.status = 200, .body = Pack("tide", "quick")});
  for (const char* choice : {"slow", "quick"}) {
    delivery->RemoveDownloadedSong(*song);
    delivery->StartRoutine(delivery->CheckAndDownloadMap(song));
    EXPECT_TRUE(CommonPopup::ins()->container->IsActive());
    // Button 1 changes to the backup server and button 2 goes on waiting for the main one.
    choice == std::string("quick") ? CommonPopup::ins()->OnClickButton1()
                                   : CommonPopup::ins()->OnClickButton2();
    EXPECT_FALSE(CommonPopup::ins()->container->IsActive());
    Step(20);
    EXPECT_EQ(Map(), choice);
  }
  EXPECT_EQ(Files::List(Files::Data() + "/bundles").size(), 1u) << "the other answer is not kept";

  delivery->RemoveDownloadedSong(*song);
  delivery->StartRoutine(delivery->CheckAndDownloadMap(song));
  // Puts another question into the same popup while the download runs. The end of the download may
  // close its own question only.
  CommonPopup::ins()->Show("", "Refresh?", true);
  Step(20);
  EXPECT_EQ(Map(), "slow");
  EXPECT_TRUE(CommonPopup::ins()->container->IsActive()) << "that is another question";
  GameConfig::Reset();
}

TEST_F(DeliveryTest, ThePlayerMayGiveUpOnASilentServer) {
  // A real server on this machine that leaves its reply unfinished; UseNetwork makes requests go
  // out to it instead of to the canned replies.
  const LocalServer server([](const std::string&) { return std::string(LocalServer::kThenNothing); });
  Http::UseNetwork();
  song->songUrlCollection.songUrls[1].assetUrl = server.url + "/tide";
  // The skip button belongs to the loading screen, so that has to be open first.
  SceneLoading::Instance()->StartLoading();
  Fetch();
  // Twenty frames went by and the routine still waits, so the end below comes from the click.
  EXPECT_FALSE(finished);
  SceneLoading::Instance()->btnSkip->Get<Button>()->Click();
  Step(2);
  // Giving up ends the wait like a full download does; isCancelled is what tells the two apart.
  EXPECT_TRUE(finished);
  EXPECT_TRUE(delivery->isCancelled);
  EXPECT_FALSE(delivery->IsLoaded(*song));
  EXPECT_FALSE(SceneLoading::Instance()->btnSkip->IsActive());
}

TEST_F(DeliveryTest, TwoLoadsOfABundleShareOneDownload) {
  Http::Answer("https://a.test/fox", {.status = 200, .body = Pack("fox", "fox")});
  const auto load = [&] {
    return delivery->StartRoutine(FileDownloaderServiceClient::DownloadAssetBundle("https://a.test/fox", 24));
  };
  // Both start before any frame runs, so the second finds the first still under way.
  const auto one = load(), two = load();
  Step(5);
  // This asks whether both routines have ended; the next check asks whether the bundle they gave
  // is still open.
  ASSERT_TRUE(one.Result() && two.Result());
  EXPECT_TRUE(*one.Result()) << "the second one closed it";
  EXPECT_EQ(*one.Result(), *two.Result());
  EXPECT_EQ(Http::Sent().size(), 1u);
}

TEST_F(DeliveryTest, WhoIsDoneLeavesTheBundleToThoseWhoStillLoadFromIt) {
  const std::map<std::string, std::string> files = {{"fox.json", R"({"name": "fox"})"},
                                                    {"hen.json", R"({"name": "hen"})"}};
  Http::Answer("*yard", {.status = 200, .body = PackBundle("yard", {"fox.json", "hen.json"}, files)});
  // A coroutine may outlive the call that started it, so the name is taken by value and nothing is
  // captured.
  const auto load = [](std::string name, int later) -> Routine<std::string> {
    for (; later > 0; --later) co_await NextFrame();
    // The source lives in the coroutine until it returns, and with it any hold it has on the
    // bundle.
    UrlBundleObjectSource source("https://a.test/yard", name);
    const Ref<Referable> loaded = co_await source.Load();
    co_return loaded ? LoadedAs<SceneObject>(loaded)->name : "none";
  };
  // The hen starts 0 to 9 frames after the fox, so the fox is done at a different point of the
  // hen's loading in each round.
  for (int later = 0; later < 10; ++later) {
    const auto hen = delivery->StartRoutine(load("hen", later)), fox = delivery->StartRoutine(load("fox", 0));
    Step(20);
    EXPECT_EQ(fox.Result(), "fox") << later;
    EXPECT_EQ(hen.Result(), "hen") << later;
  }
}

TEST_F(DeliveryTest, WhatCameFromTheWebIsLoadedOnce) {
  const std::string url = "https://a.test/fox";
  const auto load = [&](const std::string& version = "") -> Ref<SceneObject> {
    UrlBundleObjectSource source(url + version, "fox");
    const auto loading = delivery->StartRoutine(source.Load());
    Step(10);
    // A routine that has not ended has no result, which counts as nothing loaded.
    return LoadedAs<SceneObject>(loading.Result().value_or(nullptr));
  };
  Http::Answer(url, {.status = 200, .body = Pack("fox", "old")});
  const Ref<SceneObject> fox = load();
  ASSERT_TRUE(fox);
  // Compares the objects, not their names, so a second copy of the same fox would fail.
  EXPECT_EQ(load(), fox);
  EXPECT_EQ(load("?2"), fox) << "the next one can't be had yet";
  // Deleting the file must also make the loaded object be forgotten, or the old fox would come
  // back.
  FileDownloaderServiceClient::DeleteCachedFile(url);
  Http::Answer(url, {.status = 200, .body = Pack("fox", "new")});
  EXPECT_EQ(load()->name, "new");
}

TEST_F(DeliveryTest, EachAddressHasAFileOfItsOwn) {
  // Pairs that are easily mixed up: the same file name on two hosts, addresses that differ only
  // after the question mark, "get" as both file and folder, and an address without a file name.
  const char* const urls[] = {"https://a.test/idle.gif", "https://b.test/idle.gif", "https://b.test/get?id=1",
                              "https://b.test/get?id=2", "https://b.test/get/all",  "https://b.test/"};
  for (const std::string url : urls) {
    Http::Answer(url, {.status = 200, .body = url});
    const AssetDownload picture{
        .url = url, .path = FileDownloaderServiceClient::GetLocalPath(url), .cachedHours = 1};
    delivery->StartRoutine(AssetServiceClient::Download(picture));
    Step(5);
  }
  // Read only after the last one was written, so two addresses that share a file would show up
  // here.
  for (const std::string url : urls)
    EXPECT_EQ(Files::Read(FileDownloaderServiceClient::GetLocalPath(url)), url);
}

TEST_F(DeliveryTest, ACharacterIsThereWithItsPictures) {
  constexpr char kGif[] = "https://a.test/duck.gif";
  const auto makeDuck = [&] {
    CharacterGifData duck;
    duck.id = "duck";
    duck.animations.resize(1);
    duck.animations[0].url = kGif;
    return CharacterResource::FromGifData(duck);
  };
  auto* downloads = SceneObject::Make("downloads")->Add<DownloadManager>();
  std::string ended;
  const auto note = [&ended](const char* how) {
    return [&ended, how](Ref<CharacterResource>) { ended += how; };
  };
  const Ref<CharacterResource> duck = makeDuck(), gone = makeDuck();
  Http::Answer(kGif, {.status = 200, .body = "<html>Please log in</html>"});
  downloads->DownloadCharacter(duck, note("came "), note("failed "));
  Step(20);
  // The length is given because the text holds zero bytes: six letters and four bytes make 10.
  // Without it the string would end at the first zero.
  Http::Answer(kGif, {.status = 200, .body = {"GIF89a\1\0\1\0", 10}});
  downloads->DownloadCharacter(duck, note("came "), note("failed "));
  // The same picture is wanted by a character that is deleted before the reply comes. Neither of
  // its callbacks may run, so "gone " must not turn up in the text.
  downloads->DownloadCharacter(gone, note("gone "), note("gone "));
  delete gone.Get();  // its list was opened again
  Step(20);
  // The first try failed on a web page, and that must not keep the second one from asking again.
  EXPECT_EQ(ended, "failed came ");
  EXPECT_TRUE(duck->IsDownloaded());
}

TEST_F(DeliveryTest, ADamagedBundleIsFetchedAnew) {
  const std::string url = "https://a.test/fox";
  Http::Answer(url, {.status = 200, .body = Pack("fox", "fox")});
  Files::Write(FileDownloaderServiceClient::GetLocalPath(url), "damaged");
  // The stored time makes the damaged file pass for a fresh one, so the first load opens it
  // instead of asking the web.
  CachedAssetStorage::SetCachedTime(DateTime::UtcNow(), url);
  const auto load = [&] {
    const auto loading =
        delivery->StartRoutine(FileDownloaderServiceClient::DownloadAssetBundle(url, 999999));
    Step(5);
    return bool(loading.Result().value_or(nullptr));
  };
  // The damaged file gives no bundle but is dropped on the way, so the second load fetches a whole
  // one.
  EXPECT_FALSE(load());
  EXPECT_TRUE(load());
}

TEST_F(DeliveryTest, ADamagedListIsFetchedAnew) {
  const std::string file = Files::Data() + "/list.json";
  Files::Write(file, "[1, ");
  // Notes the file as stored from kMain just now, so that only the check of its content can turn
  // it down.
  CachedAssetStorage::Keep(file, kMain);
  // With a server error the result is empty, as a list that breaks off is worse than none; after
  // that the good reply is taken.
  for (const auto& [reply, list] :
       {std::pair(HttpReply{.status = 500}, ""), {{.status = 200, .body = "[2]"}, "[2]"}}) {
    Http::Answer(kMain, reply);
    auto loading =
        delivery->StartRoutine(AssetServiceClient::Download({.url = kMain,
                                                             .path = file,
                                                             .cachedHours = 12,
                                                             .isLoadData = true,
                                                             .check = &AssetServiceClient::CheckRecord}));
    Step(20);
    EXPECT_EQ(loading.Result().value_or(AssetDownloadResult()).data, list);
  }
}

TEST_F(DeliveryTest, AnOldFileIsBetterThanNone) {
  const std::string file = Files::Data() + "/list.txt";
  const auto read = [&] {
    // The limit is about a third of a second (0.0001 hours are 0.36 seconds), but the test sets
    // the stored date back rather than wait for it.
    const AssetDownload list{
        .url = kMain, .path = file, .cachedHours = 0.0001f, .isLoadData = true, .backupUrl = kBackup};
    auto loading = delivery->StartRoutine(AssetServiceClient::Download(list));
    Step(20);
    return loading.Result().value_or(AssetDownloadResult()).data;
  };
  Http::Answer(kMain, {.status = 200, .body = "one"});
  EXPECT_EQ(read(), "one");
  // The key is the address without its colon and slashes, and the date makes the file long out of
  // date.
  Preferences::SetText("CachedAssetDataKey/httpsmain.testpackstide", "01/01/2001 00:00");
  Http::Answer("*", HttpReply{.status = 500});
  // Both servers fail, so the outdated file is given. Its date is not renewed by that, and the
  // next read asks again.
  EXPECT_EQ(read(), "one");
  Http::Answer(kMain, {.status = 200, .body = "two"});
  EXPECT_EQ(read(), "two");
  EXPECT_EQ(Files::List(Files::Data()), std::vector<std::string>{"list.txt"}) << "nothing is left beside it";
}

TEST_F(DeliveryTest, NamesFromOutsideStayInTheirFolder) {
  const std::string data = Files::Data();
  // Each address goes with the path it may have. Empty means that it gets no file, as for one that
  // climbs out of the folder and for names of the game's own files.
  const std::pair<const char*, std::string> addresses[] = {
      {"characters/gif/a.json", data + "/characters/gif/a.json"},
      {"../../x", ""},
      {"gamedata.dat", ""},
      {"Cached/SongData/cachedSongData", ""}};
  for (const auto& [url, path] : addresses)
    EXPECT_EQ(FileDownloaderServiceClient::GetLocalPath(url), path) << url;

  // The id is part of the pack's path, so one that leads out of the folder has to end the routine
  // before anything is sent.
  song->id = "../../tide";
  Http::Answer(kMain, {.status = 200, .body = Pack("tide", "bad")});
  Fetch();
  EXPECT_TRUE(finished);
  EXPECT_FALSE(delivery->IsLoaded(*song));
  EXPECT_TRUE(Http::Sent().empty());
}

TEST_F(DeliveryTest, EarlierDownloadsAreReadAndStayAsTheyAre) {
  const std::string url = "https://a.test/tide.json", file = Files::Data() + "/tide.json";
  Files::Write(file, "the player's");
  EXPECT_FALSE(FileDownloaderServiceClient::IsCached(url, 1000)) << "nothing was ever stored from there";
  // From here on the file counts as a download from this address, since a time is stored for it.
  CachedAssetStorage::SetCachedTime(DateTime::UtcNow(), url);
  const std::string kept = FileDownloaderServiceClient::GetLocalPath(url);
  EXPECT_EQ(Files::Read(kept), "the player's");
  // Changes go to a file apart from the old one, so neither writing nor deleting the kept copy
  // touches what lay there before.
  Files::Write(kept, "new");
  EXPECT_TRUE(FileDownloaderServiceClient::DeleteCachedFile(url));
  // There is nothing left to delete, and the old file must not be taken for a second copy.
  EXPECT_FALSE(FileDownloaderServiceClient::DeleteCachedFile(url));
  EXPECT_EQ(Files::Read(file), "the player's");
}

TEST_F(DeliveryTest, DownloadsThatWereNamedByTheirPathAreFoundAgain) {
  const std::string url = "https://a.test/fox/idle.gif", file = Files::Data() + "/Downloads/fox/idle.gif";
  Files::Write(file, "GIF89a");
  CachedAssetStorage::SetCachedTime(DateTime::UtcNow(), url);
  // Asking is enough to move the file from its old place to its new one.
  EXPECT_TRUE(FileDownloaderServiceClient::IsCached(url, 1000));
  EXPECT_FALSE(Files::Exists(file)) << "it would stay there for good";
}

TEST_F(DeliveryTest, BundlesGoWithTheirScene) {
  auto* center = AssetBundleCenter::Instance();
  const auto file = [](const char* name) {
    const std::string path = Files::Data() + "/" + name;
    Files::Write(path, Pack("tide", name));
    return path;
  };
  Ref<Bundle> early = center->LoadLocalAssetBundle(file("early"));
  // The helper writes the file again, but the bundle is already open, so the same one is given
  // back.
  EXPECT_EQ(center->LoadLocalAssetBundle(file("early")), early);
  // The second argument keeps the bundle open when its scene goes.
  const Ref<Bundle> kept = center->LoadLocalAssetBundle(file("kept"), true);
  EXPECT_EQ(center->loadedBundles.size(), 2u);
  EXPECT_FALSE(center->LoadLocalAssetBundle(Files::Data() + "/missing"));

  const std::string scene = Scenes::ActiveName();
  // The events are sent by hand: the new scene reports that it is up before the old one reports
  // that it is gone. Bundles opened before the first event belong to the old scene and are closed
  // with the second.
  Scenes::OnLoaded().Invoke(scene);
  const Ref<Bundle> late = center->LoadLocalAssetBundle(file("late"));
  Scenes::OnUnloaded().Invoke(scene);
  // The reference turns empty because the bundle itself is gone.
  EXPECT_FALSE(early);
  EXPECT_TRUE(kept);
  EXPECT_TRUE(late) << "opened after its scene had come up";
}

TEST_F(DeliveryTest, SourcesAreTriedInTurn) {
  const auto load = [&](const ObjectLoadChain& chain) {
    auto loading = delivery->StartRoutine(chain.LoadRoutine());
    Step(20);
    auto* found = LoadedAs<SceneObject>(loading.Result().value_or(nullptr));
    return found ? found->name : "none";
  };
  ObjectLoadChain chain;
  EXPECT_EQ(load(chain), "none");
  // The first source finds nothing and the second has no reply yet, so the load falls through to
  // the third.
  chain.AddSource<StreamingAssetsObjectSource>(StreamingAssetsObjectSource::FromAssetPath("", "default-bf"));
  chain.AddSource<UrlBundleObjectSource>("https://a.test/fox", "FOX");
  chain.AddSource<ResourcesObjectSource>("chars/default-bf");
  EXPECT_EQ(load(chain), "default-bf");
  // Now the second source can deliver, and it goes before the third, as sources are asked in the
  // order they were added. FOX finds the template Red-Fox, so neither the case nor the whole name
  // has to match.
  Http::Answer("https://a.test/fox", {.status = 200, .body = Pack("Red-Fox", "from afar")});
  EXPECT_EQ(load(chain), "from afar");
  EXPECT_TRUE(UrlBundleObjectSource("https://a.test/fox", "fox").IsCached());
}
