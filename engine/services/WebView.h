#pragma once
// A web page that belongs to the game, in a window of its own. Where the library for that is missing, it
// opens in the player's browser, which does as it likes: the view counts as loaded and closed by the next
// frames, and runs no scripts.

#include <functional>
#include <memory>
#include <string>

#include "engine/core/Event.h"

class WebView {
 public:
  virtual ~WebView() = default;

  virtual void LoadPage(const std::string& html) = 0;
  virtual void LoadUrl(const std::string& url) = 0;
  virtual float Progress() const = 0;  // 1 once loaded
  virtual void Show() = 0;
  virtual void Hide() = 0;
  // `done` gets the result, or an error.
  using ScriptDone = std::function<void(const std::string& result, const std::string& error)>;
  virtual void RunScript(const std::string& script, const ScriptDone& done) = 0;

  Event<> onLoadStart;
  Event<std::string> onLoadFinish;  // with an error, or empty
  Event<> onShow;
  Event<> onHide;                // also when the player closes it
  Event<std::string> onMessage;  // an address of the game's own scheme that the page went to

  static std::unique_ptr<WebView> Make();
  // In place of these, until the game ends.
  static void Replace(std::function<std::unique_ptr<WebView>()> make);
};
