/*
 * Follows banners from the data that a backend or a remote value delivers to what the title, the
 * hub and the story show and where a tap leads. Some tests call the text decoding and the choice
 * of a banner directly. The others let a FakeBackend serve the data, open a scene, and then look
 * at the controls, the requests received and the pages opened on the desktop. Time is moved by
 * hand to see how long fetched banners are kept.
 */
#include "game/menus/banners/CloudAdsBanner.h"

#include "engine/services/Desktop.h"
#include "engine/services/Device.h"
#include "engine/services/RemoteValues.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Image.h"
#include "game/basis/GameConfig.h"
#include "game/menus/banners/BannerAds.h"
#include "game/menus/hub/WeekSelect.h"
#include "game/save/AdsBannerStorage.h"
#include "tests/game/menus/MenuTest.h"
#include "tests/game/online/FakeBackend.h"

namespace {

class BannersTest : public MenuTest {
 protected:
  // The title, once the backend has sent these.
  void GoHomeWith(const std::string& banners) {
    // Has to be in place before GoHome, since the title fetches it. The argument is a list of
    // objects without its brackets.
    server.AddFile("/adsBanners", R"({"banners": [)" + banners + "]}");
    server.Connect();
    // Marks the intro film as seen; otherwise it would play first and hold the banners back, as
    // TheFilmIsShownAlone shows.
    Preferences::SetInt("gameintro-jar:file://!/assets/Video/HarbourNights.webm", 1);
    GoHome();
    // A saved date means that the answer has reached the cache. If this fails, it ends only this
    // helper, and the calling test goes on.
    ASSERT_TRUE(Await([] { return !AdsBannerStorage::GetCachedBanners().savedDate.empty(); }));
    Step(3);
  }
  // Compares the beginning of method and path. Asking for "GET /adsBanners?" with its question
  // mark leaves out longer paths such as /adsBanners/events.
  int CountRequests(const std::string& start) {
    const auto requests = server.Requests();
    return int(std::ranges::count_if(requests, [&](const auto& one) { return one.starts_with(start); }));
  }

  bool Await(const std::function<bool()>& test) {
    return FakeBackend::Await([this] { Step(); }, test);
  }

  FakeBackend server;
};

}  // namespace

TEST_F(BannersTest, TextsMayNameSignsByTheirNumbers) {
  const std::pair<const char*, const char*> texts[] = {{R"(Roofs\nagain)", "Roofs\nagain"},
                                                       {R"(\u0041\x42 \u2665)", "AB ♥"},
                                                       {R"(\ud83d\udc1f!)", "🐟!"},  // beyond four digits
                                                       {R"(50\% \\o/ \u12 \xg)", R"(50% \o/ u12 xg)"},
                                                       {R"(the end\)", R"(the end\)"}};
  for (const auto& [raw, shown] : texts)
    EXPECT_EQ(CloudAdsBanner(RawCloudAdsBanner{.adsId = "local", .text = raw}).Content, shown);
}

TEST_F(BannersTest, OnlyOthersBannersLeadOutOfTheGame) {
  // Address and screen stay the same in both checks; only adsId decides whether there is a target
  // screen.
  RawCloudAdsBanner banner{.adsId = "local", .url = "https://shop.test/app", .screenId = "radio"};
  EXPECT_TRUE(CloudAdsBanner(banner).GetTargetScreen());
  banner.adsId = "home-banner";
  EXPECT_FALSE(CloudAdsBanner(banner).GetTargetScreen());
}

TEST_F(BannersTest, TheHubPointsToItsWeeksAndEvents) {
  GoToHub();
  EXPECT_TRUE(IsShown("Loop mix")) << "first comes what is open to all";
  Tap("HouseBanner");
  Step(3);
  EXPECT_TRUE(IsShown("The Harbour Sings"));
  EXPECT_FALSE(IsShown("Fresh Ice"));
  ModeSelectController::ins->CloseSubScreen();
  // Presses Next until the banner appears, so the test doesn't depend on its position. The limit
  // of nine keeps a missing banner from looping forever.
  for (int i = 0; i < 9 && !IsShown("Captain Pinch"); ++i) Tap("Next");
  Tap("HouseBanner");
  Step(3);
  EXPECT_TRUE(IsShown("CAPTAIN PINCH"));
  ModeSelectController::ins->CloseSubScreen();
  // The hub is opened anew after the change of date, so that it picks its banners for that day.
  DateTime::SetNow(*DateTime::Of(2027, 7, 1));
  GoToHub();
  EXPECT_TRUE(IsShown("Lantern Regatta")) << "its own button says which event it is";
  for (int i = 0; i < 9 && !IsShown("Three weeks"); ++i) Tap("Next");
  Tap("HouseBanner");
  EXPECT_TRUE(IsIn("EventRegular"));
}

