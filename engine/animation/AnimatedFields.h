#pragma once
// The fields that some clips move on one object, looked up once and then set in every frame.

#include <string>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/scene/SceneObject.h"

// How a field was before any clip moved it. Copies of an object in motion take it along.
struct RestValue {
  std::string part;
  std::string field;
  Color numbers;
  Ref<Sprite> sprite;
  FIELDS(part, field, numbers, sprite)
};

class AnimatedFields {
 public:
  using Pose = std::vector<FieldValue>;

  // Fields found in `rest` take their resting value from there, else from the object; what is new is added.
  void Bind(SceneObject& object, const std::vector<Ref<AnimationClip>>& clips, std::vector<RestValue>& rest);

  const Pose& Rest() const { return rest_; }
  // `clip` is the place in the list that was bound. What the clip does not move is at rest.
  void Evaluate(size_t clip, float time, Pose& pose) const;
  // From one pose into the other; sprites and switches change at once.
  void Blend(const Pose& from, float share, Pose& pose) const;
  void Apply(const Pose& pose) const;

 private:
  enum class Kind { Position, Angles, Shear, Scale, Active, Bool, Int, Numbers, Sprite };
  struct Field {
    std::string part, field;
    Kind kind = Kind::Numbers;
    AnyRef owner;  // the object or its component: while that lives, so do these
    SceneObject* object = nullptr;
    void* value = nullptr;  // in the component
    int size = 1;           // in numbers
    unsigned channels = 0;  // bits of the numbers that some clip sets

    bool IsStepped() const { return kind == Kind::Active || kind == Kind::Bool || kind == Kind::Sprite; }
  };
  struct BoundClip {
    Ref<AnimationClip> clip;
    std::vector<int> fields;  // by track; -1 where the object has no such field
  };

  int Find(SceneObject& object, const Track& track, std::vector<RestValue>& rest);
  static bool LookUp(SceneObject& part, Field& field);
  static FieldValue Read(const Field& field);

  std::vector<Field> fields_;
  std::vector<BoundClip> clips_;
  Pose rest_;
};
