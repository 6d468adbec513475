#pragma once
// Memory that the game no longer needs goes back to the system.

namespace Memory {

// To be called before there are other threads.
void KeepLittle();
// In a few frames, since graphics drivers hold on to what they have just drawn.
void GiveBack();

}  // namespace Memory
