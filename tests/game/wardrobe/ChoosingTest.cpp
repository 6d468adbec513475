// Players look at what there is, pay for it, and find it in their next song.

#include <atomic>
#include <thread>

#include "engine/assets/Resources.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/net/Http.h"
#include "engine/platform/Window.h"
#include "engine/storage/Bundle.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ads/AdsManager.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/characters/OwnCharacters.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/song/GameController.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"
#include "game/singers/Character.h"
#include "game/stage/maps/MapData.h"
#include "game/wardrobe/hub/SelectCharacterViewUI.h"
#include "game/wardrobe/lists/CharacterSelect.h"
#include "tests/engine/net/LocalServer.h"
#include "tests/game/menus/MenuTest.h"

namespace {

using namespace std::chrono_literals;

// Has one thing, and hands it out once it is told to.
struct LateServer : LocalServer {
  // The handler runs until isAnswering is set, so a test can go on clicking while the download is
  // still under way.
  explicit LateServer(const std::string& thing)
      : LocalServer([this, thing](const std::string&) {
          while (!isAnswering) std::this_thread::sleep_for(1ms);
          return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(thing.size()) + "\r\n\r\n" + thing;
        }) {
    // The other tests get prepared answers from Http::Answer; a server of its own is only reached
    // over the real network code.
    Http::UseNetwork();
  }
  // This body runs before the base class is destroyed. A handler that still waits is let go here,
  // or it would loop on a flag that nobody sets any more.
  ~LateServer() { isAnswering = true; }

  // It is set by the test and read by the server's handler on another thread, hence atomic.
  std::atomic<bool> isAnswering = false;
};

// The tests start in the hub and act mostly through the texts and names of controls. They then
// check what is stored for the player, what the preview shows, or what the next song is built
// from.
class ChoosingTest : public MenuTest {
 protected:
  void SetUp() override {
    MenuTest::SetUp();
    GoToHub();
  }

  // The list is looked up anew at each call because scenes come and go in between. It must be
  // open, since the result is dereferenced unchecked.
  CharacterSelect& List() { return *Scenes::FindFirst<CharacterSelect>(); }
  bool IsAlive(const std::string& id) {
    // The preview is found by the start of its object's name, so an empty id accepts whatever is
    // shown.
    return Until([&] { return List().previewInstance && List().previewInstance->name.starts_with(id); });
  }
  void LookAt(const std::string& name, const std::string& id) {
    Tap(name);
    EXPECT_TRUE(IsAlive(id)) << id;
  }
  // What a server has to say takes real time.
  bool Await(const std::function<bool()>& test) {
    // Each turn sleeps for a millisecond and then steps the game, and it ends as soon as the test
    // holds. If that never happens it takes 5000 turns, at least five seconds, which is the price
    // of expecting a false result.
    for (int i = 0; i < 5000 && !test(); ++i, Step()) std::this_thread::sleep_for(1ms);
    return test();
  }
  void BringAds() {
    ads->available = {AdKind::Rewarded};
    // Init has already run without any ads. Clearing the flag makes it run again and notice the
    // one that is now available.
    AdsManager::ins->isInitAds = false;
    AdsManager::ins->Init();
    Step(3);
  }
  // An own character, whose pictures this server has.
  static std::string AddPete(const LocalServer& server) {
    // This is a copy, so the addresses changed below don't reach the game's own character.
    CharacterGifData pete = Resources::Load<CharacterResource>("characters/fridge-pete")->gifCharacterData;
    for (GifAnimation& animation : pete.animations) animation.url = server.url + "/pete.gif";
    EXPECT_TRUE(pete.Save());
    OwnCharacters::AddNewCharacter(pete.id);
    return pete.id;
  }
  // From the hub, opened beside the songs.
  GameController& PlayNextSong() {
    Tap("TopBar/Back");
    Step(30);
    Tap("Random");
    // The controller doesn't exist until its scene is there, so the pointer is tested before its
    // flag.
    EXPECT_TRUE(Until([] { return GameController::THIS && GameController::THIS->isLoadDone; }));
    return *GameController::THIS;
  }
};

}  // namespace

