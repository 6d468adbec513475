#pragma once
// Desktops that lay out the windows refuse other sizes. SDL doesn't hear that, takes what it has asked for as
// given, and lets the game draw past the window. But the display tells.

struct SDL_Window;

namespace TrueSize {

void Listen();                     // once the window is open
void Correct(SDL_Window* window);  // after all events of a frame

}  // namespace TrueSize
