#pragma once
// Work on another thread, such as reading a file: one piece after the other, in the order of asking. The game
// hears of its end at the start of a frame; headless, always of the next one, however long it takes.

#include <functional>

namespace Background {

// `work` runs on the other thread and must leave alone what the game uses; `then` runs in the game.
void Run(std::function<void()> work, std::function<void()> then = {});
// Waits until no work is left. Each `then` still comes with the next frame.
void Finish();
// Is the caller itself such work?
bool IsHere();

}  // namespace Background