TEST_F(ChoosingTest, CoinsArePaidOnceAndBuySomebodyForTheNextSong) {
  Tap("FreePlay");
  Step(30);
  Tap("Choices/Singers");
  LookAt("Sir Pumpernickel", "sir-pumpernickel");
  // 99 coins are less than the price, so nothing may be bought or chosen.
  SaveStore::SetCoins(99);
  Tap("Buy");
  EXPECT_EQ(PlayerStorage::GetBoyfriendInUse(), "default-bf");

  SaveStore::SetCoins(250);
  // Two calls in a row act like a hasty double click. 250 - 120 = 130 is the price paid once.
  List().OnUnlockWithCoin();
  List().OnUnlockWithCoin();
  EXPECT_EQ(SaveStore::GetCoins(), 120);
  Step(3);
  EXPECT_EQ(PlayerStorage::GetBoyfriendInUse(), "sir-pumpernickel");
  EXPECT_TRUE(IsShown("In use"));

  EXPECT_EQ(PlayNextSong().mapData->myPlayer->characterResource.resource->id, "sir-pumpernickel");
}

TEST_F(ChoosingTest, AnAdUnlocksWhatItWasWatchedFor) {
  auto* skin = Resources::Load<CharacterResource>("notes/items/night-catch");
  // An item that can also be won in an event must still be offered for an ad.
  skin->isEventPrize = true;  // as well
  Tap("Wardrobe");
  Tap("Kinds/Notes");
  LookAt("Night Catch", "night-catch");
  Tap("Ad");
  EXPECT_TRUE(Until([&] { return IsShown("No ads or network"); }));
  BringAds();
  // The ad is first closed early, which gives nothing, and then watched to its end.
  for (const bool isWatched : {false, true}) {
    Tap("Ad");
    // Asking again while the ad is open must not queue a second one. Two rounds with two requests
    // each therefore show just 2 ads, as counted at the end.
    List().OnPreviewUnlockWithAds();
    // The player moves on to another skin while the ad runs. The reward still has to go to the one
    // it was asked for.
    Tap("Roof Cats");
    ads->Close(isWatched);
    Step(30);
    EXPECT_EQ(SaveStore::IsCharacterUnlocked("NOTE-", "night-catch"), isWatched);
    EXPECT_FALSE(SaveStore::IsCharacterUnlocked("NOTE-", "roof-cats"));
    Tap("Night Catch");
  }
  EXPECT_EQ(ads->shown.size(), 2u);
  EXPECT_EQ(PlayerStorage::GetInUse("NOTE-", ""), "night-catch");
  // Loaded resources are shared, so the flag would stay set for the tests that follow.
  skin->isEventPrize = false;
}

TEST_F(ChoosingTest, MixedColoursAreSeenAtOnceAndInTheNextSong) {
  SaveStore::SetCharacterUnlocked("NOTE-", "compass", 1);
  Tap("FreePlay");
  Step(30);
  Tap("Choices/Notes");
  EXPECT_FALSE(UiFinder::Control("Sheet/Colors"));  // the game's own notes keep theirs
  LookAt("Compass", "compass");
  Tap("Use");
  Tap("Sheet/Colors");
  Tap("Slots/3");
  Tap("Notes/1");
  // Half of 255 is 127.5, which is shown and mixed as 127.
  UiFinder::Control("Red/Slider")->Send("SetValue", 0.5f);
  EXPECT_TRUE(IsShown("127"));
  // Numbers above 255 are held at 255 and an emptied field counts as 0. The last entry, 20, is the
  // one that goes into the mixed colour.
  for (const auto& [typed, shown] : {std::pair("300", "255"), {"", "0"}, {"20", "20"}}) {
    UiFinder::Control("Green/Value")->Send("SetValue", std::string(typed));
    EXPECT_EQ(UiFinder::Control("Green/Value")->Find("Window/Label")->Get<Text>()->text, shown) << typed;
  }
  const Color mixed{127 / 255.f, 20 / 255.f, 1, 1};
  // The reference is kept while the slots change, so the colours have to be put on the preview
  // that is there, not on a new one.
  const auto& icon = *List().previewInstance->Find("Note1/Icon")->Get<SpriteRenderer>();
  EXPECT_EQ(icon.color, mixed);
  EXPECT_TRUE(icon.material);
  Tap("Slots/1");  // another set, which is white: as it was drawn
  EXPECT_EQ(icon.color, Color());
  EXPECT_FALSE(icon.material);
  // Coming back to the third set shows that it kept its colour while another one was chosen.
  Tap("Slots/3");
  EXPECT_EQ(icon.color, mixed);
  Tap("Done");

  GameController& game = PlayNextSong();
  // The index is that of the note tapped as Notes/1, and the colour has to arrive in the prefab
  // from which the song makes its notes.
  EXPECT_EQ(game.boxSquarePrefab->Get<BoxBase>()->customColors[1], mixed);
}

