/*
 * Shows web pages through a separate program, joined to the game by a socket. Orders go out at
 * once as lines of JSON; answers are gathered once per Devices stage, cut into lines and passed on
 * to the listeners. Views register themselves in a shared set, which tells whether one still
 * exists after a listener has run. Processes of destroyed views stay on a list until they have
 * been collected.
 */
#include "engine/services/PageView.h"

#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <map>
#include <set>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/platform/Companion.h"
#include "engine/storage/Json.h"

namespace {

std::vector<pid_t> ending;  // told to end, but still there

// Talks with the program by lines of JSON; page/Main.cpp lists them.
class ProcessView : public WebView {
 public:
  ProcessView(pid_t process, int socket) : process_(process), socket_(socket) { All().insert(this); }
  ~ProcessView() override {
    All().erase(this);
    close(socket_);  // that ends it
    ending.push_back(process_);
  }

  void LoadPage(const std::string& html) override {
    progress_ = 0;
    Tell(Json::Object({{"page", html}}));
  }
  void LoadUrl(const std::string& url) override {
    progress_ = 0;
    Tell(Json::Object({{"url", url}}));
  }
  float Progress() const override { return progress_; }
  void Show() override { Tell(Json::Object({{"show", true}})); }
  void Hide() override { Tell(Json::Object({{"show", false}})); }
  void RunScript(const std::string& script, const ScriptDone& done) override {
    scripts_[++lastScript_] = done;
    Tell(Json::Object({{"script", script}, {"id", lastScript_}}));
  }

  // Any event may end a view.
  static void StepAll() {
    // waitpid gives 0 while the process still runs. Any other result takes it off the list, and
    // asking without waiting keeps the frame from stalling.
    std::erase_if(ending, [](pid_t process) { return waitpid(process, nullptr, WNOHANG) != 0; });
    // Walks a copy, since listeners may make or destroy views; the check against the real set
    // skips those already gone.
    for (ProcessView* view : std::set(All()))
      if (All().contains(view)) view->Step();
  }

 private:
  static std::set<ProcessView*>& All() {
    // Never freed, so a view destroyed late in the program's exit still finds the set.
    static auto* views = new std::set<ProcessView*>;
    return *views;
  }

  void Tell(const Json& order) {
    const std::string line = order.Print() + "\n";
    // One send may take just part of the line, so it goes on from where the last one stopped.
    // MSG_NOSIGNAL turns a closed socket into an error instead of a signal that would end the
    // game.
    for (size_t sent = 0; sent < line.size() && !isOver_;) {
      const ssize_t count = send(socket_, line.data() + sent, line.size() - sent, MSG_NOSIGNAL);
      if (count < 0) return;  // it is gone, which Step notices
      sent += size_t(count);
    }
  }

  void Step() {
    char bytes[4096];
    ssize_t count;
    while ((count = recv(socket_, bytes, sizeof bytes, MSG_DONTWAIT)) > 0)
      heard_.append(bytes, size_t(count));
    // A count of 0 means the other side has closed; a negative one is mostly that nothing is
    // waiting. Lines that came before the close are still heard first.
    const bool ended = count == 0 && !isOver_;
    for (size_t end; (end = heard_.find('\n')) != std::string::npos;) {
      const Json news = Json::Parse(heard_.substr(0, end));
      // Taken out before it is heard, because a listener may destroy this view. An unfinished line
      // stays for the next step.
      heard_.erase(0, end + 1);
      Hear(news);
      if (!All().contains(this)) return;
    }
    if (!ended) return;
    isOver_ = true;
    Log::Error("The window of a page ended by itself");
    // Listeners learn of the lost window as if it had been hidden.
    onHide.Invoke();
  }

  void Hear(const Json& news) {
    const std::string event = news["event"].AsText();
    if (event == "progress") progress_ = news["value"].AsFloat();
    if (event == "loadStart") onLoadStart.Invoke();
    if (event == "loadFinish") {
      progress_ = 1;
      onLoadFinish.Invoke(news["error"].AsText());
    }
    if (event == "show") onShow.Invoke();
    if (event == "hide") onHide.Invoke();
    if (event == "message") onMessage.Invoke(news["url"].AsText());
    if (event != "result") return;
    // Taking the entry out first means an answer is given once at most, and the callback lives on
    // in `script` even if it destroys the view.
    const auto script = scripts_.extract(news["id"].AsInt());
    if (script && script.mapped()) script.mapped()(news["value"].AsText(), news["error"].AsText());
  }

  const pid_t process_;
  const int socket_;
  std::string heard_;
  float progress_ = 0;
  std::map<int, ScriptDone> scripts_;
  int lastScript_ = 0;
  bool isOver_ = false;
};

OnStage step(Stage::Devices, &ProcessView::StepAll);

}  // namespace

std::string PageView::Program() {
  std::error_code error;
  const auto own = std::filesystem::read_symlink("/proc/self/exe", error);
  // Looks beside the game's own executable, wherever the game was started from.
  return error ? "" : (own.parent_path() / "tunefray-page").string();
}

std::unique_ptr<WebView> PageView::Make(const std::string& program) {
  std::string error;
  const auto window = Companion::Start({program}, error);
  if (window) return std::make_unique<ProcessView>(window->process, window->socket);
  Log::Error(error);
  return nullptr;
}
