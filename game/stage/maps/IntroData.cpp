/*
 * Plays the count-in one step at a time: Show picks the picture and sound of a step and fades the
 * picture out, and Preview runs through the steps half a second apart.
 */
#include "game/stage/maps/IntroData.h"

#include "engine/assets/PackClasses.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Tween.h"
#include "engine/graphics/SpriteRenderer.h"
#include "game/foundation/audio/AudioManager2.h"

REGISTER_FOR_PACKS(IntroData);

void IntroData::Wake() { originScale = Object()->LocalScale(); }

void IntroData::Show(int step, float fadeTime) {
  const Ref<SceneObject> pictures[] = {firstSprite, readySprite, setSprite, goSprite};
  // Step 2 leaves only readySprite on. A step outside 1 to 4, such as 0, turns all of them off and
  // then returns without a sound.
  for (int i = 0; i < 4; ++i)
    if (pictures[i]) pictures[i]->SetActive(i + 1 == step);
  if (step < 1 || step > 4) return;
  const Ref<AudioClip> sounds[] = {intro3Clip, intro2Clip, intro1Clip, introGoClip};
  if (sounds[step - 1]) AudioManager2::Instance()->PlaySFX(sounds[step - 1]);

  if (!pictures[step - 1]) return;
  for (SpriteRenderer* part : pictures[step - 1]->GetAllInChildren<SpriteRenderer>(true)) {
    // A fade still running from an earlier showing would pull the alpha down again.
    Tweens::Kill(part->Self());
    part->color.a = 1;
    if (fadeTime > 0) Tweens::Fade(*part, 0, fadeTime).Ease(Ease::InOutCubic);
  }
}

void IntroData::Preview() { StartRoutine(PreviewRoutine()); }

Routine<> IntroData::PreviewRoutine() {
  constexpr float kStep = 0.5f;
  for (int step = firstSprite ? 0 : 1; step <= 4; ++step) {
    // The last step gets a fade time of 0, so its picture stays.
    Show(step, step < 4 ? kStep : 0);
    co_await Seconds(kStep);
  }
}
