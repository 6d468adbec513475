/*
 * Drives the web games from the menu to the page and back. Most tests put a ScriptedView in place
 * of the real web view, so they decide when a page loads, reports taps or is hidden. One test
 * instead runs the game's own pages in a separate browser program and plays them by script. The
 * rest covers the server's list of games, a download that is cancelled, and which addresses may be
 * opened.
 */
#include "game/loopmixer/pages/WebGames.h"

#include <thread>

#include "engine/assets/Resources.h"
#include "engine/net/Http.h"
#include "engine/platform/Window.h"
#include "engine/services/PageView.h"
#include "engine/storage/Files.h"
#include "engine/ui/UiRect.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/EnterGame.h"
#include "game/loopmixer/pages/Html5Game.h"
#include "tests/engine/services/HiddenScreen.h"
#include "tests/game/menus/MenuTest.h"
#include "tests/game/online/FakeBackend.h"

namespace {

// Does what a window would, on demand.
class ScriptedView : public WebView {
 public:
  // Points to the view that exists now and is null once that one is destroyed, so waiting tests
  // check it before they look inside. It holds for one view at a time.
  static inline ScriptedView* last;
  std::string page;
  std::vector<std::string> scripts;
  bool isShown = false;
  // Static, so that a test can set it before the game has made its view. It outlives a test, which
  // is why SetUp puts it back to 1.
  static inline float progress = 1;

  ScriptedView() { last = this; }
  ~ScriptedView() override { last = nullptr; }
  // Reports the end of loading within the call itself, so whoever wants to hear of it must have
  // subscribed before.
  void LoadPage(const std::string& html) override {
    page = html;
    onLoadFinish.Invoke("");
  }
  void LoadUrl(const std::string&) override {}
  float Progress() const override { return progress; }
  void Show() override { isShown = true; }
  // Only raises the event and leaves isShown as it was; what follows is up to the listener.
  void Hide() override { onHide.Invoke(); }
  void RunScript(const std::string& script, const ScriptDone& done) override {
    scripts.push_back(script);
    done("", "");
  }
};

class WebGamesTest : public MenuTest {
 protected:
  void SetUp() override {
    MenuTest::SetUp();
    ScriptedView::progress = 1;
    // Replaced before a page is opened, so the view that the game then asks for is a ScriptedView.
    WebView::Replace([] { return std::make_unique<ScriptedView>(); });
    GoHome();
    Scenes::Load("LoopGames");
    Step(3);
  }
};

}  // namespace

TEST_F(WebGamesTest, APageIsPlayedCountsTapsAndLeadsBack) {
  Tap("Bubble Band");
  ASSERT_TRUE(IsIn("GameMusicLoopHtml"));
  ASSERT_TRUE(Until([] { return ScriptedView::last && ScriptedView::last->isShown; }));
  EXPECT_NE(ScriptedView::last->page.find("<title>Bubble Band</title>"), std::string::npos);
  // A page that stays open for many steps must still have been sent just one script.
  Step(70);
  EXPECT_EQ(ScriptedView::last->scripts.size(), 1u);

  const auto* game = Scenes::FindFirst<Html5Game>();
  // The first address counts as a tap. The second has the right scheme but another action, the
  // third the right word but another scheme, so the counter ends at 1.
  for (const char* url : {"tunefray://tap?score=1", "tunefray://buy?what=all", "https://tap/"})
    ScriptedView::last->onMessage.Invoke(url);
  EXPECT_EQ(game->tapCounter, 1);
  // Hiding leads back to the menu and destroys the view, so `last` can't be used from here on.
  ScriptedView::last->Hide();
  EXPECT_TRUE(IsIn("ModeSelect5"));
  EXPECT_FALSE(ScriptedView::last);
}