TEST_F(ChoosingTest, TheNextSongBorrowsStageAndMusic) {
  // Stage and music of one song are unlocked separately, so both are needed here.
  for (const char* kind : {"MAP-", "SONG-"}) SaveStore::SetCharacterUnlocked(kind, "nightsignal", 1);
  Tap("FreePlay");
  Step(30);
  Tap("Choices/Stages");
  LookAt("Night Signal\nDoctor Static", "nightsignal");
  // The stage brings its own singers, who are hidden while it is only looked at.
  EXPECT_FALSE(List().previewInstance->Get<MapData>()->myPlayer->Object()->IsActive());
  Tap("Use");
  Tap("Kinds/Music");
  UiFinder::Control("Search")->Send("SetValue", std::string("mix"));
  EXPECT_FALSE(IsShown("The Harbour Sings")) << "no song can be sung to it";
  // The search also covers the artist in the second line of the card, and capitals don't matter.
  UiFinder::Control("Search")->Send("SetValue", std::string("DOCTOR"));
  EXPECT_FALSE(IsShown("Fresh Ice"));
  Tap("Night Signal\nDoctor Static");
  Tap("Use");
  Step(3);

  GameController& game = PlayNextSong();
  EXPECT_TRUE(game.mapData->Object()->name.starts_with("nightsignal"));
  EXPECT_TRUE(game.isCustomSong);
  EXPECT_EQ(PlayerStorage::GetInUse("MAP-", "none"), "none");  // for one song only
}

TEST_F(ChoosingTest, AStageIsSeenAtOnceWhateverAServersListBeginsWith) {
  SongList& songs = Level().listAllSongs;
  const SongPtr song = songs[0];
  const auto mix = std::ranges::find(songs, false, &Song::isSelectBackground);  // it has no stage
  // Moves the first song without a stage to the second place and keeps the others in their order.
  // It has to lie behind the first song for the range to be valid.
  std::rotate(songs.begin() + 1, mix, mix + 1);
  // The first song now has to be downloaded and the second has no stage. The preview must
  // therefore come from further down the list instead of waiting for either.
  song->isIncludeInBuild = false;
  song->songUrlCollection.songUrls[1].assetUrl = "https://songs.test/tutorial";
  Tap("Wardrobe");
  Tap("Kinds/Stage");
  EXPECT_TRUE(IsAlive(""));
  EXPECT_TRUE(Scenes::FindFirst<CharacterSelect>()->previewInstance->Get<MapData>());
}

TEST_F(ChoosingTest, AnAdUnlocksTheRivalsPartOfASong) {
  Tap("Fair");
  Tap("OtherSide");
  EXPECT_FALSE(UiFinder::Control("Choices/Singers"));  // they are tried out as they are
  Tap("TopBar/Back");                                  // to the fair
  Tap("TopBar/Back");
  Tap("FreePlay");
  Step(30);
  Tap("Fresh Ice");
  BringAds();
  // An ad that is closed early leaves the rival's mark off; one watched to the end turns it on.
  for (const bool isWatched : {false, true}) {
    Tap("Choices/Side");
    ads->Close(isWatched);
    Step(30);
    EXPECT_EQ(UiFinder::Control("Side")->Find("Rival")->IsActive(), isWatched);
  }
  UiFinder::ControlBeside("Play", "Fresh Ice")->Send("Click");
  ASSERT_TRUE(IsIn("Game"));
  // The choice made beside the song has to reach the level that is played, not just the mark on
  // the screen.
  EXPECT_TRUE(Level().isSwapCharacter);
}

