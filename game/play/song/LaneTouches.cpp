/*
 * Tracks which notes the fingers press from frame to frame: Press gathers them, and
 * EndWhatNobodyHolds closes the frame by ending notes that were held before and are no longer
 * pressed, then keeps this frame's presses to compare with next time.
 */
#include "game/play/song/LaneTouches.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/physics/BoxCollider.h"
#include "game/play/notes/BoxBase.h"

static bool AreTogether(float time, float other) {
  constexpr float kOneTouch = 1 / 60.f;  // for fingers that come down at once
  return std::abs(time - other) <= kOneTouch;
}

void LaneTouches::Press(Ref<BoxBase> note, float time) {
  pressedBoxes.push_back(note);
  // Old presses are dropped only when a new one arrives, so PressedAt still has to check the time
  // of each.
  std::erase_if(justPressed, [time](const auto& press) { return !AreTogether(time, press.second); });
  justPressed.emplace_back(note, time);
}

std::vector<Ref<BoxBase>> LaneTouches::PressedAt(float time) const {
  std::vector<Ref<BoxBase>> pressed = pressedBoxes;
  for (const auto& [note, when] : justPressed)
    if (note && AreTogether(time, when)) pressed.push_back(note);
  return pressed;
}

void LaneTouches::EndWhatNobodyHolds() {
  for (const Ref<BoxBase>& note : touchedBoxes)
    if (note && std::ranges::find(pressedBoxes, note) == pressedBoxes.end()) note->touchEnd();
  std::swap(touchedBoxes, pressedBoxes);
  pressedBoxes.clear();
}

void LaneTouches::AddOnce(Areas& areas, Ref<BoxCollider> area) {
  if (std::ranges::find(areas, area) == areas.end()) areas.push_back(area);
}
