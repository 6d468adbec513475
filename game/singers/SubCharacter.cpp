/*
 * Clones a character's object, swaps its Character for a SubCharacter with the same fields, and
 * hides that again whenever its animation is an idle one.
 */
#include "game/singers/SubCharacter.h"

#include <algorithm>
#include <climits>

#include "engine/animation/Animator.h"
#include "engine/assets/PackClasses.h"
#include "engine/graphics/SpriteRenderer.h"
#include "game/basis/VeskColor.h"
#include "game/stage/actions/EchoFX.h"

REGISTER_FOR_PACKS(SubCharacter);

SubCharacter* SubCharacter::MakeFor(Character& original, Ref<VeskColor> looks) {
  SceneObject* object = Instantiate(original.Object(), original.Object()->Parent());
  object->name = original.Object()->name + "_Sub";
  if (auto* echo = object->Get<EchoFX>()) DestroyNow(echo);

  object->SetActive(false);  // it shall wake with all its fields
  auto* copied = object->Get<Character>();
  auto* shadow = object->Add<SubCharacter>();
  // The fields have to be taken over before the copied component is destroyed.
  CopyMatchingFields(FieldsOf(*copied), FieldsOf(*shadow));
  DestroyNow(copied);
  shadow->color = looks;
  object->SetActive(true);
  shadow->SetSortingOrder(original.GetSortingOrder() - 1);
  return shadow;
}

void SubCharacter::LateFrame() {  // the animator has taken up the note by now
  const bool isIdle = (animator && IsIdleState(animator->CurrentState())) || curAnim.starts_with("Idle") ||
                      curAnim.starts_with("danceLeft") || curAnim.starts_with("danceRight");
  if (isIdle) SetAlpha(0);
}

// Moves all sprites by the same amount, which keeps their order among themselves: 3 and 5 set to 4
// become 2 and 4. Without renderers the difference is never worked out.
void SubCharacter::SetSortingOrder(int order) {
  int highest = INT_MIN;
  for (const auto& renderer : spriteRenderers)
    if (renderer) highest = std::max(highest, renderer->sortingOrder);
  for (const auto& renderer : spriteRenderers)
    if (renderer) renderer->sortingOrder += order - highest;
}

void SubCharacter::CopyProperty(const Character& original) {
  Object()->SetPosition(original.Object()->Position());
  Object()->SetLocalScale(original.Object()->LocalScale());
  const Color tint = original.color ? original.color->Tint() : Color{};
  // Follows the original's tint but keeps the alpha of its own looks.
  SetColor(tint.WithAlpha(color ? color->a : 1));
}