TEST_F(ChoosingTest, WhatCouldNotBeFetchedIsFetchedOnceMoreToBeUsed) {
  auto* skin = Resources::Load<CharacterResource>("characters/pumpernickel");
  // The address makes a skin of the game count as one to be downloaded. Nothing answers there yet,
  // so the first attempts fail.
  skin->cloudAssetUrl = "https://skins.test/pumpernickel";
  SaveStore::SetCharacterUnlocked("", skin->id, 1);
  GameConfig::ENABLE_DOWNLOAD_CHARACTER_BUTTON = 1;
  Tap("Wardrobe");
  Step(30);
  // These cards are collected before the search, which gives the same skin another card. When the
  // download fails, the old ones must stop showing that they load as well.
  const auto cards = Scenes::FindAll<CharacterSelectCell>();
  for (CharacterSelectCell* card : cards)
    if (card->entry->resource == skin) card->OnClickDownloadButton();
  List().OnSearchValueChanged("pumpernickel");  // and it has another card
  EXPECT_TRUE(Until([&] { return IsShown("Download failed"); }));
  for (const CharacterSelectCell* card : cards) EXPECT_FALSE(card->iconLoading->IsActive());
  Tap("Pumpernickel");
  Step(30);
  // Use tries the download again by itself. While it fails, the player keeps the singer from
  // before.
  Tap("Use");
  EXPECT_TRUE(Until([&] { return IsShown("Download failed"); }));
  EXPECT_EQ(PlayerStorage::GetBoyfriendInUse(), "default-bf");

  const std::string file = skin->id + ".txt";
  // From now on the address answers with a bundle of one small file, and the same button leads to
  // the skin being used.
  Http::Answer("https://skins.test/*", {.status = 200, .body = PackBundle(skin->id, {file}, {{file, "a"}})});
  Tap("Use");
  EXPECT_TRUE(Until([&] { return PlayerStorage::GetBoyfriendInUse() == skin->id; }));
  // The resource is shared with later tests, which would otherwise try to download it.
  skin->cloudAssetUrl.clear();
}

TEST_F(ChoosingTest, WhatIsFetchedAnewEachTimeCanBeUsed) {
  // With 0 hours, whatever was fetched is out of date at once. Use has to accept what has just
  // arrived, or it would fetch the skin over and over and never put it on.
  GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA = 0;
  auto* skin = Resources::Load<CharacterResource>("notes/items/compass");
  skin->cloudAssetUrl = "https://skins.test/compass";
  SaveStore::SetCharacterUnlocked("NOTE-", skin->id, 1);
  const std::string file = skin->id + ".json";
  Http::Answer(skin->cloudAssetUrl, {.status = 200, .body = PackBundle(skin->id, {file}, {{file, "{}"}})});
  Tap("Wardrobe");
  Tap("Kinds/Notes");
  Tap("Compass");
  Step(30);
  Tap("Use");
  EXPECT_TRUE(Until([&] { return PlayerStorage::GetInUse("NOTE-", "") == skin->id; }));
  skin->cloudAssetUrl.clear();
}

TEST_F(ChoosingTest, WhatIsToBeUsedIsFetchedWhileThePlayerLooksAtOthers) {
  Tap("Wardrobe");
  // The player looks elsewhere in two ways: first at another skin of the same list, then at
  // another kind, which changes the whole list.
  for (const auto& [id, name, next] :
       {std::tuple("compass", "Compass", "Night Catch"), {"roof-cats", "Roof Cats", "Kinds/Ratings"}}) {
    auto* skin = Resources::Load<CharacterResource>("notes/items/" + std::string(id));
    SaveStore::SetCharacterUnlocked("NOTE-", skin->id, 1);
    const std::string file = skin->id + ".json";
    // Each round has its own server, which holds the skin back until the player has moved on.
    LateServer server(PackBundle(skin->id, {file}, {{file, "{}"}}));
    skin->cloudAssetUrl = server.url + "/" + skin->id;
    Tap("Kinds/Notes");
    Tap(name);
    Tap("Use");
    Tap(next);
    server.isAnswering = true;
    EXPECT_TRUE(Await([&] { return PlayerStorage::GetInUse("NOTE-", "") == skin->id; })) << next;
    // The skin is put to use, but the preview must not jump back to it.
    EXPECT_NE(List().previewId, skin->id);
    skin->cloudAssetUrl.clear();
  }
}

