#pragma once
// The judgement that pops up when a note is hit, with the combo below it.

#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Needs.h"
#include "game/basis/Pool.h"
#include "game/play/rules/TouchGrade.h"

class Sprite;
class SpriteRenderer;
class Text;

class TextScoreBonusEffect : public PoolItem, public HasNeeds {
 public:
  using Judgement = TouchGrade;

  std::string id = "default-id";  // of the skin
  Color colorEffectBad, colorEffectCool, colorEffectGood, colorEffectPerfect;
  Ref<SceneObject> gTextBad, gTextCool, gTextGood, gTextPerfect;
  Ref<SceneObject> container;  // none: the short form, text only
  Ref<SceneObject> ratingContainer;
  Ref<SceneObject> comboContainer;
  Ref<Text> mainText;
  std::vector<Ref<SpriteRenderer>> numSprites;  // digits from left to right
  std::vector<Ref<Sprite>> numSpritesSource;    // 0 to 9

  void Wake() override;

  void PlayEffectByState(Judgement judgement, const std::string& comboText, const std::string& mainText,
                         int sortingOrder);
  void PlayTextEffect(Ref<SceneObject> judgementText, const std::string& comboText,
                      const std::string& mainText, Color color, int sortingOrder);
  void Finish();  // before its time
  void Preview();

  FIELDS(id, colorEffectBad, colorEffectCool, colorEffectGood, colorEffectPerfect, gTextBad, gTextCool,
         gTextGood, gTextPerfect, container, ratingContainer, comboContainer, mainText, numSprites,
         numSpritesSource)
  NEEDS(gTextBad, gTextCool, gTextGood, gTextPerfect, mainText, numSprites, Counter())

 private:
  bool Counter() const;  // can it count? The short form needn't

  // How far its parts stand above their places, and how they are seen.
  struct Pose {
    float word = 0, digits = 0;
    float alpha = 1, scale = 1;
  };
  static Pose PoseAt(float seconds);
  void Show(const Pose& pose);
  void ShowDigits(const std::string& combo, int sortingOrder);
  void ShowShort(const std::string& comboText, Color color);
  void Rest();
  void End();  // back to its pool

  Ref<SceneObject> word_;  // the judgement on show
  float wordY_ = 0;
  std::vector<float> digitsY_;
  Vec3 size_{1, 1, 1};  // of the container, as it was drawn
};
