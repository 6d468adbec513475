/*
 * Shows one line at a time. Play stores it and resets the clock, and Frame advances the clock,
 * types the letters and finally stops, clearing the text if asked to. Disable cuts this short.
 */
#include "game/stage/maps/TextAnimation.h"

#include "engine/assets/PackClasses.h"
#include "engine/core/Time.h"
#include "engine/core/Tween.h"
#include "engine/core/Unicode.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/play/song/GameController.h"

REGISTER_FOR_PACKS(TextAnimation);

void TextAnimation::Play(const std::string& text) {
  Object()->SetActive(true);
  if (!textUI) return;
  line_ = text;
  shownFor_ = 0;
  isRunning_ = true;
  textUI->text = isPlayAnimation ? "" : line_;
}

// 20 UTF-16 units take 1 second. Without the animation it is 0, so IsTyping is false from the
// start.
float TextAnimation::TypingTime() const { return isPlayAnimation ? 0.05f * float(ToUtf16(line_).size()) : 0; }

// In the count-down after a pause the words would run ahead of the music.
static bool IsSongAboutToGoOn() {
  const GameController* song = GameController::THIS.Get();
  return song && song->isPreparing() && song->clock.elapsedPlayTime() > 0;
}

void TextAnimation::Frame() {
  if (!isRunning_ || !textUI || IsSongAboutToGoOn()) return;
  const float typing = TypingTime();
  // Asked before the clock moves on, so that the frame that passes the end still writes the whole
  // line.
  const bool wasTyping = IsTyping();
  shownFor_ += Time::delta;
  if (wasTyping)
    textUI->text =
        Tweens::TypedPart(line_, int(float(Tweens::LetterCount(line_)) * Clamp01(shownFor_ / typing)));
  // With 1 second of typing and 2 to wait, the text goes after 3.
  if (shownFor_ < typing + (autoHideWhenFinish ? float(timeDisplayBeforeHide) : 0)) return;
  isRunning_ = false;
  if (autoHideWhenFinish) textUI->text.clear();
}

void TextAnimation::Disable() {
  isRunning_ = false;
  if (textUI) textUI->text.clear();
}
