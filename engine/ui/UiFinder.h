#pragma once
// Finds things on the interface as a player does: for scripts that play the game.

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/SceneObject.h"

class ScrollList;

namespace UiFinder {

// What can be tapped or dragged and has this name, path from anywhere above it ("Popup/Close"), or text on
// it. The topmost one that is seen, or none.
SceneObject* Control(std::string_view nameOrText);
// The same, of several that match the one nearest to the text: the button in the row that shows it.
SceneObject* ControlBeside(std::string_view nameOrText, std::string_view text);
// On the screen, in pixels.
Vec2 CenterOf(const SceneObject& element);
// What a finger on its centre would hit in its place; none if it would hit the element.
SceneObject* CoverOf(const SceneObject& element);
// All texts that can be read now, from the undermost to the topmost.
std::vector<std::string> VisibleTexts();
// Scrolls to the first row that shows the text, or a part of it; -1 if there is none.
int ScrollToText(ScrollList& list, std::string_view text);

}  // namespace UiFinder