TEST_F(WebGamesTest, ASongsPageMayComeFromEitherServer) {
  const auto song = std::make_shared<Song>();
  song->id = "page";
  song->gameType = GameType::Tunklet_HTML;
  song->isIncludeInBuild = false;
  // Only the backup address is filled in, so the page can be found nowhere else.
  song->songUrlCollection.songUrls[1].backupAssetUrl = "https://backup.test/page.html";
  Http::Answer("*page.html", {.status = 200, .body = "<title>Spare</title>"});
  Level().listSong.push_back(song);
  EnterGame(*Scenes::FindFirst<SceneController>(), {.song = song, .mode = Level().gameMode});
  ASSERT_TRUE(Until([] { return ScriptedView::last && ScriptedView::last->isShown; }));
  EXPECT_NE(ScriptedView::last->page.find("Spare"), std::string::npos);
}

TEST_F(WebGamesTest, APageThatIsStillLoadingCanBeLeft) {
  ScriptedView::progress = 0.5f;
  Tap("Bubble Band");
  ASSERT_TRUE(IsIn("GameMusicLoopHtml"));
  // Waits for the view to exist, not for isShown, because at a progress of 0.5 the page is still
  // loading.
  ASSERT_TRUE(Until([] { return ScriptedView::last; }));
  Screen::SetOrientation(ScreenOrientation::Portrait);
  Screen::Simulate(1920, 1080);  // on a window that won't turn, the way back takes a moment
  Step();
  Tap("Leave");
  EXPECT_TRUE(IsIn("ModeSelect5"));
}

// By players who see all and live faster than others. `said` becomes the result that the page shows.
TEST_F(WebGamesTest, EachPageIsPlayedToItsEndAndOnceMore) {
  const std::string program = "build/tunefray-page";
  const HiddenScreen screen;
  // The browser program is built apart from the tests and needs a screen, so the test is skipped
  // where either is missing.
  if (!Files::Exists(program) || !screen.IsThere()) GTEST_SKIP() << "no WebKitGTK or Xvfb here";

  // The first player stops the page's own animation and calls frame itself, 50 ms further each
  // time, touching what is no urchin in the upper half until the game is over. A touch right then
  // must not restart it; after 40 more frames, or 2 seconds, it must, with the score at 0. The
  // second runs timers 50 times faster, repeats signals until one has six parts, then taps
  // wrongly: the best is 5 and the new game begins at 1.
  const struct {
    const char *page, *player, *result;
  } cases[] = {{"Web/bubbles", R"(
    const touch = b => canvas.dispatchEvent(new PointerEvent('pointerdown', {
      clientX: b.x / devicePixelRatio, clientY: b.y / devicePixelRatio }));
    requestAnimationFrame = () => {};
    let now = last * 1000;
    for (; !isOver; frame(now += 50)) bubbles.filter(b => !b.urchin && b.y < high / 2).forEach(touch);
    const isCounted = score > 50 && best === score;
    touch({ x: 9, y: 9 });
    const isRead = isOver;
    for (let i = 0; i < 40; ++i) frame(now += 50);
    touch({ x: 9, y: 9 });
    said = `${isCounted} ${isRead} ${isOver} ${score}`;)",
                "true true false 0"},
               {"Web/lighthouse", R"(
    const later = setTimeout;
    setTimeout = (call, ms) => later(call, ms / 50);
    const until = async test => { while (!test()) await pause(0.1); };
    (async () => {
      for (tap(0); signal.length < 6; await pause(0.1)) if (isListening) tap(signal[at]);
      await until(() => isListening);
      tap((signal[at] + 1) % 4);
      tap(0);
      await until(() => count.textContent === '↻');
      tap(0);
      await pause(2);
      said = `${bestText.textContent} ${count.textContent}`;
    })();)",
                "★ 5 1"}};
  for (const auto& [page, player, result] : cases) {
    const auto view = PageView::Make(program);
    ASSERT_TRUE(view);
    bool isLoaded = false, isShown = false;
    std::string said;
    view->onLoadFinish.Add([&](const std::string&) { isLoaded = true; });
    view->onShow.Add([&] { isShown = true; });
    view->LoadPage(Files::Read(std::string("assets/") + page + ".html").value_or(""));
    const auto hear = [&](const std::string& text, const std::string& error) { said = text + error; };
    // Gives up after 9000 rounds of 10 ms, a minute and a half, without failing by itself; the
    // comparison at the end does that. Step runs between the rounds so that the view's events can
    // arrive.
    const auto wait = [&](const std::function<bool()>& test) {
      for (int i = 0; i < 9000 && !test(); ++i, Step())
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    };
    view->Show();
    wait([&] { return isLoaded && isShown; });
    // The braces keep the player's constants apart from the page's names, while `said` stands
    // outside them so that later scripts can read it. The closing '' makes the result empty; an
    // error would land in the C++ `said` and show up in the comparison.
    view->RunScript("var said = ''; {" + std::string(player) + "} ''", hear);
    wait([&] {
      // The second player works with timers and finishes long after its script has returned, so
      // the page is asked again until it has an answer.
      if (said.empty()) view->RunScript("said", hear);
      return !said.empty();
    });
    EXPECT_EQ(said, result) << page;
  }
}