TEST_F(ChoosingTest, ASingerWhoComesLateHasThePartsThatWereChosen) {
  LateServer server(*Files::Read("assets/chars/fridge-pete/Idle.gif"));
  const std::string pete = AddPete(server);
  // Pete is unlocked for two parts, the player's and the girlfriend's, but not for the rival's.
  for (const char* part : {"", "GF-"}) SaveStore::SetCharacterUnlocked(part, pete, 1);
  Preferences::SetInt("UnlockWeaponumbrella", 1);
  Tap("Wardrobe");
  Tap("Kinds/Custom");
  Tap("Use");
  // Part goes from the player to the girlfriend, and the second time on to the rival. There Use
  // isn't tapped, so the rival has to stay the default one.
  Tap("Part");
  Tap("Use");
  Tap("Part");
  Tap("Kinds/Weapons");
  Tap("Umbrella");
  // Using something of another kind in between must not drop the two choices that still wait for
  // Pete's pictures.
  Tap("Use");
  server.isAnswering = true;
  EXPECT_TRUE(Await([&] { return PlayerStorage::GetBoyfriendInUse() == pete; }));
  EXPECT_TRUE(Await([&] { return PlayerStorage::GetGirlfriendInUse() == pete; }));
  EXPECT_EQ(PlayerStorage::GetOpponentInUse(), "default-op");
}

TEST_F(ChoosingTest, ASingerWhoLacksOnePoseCanBeUsed) {
  CharacterGifData pete = Resources::Load<CharacterResource>("characters/fridge-pete")->gifCharacterData;
  // Only the last pose has an address that can't be reached. The others are enough to show and use
  // the singer.
  pete.animations.back().url = "https://gone.test/pose.gif";
  ASSERT_TRUE(pete.Save());
  OwnCharacters::AddNewCharacter(pete.id);
  SaveStore::SetCharacterUnlocked("", pete.id, 1);
  Tap("Wardrobe");
  Tap("Kinds/Custom");
  ASSERT_TRUE(IsAlive(pete.id));
  Tap("Use");
  EXPECT_TRUE(Until([&] { return PlayerStorage::GetBoyfriendInUse() == pete.id; }));
}

TEST_F(ChoosingTest, ASingerWhoComesLateDoesNotTakeThePlaceOfALaterChoice) {
  LateServer server(*Files::Read("assets/chars/fridge-pete/Idle.gif"));
  const std::string pete = AddPete(server);
  for (const std::string& id : {pete, std::string("pumpernickel")})
    SaveStore::SetCharacterUnlocked("", id, 1);
  Tap("Wardrobe");
  Tap("Kinds/Custom");
  Tap("Use");
  Tap("Kinds/Player");
  Tap("Pumpernickel");
  Step(30);
  // This choice for the same part is made while Pete is still being fetched, so it replaces his.
  Tap("Use");
  EXPECT_TRUE(Await([&] { return PlayerStorage::GetBoyfriendInUse() == "pumpernickel"; }));
  server.isAnswering = true;
  // A false result means that all 5000 turns went by, which gives the late pictures plenty of time
  // to arrive and do harm.
  EXPECT_FALSE(Await([&] { return PlayerStorage::GetBoyfriendInUse() == pete; }));
}

TEST_F(ChoosingTest, WhatADownloadedSkinLacksIsSaid) {
  // Each entry names a skin, the component its file contains and the first thing that one lacks.
  // The second has all it needs, so its last field is null and no message is asked for.
  const struct {
    const char *kind, *name, *item, *prefix, *part, *lacks;
  } skins[] = {
      {"Notes", "Compass", "notes/items/compass", "NOTE-", R"("NoteThemeData": {})", "tapArea"},
      {"Notes", "Night Catch", "notes/items/night-catch", "NOTE-",
       R"("NoteThemeData": {"tapArea": "Child", "shortNote": "Child", "longNote": "Child"})", nullptr},
      {"Ratings", "Fish Crates", "combotexts/items/fish-crates", "combotext-",
       R"("TextScoreBonusEffect": {})", "gTextBad"},
      {"Turn", "On the Air", "ComboTextEachTurns/items/on-air", "combotexteachturn-",
       R"("ComboTextEffect": {})", "container"}};
  Tap("Wardrobe");
  for (const auto& [kind, name, item, prefix, part, lacks] : skins) {
    SCOPED_TRACE(name);
    auto* skin = Resources::Load<CharacterResource>(item);
    skin->cloudAssetUrl = "https://skins.test/" + skin->id;
    SaveStore::SetCharacterUnlocked(prefix, skin->id, 1);
    const std::string file = skin->id + ".json";
    // The file describes an object with a single child, which a theme refers to by its name.
    const std::string text =
        R"({"name": ")" + skin->id + R"(", "children": [{"name": "Child"}], )" + part + "}";
    Http::Answer(skin->cloudAssetUrl, {.status = 200, .body = PackBundle(skin->id, {file}, {{file, text}})});
    Tap("Kinds/" + std::string(kind));
    LookAt(name, skin->id);
    EXPECT_FALSE(UiFinder::ControlBeside("Download", name)) << "it is here";
    EXPECT_TRUE(!lacks || log.Has("lacks its " + std::string(lacks)));
    // The colours are opened for the incomplete notes too, because that sheet works on the parts
    // of the theme that may be absent.
    if (UiFinder::Control("Sheet/Colors")) Tap("Sheet/Colors");
    skin->cloudAssetUrl.clear();
  }
}

