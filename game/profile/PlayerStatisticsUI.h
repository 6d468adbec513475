#pragma once

#include "engine/scene/Component.h"

class Text;

// What the player has reached, from what this device knows.
class PlayerStatisticsUI : public Component {
 public:
  Ref<Text> totalPPTxt, maxPPOfSongTxt, favoriteSongTxt;

  void Enable() override;

  FIELDS(totalPPTxt, maxPPOfSongTxt, favoriteSongTxt)
};
