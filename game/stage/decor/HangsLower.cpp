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

  void LateFrame() override {
    const GameController* game = GameController::THIS.Get();
    const float down = game ? std::clamp(top - game->camera.topOfStage, 0.f, atMost) : 0;
    const float share = std::min(1.f, down / std::min(1.f, atMost));
    const Vec3 place = Object()->LocalPosition(), scale = Object()->LocalScale();
    const float larger = 1 + (size - 1) * share;
    Object()->SetLocalPosition({x_.Change(place.x, 1, aside * share), y_.Change(place.y, 1, -down), place.z});
    Object()->SetLocalScale({width_.Change(scale.x, larger), height_.Change(scale.y, larger), scale.z});
  }

  FIELDS(top, atMost, aside, size)

 private:
  // Animations may place it anew in each frame, or never.
  struct Value {
    float drawn = 0, shown = 0;
    float Change(float now, float factor, float add = 0) {
      if (now != shown) drawn = now;
      return shown = drawn * factor + add;
    }
  };
  Value x_, y_, width_, height_;
};
REGISTER_FOR_PACKS(HangsLower);
