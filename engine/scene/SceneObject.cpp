/*
 * Keeps the tree of objects and works out where each one stands. Position, angles, shear and scale
 * are stored relative to the parent; the world transform is computed from them when asked for and
 * cached until a change marks the object, and all below it, as moved. Whatever can wake, halt or
 * end components, such as a new parent, activity, copies and destruction, is handed on to World,
 * so callbacks may run before such a call returns.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Needs.h"
#include "engine/scene/World.h"
#include "engine/ui/UiRect.h"

REGISTER(SceneObject);
REGISTER(Component);

// ---- Layers ------------------------------------------------------------------------------------------

namespace {

std::vector<std::string>& LayerNames() {
  static std::vector<std::string> names = {"Default"};
  return names;
}

float Turned(float degrees) {  // into 0 to 360
  const float rest = std::fmod(degrees, 360.f);
  return rest < 0 ? rest + 360 : rest;
}

// The result holds the right axis in (a, b) and the up axis in (c, d). With shear, the axes are
// turned first without scale, then up leans and both are stretched: angles 0, shear 30 and scale
// (2, 1) give right (2, 0) and up (-0.5, 0.87).
Affine LocalAffine(Vec3 position, Vec3 angles, float shear, Vec3 scale) {
  if (shear != 0) {
    const Affine upright = LocalAffine(position, angles, 0, {1, 1, 1});
    const Vec2 up = upright.ApplyVector({-std::sin(Radians(shear)), std::cos(Radians(shear))});
    return {upright.a * scale.x, upright.b * scale.x, up.x * scale.y, up.y * scale.y, position.x, position.y};
  }
  if (angles == Vec3{}) return {scale.x, 0, 0, scale.y, position.x, position.y};
  const float sx = std::sin(Radians(angles.x)), cx = std::cos(Radians(angles.x));
  const float sy = std::sin(Radians(angles.y)), cy = std::cos(Radians(angles.y));
  const float sz = std::sin(Radians(angles.z)), cz = std::cos(Radians(angles.z));
  // Turns about y, then x, then z, and drops the depth. A y angle of 60 alone leaves half the
  // width, as cy is 0.5.
  return {(cz * cy - sz * sx * sy) * scale.x,
          (sz * cy + cz * sx * sy) * scale.x,
          -sz * cx * scale.y,
          cz * cx * scale.y,
          position.x,
          position.y};
}

}  // namespace

int Layers::Index(std::string_view name) {
  auto& names = LayerNames();
  const auto found = std::find(names.begin(), names.end(), name);
  if (found != names.end()) return int(found - names.begin());
  names.emplace_back(name);
  return int(names.size()) - 1;
}

const std::string& Layers::Name(int index) { return LayerNames()[index]; }

// ---- Tree --------------------------------------------------------------------------------------------

SceneObject* SceneObject::Make(std::string name, SceneObject* parent) {
  SceneObject* object = World::MakeBare(std::move(name), parent && parent->isTemplate_);
  World::Get().Place(*object, parent);
  return object;
}

// A parent at or below this object is refused, as it would close a loop.
void SceneObject::SetParent(SceneObject* parent, bool keepWorld) {
  if (parent == parent_ || (parent && parent->IsBelow(this))) return;
  // Read while the old parent is still linked; after the move they would give the new place.
  const Vec3 position = Position(), scale = WorldScale();
  const float rotation = Rotation();
  if (keepWorld) {
    // Before the move wakes anybody who would look.
    const Affine above = parent ? parent->ToWorld() : Affine{};
    const Vec3 aboveScale = parent ? parent->WorldScale() : Vec3{1, 1, 1};
    // A parent squashed to 0 on an axis gives a local scale of 0 there instead of infinity.
    const auto divide = [](float p, float q) { return q == 0 ? 0 : p / q; };
    // Written past the setters: World::SetParent marks the object as moved once it hangs in its
    // new place.
    localPosition_ = Vec3(above.Inverse().Apply(position), position.z - (parent ? parent->Position().z : 0));
    localScale_ = {divide(scale.x, aboveScale.x), divide(scale.y, aboveScale.y),
                   divide(scale.z, aboveScale.z)};
    // A world rotation of 30 under a parent at 350 gives -320, stored as 40.
    localAngles_.z = Turned(rotation - (parent ? parent->Rotation() : 0));
  }
  World::Get().SetParent(*this, parent, keepWorld);
}

int SceneObject::SiblingIndex() const {
  const auto& siblings = parent_ ? parent_->children_ : scene_ ? scene_->top : World::Get().active.top;
  return int(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
  if (!parent_ && !scene_) return;
  auto& siblings = parent_ ? parent_->children_ : scene_->top;
  const auto self = std::find(siblings.begin(), siblings.end(), this);
  // Clamped, so SetAsLastSibling can pass a huge index.
  const auto target = siblings.begin() + std::clamp(index, 0, int(siblings.size()) - 1);
  // Only the stretch between the two places shifts by one. In A B C D, moving A to 2 gives B C A
  // D, and moving D to 1 gives A D B C.
  if (self < target) std::rotate(self, self + 1, target + 1);
  if (target < self) std::rotate(target, self, self + 1);
  if (target != self) ++World::Get().drawOrderChanges;
}

SceneObject* SceneObject::Find(std::string_view path) const {
  auto* object = const_cast<SceneObject*>(this);
  while (object && !path.empty()) {
    const size_t slash = path.find('/');
    const std::string_view step = path.substr(0, slash);
    path = slash == std::string_view::npos ? std::string_view{} : path.substr(slash + 1);
    if (step == "..") {
      object = object->parent_;
    } else if (!step.empty() && step != ".") {
      const auto& children = object->children_;
      // Of several children with one name the first counts; the walk does not go back to try the
      // next.
      const auto found = std::find_if(children.begin(), children.end(),
                                      [step](const SceneObject* child) { return child->name == step; });
      object = found == children.end() ? nullptr : *found;
    }
  }
  return object;
}

std::string SceneObject::Path() const { return parent_ ? parent_->Path() + "/" + name : name; }

bool SceneObject::IsBelow(const SceneObject* other) const {
  for (const SceneObject* object = this; object; object = object->parent_)
    if (object == other) return true;
  return false;
}

void SceneObject::SetActive(bool active) { World::Get().SetActive(*this, active); }

void SceneObject::SetLayer(int layer, bool withChildren) {
  layer_ = layer;
  if (!withChildren) return;
  for (SceneObject* child : children_) child->SetLayer(layer, true);
}

// ---- Components --------------------------------------------------------------------------------------

Component* SceneObject::Add(const ClassInfo& type) {
  Component* component = World::AddBare(*this, type);
  // Wakes at once if the object is active, so fields the caller sets on the result come after the
  // component's own Wake.
  if (component) World::Get().Wake(*component);
  return component;
}

int SceneObject::Send(std::string_view operation, const Argument& argument) {
  int count = 0;
  // A copy, as an operation may add or take off components.
  const auto components = components_;
  for (Component* component : components) {
    Action action(operation, argument);
    count += Needs::AreMet(*component) && component->Act(action);
  }
  return count;
}

// ---- Place -------------------------------------------------------------------------------------------

void SceneObject::MarkMoved() {
  if (moved_) return;  // then all below it are marked as well
  moved_ = true;
  for (SceneObject* child : children_) child->MarkMoved();
}

void SceneObject::SetLocalPosition(Vec3 position) {
  if (position == localPosition_) return;
  localPosition_ = position;
  MarkMoved();
  if (rect_) rect_->LocalPositionSet();
}

void SceneObject::SetLocalAngles(Vec3 angles) {
  localAngles_ = {Turned(angles.x), Turned(angles.y), Turned(angles.z)};
  MarkMoved();
}

void SceneObject::SetLocalScale(Vec3 scale) {
  if (scale == localScale_) return;
  localScale_ = scale;
  MarkMoved();
}

void SceneObject::SetLocalShear(float degrees) {
  if (degrees == localShear_) return;
  localShear_ = degrees;
  MarkMoved();
}

void SceneObject::SetLocalTransform(const Affine& transform) {
  const Vec2 right{transform.a, transform.b}, up{transform.c, transform.d};
  // A negative determinant means mirrored axes. The flip goes into the y scale, so {1, 0, 0, -1}
  // becomes angle 0 and scale (1, -1).
  const float mirror = right.x * up.y - right.y * up.x < 0 ? -1.f : 1.f;
  const float upTurn = Degrees(std::atan2(-up.x * mirror, up.y * mirror));
  // A right axis of no length has no direction, so the up axis gives the turn.
  const float turn = right == Vec2{} ? upTurn : Degrees(std::atan2(right.y, right.x));
  SetLocalPosition({transform.tx, transform.ty, localPosition_.z});
  SetLocalAngles({0, 0, turn});
  SetLocalScale({right.Length(), up.Length() * mirror, localScale_.z});
  // The difference is brought into -180 to 180: up at -170 and right at 170 give a lean of 20, not
  // -340.
  SetLocalShear(up == Vec2{} ? 0 : std::remainder(upTurn - turn, 360.f));
}

const Affine& SceneObject::ToWorld() const {
  if (!moved_) return world_;
  const Affine local = LocalAffine(localPosition_, localAngles_, localShear_, localScale_);
  // Asking the parent first also refreshes its worldZ_, read below, and keeps the rule MarkMoved
  // relies on: beneath a moved object nothing is up to date.
  world_ = parent_ ? parent_->ToWorld() * local : local;
  worldZ_ = localPosition_.z + (parent_ ? parent_->worldZ_ : 0);
  moved_ = false;
  return world_;
}

Vec3 SceneObject::Position() const {
  const Affine& world = ToWorld();
  return {world.tx, world.ty, worldZ_};
}

void SceneObject::SetPosition(Vec3 position) {
  if (!parent_) return SetLocalPosition(position);
  SetLocalPosition(Vec3(parent_->ToLocal(position), position.z - parent_->Position().z));
}

// Sums the z angles only; scale, shear and the x and y angles above play no part.
float SceneObject::Rotation() const { return Turned(localAngles_.z + (parent_ ? parent_->Rotation() : 0)); }

void SceneObject::SetRotation(float degrees) {
  SetLocalAngles({localAngles_.x, localAngles_.y, degrees - (parent_ ? parent_->Rotation() : 0)});
}

Vec3 SceneObject::WorldScale() const {
  const Vec3 above = parent_ ? parent_->WorldScale() : Vec3{1, 1, 1};
  return {above.x * localScale_.x, above.y * localScale_.y, above.z * localScale_.z};
}

// ---- Copies and ends ---------------------------------------------------------------------------------

SceneObject* Instantiate(const SceneObject* original, SceneObject* parent) {
  if (!original) return nullptr;
  World& world = World::Get();
  SceneObject* copy = world.Copy(*original, parent && parent->IsTemplate());
  // Named before it is placed, since placing wakes its components and they may read the name.
  copy->name += "(Clone)";
  world.Place(*copy, parent);
  return copy;
}

// The first, second … of its class there. Some may have left the copy when it woke.
Component* detail::SameInCopy(const Component& original, const SceneObject& copy) {
  // For the second of its class this ends at 1; below, the first match in the copy lowers it to 0
  // and the next one is returned.
  int before = 0;
  for (const Component* other : original.Object()->Components()) {
    if (other == &original) break;
    before += &other->Class() == &original.Class();
  }
  for (Component* component : copy.Components())
    if (&component->Class() == &original.Class() && before-- == 0) return component;
  return nullptr;
}

void DestroyLater(SceneObject* object) {
  if (object) World::Get().DestroyLater(object->Self());
}
void DestroyLater(Component* component) {
  if (component) World::Get().DestroyLater(component->Self());
}
void DestroyNow(SceneObject* object) {
  if (object) World::Get().DestroyNow(*object);
}
void DestroyNow(Component* component) {
  if (component) World::Get().DestroyNow(*component);
}