TEST_F(BannersTest, TheTitleShowsWhatTheBackendHas) {
  // The first banner's address ends in this game's own package id, and a tap on it leads to
  // ModeSelect5. The second has an odd id and a file address: it is shown, but Look opens nothing.
  // The fourth is meant for another package and must not appear, and the fifth names an unknown
  // place.
  const std::string own = Device().packageId;
  GoHomeWith(R"({"id": "b1", "adsId": "home-banner", "text": "Roofs\nagain", "screenId": "roofs",
                 "url": "https://shop.test/app?x=1&id=)" +
             own + R"("},
                {"id": "../b2", "adsId": "home-fullscreen", "text": "Another game", "url": "file:///etc/passwd"},
                {"id": "b3", "adsId": "home-fullscreen", "text": "A third game", "url": "https://shop.test/app?id=x"},
                {"id": "b4", "adsId": "force-update", "text": "Of another game", "gameVersion": "9", "gamePackageIds": ["x"]},
                {"id": "b5", "adsId": "hat", "text": "Who knows"})");
  EXPECT_TRUE(IsShown("Another game"));
  EXPECT_FALSE(IsShown("Of another game"));
  Tap("Look");
  EXPECT_TRUE(Desktop::Opened().empty()) << "only web pages";
  // The two full-screen banners share one window, and Next goes from the second entry to the
  // third.
  Tap("Next");
  Tap("Look");
  EXPECT_EQ(Desktop::Opened(), std::vector<std::string>{"https://shop.test/app?id=x"});
  Tap("Close");
  Tap("HouseBanner");
  ASSERT_TRUE(IsIn("ModeSelect5"));

  // From now on it is kept for a day, and the counts are sent once in that time.
  DateTime::SetNow(DateTime::Now() + Duration::Hours(23));
  GoHome();
  // Waiting for the counts first gives a second fetch time to show up before the next line rules
  // it out.
  EXPECT_TRUE(Await([this] { return CountRequests("POST /adsBanners/events") == 1; }));
  EXPECT_EQ(CountRequests("GET /adsBanners?"), 1);
  // 23 and 2 hours make 25 since the first fetch, so the banners are fetched again. The counts
  // went out only two hours ago and are not sent a second time.
  DateTime::SetNow(DateTime::Now() + Duration::Hours(2));
  GoHome();
  EXPECT_TRUE(Await([this] { return CountRequests("GET /adsBanners?") == 2; }));
  EXPECT_EQ(CountRequests("POST /adsBanners/events"), 1);
}

TEST_F(BannersTest, TheFilmIsShownAlone) {
  server.AddFile("/icon.png", Files::Read("assets/Web/bubbles.png").value_or(""));
  server.Connect();
  // Added after Connect, because the text contains the server's address. The film is not marked as
  // seen here, so it plays when the title opens.
  server.AddFile("/adsBanners",
                 R"({"banners": [{"id": "b1", "adsId": "home-banner", "text": "Roofs", "imageUrl": ")" +
                     Backend().host + R"(/icon.png"},
                                 {"id": "b2", "adsId": "home-fullscreen", "text": "Closed for a day"}]})");
  GoHome();
  ASSERT_TRUE(Await([] { return UiFinder::Control("SkipIntro"); }));
  // The banners must have arrived while the film still runs; otherwise their absence below would
  // prove nothing.
  ASSERT_TRUE(Await([] { return !AdsBannerStorage::GetCachedBanners().savedDate.empty(); }));
  Step(3);
  EXPECT_FALSE(IsShown("Closed for a day"));
  Tap("SkipIntro");
  EXPECT_TRUE(IsShown("Closed for a day"));
  EXPECT_FALSE(UiFinder::Control("Look")) << "it leads nowhere";
  const SceneObject* banner = UiFinder::Control("HouseBanner");
  ASSERT_TRUE(banner);
  const SceneObject* icon = banner->Find("Front/OwnIcon");
  // The icon is downloaded on its own, later than the banner's text, so its sprite has to be
  // waited for.
  EXPECT_TRUE(Await([&] { return bool(icon->Get<Image>()->sprite); }));
  EXPECT_TRUE(icon->IsActive());
  EXPECT_FALSE(banner->Find("Front/Icon")->IsActive()) << "two on one place";
}

TEST_F(BannersTest, APictureFillsTheBannersHeightBesideTheWords) {
  server.Connect();
  // Twice as wide as high, which is why the picture's width is later compared with 2 * height. The
  // unique_ptr frees the texture once the PNG is made.
  server.AddFile("/board.png", std::unique_ptr<Texture>(Texture::Make(20, 10))->ToPng());
  GoHomeWith(R"({"id": "b1", "adsId": "home-banner", "text": "Over the roofs", "bgUrl": ")" + Backend().host +
             R"(/board.png"})");
  const SceneObject* banner = Scenes::Find("Front/SafeArea/HouseBanner");
  // World rectangles, because the parts compared have different parents.
  const auto place = [&](const char* name) { return UiRect::Of(*banner->Find(name)).WorldRect(); };
  ASSERT_TRUE(Await([&] { return bool(banner->Find("Ground/OwnPicture")->Get<Image>()->sprite); }));
  // One more step lets the layout follow the size of the picture that has just come in.
  Step();
  const Rect picture = place("Ground/OwnPicture");
  EXPECT_NEAR(picture.height, place("Ground").height, 1);
  EXPECT_NEAR(picture.width, 2 * picture.height, 1);
  EXPECT_LE(place("Front/Words/Name").Right(), picture.x);
}

