/*
 * Builds a skeleton's bones as scene objects and draws its pictures on them. Wake makes the bones
 * that are missing, then looks up the bone of each attachment; Draw and WorldBounds go over these
 * and ask PlaceOf where each picture is now, so moving a bone's object moves its pictures.
 */
#include "engine/animation/Skeleton.h"

#include "engine/assets/PackClasses.h"
#include "engine/core/Log.h"
#include "engine/graphics/PaintSprite.h"
#include "engine/scene/SceneObject.h"

REGISTER_FOR_PACKS(Skeleton);
REGISTER_FOR_PACKS(SkeletonRenderer);

void SkeletonRenderer::Wake() {
  if (!skeleton) return;
  // A parent has to stand before its children in the list, as it is looked up among the objects
  // made so far.
  for (const Skeleton::Bone& bone : skeleton->bones) {
    SceneObject* parent = Object()->Find(bone.parent);
    if (!parent)
      Log::Error("Skeleton \"" + skeleton->path + "\": no bone \"" + bone.parent + "\" above " + bone.name);
    if (!parent || parent->Find(bone.name)) continue;  // a copy has its bones already
    SceneObject* object = SceneObject::Make(bone.name, parent);
    object->SetLocalPosition(bone.position);
    object->SetLocalAngles({0, 0, bone.rotation});
  }
  for (const Skeleton::Attachment& attachment : skeleton->attachments) {
    // A bone that isn't found is kept as null, so that bones_ and attachments go by the same
    // index.
    bones_.push_back(Object()->Find(attachment.bone));
    if (!bones_.back())
      Log::Error("Skeleton \"" + skeleton->path + "\": no bone \"" + attachment.bone + "\"");
  }
}

// Needs a bone that is there; both callers check that first.
Affine SkeletonRenderer::PlaceOf(size_t attachment) const {
  const Skeleton::Attachment& hung = skeleton->attachments[attachment];
  const float cosine = std::cos(Radians(hung.rotation)), sine = std::sin(Radians(hung.rotation));
  return bones_[attachment]->ToWorld() *
         Affine{cosine, sine, -sine, cosine, hung.position.x, hung.position.y};
}

void SkeletonRenderer::Draw(Painter& painter, float pixelsPerUnit) {
  if (!skeleton || color.a <= 0) return;
  for (size_t i = 0; i < bones_.size(); ++i) {
    const Ref<Sprite>& sprite = skeleton->attachments[i].sprite;
    if (!sprite || !bones_[i] || !bones_[i]->IsActive()) continue;
    PaintSprite(painter, *sprite, PlaceOf(i), {.rect = sprite->LocalRect(), .tint = color}, pixelsPerUnit);
  }
}

Rect SkeletonRenderer::WorldBounds() const {
  const Vec2 place = Object()->Position();
  Rect bounds{place.x, place.y, 0, 0};
  // The first picture replaces the empty rectangle at the object's place, which would otherwise
  // stretch the bounds to that point.
  bool isFirst = true;
  for (size_t i = 0; skeleton && i < bones_.size(); ++i) {
    const Ref<Sprite>& sprite = skeleton->attachments[i].sprite;
    if (!sprite || !bones_[i]) continue;
    const Rect part = PlaceOf(i).Bounds(sprite->LocalRect());
    bounds = isFirst ? part : bounds.Union(part);
    isFirst = false;
  }
  return bounds;
}
