// Pages in a window of their own, on a screen that nobody sees.

#include "engine/services/PageView.h"

#include <fstream>
#include <thread>

#include "engine/storage/Files.h"
#include "tests/engine/EngineTest.h"
#include "tests/engine/services/HiddenScreen.h"

namespace {

class PageViewTest : public EngineTest {
 protected:
  // Waits up to 30 seconds or a little more, in 3000 turns of 10 milliseconds, with a step in each
  // so that news from the other process can arrive. The test is asked once more at the end, so it
  // has to stay true once it was.
  bool Until(const std::function<bool()>& test) {
    for (int i = 0; i < 3000 && !test(); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
      Step();
    }
    return test();
  }
};

// Of this process, and of those that it started.
void KillChildren(const std::string& name, pid_t parent = getpid()) {
  // A process may end between being listed and being read. Its file then does not open, the name
  // stays empty and nothing matches.
  const auto open = [](pid_t id, const std::string& file) {
    return std::ifstream("/proc/" + std::to_string(id) + "/" + file);
  };
  // The system lists the ids of the children here with blanks between them. The loop calls itself
  // for each, since the wanted process may be a grandchild.
  std::ifstream children = open(parent, "task/" + std::to_string(parent) + "/children");
  for (pid_t child; children >> child; KillChildren(name, child)) {
    std::string itsName;
    open(child, "comm") >> itsName;
    if (itsName == name) kill(child, SIGKILL);
  }
}

}  // namespace

TEST_F(PageViewTest, APageRunsScriptsTellsOfTapsAndReadsNoFiles) {
  const std::string program = "build/tunefray-page";
  const HiddenScreen screen;
  if (!Files::Exists(program) || !screen.IsThere()) GTEST_SKIP() << "no WebKitGTK or Xvfb here";

  const auto view = PageView::Make(program);
  ASSERT_TRUE(view);
  // Starts with some text, so that an empty error can only come from the finished load.
  std::string error = "not yet", message, answer;
  bool isHidden = false;
  view->onLoadFinish.Add([&](const std::string& said) { error = said; });
  view->onMessage.Add([&](const std::string& url) { message = url; });
  view->onHide.Add([&] { isHidden = true; });
  // The page tries to read a local file and leaves a word behind either way, so that a refusal can
  // be told from an answer that has not come yet.
  view->LoadPage(
      "<script>fetch('file:///etc/passwd').then(() => window.read = 'read', () => window.read = "
      "'refused')</script>");
  ASSERT_TRUE(Until([&] { return error.empty(); })) << error;
  EXPECT_EQ(view->Progress(), 1);
  view->Show();
  view->RunScript("location.href = 'tunefray://tap?x=1'", [](const std::string&, const std::string&) {});
  EXPECT_TRUE(Until([&] { return message == "tunefray://tap?x=1"; }));
  // The result comes through the callback in a later step, so each turn asks again until one of
  // the two words is there.
  EXPECT_TRUE(Until([&] {
    view->RunScript("window.read", [&](const std::string& result, const std::string&) { answer = result; });
    return answer == "refused" || answer == "read";
  }));
  EXPECT_EQ(answer, "refused");
  view->Hide();
  EXPECT_TRUE(Until([&] { return isHidden; }));
}

TEST_F(PageViewTest, APageThatLosesItsProcessIsOver) {
  const std::string program = "build/tunefray-page";
  const HiddenScreen screen;
  if (!Files::Exists(program) || !screen.IsThere()) GTEST_SKIP() << "no WebKitGTK or Xvfb here";

  const auto view = PageView::Make(program);
  ASSERT_TRUE(view);
  bool isShown = false, isHidden = false;
  view->onShow.Add([&] { isShown = true; });
  view->onHide.Add([&] { isHidden = true; });
  view->LoadPage("<p>Ahoy</p>");
  view->Show();
  // The page has to be shown and loaded first, so that there is a process to kill and a window to
  // hide.
  ASSERT_TRUE(Until([&] { return isShown && view->Progress() == 1; }));
  KillChildren("WebKitWebProces");  // names of processes have 15 letters at most
  // Nobody calls Hide here: the loss of the process alone must bring the news.
  EXPECT_TRUE(Until([&] { return isHidden; }));
}
