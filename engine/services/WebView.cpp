#include "engine/services/WebView.h"

#include <deque>
#include <set>

#include "engine/app/Engine.h"
#include "engine/core/Stage.h"
#include "engine/services/Desktop.h"
#include "engine/services/PageView.h"
#include "engine/storage/Files.h"

namespace {

std::function<std::unique_ptr<WebView>()> maker;
OnReset reset([] { maker = {}; });

class BrowserView : public WebView {
 public:
  BrowserView() { All().insert(this); }
  ~BrowserView() override { All().erase(this); }

  void LoadPage(const std::string& html) override {
    page_ = Files::Data() + "/web/page.html";
    const bool isSaved = Files::Write(page_, html);
    Load(isSaved ? "" : "can't save the page");
  }
  void LoadUrl(const std::string& url) override {
    page_.clear();
    url_ = url;
    Load("");
  }
  float Progress() const override { return progress_; }
  void Show() override {
    // LoadUrl clears page_, so whichever was loaded last is opened.
    page_.empty() ? Desktop::OpenLink(url_) : Desktop::OpenPage(page_);
    next_.push_back([this] { onShow.Invoke(); });
    Hide();
  }
  void Hide() override {
    next_.push_back([this] { onHide.Invoke(); });
  }
  void RunScript(const std::string&, const ScriptDone& done) override {
    done("", "the page runs in the browser");
  }

  // One event a frame. Any of them may end a view.
  static void StepAll() {
    // A copy, since an event may make or end views. Ended ones are skipped by the look into All()
    // before they are touched.
    for (BrowserView* view : std::set(All())) {
      if (!All().contains(view) || view->next_.empty()) continue;
      // Taken out of the queue before the call, because the event may destroy the view and the
      // queue with it.
      const auto event = std::move(view->next_.front());
      view->next_.pop_front();
      event();
    }
  }

 private:
  static std::set<BrowserView*>& All() {
    static auto* views = new std::set<BrowserView*>;
    return *views;
  }

  // Show right after this gives start, finish, show and hide in four successive frames.
  void Load(const std::string& error) {
    progress_ = 0;
    next_.push_back([this] { onLoadStart.Invoke(); });
    next_.push_back([this, error] {
      progress_ = 1;
      onLoadFinish.Invoke(error);
    });
  }

  std::string page_, url_;
  float progress_ = 0;
  std::deque<std::function<void()>> next_;
};

OnStage step(Stage::Devices, &BrowserView::StepAll);

}  // namespace

std::unique_ptr<WebView> WebView::Make() {
  if (maker) return maker();
  const std::string program = Engine::IsHeadless() ? "" : PageView::Program();
  auto window = Files::Exists(program) ? PageView::Make(program) : nullptr;
  // PageView may give no window even when its program exists.
  return window ? std::move(window) : std::make_unique<BrowserView>();
}
void WebView::Replace(std::function<std::unique_ptr<WebView>()> make) { maker = std::move(make); }
