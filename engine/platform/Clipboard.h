#pragma once
// Text that is copied and pasted, also to and from other programs. Headless it stays within the game.

#include <string>

namespace Clipboard {

std::string Text();
void SetText(const std::string& text);

}  // namespace Clipboard
