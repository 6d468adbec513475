// What tools/packs makes is handed out by a plain web server, and used by a player until it is thrown away.

#include "engine/assets/Resources.h"
#include "engine/core/DateTime.h"
#include "engine/core/Log.h"
#include "engine/core/Replace.h"
#include "engine/net/Http.h"
#include "engine/storage/Files.h"
#include "game/catalogue/packs/AssetDeliveryDownload.h"
#include "game/catalogue/skins/SelectedSkins.h"
#include "game/catalogue/songs/SongDataLoaderController.h"
#include "game/foundation/overlay/SmallLoadingUI.h"
#include "game/menus/songs/ListSongController.h"
#include "game/menus/songs/SongUI.h"
#include "game/play/song/GameController.h"
#include "game/save/GameIntroStorage.h"
#include "game/save/PlayerStorage.h"
#include "game/settings/SettingScreen.h"
#include "game/stage/maps/MapData.h"
#include "game/wardrobe/lists/CharacterSelect.h"
#include "tests/TemporaryFolder.h"
#include "tests/engine/net/LocalServer.h"
#include "tests/game/menus/MenuTest.h"
#include "tools/packs/Packs.h"

namespace {

// Whatever lies in a folder, by its name.
class FolderServer {
 public:
  explicit FolderServer(std::string folder) : folder_(std::move(folder)) {}

  const std::string& Url() const { return server_.url; }
  bool isUp = true;
  // Counts files that were handed out; a 503 leaves it as it is.
  int sent = 0;

 private:
  std::string Answer(const std::string& request) {
    // "GET /" takes five characters, so the name begins at 5 and ends before the next space or
    // question mark. In the example that is at 9, which gives 9 - 5 = 4 characters: "name".
    const std::string name = request.substr(5, request.find_first_of(" ?", 5) - 5);  // "GET /name?1 HTTP/1.1"
    const std::optional<std::string> file = isUp ? Files::Read(folder_ + "/" + name) : std::nullopt;
    if (!file) return "HTTP/1.1 503 Closed\r\nContent-Length: 0\r\n\r\n";
    ++sent;
    return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(file->size()) + "\r\n\r\n" + *file;
  }

  // Declared before the server, whose answers read it: members are made in this order and
  // destroyed in reverse.
  const std::string folder_;
  LocalServer server_{[this](const std::string& request) { return Answer(request); }};
};

class PacksTest : public MenuTest {
 protected:
  void SetUp() override {
    // Set before the base class starts the game. The folder belongs to the test and not to one
    // run, so what a player has downloaded survives Restart.
    options.data = folder.Path() + "/player";
    MenuTest::SetUp();
    ASSERT_TRUE(MakePacks(folder.Path() + "/served", server.Url()));
    Begin();
  }

