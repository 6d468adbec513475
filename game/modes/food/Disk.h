#pragma once

#include <functional>

#include "engine/core/Math.h"
#include "engine/scene/SceneObject.h"
#include "game/catalogue/songs/Song.h"
#include "game/modes/food/Food.h"

class SpriteRenderer;

// A dish on the table: covered; opened, while its song is sung; or served, until it is eaten.
class Disk : public Component {
 public:
  Ref<SceneObject> diskUp;  // the lid
  Ref<SpriteRenderer> sprFood;
  SongPtr song;
  Ref<Food> food;
  std::function<void(Ref<Disk>)> onClick;
  Vec3 foodRestPosition;  // on the plate

  bool isOpen() const { return !diskUp->IsActiveSelf(); }
  bool hasFood() const;
  bool canOpen() const { return !isOpen() && !hasFood(); }

  void Wake() override;
  void OnClick();
  void OpenAnim();
  void ShowFood();
  void Close();

  FIELDS(diskUp, sprFood)
  ACTIONS(OnClick)
};
