/*
 * Plays one judgement for a second and hands the object back to its pool. PlayEffectByState picks
 * word and colour, and PlayTextEffect sets the parts up; with a container a tween then runs
 * through the poses of PoseAt, without one ShowShort animates the text alone. Both ways finish in
 * End, and Finish gets there early. word_ is the shared state: it is set while something is on
 * show, and Rest clears it after putting the parts back.
 */
#include "game/hud/TextScoreBonusEffect.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/core/Tween.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "game/save/SettingController.h"

REGISTER_FOR_PACKS(TextScoreBonusEffect);

bool TextScoreBonusEffect::Counter() const {
  // Ten sprites, because ShowDigits uses the value of a digit as its index.
  return !container || (ratingContainer && comboContainer && numSpritesSource.size() >= 10);
}

void TextScoreBonusEffect::Wake() {
  // A row that was drawn for more digits than are listed.
  const SceneObject* row = numSprites.size() == 3 ? numSprites[0]->Object()->Parent() : nullptr;
  if (SceneObject* fourth = row ? row->Child(3) : nullptr)
    if (auto* digit = fourth->Get<SpriteRenderer>()) numSprites.push_back(digit);
  // Comes after the fourth digit was added: Show reads numSprites and digitsY_ with the same
  // index, so they must be equally long.
  for (const Ref<SpriteRenderer>& digit : numSprites) digitsY_.push_back(digit->Object()->LocalPosition().y);
  if (container) size_ = container->LocalScale();
}

void TextScoreBonusEffect::PlayEffectByState(Judgement judgement, const std::string& comboText,
                                             const std::string& text, int sortingOrder) {
  switch (judgement) {
    case Judgement::PERFECT:
      return PlayTextEffect(gTextPerfect, comboText, text, colorEffectPerfect, sortingOrder);
    case Judgement::GOOD: return PlayTextEffect(gTextGood, comboText, text, colorEffectGood, sortingOrder);
    case Judgement::COOL: return PlayTextEffect(gTextCool, comboText, text, colorEffectCool, sortingOrder);
    case Judgement::BAD: return PlayTextEffect(gTextBad, comboText, text, colorEffectBad, sortingOrder);
  }
}

void TextScoreBonusEffect::PlayTextEffect(Ref<SceneObject> judgementText, const std::string& comboText,
                                          const std::string& text, Color color, int sortingOrder) {
  // The old tween must stop before its word is put back, and that must happen before wordY_ is
  // read. A word caught halfway up would otherwise take its raised height for its place, and climb
  // further with each hit.
  Tweens::Kill(Self());
  if (word_) Rest();
  word_ = judgementText;
  wordY_ = word_->LocalPosition().y;
  for (const Ref<SceneObject>& each : {gTextBad, gTextCool, gTextGood, gTextPerfect})
    each->SetActive(each == word_);
  for (SpriteRenderer* part : word_->GetAllInChildren<SpriteRenderer>(true))
    part->sortingOrder = sortingOrder;
  if (Canvas* canvas = Canvas::Of(*mainText->Object())) canvas->sortingOrder = sortingOrder;
  mainText->Object()->SetLocalScale({0.5f, 0.5f, 0});
  if (!container) return ShowShort(comboText, color);

  container->SetActive(true);
  ratingContainer->SetActive(SettingController::IsShowRatingStatus());
  comboContainer->SetActive(SettingController::IsShowComboStatus());
  mainText->Object()->SetActive(SettingController::IsShowHUD);
  mainText->text = text;
  // A combo of 0 shows no digits at all, rather than 000.
  ShowDigits(comboText == "0" ? "" : comboText, sortingOrder);
  Show(PoseAt(0));
  // Runs from 0 to 1 in one second and linearly, so the value is the time that has passed; the
  // easing is done in PoseAt.
  Tweens::Value(Self(), 0, 1, 1, [this](float seconds) { Show(PoseAt(seconds)); })
      .Ease(Ease::Linear)
      .OnDone([this] { End(); });
}

