#pragma once

#include <vector>

#include "engine/scene/Component.h"

class MapData;

// Tells developers, in the log, which stages have no music or that of another song.
class MapDataUnitTest : public Component {
 public:
  std::vector<Ref<MapData>> listMap;

  void Start() override { CheckMapMusicFiles(); }
  void CheckMapMusicFiles() const;

  FIELDS(listMap)
};
