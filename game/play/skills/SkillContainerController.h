#pragma once
// A row with the skills of a character: in a song they are set off there, elsewhere a tap tells what they do.

#include <functional>
#include <vector>

#include "engine/scene/Component.h"
#include "game/catalogue/characters/Skills.h"

class Image;
class Text;

class SkillItemController : public Component {
 public:
  using OnTap = std::function<void(Ref<BaseSkill>)>;

  Ref<Image> icon;
  Ref<Image> imgRefill;  // covers the icon, until the skill can be used again
  Ref<Text> countDown;   // of its effect, in seconds
  Ref<Text> extraInfo;

  void Start() override;
  void Frame() override;

  void Show(Ref<BaseSkill> skill, bool canTrigger, OnTap onTap);
  void OnClick();

  FIELDS(icon, imgRefill, countDown, extraInfo)
  ACTIONS(OnClick)

 private:
  Ref<BaseSkill> skill_;
  OnTap onTap_;
  bool canTrigger_ = false;
  bool isRunning_ = false;  // works, or refills
  bool isEffective_ = false;
  float elapsed_ = 0;
};

class SkillContainerController : public Component {
 public:
  Ref<SceneObject> container;
  Ref<SkillItemController> itemTemplate;

  void Show(const std::vector<Ref<BaseSkill>>& skills, bool canTrigger,
            SkillItemController::OnTap onTap = {});
  void Clear();
  void Hide();

  FIELDS(container, itemTemplate)
  ACTIONS(Clear, Hide)
};
