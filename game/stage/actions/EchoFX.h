#pragma once

#include <memory>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

class Material;
class Pool;

// Leaves fading copies of a sprite behind it.
class EchoFX : public Component {
 public:
  float timeBtwSpawns = 0;  // seconds from one echo to the next
  float timeExist = 0;      // in which an echo fades
  Color colorChange;
  Ref<SceneObject> subject;     // has the sprite
  float scaleTarget = -1;       // to which it grows or shrinks; -1: it doesn't
  float timeScale = -1;         // -1: while it fades
  Ref<Material> material;       // none: that of the sprite
  Vec2 relativePositionTarget;  // how far it drifts
  float timeMove = -1;          // -1: while it fades

  void Frame() override;

  FIELDS(timeBtwSpawns, timeExist, colorChange, subject, scaleTarget, timeScale, material,
         relativePositionTarget, timeMove)

 private:
  void Spawn();
  SceneObject* TakeEcho();

  std::shared_ptr<Pool> echoes_;
  float sinceSpawn_ = 0;
};
