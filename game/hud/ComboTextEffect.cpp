/*
 * Draws a number with digit sprites and pops it up by scaling its container, either to vanish
 * after a pause or to stay.
 */
#include "game/hud/ComboTextEffect.h"

#include "engine/assets/PackClasses.h"
#include "engine/core/Tween.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"

REGISTER_FOR_PACKS(ComboTextEffect);

// Aligned to the right; of a longer number the last digits.
void ComboTextEffect::ShowDigits(int count) {
  const std::string digits = std::to_string(count);
  // With 3 places, 12 gives -1: the first place is hidden and the others show 1 and 2. 1234 gives
  // 1 and shows 234. The count must not be negative, as a minus sign has no sprite.
  const int shift = int(digits.size()) - int(numSprites.size());
  for (int i = 0; i < int(numSprites.size()); ++i) {
    numSprites[i]->Object()->SetActive(i + shift >= 0);
    if (i + shift >= 0) numSprites[i]->sprite = numSpritesSource[digits[i + shift] - '0'];
  }
}

void ComboTextEffect::ShowComboText(int count) {
  ShowDigits(count);
  SceneObject* root = container.Get();
  // An earlier sequence would otherwise shrink the new number when it ends.
  Tweens::Kill(root->Self());
  Sequence()
      .Append(Tweens::Scale(root, 1, 0.2f).Ease(Ease::OutBack))
      .Interval(0.5f)
      .Target(root->Self())
      .OnDone([root] { root->SetLocalScale(0); });
}

void ComboTextEffect::Preview(int count) {
  ShowDigits(count);
  Tweens::Kill(container->Self());
  container->SetLocalScale(0);
  Tweens::Scale(container.Get(), 1, 0.2f).Ease(Ease::OutBack);
}
