/*
 * Calls the services around a game (statistics, links, device, remote values, ads, pages,
 * vibration) and looks at what they recorded. In these tests nothing leaves the program: calls end
 * up in lists such as Sent, Opened and Done, which are compared as a whole, so an extra call fails
 * too. Ads and pages tell their news through callbacks that come during Step, not within the call
 * that caused them.
 */
#include <gmock/gmock.h>

#include "engine/services/AdNetwork.h"
#include "engine/services/Analytics.h"
#include "engine/services/Desktop.h"
#include "engine/services/Device.h"
#include "engine/services/Phone.h"
#include "engine/services/RemoteValues.h"
#include "engine/services/WebView.h"
#include "engine/storage/Files.h"
#include "tests/TemporaryFolder.h"
#include "tests/engine/EngineTest.h"

using testing::ElementsAre;
using testing::HasSubstr;

class ServicesTest : public EngineTest {};

TEST_F(ServicesTest, EventsAreListedAndLogged) {
  Analytics::Design("Ads:FailedShow:Interstitial");
  Analytics::Progression(ProgressionStatus::Complete, "FreePlay_song_index_3", 12.5f);
  Analytics::Resource("Coin", -50, "BonusCoin", "wheel");
  EXPECT_THAT(Analytics::Sent(),
              ElementsAre(AnalyticsEvent{"design:Ads:FailedShow:Interstitial", {}},
                          AnalyticsEvent{"progression:Complete:FreePlay_song_index_3", 12.5f},
                          AnalyticsEvent{"resource:Coin:BonusCoin:wheel", -50.f}));
  EXPECT_THAT(*Files::Read(Files::Home() + "/analytics.log"),
              HasSubstr("2024-06-01 12:00:00 progression:Complete:FreePlay_song_index_3 12.5\n"));
}

TEST_F(ServicesTest, OnlyWebAddressesAndOwnPagesAreOpened) {
  const std::string page = Files::Data() + "/web/a.html";
  EXPECT_TRUE(Desktop::OpenLink("https://example.org/a?b=1"));
  EXPECT_TRUE(Desktop::OpenPage(page));
  // An address must be for the web and hold no blank or line break. One that begins with a dash
  // could be taken for an option by the program that opens it.
  for (const char* url :
       {"file:///etc/passwd", "javascript:alert(1)", "--help", "https://a b", "https://a\n", ""})
    EXPECT_FALSE(Desktop::OpenLink(url)) << url;
  // A page has to lie in the game's own data folder. The refused ones must not show up in the list
  // below either.
  EXPECT_FALSE(Desktop::OpenPage("/etc/passwd"));
  EXPECT_THAT(Desktop::Opened(), ElementsAre("https://example.org/a?b=1", "file://" + page));
}

TEST_F(ServicesTest, DeviceIdIsKept) {
  const TemporaryFolder home;
  std::string ids[2];
  for (std::string& id : ids) {
    Engine::Stop();
    options.data = home.Path();
    // Another seed in each round would give another id if it were simply drawn anew. Equal ids
    // mean that the first was stored in the folder and read again.
    options.seed += 1;
    Engine::Start(options);
    id = Device().id;
  }
  EXPECT_EQ(ids[0], ids[1]);
  // The length of a UUID in its usual writing: 32 digits and 4 hyphens.
  EXPECT_EQ(ids[0].size(), 36u);
  EXPECT_GT(MemoryInUse(), 1 << 20);
  // Stopped here because the folder goes at the end of this test, before the fixture is taken
  // down.
  Engine::Stop();
}

TEST_F(ServicesTest, RemoteValuesCountOnceFetched) {
  RemoteValues::Set("SPEED", "1.5");
  EXPECT_EQ(RemoteValues::Get("SPEED", "1"), "1.5");
  EXPECT_EQ(RemoteValues::Get("MISSING", "1"), "1");
  // The value stays set but does not count while nothing is fetched, so the caller's default comes
  // back.
  RemoteValues::SetFetched(false);
  EXPECT_EQ(RemoteValues::Get("SPEED", "1"), "1");
}

TEST_F(ServicesTest, AdsTellTheirNewsAfterTheCall) {
  std::vector<AdNews> news;
  AdNetwork::Get().onNews = [&news](AdKind, AdNews one, const std::string&) { news.push_back(one); };
  AdNetwork::Get().Load(AdKind::Rewarded);
  EXPECT_TRUE(news.empty());
  Step();
  auto scripted = std::make_unique<ScriptedAds>();
  // Taken before the pointer is handed over. The move passes on ownership and leaves the object
  // where it is, so this stays valid.
  ScriptedAds& ads = *scripted;
  ads.available = {AdKind::Rewarded};
  AdNetwork::Use(std::move(scripted));
  ads.Load(AdKind::Rewarded);
  EXPECT_TRUE(ads.CanShow(AdKind::Rewarded));
  ads.Show(AdKind::Rewarded);
  // True stands for an ad seen to its end: the reward is told before the closing.
  ads.Close(true);
  EXPECT_FALSE(ads.CanShow(AdKind::Rewarded));
  // The one loaded ad is used up, so this fails instead of showing it again.
  ads.Show(AdKind::Rewarded);
  Step();
  // The first failure comes from the network that was there before. The rest comes from the
  // scripted one, though the listener was set before the change.
  EXPECT_THAT(news, ElementsAre(AdNews::LoadFailed, AdNews::Loaded, AdNews::Opened, AdNews::Earned,
                                AdNews::Closed, AdNews::FailedToShow));
}

TEST_F(ServicesTest, PagesOpenInTheBrowser) {
  auto view = WebView::Make();
  std::vector<std::string> events;
  view->onLoadFinish.Add([&events](const std::string& error) { events.push_back("loaded" + error); });
  view->onHide.Add([&] {
    events.push_back("closed");
    // The view is destroyed from within its own callback, which it has to survive. After that the
    // pointer is empty, so its progress is checked earlier.
    view.reset();
  });
  view->LoadPage("<p>Hello</p>");
  Step(2);
  EXPECT_EQ(view->Progress(), 1);
  view->Show();
  Step(3);
  EXPECT_THAT(events, ElementsAre("loaded", "closed"));
  ASSERT_EQ(Desktop::Opened().size(), 1u);
  // The page was written to a file for the browser, and that must still be there when the view is
  // gone.
  EXPECT_EQ(Files::Read(*Files::FromAddress(Desktop::Opened()[0])), "<p>Hello</p>");
}

TEST_F(ServicesTest, VibrationCanBeSwitchedOff) {
  Phone::Vibrate(Pulse::Success);
  Phone::SetVibration(false);
  Phone::Vibrate(Pulse::Light);
  Phone::AskForReview();
  EXPECT_THAT(Phone::Done(), ElementsAre("vibrate Success", "review"));
}
