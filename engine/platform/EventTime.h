#pragma once
// When a key, a button or a finger did what an event tells of. SDL's own stamps say when it read the event,
// which comes too late after a long frame; the display's are taken while the game is still busy.

union SDL_Event;

namespace EventTime {

void Listen();                       // once the window is open
double Ago(const SDL_Event& event);  // in seconds; 0 where the display doesn't say. Once for each event

}  // namespace EventTime
