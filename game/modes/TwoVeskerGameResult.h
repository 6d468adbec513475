#pragma once

#include "engine/scene/Component.h"

struct TwoPlayerRound;

// The panel after a song for two: who won, and how each of them played. Not built yet: it stays empty.
class TwoVeskerGameResult : public Component {
 public:
  void Show(const TwoPlayerRound& round);
};
