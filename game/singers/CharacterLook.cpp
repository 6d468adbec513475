// Where a character stands, and what it looks like.
#include <algorithm>
#include <climits>
#include <utility>

#include "engine/assets/Resources.h"
#include "engine/core/Stage.h"
#include "engine/core/Tween.h"
#include "engine/graphics/DrawAhead.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/SpriteRenderer.h"
#include "game/basis/VeskColor.h"
#include "game/singers/Character.h"

namespace {

// One for each tint, for all characters.
std::vector<Ref<Material>> missMaterials;
OnReset freeMissMaterials([] {
  // The copies belong to this list. It is emptied before they are deleted, so nobody can find a
  // deleted one in it.
  for (const auto& material : std::exchange(missMaterials, {})) delete material.Get();
});

// Materials are told apart by their shaders; no material is the plain look, as is one without a shader.
const Shader* ShaderOf(const Ref<Material>& material) { return material ? material->shader.Get() : nullptr; }

}  // namespace

// ---- Place ----

Vec3 Character::GetFootPosition() const {
  return footTranform ? footTranform->Position() : Object()->Position();
}
void Character::SetPosition(const Character& other) { SetPosition(other.GetFootPosition()); }
void Character::SetPosition(Vec3 foot) {
  // Moves the object so that its foot lands on the given place. With the object at (0, 0), its
  // foot at (0, -2) and a target of (5, 1), the object goes to (5, 3).
  Object()->SetPosition(foot - (GetFootPosition() - Object()->Position()));
}

void Character::SetFootTransform(Ref<SceneObject> anchor) {
  if (!anchor) return;
  if (!footTranform || anchor->Parent() != Object()) {
    // An anchor from elsewhere is never adopted itself. The character's own "foot" or a copy of
    // the anchor takes its local position, so moving the foot later leaves that anchor alone.
    SceneObject* own = Object()->Find("foot");
    footTranform = own ? own : Instantiate(anchor.Get(), Object());
    footTranform->name = "foot";
  }
  footTranform->SetLocalPosition(anchor->LocalPosition());
}

Vec3 Character::GetCenterPosition() const {
  return spriteRenderer ? Vec3(spriteRenderer->WorldBounds().Center()) : Object()->Position();
}
Vec3 Character::GetTopPosition() const {
  return spriteRenderer ? GetCenterPosition() + Vec3(0, spriteRenderer->WorldBounds().height / 2)
                        : Object()->Position();
}
Vec3 Character::GetBottomPosition() const {
  return spriteRenderer ? GetCenterPosition() - Vec3(0, spriteRenderer->WorldBounds().height / 2)
                        : Object()->Position();
}
Vec3 Character::GetLeftPosition() const {
  // The sides are offsetShowCam away from the centre, whatever the width of the picture; top and
  // bottom go by its real height.
  return spriteRenderer ? GetCenterPosition() - Vec3(offsetShowCam, 0) : Object()->Position();
}
Vec3 Character::GetRightPosition() const {
  return spriteRenderer ? GetCenterPosition() + Vec3(offsetShowCam, 0) : Object()->Position();
}

void Character::ResetSpritePosition() {
  if (spriteRenderer) spriteRenderer->Object()->SetLocalPosition({});
}
void Character::ResetScale(bool flip) {
  Object()->SetLocalScale(
      {flip ? -characterSelectionScale : characterSelectionScale, characterSelectionScale, 0});
}

// ---- Colour and material ----

void Character::SetColor(Color tint) {
  for (const auto& renderer : spriteRenderers)
    if (renderer) renderer->color = tint;
}
void Character::SetColor(Ref<VeskColor> tint) {
  if (!tint) return;
  color = tint;
  for (const auto& renderer : spriteRenderers)
    if (renderer) Tweens::Tint(*renderer, tint->Tint(), tint->time);
}
void Character::SetAlpha(float alpha) {
  for (const auto& renderer : spriteRenderers)
    if (renderer) renderer->color.a = alpha;
}
float Character::GetAlpha() const { return spriteRenderer ? spriteRenderer->color.a : 1; }

