#pragma once
// Has the singers of its stage strike a pose when it appears, as at the end of a song.

#include <string>

#include "engine/scene/Component.h"

class SingersPose : public Component {
 public:
  std::string player, rival, companion;  // their animations; whoever doesn't know theirs goes on as before

  void Enable() override;

  FIELDS(player, rival, companion)
};