TEST_F(ChoosingTest, ADownloadedSkinInUseIsSeenFirstUnlessThePlayerLooksAround) {
  const std::string list = "combotextresourcecollection.json", skin = "from-afar.json";
  std::string all = R"("from-afar"]})";
  // Each turn puts an entry in front, so the list ends up with nine default ones and from-afar as
  // the tenth and last.
  for (int i = 0; i < 9; ++i) all = R"("combotexts/items/default-combo-text", )" + all;
  all = R"({"is": "CustomObjectCollection", "collection": [)" + all;
  const std::string entry = R"({"is": "CustomObjectResource", "id": "from-afar"})";
  LateServer server(PackBundle("all", {list}, {{list, all}, {skin, entry}}));
  GameConfig::COMBO_TEXT_EFFECT_CLOUD_URL = server.url + "/ratings";
  GameConfig::COMBO_TEXT_EACH_TURN_CLOUD_URL = server.url + "/combos";
  // The window is low so that the list doesn't fit and has to scroll to show its last row.
  Screen::Simulate(1280, 500);
  Step(3);
  Tap("Wardrobe");
  // A position of 10 means that the player has already moved the list, 0 that it was left alone.
  // Only in the second case may the arriving list scroll to the item in use and preview it.
  for (const auto& [kind, prefix, scrolled] :
       {std::tuple("Ratings", "combotext-", 10.f), {"Turn", "combotexteachturn-", 0.f}}) {
    PlayerStorage::SetInUse(prefix, "from-afar");
    server.isAnswering = false;
    Tap("Kinds/" + std::string(kind));
    List().scroller->SetScrolled({0, scrolled});
    server.isAnswering = true;
    // Ten entries at three to a row make 4 rows, which tells that the downloaded list has replaced
    // the one shown first.
    EXPECT_TRUE(Await([&] { return List().scroller->RowCount() == 4; }));
    Step(3);
    EXPECT_EQ(List().previewId == "from-afar", scrolled == 0);
    EXPECT_EQ(List().scroller->ScrollPosition() > 10, scrolled == 0);
  }
}

TEST_F(ChoosingTest, EveryKindHasSomethingThatMoves) {
  Tap("Wardrobe");
  for (const char* kind : {"Player", "Girlfriend", "Rival", "Notes", "Stage", "HealthBar", "Touch", "Ratings",
                           "Turn", "CountIn", "Weapons"}) {
    Tap("Kinds/" + std::string(kind));
    // Whatever comes first in a kind will do, as long as a preview appears.
    EXPECT_TRUE(IsAlive("")) << kind;
  }
  for (const Log::Line& line : log.Lines()) EXPECT_NE(line.level, Log::Level::Error) << line.text;

  BringAds();
  // The list still shows weapons, the last kind of the loop. A weapon is previewed as an object
  // named Armed rather than by its own id.
  LookAt("Umbrella", "Armed");
  Tap("Ad");
  ads->Close(true);
  Step(30);
  EXPECT_EQ(Preferences::GetText("InUseWeapon", ""), "umbrella");

  Level().screenName = "Map";  // a link leads there, once
  // The first Open follows the link to the stages and uses it up, so the second one shows the
  // usual start with the singers.
  for (const char* title : {"Stage", "Your singer"}) {
    Scenes::FindFirst<SelectCharacterViewUI>()->Open();
    EXPECT_EQ(List().title, title);
  }
  Tap("TopBar/Back");
  EXPECT_TRUE(IsShown("Free play"));
}

