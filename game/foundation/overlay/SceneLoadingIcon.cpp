/*
 * Covers the screen by scaling icons up in shuffled order and uncovers it by scaling them down,
 * with the background and content switched off last. The delayed steps hang on this component's
 * tweens, so killing those drops whatever an earlier start or end still had to do.
 */
#include "game/foundation/overlay/SceneLoadingIcon.h"

#include "engine/audio/AudioClip.h"
#include "engine/core/Random.h"
#include "engine/core/Tween.h"
#include "engine/ui/Image.h"
#include "game/basis/DebugLog.h"
#include "game/foundation/audio/AudioManager2.h"

REGISTER(SceneLoadingIcon);

void SceneLoadingIcon::StartLoading() {
  Tweens::Kill(Self());  // it may still be on its way out
  SetOpen(true);
  onShow.Invoke();
  DebugLog::Log("On show sceneloadingIcon");
  Random::Shuffle(loadingImage);
  for (size_t i = 0; i < loadingImage.size(); ++i) {
    // The scale tweens belong to the icons, so the kill above doesn't reach them.
    Tweens::Kill(loadingImage[i]->Object()->Self());
    loadingImage[i]->Object()->SetLocalScale(0);
    InTurn(int(i), [this, icon = loadingImage[i]] { Show(*icon); });
  }
}

void SceneLoadingIcon::EndLoading() {
  Tweens::Kill(Self());
  onHide.Invoke();
  DebugLog::Log("On hide sceneloadingIcon");
  // SceneController ends both overlays whichever is in use, so this one may not be open; onHide
  // has fired all the same.
  if (!bg->IsActiveSelf()) return;
  int shown = 0;
  for (const Ref<Image>& icon : loadingImage)
    if (icon->Object()->LocalScale().x != 0) InTurn(shown++, [this, icon] { Scale(icon->Object(), 0); });
  InTurn(shown, [this] { SetOpen(false); });
}

void SceneLoadingIcon::OnClick() {
  onBtnClick.Invoke();
  Random::Shuffle(loadingImage);
  for (const Ref<Image>& icon : loadingImage)
    if (icon->Object()->LocalScale().x != 0) return Scale(icon->Object(), 0);
}

void SceneLoadingIcon::InTurn(int number, std::function<void()> call) {
  // With 10 icons and an animTime of 0.2 the turns are 0.02 s apart: if 3 icons are up, they leave
  // at 0, 0.02 and 0.04 s, and the close comes at 0.06 s.
  Tweens::Delayed(Self(), number * animTime / loadingImage.size(), std::move(call)).RealTime();
}

void SceneLoadingIcon::Show(Image& icon) {
  icon.sprite = Random::Pick(loadingSprites);
  icon.Object()->SetLocalAngles({0, 0, float(Random::Int(0, 360))});
  icon.Object()->SetAsLastSibling();
  Scale(icon.Object(), scaleTo);
}

void SceneLoadingIcon::Scale(SceneObject* icon, float scale) {
  Tweens::Scale(icon, scale, iconAnimTime).Ease(scale > 0 ? Ease::OutBack : Ease::InBack).RealTime();
  if (!soundFxIcons.empty()) AudioManager2::Instance()->PlaySFX(Random::Pick(soundFxIcons));
}

void SceneLoadingIcon::SetOpen(bool open) {
  bg->SetActive(open);
  content->SetActive(open);
}
