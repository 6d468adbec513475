#include "game/loopmixer/pages/WebGames.h"

#include "engine/assets/Resources.h"
#include "engine/platform/Window.h"
#include "engine/services/WebView.h"
#include "game/basis/GameConfig.h"
#include "game/loopmixer/pages/Html5Game.h"
#include "tests/game/menus/MenuTest.h"

namespace {

// Does what a window would, on demand.
class ScriptedView : public WebView {
 public:
  static inline ScriptedView* last;
  std::string page;
  std::vector<std::string> scripts;
  bool isShown = false;
  static inline float progress = 1;

  ScriptedView() { last = this; }
  ~ScriptedView() override { last = nullptr; }
  void LoadPage(const std::string& html) override {
    page = html;
    onLoadFinish.Invoke("");
  }
  void LoadUrl(const std::string&) override {}
  float Progress() const override { return progress; }
  void Show() override { isShown = true; }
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
  Step(70);
  EXPECT_EQ(ScriptedView::last->scripts.size(), 1u);

  const auto* game = Scenes::FindFirst<Html5Game>();
  for (const char* url : {"tunefray://tap?score=1", "tunefray://buy?what=all", "https://tap/"})
    ScriptedView::last->onMessage.Invoke(url);
  EXPECT_EQ(game->tapCounter, 1);
  ScriptedView::last->Hide();
  EXPECT_TRUE(IsIn("ModeSelect5"));
  EXPECT_FALSE(ScriptedView::last);
}

TEST_F(WebGamesTest, APageThatIsStillLoadingCanBeLeft) {
  ScriptedView::progress = 0.5f;
  Tap("Bubble Band");
  ASSERT_TRUE(IsIn("GameMusicLoopHtml"));
  ASSERT_TRUE(Until([] { return ScriptedView::last; }));
  Screen::SetOrientation(ScreenOrientation::Portrait);
  Screen::Simulate(1920, 1080);  // on a window that won't turn, the way back takes a moment
  Step();
  Tap("Leave");
  EXPECT_TRUE(IsIn("ModeSelect5"));
}

TEST_F(WebGamesTest, OnlyPagesOfTheGameOrSafelyFromTheWeb) {
  const struct {
    Html5GameData game;
    bool allowed;
  } cases[] = {{{true, "Web/bubbles.html"}, true},
               {{true, "../CMakeLists.txt"}, false},
               {{false, "https://games.example/a.html"}, true},
               {{false, "http://games.example/a.html"}, false},
               {{false, "file:///etc/passwd"}, false}};
  for (const auto& [game, allowed] : cases)
    EXPECT_EQ(!WebGames::PathOf(game).empty(), allowed) << game.fileUrl;
}