  // Runs for each start of the game. The addresses have to point to the local server before
  // GoHome, and the wait makes sure that the downloaded list of songs is in use before a test
  // looks for a song.
  void Begin() {
    Http::UseNetwork();
    Resources::Load<SongData>("SongData")->cloudSongDataUrl = server.Url() + "/songs";
    SelectedTouchEffectResource::Instance()->Collection()->cloudAssetUrl = server.Url() + "/toucheffects";
    GameIntroStorage::SetIntroSeen("jar:file://!/assets/Video/HarbourNights.webm");
    GoHome();
    EXPECT_TRUE(Wait([] { return SongDataLoaderController::ins->isDownloadedSongData; }));
    Step(30);
    Tap("Enter");
    EXPECT_TRUE(IsIn("ModeSelect5"));
  }
  void Restart(float hoursLater) {
    // Taken before the game is torn down and put back after it is set up, so that time goes on
    // from where the player left.
    const DateTime now = DateTime::Now();
    MenuTest::TearDown();
    MenuTest::SetUp();
    DateTime::SetNow(now + Duration{int64_t(hoursLater * float(Duration::kHour))});
    Begin();
  }
  // In real time, for the server's sake.
  bool Wait(const std::function<bool()>& test) {
    for (int i = 0; i < 2000 && !test(); ++i) {
      Step();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    // Asked once more, since the last round may have brought the result just before the loop ran
    // out.
    return test();
  }

  bool IsOnDisk() {
    // The downloaded song is the last of the list. Its id is compared first, so that no other
    // song's download is taken for it.
    const SongPtr ferry = Level().songData->listSong.back();
    return ferry->id == "lastferry" && AssetDeliveryDownload::Instance()->IsDownloaded(*ferry);
  }
  // To its first notes; what its stage and the light of a hit are called.
  std::string Play() {
    ModeSelectController::ins->OpenSubScreen("FreePlay");
    Step(30);
    ScrollList& rows = *Scenes::FindFirst<ListSongController>()->scroller;
    const int row = UiFinder::ScrollToText(rows, "Last Ferry");
    Step();
    // Null when the row was not found or holds something else; the text returned then makes the
    // comparison fail readably.
    auto* song = dynamic_cast<SongUI*>(rows.CellAt(row));
    if (!song) return "no such song";
    song->Play();
    if (!Wait([] { return GameController::THIS && GameController::THIS->isLoadDone; })) return "nothing";
    const MapData& map = *GameController::THIS->mapData;
    return map.Object()->name + ", " + (map.tapEffect ? map.tapEffect->name : "none");
  }
  bool HasSkin() {
    Tap("Wardrobe");
    Tap("Kinds/Touch");
    return Wait([this] { return IsShown("Soap Bubbles"); });
  }

  // Comes before the server, which needs its path, and is therefore removed after the server has
  // gone.
  const TemporaryFolder folder;
  FolderServer server{folder.Path() + "/served"};
};

}  // namespace

TEST_F(PacksTest, WhatComesFromAServerStaysUntilItIsThrownAway) {
  EXPECT_FALSE(IsOnDisk());
  ASSERT_TRUE(HasSkin());
  SaveStore::SetCoins(150);
  Tap("Soap Bubbles");
  Tap("Buy");
  EXPECT_TRUE(Wait([] { return PlayerStorage::GetInUse("toucheffect-", "") == "soap-bubbles"; }));
  Tap("Kinds/Stage");
  UiFinder::Control("Search")->Send("SetValue", std::string("ferry"));
  Tap("Last Ferry\nCaptain Pinch");
  Step(30);
  EXPECT_FALSE(SmallLoadingUI::Instance()->IsActive()) << "it waits for the player";
  Tap("Show");
  EXPECT_TRUE(Wait([] { return bool(Scenes::FindFirst<CharacterSelect>()->previewInstance); }));
  Tap("TopBar/Back");
  EXPECT_EQ(Play(), "lastferry(Clone), soap-bubbles");

  server.isUp = false;
  // Remembered before the server closes. The offline start and song must work from the disk, and
  // the count later shows what was really fetched again.
  const int sent = server.sent;
  Restart(100);
  EXPECT_TRUE(IsOnDisk());
  EXPECT_EQ(Play(), "lastferry(Clone), soap-bubbles") << "without a network";

  EXPECT_EQ(server.sent, sent);

  server.isUp = true;
  // With the server back, one single file may be sent, the list of songs. Two or more would mean
  // that packs on the disk are fetched anew.
  Restart(0);
  EXPECT_EQ(server.sent, sent + 1) << "the list of songs was old";
  ASSERT_TRUE(IsOnDisk());
  Tap("TopBar/Back");
  Tap("Settings");
  Scenes::FindFirst<SettingScreen>()->OClearCachedDataButtonClicked();
  EXPECT_FALSE(IsOnDisk());
  // Small files such as settings may remain, but nothing the size of a pack. Folders count as 0.
  for (const auto& file : std::filesystem::recursive_directory_iterator(options.data))
    EXPECT_LT(file.is_regular_file() ? file.file_size() : 0, 100'000u) << file.path();
}

TEST_F(PacksTest, AChangedPackTakesThePlaceOfTheOldOne) {
  EXPECT_EQ(Play(), "lastferry(Clone), none");
  const std::string packs = folder.Path() + "/packs", stage = packs + "/lastferry/assets/maps/lastferry.json";
  // A copy is changed, so that the packs in the source tree stay as they are for other tests.
  std::filesystem::copy("packs", packs, std::filesystem::copy_options::recursive);
  const std::string text = *Files::Read(stage);
  Files::Write(stage, Replaced(text, R"("name": "lastferry")", R"("name": "earlyferry")"));
  ASSERT_TRUE(MakePacks(folder.Path() + "/served", server.Url(), packs));
  // Long enough for the list of songs to be fetched again, through which the game learns of the
  // new pack; until then it would go on with the stage on its disk.
  Restart(13);
  EXPECT_EQ(Play(), "earlyferry(Clone), none");
}

TEST_F(PacksTest, APackMayBringAnOpeningAndStagesForSomeDifficulties) {
  const std::string packs = folder.Path() + "/packs", ferry = packs + "/lastferry/";
  std::filesystem::copy("packs", packs, std::filesystem::copy_options::recursive);
  const std::string stage = *Files::Read(ferry + "assets/maps/lastferry.json"),
                    song = *Files::Read(ferry + "song.json");
  // The ending picks the difficulty: on hard this stage is taken instead of the plain one, and its
  // other name shows in what Play returns.
  Files::Write(ferry + "assets/maps/lastferry-hard.json",
               Replaced(stage, R"("name": "lastferry")", R"("name": "stormyferry")"));
  Files::Write(ferry + "assets/maps/Horn.json", R"({ "name": "Horn", "MapData": {} })");
  Files::Write(ferry + "song.json", Replaced(song, "{ ", R"({ "StartAnimationPrefabId": "Horn", )"));
  ASSERT_TRUE(MakePacks(folder.Path() + "/served", server.Url(), packs));
  Restart(13);
  // Set after the restart, which makes a new level controller and would lose it.
  Level().gameDifficultMode = DifficultyMode::hard;
  EXPECT_EQ(Play(), "stormyferry(Clone), none");
  EXPECT_TRUE(GameController::THIS->background->Find("Horn(Clone)"));
  // The opening has nothing in it that could end, and the song must begin nevertheless.
  EXPECT_TRUE(Wait([] { return GameController::THIS->isPlaying(); }));
}

TEST_F(PacksTest, WhoeverMadeAPackHearsWhatIsWrongWithIt) {
  const std::string packs = folder.Path() + "/packs", ferry = packs + "/lastferry/assets/";
  std::filesystem::copy("packs", packs, std::filesystem::copy_options::recursive);
  const std::string text = *Files::Read(ferry + "maps/lastferry.json"),
                    events = R"({ "from": "Level/lastferry-events" })";
  // Two faults in one stage: a misspelt component, and two event scripts in place of the right
  // one. The spelling mistakes here and in mod.lua are meant.
  Files::Write(ferry + "maps/lastferry.json",
               Replaced(Replaced(text, "SpriteRenderer", "SpriteRendrer"), events,
                        R"({ "DataEventHandler": { "eventLua": "Level/mod" } },
                           { "DataEventHandler": { "eventLua": "Level/other" } })"));
  Files::Write(ferry + "Level/lastferry.json", R"({"song": {"notes": [{"sectionNotes": []}]}})");
  Files::Write(ferry + "Level/mod.lua", "if curStep == 64 thne\n  cameraShake('game', 0.1, 0.2)\nend");
  // Correct as a script, unlike mod.lua, but the stage has no event that would answer to it.
  Files::Write(ferry + "Level/other.lua", "if curStep == 64 then\n  cameraShake('game', 0.1, 0.2)\nend");
  Files::Write(ferry + "Effect/Fog.glsl", "vec4 Shade(vec2 uv, vec4 tint) { return fog; }");
  Files::Write(ferry + "Ferry/Buoy.svg", "<svg viewBox='0 0 9 9'><use xlink:href='#a'/></svg>");
  const std::string skin = packs + "/soap-bubbles/skin.json";
  // The id no longer matches the name of the pack's folder.
  Files::Write(skin, Replaced(*Files::Read(skin), "soap-bubbles\", \"Name", "bubbles\", \"Name"));
  const Log::Capture log;
  // One run has to report the whole list below: stopping at the first problem would make an author
  // build again for each.
  EXPECT_FALSE(MakePacks(folder.Path() + "/served", server.Url(), packs));
  for (const char* problem :
       {"no component is called \"SpriteRendrer\"", "Level/lastferry: no note that can be played",
        "Level/mod: no \"then\"", "Level/other: no event of the stage has the noteTag",
        "Shader Effect/Fog: ", "Ferry/Buoy.svg: ", "skin.json: its id is not \"soap-bubbles\""})
    EXPECT_TRUE(log.Has(problem)) << problem;
}
