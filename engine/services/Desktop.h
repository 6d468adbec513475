#pragma once
// The player's other programs: browser and clipboard. Headless, both are simulated.

#include <string>
#include <string_view>
#include <vector>

namespace Desktop {

// In the browser. Only http and https, since addresses may come from outside; any other is logged and false.
bool OpenLink(const std::string& url);
// A page that the game has saved (see Files::Data), in the browser.
bool OpenPage(const std::string& path);
// What was opened since the start, headless.
const std::vector<std::string>& Opened();

// A message of the desktop itself, for a game without a window. Returns when the player has closed it.
void ShowProblem(const std::string& text);

void SetClipboard(const std::string& text);
std::string Clipboard();

}  // namespace Desktop
