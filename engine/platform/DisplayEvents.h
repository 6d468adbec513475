#pragma once
// What the display tells, and SDL keeps back.

union SDL_Event;
struct SDL_Window;

namespace DisplayEvents {

void Listen();  // once the window is open
// How many seconds ago a key, a button or a finger did what an event tells of; 0 where the display doesn't say. Once
// for each event. SDL's own stamps say when it read the event, which comes too late after a long frame.
double Ago(const SDL_Event& event);
// After all events of a frame: desktops that lay out the windows refuse other sizes. SDL takes what it has asked for
// as given, and lets the game draw past the window.
void CorrectSize(SDL_Window* window);

}  // namespace DisplayEvents