// It pops up, rises, and settles while it fades.
TextScoreBonusEffect::Pose TextScoreBonusEffect::PoseAt(float seconds) {
  // Gives how much of a phase is done, 0 before it and 1 after it. The word is 0.3 up at 0.5 s,
  // sinks to 0.2 by 0.8 s and stays there; the digits are up after 0.2 s already. The fade takes
  // the second half.
  const auto share = [seconds](float from, float length, Ease ease = kDefaultEase) {
    return Eased(ease, Clamp01((seconds - from) / length));
  };
  const float settled = 0.1f * share(0.5f, 0.3f);
  return {.word = 0.3f * share(0, 0.5f) - settled,
          .digits = 0.3f * share(0, 0.2f) - settled,
          .alpha = 1 - share(0.5f, 0.5f),
          .scale = Lerp(0.6f, 1, share(0, 0.15f, Ease::OutBack))};
}

// Offsets count from the recorded heights, not from where the parts are now, so repeated calls
// don't add up. Needs word_ and the container.
void TextScoreBonusEffect::Show(const Pose& pose) {
  const auto place = [&pose](SceneObject* object, float y) {
    object->SetLocalPosition({object->LocalPosition().x, y, object->LocalPosition().z});
    for (SpriteRenderer* part : object->GetAllInChildren<SpriteRenderer>(true)) part->color.a = pose.alpha;
  };
  place(word_.Get(), wordY_ + pose.word);
  for (size_t i = 0; i < numSprites.size(); ++i) place(numSprites[i]->Object(), digitsY_[i] + pose.digits);
  mainText->color.a = pose.alpha;
  container->SetLocalScale(size_ * pose.scale);
}

void TextScoreBonusEffect::ShowDigits(const std::string& combo, int sortingOrder) {
  // Pads to three places: "7" becomes "007", while "1234" stays and takes a fourth slot. An empty
  // combo switches each slot off. Other characters than 0 to 9 would index outside the sprites.
  const std::string digits =
      combo.empty() || combo.size() >= 3 ? combo : std::string(3 - combo.size(), '0') + combo;
  for (size_t i = 0; i < numSprites.size(); ++i) {
    SpriteRenderer& slot = *numSprites[i];
    slot.Object()->SetActive(i < digits.size());
    if (i >= digits.size()) continue;
    slot.sprite = numSpritesSource[digits[i] - '0'];
    slot.sortingOrder = sortingOrder;
  }
}

// Grows from the half size set in PlayTextEffect, holds, and fades: 0.1 + 0.5 + 0.4 s, as long as
// the full form. Setting the whole colour also brings back the alpha that the last fade took away.
void TextScoreBonusEffect::ShowShort(const std::string& comboText, Color color) {
  mainText->text = "x" + comboText;
  mainText->color = color;
  Sequence()
      .Append(Tweens::Scale(mainText->Object(), 1, 0.1f))
      .Interval(0.5f)
      .Append(Tweens::Fade(*mainText, 0, 0.4f))
      .Target(Self())
      .OnDone([this] { End(); });
}

void TextScoreBonusEffect::Rest() {
  if (container) {
    container->SetActive(false);
    // The default pose has no offsets, full alpha and full scale. It has to be applied while word_
    // is still set, as Show moves that too.
    Show({});
  } else {
    mainText->text.clear();  // the next judgement may come before it has faded
  }
  word_->SetActive(false);
  word_ = nullptr;
}

void TextScoreBonusEffect::End() {
  Rest();
  // The pool is held weakly: if it is gone, the object just rests.
  if (const auto owner = pool.lock()) owner->Release(Object());
}

void TextScoreBonusEffect::Finish() {
  // With nothing on show it has ended already, and must not be released a second time.
  if (!word_) return;
  Tweens::Kill(Self());
  End();
}

void TextScoreBonusEffect::Preview() {
  constexpr int kOrder = 200;
  if (container) container->SetActive(true);
  gTextPerfect->SetActive(true);
  for (SpriteRenderer* part : gTextPerfect->GetAllInChildren<SpriteRenderer>(true))
    part->sortingOrder = kOrder;
  // Each slot shows its own index, so three slots read 012. No tween runs and word_ isn't touched.
  for (size_t i = 0; i < std::min(numSprites.size(), numSpritesSource.size()); ++i) {
    numSprites[i]->Object()->SetActive(true);
    numSprites[i]->sprite = numSpritesSource[i];
    numSprites[i]->sortingOrder = kOrder;
  }
}