TEST_F(ChoosingTest, NobodyPaysForWhatSongsDoNotUse) {
  // Only stages are switched on, so the kinds for music and health bars must not be offered at
  // all.
  GameConfig::CUSTOM_MAP_OR_SONG_ENABLE = GameConfig::CUSTOM_MAP_ENABLE;
  GameConfig::CUSTOM_HEALTH_BAR_ENABLE = 0;
  Tap("Wardrobe");
  for (const auto& [kind, isUsed] : {std::pair("Stage", true), {"Music", false}, {"HealthBar", false}})
    EXPECT_EQ(UiFinder::Control("Kinds/" + std::string(kind)) != nullptr, isUsed) << kind;
}

TEST_F(ChoosingTest, TheHintIsBelowTheSingerAndTheCardsFillTheirSide) {
  Tap("Wardrobe");
  // The sizes cover an upright window, a common wide one and a very wide one, where the layout
  // differs most.
  for (const auto& [width, height] : {std::pair(540, 960), {1366, 700}, {2560, 1080}}) {
    Screen::Simulate(width, height);
    Step(3);
    // Someone else is looked at first, so that the preview really changes at each size.
    LookAt("Fennel", "default-bf");
    LookAt("Fennel at Sea", "fennel-at-sea");
    Step(60);
    const auto& singer = *List().previewInstance->Get<Character>();
    const Rect hint = UiRect::Of(*List().panel->guideText->Object()).ScreenRect();
    // Screen y grows upwards here, so the singer's feet have to be higher than the upper edge of
    // the hint.
    EXPECT_GT(Camera::Main()->WorldToScreen(singer.footTranform->Position()).y, hint.Top()) << width;

    const auto& row = *List().scroller->CellAt(0)->Get<CharacterSelectCellMulti>();
    const Rect first = row.cells[0]->Object()->Rect()->ScreenRect();
    const Rect last = row.cells[2]->Object()->Rect()->ScreenRect();
    const Rect side = List().panel->Object()->Rect()->ScreenRect();
    EXPECT_GT(first.x, side.x) << width;
    EXPECT_LT(last.Right(), side.Right()) << width;
    // Three cards stay inside the panel and together, with their gaps, take more than nine tenths
    // of its width.
    EXPECT_GT(last.Right() - first.x, side.width * 0.9f) << width;
  }
}

// Whoever is drawn small at first is blurred for a while.
TEST_F(ChoosingTest, InAWideWindowSingersHaveTheirSizeFromTheFirstFrameOn) {
  Screen::Simulate(1920, 1080);
  Step(3);
  // The button is invoked directly and a single step follows, so that the size is read in the
  // first frame of the new scene.
  UiFinder::Control("Wardrobe")->Get<Button>()->onClick.Invoke();
  Step();
  const SceneObject& stage = *Scenes::Find("Girlfriend")->Parent();
  const float first = stage.LocalScale().x;
  Step(3);
  // If the size were only corrected in a later frame, the two readings would differ.
  EXPECT_FLOAT_EQ(first, stage.LocalScale().x);
}

TEST_F(ChoosingTest, OwnCharactersPlayAnyPart) {
  Tap("Wardrobe");
  EXPECT_FALSE(UiFinder::Control("Kinds/Custom"));  // there are none
  Tap("TopBar/Back");
  CharacterGifData pete = Resources::Load<CharacterResource>("characters/fridge-pete")->gifCharacterData;
  for (const char* id : {"twin", "mypete"}) {
    pete.id = id;
    ASSERT_TRUE(pete.Save());
    OwnCharacters::AddNewCharacter(id);
  }
  Tap("Wardrobe");
  Tap("Kinds/Custom");
  EXPECT_TRUE(IsAlive(""));
  // The face of the first card is held on to, to see that it keeps its picture while other singers
  // are looked at.
  const Ref<Image> face = List().scroller->CellAt(0)->GetInChildren<CharacterSelectCell>()->image;
  EXPECT_TRUE(Until([&] { return bool(face->sprite); }));
  LookAt("Twin", "twin");
  EXPECT_TRUE(face->sprite) << "faces stay";
  LookAt("Mypete", "mypete");

  BringAds();
  Tap("Part");  // as the girlfriend
  Tap("Ad");
  ads->Close(true);
  Step(30);
  // Type 1 is the girlfriend. The ad pays for the part that was open, so the player's own singer
  // stays as he was.
  EXPECT_EQ(SelectedCharacterResource::Instance()->GetSelectedCharacterType("mypete"), 1);
  EXPECT_EQ(PlayerStorage::GetBoyfriendInUse(), "default-bf");
  // Several singers have been looked at by now, and only the current preview may be left.
  EXPECT_EQ(List().tCharacterShow->Children().size(), 1u);
}

