#include <algorithm>
#include <cmath>

#include "engine/assets/PackClasses.h"
#include "game/play/song/GameController.h"

// A wide window shows less of the sky: what hangs there, or flies by, comes down until it is in sight.
class HangsLower : public Component {
 public:
  float top = 0;  // what is to be seen of it reaches up to here on the stage
  float atMost = INFINITY;
  // Once it is down by one, or as far as it goes: so far to the right, past the companion, and of this size.
  float aside = 0;
  float size = 1;
  bool whileSingersSpread = false;     // only where these stand at the sides, and would hide it
  std::vector<Ref<SceneObject>> with;  // others that do as it does

  void Start() override {
    things_ = {{Object()}};
    for (const Ref<SceneObject>& other : with) things_.push_back({other});
  }

  void LateFrame() override {
    const GameController* game = GameController::THIS.Get();
    const bool isWide = game && (!whileSingersSpread || game->camera.singersSpread > 1);
    const float down = isWide ? std::clamp(top - game->camera.topOfStage, 0.f, atMost) : 0;
    const float share = std::min(1.f, down / std::min(1.f, atMost)), larger = 1 + (size - 1) * share;
    for (Thing& thing : things_) {
      if (!thing.object) continue;
      const Vec3 place = thing.object->LocalPosition(), scale = thing.object->LocalScale();
      thing.object->SetLocalPosition(
          {thing.x.Change(place.x, 1, aside * share), thing.y.Change(place.y, 1, -down), place.z});
      thing.object->SetLocalScale(
          {thing.width.Change(scale.x, larger), thing.height.Change(scale.y, larger), scale.z});
    }
  }

  FIELDS(top, atMost, aside, size, whileSingersSpread, with)

 private:
  // Animations may place it anew in each frame, or never.
  struct Value {
    float drawn = 0, shown = 0;
    float Change(float now, float factor, float add = 0) {
      if (now != shown) drawn = now;
      return shown = drawn * factor + add;
    }
  };
  struct Thing {
    Ref<SceneObject> object;
    Value x, y, width, height;
  };
  std::vector<Thing> things_;
};
REGISTER_FOR_PACKS(HangsLower);
