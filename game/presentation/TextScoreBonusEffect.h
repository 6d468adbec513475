#pragma once
// The judgement that pops up when a note is hit, with the combo below it.

#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "game/foundation/pool/Pool.h"
#include "game/play/TouchGrade.h"

class Sprite;
class SpriteRenderer;
class Text;

class TextScoreBonusEffect : public PoolItem {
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

  void Start() override;

  void PlayEffectByState(Judgement judgement, const std::string& comboText, const std::string& mainText,
                         int sortingOrder);
  void PlayTextEffect(Ref<SceneObject> judgementText, const std::string& comboText,
                      const std::string& mainText, Color color, int sortingOrder);
  void Preview();

  FIELDS(id, colorEffectBad, colorEffectCool, colorEffectGood, colorEffectPerfect, gTextBad, gTextCool,
         gTextGood, gTextPerfect, container, ratingContainer, comboContainer, mainText, numSprites,
         numSpritesSource)
};
