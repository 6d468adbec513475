#pragma once
// Bones and the pictures that hang on them:
//
//   { "is": "Skeleton",
//     "bones": [{ "name": "Hip", "position": [0, 1] },
//               { "name": "Arm", "parent": "Hip", "position": [0.3, 0.8] }],
//     "attachments": [{ "bone": "Hip", "sprite": "Singers/body" }, { "bone": "Hip/Arm", "sprite": "Singers/arm" }] }
//
// The bones become objects below the one that shows the skeleton, and clips move them as such: "Hip/Arm".

#include <string>
#include <vector>

#include "engine/graphics/Renderer.h"
#include "engine/graphics/Sprite.h"

class Skeleton : public Asset {
 public:
  struct Bone {
    std::string name;
    std::string parent;  // its path; empty: the object itself
    Vec2 position;
    float rotation = 0;
    FIELDS(name, parent, position, rotation)
  };
  struct Attachment {
    std::string bone;
    Ref<Sprite> sprite;
    Vec2 position;
    float rotation = 0;
    FIELDS(bone, sprite, position, rotation)
  };
  std::vector<Bone> bones;
  std::vector<Attachment> attachments;  // later ones are drawn on top

  FIELDS(bones, attachments)
};

// Draws a skeleton as one thing: with one sorting order, and one tint for all of it.
class SkeletonRenderer : public Renderer {
 public:
  static constexpr int order = -1;  // its bones are there when others wake

  Ref<Skeleton> skeleton;
  Color color;

  void Draw(Painter& painter, float pixelsPerUnit) override;
  Rect WorldBounds() const override;
  void Wake() override;

  FIELDS_OF(Renderer, skeleton, color)

 private:
  Affine PlaceOf(size_t attachment) const;

  std::vector<Ref<SceneObject>> bones_;  // of the attachments
};
