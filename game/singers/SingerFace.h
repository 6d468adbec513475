#pragma once
// An image shows the face of whoever sings for the player.

#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Fields.h"
#include "engine/scene/Component.h"

NAMED_ENUM(SingerMood, Glad, Calm, Beaten)

class SingerFace : public Component {
 public:
  SingerMood mood = SingerMood::Glad;

  void Start() override { StartRoutine(Show()); }

  FIELDS(mood)

 private:
  Routine<> Show();

  std::vector<std::unique_ptr<Asset>> icons_;  // of a singer who is made of files
};
