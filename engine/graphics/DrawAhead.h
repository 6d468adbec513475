#pragma once
// Draws the pictures of a tree on other threads, at the size in which the main camera will show them, so that
// the first frame that shows it needn't.

#include <memory>

class SceneObject;

class DrawAhead {
 public:
  // Also for templates. Headless, and for a tree of none, there is nothing to do.
  static std::shared_ptr<DrawAhead> Start(const SceneObject* tree);
  bool IsDone() const { return done_; }

 private:
  bool done_ = false;
};
