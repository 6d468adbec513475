#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Needs.h"

class Sprite;
class SpriteRenderer;

// Shows one of several objects, by chance.
class RandomEnable : public Component {
 public:
  std::vector<Ref<SceneObject>> objects;
  std::vector<float> timeDelays;  // seconds, for each object

  void RandomEnableObject();
  void RandomEnableObjectDelay();

  FIELDS(objects, timeDelays)
  ACTIONS(RandomEnableObject, RandomEnableObjectDelay)

 private:
  int Draw();  // and hides the others; -1: there are none
  Routine<> EnableAfterDelay(int index);
};

// The same with pictures.
class RandomEnableSprite : public Component, public HasNeeds {
 public:
  std::vector<Ref<Sprite>> sprites;
  std::vector<float> timeDelays;
  Ref<SpriteRenderer> spriteRenderer;

  void RandomEnableSpriteInstant();
  void RandomEnableSpriteWithDelay();

  FIELDS(sprites, timeDelays, spriteRenderer)
  NEEDS(spriteRenderer)
  ACTIONS(RandomEnableSpriteInstant, RandomEnableSpriteWithDelay)

 private:
  int Draw() const;
  Routine<> SetSpriteAfterDelay(int index);
};
