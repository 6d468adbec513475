#pragma once

namespace TouchScreen {

// Since the game started, by a finger: the mouse is none.
bool WasTouched();

}  // namespace TouchScreen
