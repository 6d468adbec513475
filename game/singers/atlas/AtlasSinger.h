#pragma once
// Makes an atlas animation sing. Its labels ("Idle", "Sing0", "MissNote2" …) say which frames are which pose;
// from them come the clips and the controller that a character needs. It stands between the two in a
// template.

#include "engine/scene/Component.h"

class AnimationClip;
class AnimationGraph;

class AtlasSinger : public Component {
 public:
  void Wake() override;
};
