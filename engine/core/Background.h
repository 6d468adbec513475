#pragma once
// Work on another thread, such as reading a file: one piece after the other, in the order of asking. The game
// hears of its end at the start of a frame; headless, always of the next one, however long it takes.

#include <functional>

namespace Background {

// `work` runs on the other thread and must leave alone what the game uses; `then` runs in the game.
void Run(std::function<void()> work, std::function<void()> then = {});
// Waits until no work is left. Each `then` still comes with the next frame.
void Finish();
// The same for what may take long and is no loss, such as decoding the picture of another player: on a thread of
// its own, so that no file and no scene waits for it. Finish doesn't, and what hasn't begun ends with the game.
void RunAside(std::function<void()> work, std::function<void()> then = {});
// Is the caller itself such work?
bool IsHere();

}  // namespace Background