TEST_F(ChoosingTest, WhoseFilesAreMissingIsSeenAsAFace) {
  CharacterGifData ghost = Resources::Load<CharacterResource>("characters/fridge-pete")->gifCharacterData;
  // None of these addresses answers, so no pose can be shown and the panel has to fall back on a
  // face.
  for (GifAnimation& animation : ghost.animations) animation.url = "https://gone.test/" + animation.name;
  for (const char* id : {"ghost", "faceless"}) {
    ghost.id = id;
    ASSERT_TRUE(ghost.Save());
    OwnCharacters::AddNewCharacter(id);
    SaveStore::SetCharacterUnlocked("", id, 1);
    // Cleared at the end of the first round, so ghost is saved with its icon and faceless without
    // one. Both are expected to show a face.
    ghost.health_icon_url.clear();
  }
  Tap("Wardrobe");
  Tap("Kinds/Custom");
  const Ref<Image> face = List().panel->imgCharacterAvatar;
  EXPECT_TRUE(Until([&] { return face->IsActive() && face->sprite; }));
  Tap("Ghost");
  ASSERT_TRUE(Until([&] { return face->IsActive() && face->sprite; }));
  // The icon file holds three faces side by side. A picture less than one and a half times as wide
  // as it is high has to be a single one cut out of it.
  EXPECT_LT(face->sprite->Size().x, face->sprite->Size().y * 1.5f) << "one of its three faces";
  EXPECT_FALSE(Files::Exists(Files::Data() + "/jar:file:/!/assets/chars/fridge-pete/Icons.png"))
      << "what lies on this disk isn't kept once more";
  // The preview that failed must not stay behind the face as an empty object.
  EXPECT_TRUE(List().tCharacterShow->Children().empty());
}

// ---- Rules -------------------------------------------------------------------------------------------

TEST_F(ChoosingTest, EveryThirdCharacterCostsCoins) {
  GameConfig::NUM_CHARACTER_BEFORE_CHARACTER_MUST_UNLOCK_BY_COIN = 3;
  GameConfig::NUM_COIN_INCREASE_FOR_EACH_CHARACTER_NEED_UNLOCK = 100;
  GameConfig::NUM_COIN_UNLOCK_CHARACTER_DEFAULT = 180;
  GameConfig::MAX_COIN_NEED_TO_UNLOCK_CHARACTER = 250;
  const auto prices = [](bool canUnlockByAds) {
    std::string all;
    for (int place = 0; place < 8; ++place)
      all += std::to_string(CharacterPrice(place, canUnlockByAds)) + " ";
    return all;
  };
  // Places 3 and 6 cost coins: 180 for the first, and 180 + 100 = 280 for the next, held at the
  // maximum of 250. Place 0 is free although it divides by 3 as well.
  EXPECT_EQ(prices(true), "0 0 0 180 0 0 250 0 ");
  // Someone who can't be unlocked by ads has no price in coins here, whatever the place.
  EXPECT_EQ(prices(false), "0 0 0 0 0 0 0 0 ");
  // A maximum of 0 means that there is none, so the second price rises to the full 280.
  GameConfig::MAX_COIN_NEED_TO_UNLOCK_CHARACTER = 0;
  EXPECT_EQ(prices(true), "0 0 0 180 0 0 280 0 ");
  // With a distance of 0 nobody costs coins. It has to be caught before the place is divided by
  // it.
  GameConfig::NUM_CHARACTER_BEFORE_CHARACTER_MUST_UNLOCK_BY_COIN = 0;
  EXPECT_EQ(prices(true), "0 0 0 0 0 0 0 0 ");
}
