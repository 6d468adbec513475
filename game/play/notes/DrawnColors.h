#pragma once

#include <map>

#include "engine/graphics/SpriteRenderer.h"

// Gives pictures of a skin the colours that the player has mixed. White is as they were drawn.
class DrawnColors {
 public:
  void Mix(SpriteRenderer& part, Color chosen) {
    const Color drawn = drawn_.try_emplace(&part, part.color).first->second;
    part.color = (chosen == Color() ? drawn : chosen).WithAlpha(part.color.a);
  }

 private:
  std::map<const SpriteRenderer*, Color> drawn_;
};