TEST_F(WebGamesTest, AServersGamesAreListedDownloadedAndMayBeCancelled) {
  FakeBackend server;
  server.Connect();
  const auto await = [this](const auto& test) { return FakeBackend::Await([this] { Step(); }, test); };
  std::string games;
  for (int i = 1; i < 10; ++i) {
    const std::string n = std::to_string(i), page = Backend().host + "/page" + n + ".html";
    // Builds one object with the keys "1" to "9", opened by the first entry and closed when the
    // file is added.
    games += (i > 1 ? "," : "{") + Json(n).Print() + R"(: {"bannerText": "Gull )" + n + R"(", "fileUrl": ")" +
             page + "\"}";
  }
  server.AddFile("/games.json", games + "}");
  server.AddFile("/page1.html", "<title>Gull 1</title>");
  GameConfig::HTML5_GAME_URL = Backend().host + "/games.json";
  Scenes::Load("LoopGames");
  ASSERT_TRUE(await([this] { return IsShown("Gull 1"); }));
  // The server's list takes the place of the built-in one.
  EXPECT_FALSE(IsShown("Bubble Band"));
  Step(30);  // the page comes in
  const UiRect& last = UiRect::Of(*UiFinder::Control("WebGame(Clone)")->Parent());
  EXPECT_GT(last.Size().y, 5 * 330) << "the page scrolls";

  // A server that never answers keeps the download open, which leaves time to press Cancel.
  server.Set(FakeBackend::Fault::Silence);
  Tap("Gull 1");
  ASSERT_TRUE(await([] { return UiFinder::Control("Cancel"); }));
  Tap("Cancel");
  // Long enough for a late result to show itself: a cancelled download must neither open the game
  // nor report an error.
  Step(60);
  EXPECT_EQ(Scenes::ActiveName(), "LoopGames");
  EXPECT_FALSE(IsShown("try again")) << "nothing failed";
  server.Set(FakeBackend::Fault::None);
  // The same game must start now, so the cancelled attempt may leave nothing behind that blocks
  // it.
  Tap("Gull 1");
  ASSERT_TRUE(await([] { return ScriptedView::last && ScriptedView::last->isShown; }));
  EXPECT_EQ(ScriptedView::last->page, "<title>Gull 1</title>");
}

TEST_F(WebGamesTest, OnlyPagesOfTheGameOrFromTheWeb) {
  // With true, the path has to stay among the game's own pages, so one that climbs out with ".."
  // is refused. With false, http and https pass and a local file doesn't. A refusal is an empty
  // path.
  const struct {
    Html5GameData game;
    bool allowed;
  } cases[] = {{{true, "Web/bubbles.html"}, true},
               {{true, "../CMakeLists.txt"}, false},
               {{false, "https://games.example/a.html"}, true},
               {{false, "http://games.example/a.html"}, true},
               {{false, "file:///etc/passwd"}, false}};
  for (const auto& [game, allowed] : cases)
    EXPECT_EQ(!WebGames::PathOf(game).empty(), allowed) << game.fileUrl;
}
