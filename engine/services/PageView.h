#pragma once
// Web pages in a window and a process of their own.

#include <memory>
#include <string>

#include "engine/services/WebView.h"

namespace PageView {

// The program that shows them; it is only built where its library is (see CMakeLists.txt).
std::string Program();
// None, and the reason in the log, when it can't be started.
std::unique_ptr<WebView> Make(const std::string& program);

}  // namespace PageView
