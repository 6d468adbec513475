/*
 * Tests a single row of the song list: what it shows for a song and what its buttons lead to, be
 * it playing, unlocking by ads or coins, downloading or opening a page. The fixture sets up the
 * managers for ads, downloads and scenes on bare objects. A test changes the shared song, calls
 * Show to bring the row up to date and reads its parts by path. Ads end when the test closes them,
 * and starts of a song are seen through the loading flag of the scene controller.
 */
#include "game/menus/songs/SongUI.h"

#include "engine/assets/Resources.h"
#include "engine/net/Http.h"
#include "engine/scene/Scenes.h"
#include "engine/services/AdNetwork.h"
#include "engine/services/Desktop.h"
#include "engine/storage/Bundle.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/ads/AdsManager.h"
#include "game/catalogue/packs/DownloadManager.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/scene/SceneController.h"
#include "game/loopmixer/mix/MixRecord.h"
#include "game/menus/songs/DownloadButtonUI.h"
#include "game/online/Backend.h"
#include "game/save/SaveStore.h"
#include "tests/game/catalogue/LevelTest.h"

namespace {

class SongUITest : public LevelTest {
 protected:
  void SetUp() override {
    LevelTest::SetUp();
    GameConfig::ANIM_TIME = 1000;  // between a start and the scene of the song
    auto network = std::make_unique<ScriptedAds>();
    network->available = {AdKind::Rewarded};
    ads = network.get();
    // In place before AdsManager is initialised, so that the manager meets the scripted network.
    AdNetwork::Use(std::move(network));
    SceneObject::Make("ads")->Add<AdsManager>()->Init();
    SceneObject::Make("downloads")->Add<DownloadManager>();
    scene = SceneObject::Make("scene")->Add<SceneController>();
    // 100 steps of 0.1 are ten seconds, enough to get past the time in which ads are held back.
    Step(100, 0.1f);  // no ad comes right at the start
    row = Instantiate(Resources::Load<SongUI>("Prefabs/Menus/Song"));
    // This is the song a2; index 2, which some tests put into the row in its place, is b1.
    song = level->listSong[1];
  }
  void Show() { row->SetInfo("1", song); }
  bool IsShown(const char* part) const { return row->Object()->Find(part)->IsActive(); }
  // Reads the flag and clears it in one go, so a call reports just the starts since the one
  // before.
  std::string Played() { return std::exchange(scene->isLoadingScene, false) ? "played" : ""; }

  ScriptedAds* ads = nullptr;
  SceneController* scene = nullptr;
  SongUI* row = nullptr;
  SongPtr song;
};

}  // namespace

TEST_F(SongUITest, ALockedSongSaysHowItOpens) {
  GameConfig::NUMBER_ADS_TO_UNLOCK_SONG = 2;
  struct Case {
    SongUnlockType type;
    bool forCoins, forAds;
  };
  // The lock shows in each case; the type decides which ways to open it are offered. An event song
  // offers neither coins nor ads.
  const Case cases[] = {{SongUnlockType::ALL, true, true},
                        {SongUnlockType::BY_ADS, false, true},
                        {SongUnlockType::BY_COIN, true, false},
                        {SongUnlockType::BY_EVENT, false, false}};
  for (const Case& c : cases) {
    song->unlockType = c.type;
    Show();
    EXPECT_TRUE(IsShown("Body/Lock"));
    EXPECT_FALSE(IsShown("Body/UnlockGroup"));
    EXPECT_EQ(IsShown("Body/Unlock/ForCoins"), c.forCoins) << NameOf(c.type);
    EXPECT_EQ(IsShown("Body/Unlock/ForAds"), c.forAds) << NameOf(c.type);
  }
  // The stored unlock outweighs the type, which is still BY_EVENT from the last case.
  SaveStore::SetSongUnlocked(GameMode::FreePlay, song->id, 1);
  Show();
  EXPECT_FALSE(IsShown("Body/Lock"));
  EXPECT_TRUE(IsShown("Body/UnlockGroup"));
}

TEST_F(SongUITest, NoKindOfRowLocksWhatTheCatalogueOpens) {
  GameConfig::NUMBER_ADS_TO_UNLOCK_SONG = 2;
  for (const char* kind : {"Song", "CharacterTestSong"}) {
    row = Instantiate(Resources::Load<SongUI>("Prefabs/Menus/" + std::string(kind)));
    for (const bool isOpen : {false, true}) {
      song->unlock = isOpen;
      Show();
      // Two bools that must differ: the lock shows exactly when the song is not open.
      EXPECT_NE(IsShown("Body/Lock"), isOpen) << kind;
    }
  }
}

