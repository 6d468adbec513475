#include "game/stage/maps/TextAnimation.h"

#include "engine/assets/PackClasses.h"
#include "engine/core/Unicode.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

REGISTER_FOR_PACKS(TextAnimation);

void TextAnimation::Play(const std::string& text) {
  Object()->SetActive(true);
  running_.Kill();
  if (!textUI) return;
  if (!isPlayAnimation) {
    textUI->text = text;
    return HideLater();
  }
  textUI->text.clear();
  running_ =
      Tweens::Type(*textUI, text, 0.05f * float(ToUtf16(text).size())).OnDone(Bind([this] { HideLater(); }));
}

void TextAnimation::Disable() {
  running_.Kill();
  if (textUI) textUI->text.clear();
}

void TextAnimation::HideLater() {
  if (!autoHideWhenFinish || !textUI) return;
  if (timeDisplayBeforeHide <= 0) return textUI->text.clear();
  running_ = Tweens::Delayed(Self(), float(timeDisplayBeforeHide), [text = textUI] {
    if (text) text->text.clear();
  });
}
