// Pages in a window of their own, on a screen that nobody sees.

#include "engine/services/PageView.h"

#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <thread>

#include "engine/storage/Files.h"
#include "tests/engine/EngineTest.h"

namespace {

// None where it is not installed.
class HiddenScreen {
 public:
  HiddenScreen() {
    int ends[2];
    if (pipe(ends) != 0) return;
    process_ = fork();
    if (process_ == 0) {
      dup2(ends[1], 3);
      execlp("Xvfb", "Xvfb", "-displayfd", "3", "-screen", "0", "960x540x24", "-nolisten", "tcp", nullptr);
      _exit(1);
    }
    close(ends[1]);
    char number[8] = {};
    if (read(ends[0], number, sizeof number - 1) > 0)
      setenv("DISPLAY", (":" + std::to_string(atoi(number))).c_str(), 1);
    else
      process_ = (waitpid(process_, nullptr, 0), 0);
    close(ends[0]);
  }
  ~HiddenScreen() {
    if (process_ <= 0) return;
    kill(process_, SIGTERM);
    waitpid(process_, nullptr, 0);
  }
  bool IsThere() const { return process_ > 0; }

 private:
  pid_t process_ = 0;
};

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