TEST_F(SongUITest, EachKindOfRowSaysTheWeekOfItsSong) {
  for (const char* kind : {"Song", "SongWithOptions", "OtherSideSong", "CharacterTestSong"}) {
    row = Instantiate(Resources::Load<SongUI>("Prefabs/Menus/" + std::string(kind)));
    song->week = 7;
    Show();
    EXPECT_EQ(row->Object()->Find("Body/Week")->Get<Text>()->text, "7") << kind;
    // Week 0 stands for no week, so the label goes away instead of showing a 0.
    song->week = 0;
    Show();
    EXPECT_FALSE(IsShown("Body/Week")) << kind;
  }
}

TEST_F(SongUITest, AMixHasOptionsOnlyWhileItCanBeFetched) {
  row->songOption = SceneObject::Make("options");
  // Neither value decides alone: a built-in Vesk song has options and a built-in Tunklet has none,
  // but a Tunklet that must be fetched has them.
  const std::tuple<GameType, bool, bool> cases[] = {
      {GameType::Vesk, true, true}, {GameType::Tunklet, true, false}, {GameType::Tunklet, false, true}};
  for (const auto& [type, isBuiltIn, hasOptions] : cases) {
    song->gameType = type;
    song->isIncludeInBuild = isBuiltIn;
    Show();
    EXPECT_EQ(row->songOption->IsActive(), hasOptions) << int(type) << isBuiltIn;
  }
}

TEST_F(SongUITest, EachAdIsGoodForOnePlayAndTheLastKeepsTheSong) {
  GameConfig::NUMBER_ADS_TO_UNLOCK_SONG = 2;
  // Gives the ads still needed and whether the song started, such as "x1played" after the first of
  // two. The row gets another song while the ad runs, so the credit must go to the song it was
  // started for.
  const auto watch = [this](bool toItsEnd) {
    Show();
    row->viewAdsToUnlock();
    Step(2);
    row->SetInfo("2", level->listSong[2]);  // in a window of another size
    ads->Close(toItsEnd);
    Step(3);
    Show();
    return row->numAdsRemainText->text + Played();
  };
  // An ad that is cut short leaves the count at 2 and starts nothing.
  EXPECT_EQ(watch(false), "x2");
  EXPECT_EQ(watch(true), "x1played");
  // One ad of two pays for a single play; the unlock is stored when the count reaches 0.
  EXPECT_FALSE(SaveStore::IsSongUnlocked(GameMode::FreePlay, *song));
  EXPECT_EQ(watch(true), "x0played");
  EXPECT_TRUE(SaveStore::IsSongUnlocked(GameMode::FreePlay, *song));
}

TEST_F(SongUITest, CoinsArePaidOnceAndOnlyForASongThatIsThere) {
  song->unlockType = SongUnlockType::BY_COIN;
  song->NumCoinUnlockRuntime = 70;
  Show();
  // Ten short of the price of 70, so nothing may be taken.
  SaveStore::SetCoins(60);
  row->OnClickUnlockByCoin();
  EXPECT_EQ(SaveStore::GetCoins(), 60);

  SaveStore::SetCoins(200);
  // Now there are coins enough, but the pack can't be fetched. The price may be taken only once
  // the song is there, so all 200 remain.
  song->isIncludeInBuild = false;
  song->songUrlCollection.songUrls[1].assetUrl = "https://nowhere.test/pack";
  row->OnClickUnlockByCoin();
  Step(60, 0.1f);
  EXPECT_TRUE(CommonPopup::ins()->container->IsActive()) << "says that it can't be had";
  EXPECT_EQ(SaveStore::GetCoins(), 200);

  song->isIncludeInBuild = true;
  row->OnClickUnlockByCoin();
  // The second click comes before any step and must not pay again: 200 - 70 = 130.
  row->OnClickUnlockByCoin();
  EXPECT_EQ(SaveStore::GetCoins(), 130);
  EXPECT_FALSE(IsShown("Body/Lock"));
  EXPECT_EQ(Played(), "played");
}

TEST_F(SongUITest, ARecordingIsNotKeptForTheNextPlay) {
  song->isIncludeInBuild = false;
  song->songUrlCollection.songUrls[1].assetUrl = "https://nowhere.test/pack";
  Show();
  // Set before a start that fails for want of the pack. The failure has to clear the recording, or
  // a later play would find it.
  level->previewRecordedData = std::make_shared<LoopGameActionTrackingDataWrapper>();
  row->Play();
  Step(60, 0.1f);
  EXPECT_FALSE(level->previewRecordedData);
}

