#pragma once
// Draws the pictures of a tree on other threads, at the size in which they will be shown, and hands them to the
// graphics processor one by one, so that the first frame that shows the tree needn't. What a driver has never done
// takes it as long as several frames, so that is rehearsed here, too.

#include <chrono>
#include <deque>
#include <functional>
#include <memory>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/Routine.h"

class Camera;
class Material;
class SceneObject;
class Texture;

class DrawAhead {
 public:
  // Where what loads from now on will be seen; by default as it is, by the main camera.
  struct Place {
    Ref<const Camera> camera;
    Ref<const SceneObject> parent;
  };
  static inline Place place;

  // Also for templates. Headless, and for a tree of none, there is nothing to do.
  static std::shared_ptr<DrawAhead> Start(SceneObject* tree);
  // Hands over what is drawn, up to that time. True when nothing is left.
  bool Step(std::chrono::steady_clock::time_point end);
  // Both, over as many frames as it takes. Whoever goes meanwhile leaves nothing to be drawn.
  static Routine<> Await(Ref<SceneObject> tree);
  // At once, for a look that no tree names, since code puts it on in mid-play.
  static void Rehearse(const Material& look);

 private:
  bool isDrawn_ = true;
  std::vector<Ref<const Texture>> waiting_;  // to be handed over
  std::deque<std::function<void()>> rehearsals_;
};
