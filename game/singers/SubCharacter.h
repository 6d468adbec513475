#pragma once

#include "game/singers/Character.h"

// A faint copy behind a character that sings one of several notes at the same time. It shows only while it
// sings.
class SubCharacter : public Character {
 public:
  // `looks` gives it its alpha.
  static SubCharacter* MakeFor(Character& original, Ref<VeskColor> looks);

  void LateFrame() override;
  void SetSortingOrder(int order) override;  // of the topmost sprite
  void CopyProperty(const Character& original);
};
