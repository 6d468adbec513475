#include "engine/assets/PackClasses.h"
#include "game/play/song/GameController.h"
#include "game/stage/decor/Adapted.h"

// Where something of the stage is in a wide window. That shows less of the sky, so what hangs there or flies by comes
// down; and the singers stand at its sides, so what they or the companion would hide makes way.
class InWideWindow : public Component {
 public:
  Vec2 move;                           // from where it is in an upright one
  float size = 1;                      // as large as there
  std::vector<Ref<SceneObject>> with;  // others that do the same

  void Start() override {
    things_ = {{Object()}};
    for (const Ref<SceneObject>& other : with) things_.push_back({other});
  }

  void LateFrame() override {
    const GameController* game = GameController::THIS.Get();
    const bool makesWay = game && game->camera.singersSpread > 1;
    const float aside = makesWay ? move.x : 0, larger = makesWay ? size : 1;
    const float up = game ? move.y * game->camera.lackOfSky : 0;
    for (Thing& thing : things_) {
      if (!thing.object) continue;
      const Vec3 place = thing.object->LocalPosition(), scale = thing.object->LocalScale();
      thing.object->SetLocalPosition(
          {thing.x.Show(place.x, 1, aside), thing.y.Show(place.y, 1, up), place.z});
      thing.object->SetLocalScale(
          {thing.width.Show(scale.x, larger), thing.height.Show(scale.y, larger), scale.z});
    }
  }

  FIELDS(move, size, with)

 private:
  struct Thing {
    Ref<SceneObject> object;
    Adapted x, y, width, height;
  };
  std::vector<Thing> things_;
};
REGISTER_FOR_PACKS(InWideWindow);
