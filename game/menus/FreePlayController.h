#pragma once

#include "game/foundation/scene/SceneController.h"

// Free play: the list of all songs, in the hub's scene.
class FreePlayController : public SceneController {
 public:
  Routine<> SearchSong(std::string searchKey);
};