TEST_F(SongUITest, AnAdvertisedSongOpensItsPageOrThatOfItsWeek) {
  SongData others;
  // The row's song has no page of its own at first, so the one of the matching entry, made with
  // "a", is opened although it stands second. Once songAdsUrl is set, that one wins.
  others.listSong = {MakeSong("x", "b"), MakeSong("y", "a")};
  others.listSong[0]->songAdsUrl = "https://b.test";
  others.listSong[1]->songAdsUrl = "https://a.test";
  level->songDataAds = &others;
  song->songType = SongType::ADS;
  Show();
  EXPECT_FALSE(IsShown("Body/Lock"));
  row->Play();
  song->songAdsUrl = "https://own.test";
  row->Play();
  EXPECT_EQ(Desktop::Opened(), (std::vector<std::string>{"https://a.test", "https://own.test"}));
}

TEST_F(SongUITest, ASongOnTheWebGameSiteOpensThere) {
  // The host of the song's address matches this one, so playing opens the page on the desktop and
  // loads no scene.
  Backend().webGames = "games.test";
  song->isIncludeInBuild = false;
  song->gameType = GameType::Tunklet_HTML;
  song->songUrlCollection.songUrls = {{DifficultyMode::normal, "https://games.test/mix"}};
  Show();
  row->Play();
  EXPECT_EQ(Desktop::Opened().back(), "https://games.test/mix");
  EXPECT_EQ(Played(), "");
}

TEST_F(SongUITest, AnAdBuysASongToKeepUnlessItsListIsGone) {
  song->isIncludeInBuild = false;
  song->songUrlCollection.songUrls[1].assetUrl = "https://a2.test/pack";
  Http::Answer("*", {.status = 200, .body = PackBundle("a2", {"a.txt"}, {{"a.txt", "a"}})});
  // A second row with the same song, which has to notice a download that the first row began.
  SongUI* other = Instantiate(row);
  other->SetInfo("1", song);
  EXPECT_TRUE(other->downloadButton->IsActive());
  Show();
  row->DownloadSong();
  row->SetInfo("2", level->listSong[2]);  // in a window of another size
  // DownloadSong first asks in the popup. Button 1 agrees and leads to the ad, and the ad watched
  // to its end starts the download.
  CommonPopup::ins()->OnClickButton1();
  Step(2);
  ads->Close(true);
  Step(30);
  // One request, for the song that was in the row when the download was asked for, not for the one
  // put there since.
  EXPECT_EQ(Http::Sent().size(), 1u);
  EXPECT_FALSE(other->downloadButton->IsActive()) << "nobody has to fetch it again";

  row->DownloadSong();
  // The row is gone while its question is still open. Agreeing then just closes the popup, and the
  // count of ads shown stays at 1.
  DestroyNow(row->Object());
  CommonPopup::ins()->OnClickButton1();
  EXPECT_FALSE(CommonPopup::ins()->container->IsActive());
  Step(2);
  EXPECT_EQ(ads->shown.size(), 1u) << "for nothing";
}

TEST_F(SongUITest, SongsAreFetchedOneAfterTheOther) {
  DownloadManager& downloads = *DownloadManager::Instance;
  const auto online = [this](int index) {
    const SongPtr song = level->listSong[index];
    song->isIncludeInBuild = false;
    song->songUrlCollection.songUrls[1].assetUrl = "https://" + song->id + ".test/pack";
    return song;
  };
  const SongPtr good = online(1), bad = online(2);
  // There is an answer for a2 and none for b1, so the second download fails.
  Http::Answer("https://a2.test/*", {.status = 200, .body = PackBundle("a2", {"a.txt"}, {{"a.txt", "a"}})});
  std::string ended;
  const auto note = [&ended](const char* how) {
    return [&ended, how](const SongPtr& song) { ended += song->id + how; };
  };
  downloads.DownloadSong(good, note(" came. "), note(" failed. "));
  // The same song is already waiting, so this request is dropped and neither of its callbacks
  // runs; "came again" is missing from the result below.
  downloads.DownloadSong(good, note(" came again. "), note(" failed. "));
  downloads.DownloadSong(bad, note(" came. "), note(" failed. "));
  Show();
  EXPECT_TRUE(IsShown("Body/Download/Busy"));
  // Requests are queued and leave with the next step. Even then just one is sent, as the second
  // song waits for the first to end.
  EXPECT_EQ(Http::Sent().size(), 0u);
  Step();
  EXPECT_EQ(Http::Sent().size(), 1u);
  Step(30);
  EXPECT_EQ(ended, "a2 came. b1 failed. ");
  Show();
  EXPECT_FALSE(IsShown("Body/Download"));
}