TEST_F(BannersTest, AnOldVersionIsSentToTheNewOne) {
  // Version 99 and this game's own package id make the banner apply here; in
  // TheTitleShowsWhatTheBackendHas another package id keeps such a banner away.
  GoHomeWith(R"({"id": "b1", "adsId": "force-update", "text": "There is more to sing", "gameVersion": "99",
                 "url": "https://shop.test/new", "gamePackageIds": [")" +
             Device().packageId + R"("]})");
  EXPECT_TRUE(IsShown("There is more to sing"));
  Tap("Copy");
  EXPECT_EQ(Desktop::Clipboard().size(), 36u);
  Tap("Now");
  EXPECT_EQ(Desktop::Opened().size(), 1u);
  // The click is sent in the background and may reach the server after the page has been opened.
  EXPECT_TRUE(Await([this] { return CountRequests("POST /adsBanners/click") == 1; }));
}

TEST_F(BannersTest, APlaceGetsItsOwnBannerFirst) {
  const std::string own = Device().packageId + ".Android";
  // The own banner stands after the general one for the same place, so being first in the list
  // must not decide.
  const std::vector<BannerData> banners = {{.gameId = "Android", .adsId = "a", .text = "for all"},
                                           {.gameId = "Android", .adsId = "b", .text = "b for all"},
                                           {.gameId = own, .adsId = "a", .text = "own"},
                                           {.gameId = "x.Android", .text = "of a week", .week = "Whale"}};
  // "result-whale" finds the banner whose week is "Whale", without regard to case. For "c" nothing
  // fits and Choose returns null, which the check turns into an empty text.
  const std::pair<const char*, const char*> cases[] = {
      {"a", "own"}, {"b", "b for all"}, {"result-whale", "of a week"}, {"c", ""}};
  for (const auto& [place, text] : cases) {
    const BannerData* banner = BannerAds::Choose(banners, place);
    EXPECT_EQ(banner ? banner->text : "", text) << place;
  }
}

TEST_F(BannersTest, OtherGamesHaveTheirPlaces) {
  Preferences::SetInt("gameintro-jar:file://!/assets/Video/HarbourNights.webm", 1);
  GoHome();
  // Switched on after the title is open, so the banners have to come in while it is already
  // showing.
  GameConfig::USE_QUIL_ADS_BANNER = GameConfig::IS_GET_BANNER_FROM_ENGINE = 1;
  RemoteValues::Set("banner", R"({"list": [
    {"gameId": "Android", "adsId": "home-fullscreen", "text": "Sing at sea", "url": "https://shop.test/sea"},
    {"gameId": "x.Android", "week": "Whale", "text": "The whale sings", "url": "https://shop.test/whale"},
    {"gameId": "y.Android", "week": "Whale"},
    {"gameId": "x.Android", "week": "Captain Pinch"}]})");
  Step(3);
  EXPECT_TRUE(IsShown("Sing at sea"));
  // Whale is named twice and counts once, and Captain Pinch is a week that this game has itself,
  // so one of three entries remains.
  EXPECT_EQ(BannerAds::listWeekBanner.size(), 1u) << "one for each week that this game lacks";
  Tap("Look");
  EXPECT_EQ(Desktop::Opened(), std::vector<std::string>{"https://shop.test/sea"});
  Tap("Close");
  EXPECT_FALSE(IsShown("Sing at sea"));

  // In the story they stand after the last week.
  GoToHub();
  EXPECT_FALSE(IsShown("Sing at sea")) << "once is enough";
  Tap("Story");
  EXPECT_TRUE(IsShown("Lamp by Lamp"));
  for (int i = 0; i < 9 && !IsShown("WHALE"); ++i) Tap("PreviousWeek");
  EXPECT_TRUE(IsShown("The whale sings"));
  EXPECT_FALSE(Scenes::FindFirst<WeekSelectItem>()) << "nothing of a week is left below it";
  Tap("Look");
  EXPECT_EQ(Desktop::Opened().size(), 2u);
  // One step further is an ordinary week again: the banner's button must go and the week's items
  // come back.
  Tap("PreviousWeek");
  EXPECT_FALSE(UiFinder::Control("Look"));
  EXPECT_TRUE(Scenes::FindFirst<WeekSelectItem>());
}

TEST_F(BannersTest, TheHubFetchesThemForWhoeverHurriesThere) {
  // The title is never opened here, so the hub has to collect the banners itself.
  GoToHub();
  GameConfig::USE_QUIL_ADS_BANNER = GameConfig::IS_GET_BANNER_FROM_ENGINE = 1;
  RemoteValues::Set("banner", R"({"list": [{"gameId": "x.Android", "week": "Whale"}]})");
  Step(3);
  EXPECT_EQ(BannerAds::listWeekBanner.size(), 1u);
}