void Character::SetMaterial(Ref<Material> material) {
  if (!spriteRenderer) return;
  const Ref<Material> current = spriteRenderer->material;
  // A shader that is neither the normal nor the miss one was put on from outside. Asking for the
  // normal look then means keeping that effect, and after a miss the effect comes back instead of
  // the earlier material.
  if (ShaderOf(current) != ShaderOf(materialNormal) && ShaderOf(current) != ShaderOf(materialMiss)) {
    // The stage has put an effect on it: that is what it normally looks like from now on.
    if (ShaderOf(material) == ShaderOf(materialNormal)) material = current;
    materialNormal = current;
  }
  // Materials with the same shader count as the same look, so nothing is assigned.
  if (ShaderOf(current) == ShaderOf(material)) return;
  for (const auto& renderer : spriteRenderers)
    if (renderer) renderer->material = material;
}

// Characters with the same tint share one material, so a change to it shows on all of them. The
// result is null if the original can't be loaded.
Ref<Material> Character::MissMaterial(Color tint) {
  for (const auto& material : missMaterials)
    if (material->GetColor("_Color") == tint) return material;
  const auto* original = Resources::Load<Material>("Effect/MissMaterial");
  if (!original) return nullptr;
  // A copy, because tinting the loaded original would change it for everybody who uses it.
  Material* material = original->Copy();
  material->name = "MissMaterial";
  for (const char* property : {"_Color", "_EmisColor"})
    if (material->Has(property)) material->SetColor(property, tint);
  DrawAhead::Rehearse(*material);
  return missMaterials.emplace_back(material);
}

// ---- Sprites and their order ----

void Character::LoadSpriteRenderer() {
  const auto all = Object()->GetAllInChildren<SpriteRenderer>(true);
  // The list is replaced as a whole, and the first renderer found speaks for the character where
  // only one is asked.
  spriteRenderers.assign(all.begin(), all.end());
  spriteRenderer = all.empty() ? nullptr : all.front();
}

Ref<Sprite> Character::GetSprite() {
  if (!spriteRenderer) LoadSpriteRenderer();
  return spriteRenderer ? spriteRenderer->sprite : nullptr;
}

int Character::LowestSortingOrder() const {
  // Stays INT_MAX when there is no renderer, which GetSortingOrder turns into 0.
  int lowest = INT_MAX;
  for (const auto& renderer : spriteRenderers)
    if (renderer) lowest = std::min(lowest, renderer->sortingOrder);
  return lowest;
}
void Character::SetSortingOrder(int order) {
  const int lowest = LowestSortingOrder();
  // All move by the same distance and so keep their order among themselves: 3 and 5 become 10 and
  // 12 when 10 is asked for.
  for (const auto& renderer : spriteRenderers)
    if (renderer) renderer->sortingOrder += order - lowest;
}
int Character::GetSortingOrder() const {
  const int lowest = LowestSortingOrder();
  return lowest == INT_MAX ? 0 : std::clamp(lowest, 0, 1000);
}

// ---- Health bar ----

void Character::PrepareCharacterIcon() {
  if (!iconFull) iconFull = icon;
  // Has to come before iconAnimated is filled from the single icon. After that it would never be
  // empty with an icon there, and a separate iconFull would not get into the animated list.
  if (iconFullAnimated.empty()) iconFullAnimated = iconAnimated;
  if (iconFullAnimated.empty() && iconFull) iconFullAnimated = {iconFull};
  if (iconAnimated.empty() && icon) iconAnimated = {icon};
  if (iconDieAnimated.empty() && iconDie) iconDieAnimated = {iconDie};
  // Else whoever sang before would still be seen there, or nobody.
  if (iconDieAnimated.empty()) iconDieAnimated = iconAnimated;
  // Comes last: set any earlier, it would fill iconDieAnimated with the plain icon, and the
  // animated ones would not be used for losing.
  if (!iconDie) iconDie = icon;
}
