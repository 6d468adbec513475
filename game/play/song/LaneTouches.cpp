#include "game/play/song/LaneTouches.h"

#include <algorithm>
#include <utility>

#include "engine/physics/BoxCollider.h"
#include "game/play/notes/BoxBase.h"

void LaneTouches::EndWhatNobodyHolds() {
  for (const Ref<BoxBase>& note : touchedBoxes)
    if (note && std::ranges::find(pressedBoxes, note) == pressedBoxes.end()) note->touchEnd();
  std::swap(touchedBoxes, pressedBoxes);
  pressedBoxes.clear();
}

void LaneTouches::AddOnce(Areas& areas, Ref<BoxCollider> area) {
  if (std::ranges::find(areas, area) == areas.end()) areas.push_back(area);
}
