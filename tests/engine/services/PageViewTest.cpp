// Pages in a window of their own, on a screen that nobody sees.

#include "engine/services/PageView.h"

#include <thread>

#include "engine/storage/Files.h"
#include "tests/engine/EngineTest.h"
#include "tests/engine/services/HiddenScreen.h"

namespace {

class PageViewTest : public EngineTest {
 protected:
  bool Until(const std::function<bool()>& test) {
    for (int i = 0; i < 3000 && !test(); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
      Step();
    }
    return test();
  }
};

}  // namespace

TEST_F(PageViewTest, APageRunsScriptsTellsOfTapsAndReadsNoFiles) {
  const std::string program = "build/tunefray-page";
  const HiddenScreen screen;
  if (!Files::Exists(program) || !screen.IsThere()) GTEST_SKIP() << "no WebKitGTK or Xvfb here";

  const auto view = PageView::Make(program);
  ASSERT_TRUE(view);
  std::string error = "not yet", message, answer;
  bool isHidden = false;
  view->onLoadFinish.Add([&](const std::string& said) { error = said; });
  view->onMessage.Add([&](const std::string& url) { message = url; });
  view->onHide.Add([&] { isHidden = true; });
  view->LoadPage(
      "<script>fetch('file:///etc/passwd').then(() => window.read = 'read', () => window.read = "
      "'refused')</script>");
  ASSERT_TRUE(Until([&] { return error.empty(); })) << error;
  EXPECT_EQ(view->Progress(), 1);
  view->Show();
  view->RunScript("location.href = 'tunefray://tap?x=1'", [](const std::string&, const std::string&) {});
  EXPECT_TRUE(Until([&] { return message == "tunefray://tap?x=1"; }));
  EXPECT_TRUE(Until([&] {
    view->RunScript("window.read", [&](const std::string& result, const std::string&) { answer = result; });
    return answer == "refused" || answer == "read";
  }));
  EXPECT_EQ(answer, "refused");
  view->Hide();
  EXPECT_TRUE(Until([&] { return isHidden; }));
}
