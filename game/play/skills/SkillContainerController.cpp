/*
 * Shows a row of skills and takes each through its effect and its refill. The container makes one
 * item per skill; a tap on an item activates the skill, and Frame then moves a single clock,
 * elapsed_, through both phases until the item can be triggered again.
 */
#include "game/play/skills/SkillContainerController.h"

#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basis/CommonUtil.h"
#include "game/basis/DebugLog.h"

REGISTER(SkillItemController);
REGISTER(SkillContainerController);

// ---- One skill ----

void SkillItemController::Start() {
  countDown->Object()->SetActive(false);
  imgRefill->fillAmount = 0;
}

void SkillItemController::Show(Ref<BaseSkill> skill, bool canTrigger, OnTap onTap) {
  skill_ = skill;
  canTrigger_ = canTrigger;
  onTap_ = std::move(onTap);
  icon->sprite = skill->icon;
  extraInfo->text = skill->ExtraInfo();
}

void SkillItemController::OnClick() {
  auto* skill = dynamic_cast<ActiveSkill*>(skill_.Get());
  if (skill && canTrigger_ && !isRunning_) {
    DebugLog::Log("Trigger " + skill->skillName + " skill");
    skill->Activate();
    imgRefill->fillAmount = 0;
    countDown->Object()->SetActive(skill->EffectionDuration() > 0);
    countDown->text = std::to_string(skill->EffectionDuration());
    elapsed_ = 0;
    isRunning_ = isEffective_ = true;
  }
  // The callback gets each tap, also when the skill is not an active one, may not be triggered
  // here or is still refilling.
  if (onTap_) onTap_(skill_);
}

void SkillItemController::Frame() {
  auto* skill = dynamic_cast<ActiveSkill*>(skill_.Get());
  if (!isRunning_ || !skill) return;
  elapsed_ += Time::delta;
  const float left = float(std::max(0, skill->EffectionDuration())) - elapsed_;
  countDown->text = std::to_string(TruncToInt(left));
  // From here on left is negative, and its size is the time spent refilling: with an effect of 5
  // seconds and a refill of 10, 8 seconds after the tap left is -3 and the cover stands at 0.7.
  if (left >= 0) return;

  // The flag makes sure that Deactivate runs once per activation, while the refill goes on for
  // many frames.
  if (isEffective_) {
    skill->Deactivate();
    countDown->Object()->SetActive(false);
    isEffective_ = false;
  }
  const float refilled = -left / float(std::max(1, skill->refillTimeInSeconds));
  imgRefill->fillAmount = 1 - std::min(1.f, refilled);
  if (refilled > 1) isRunning_ = false;
}

// ---- All of them ----

void SkillContainerController::Show(const std::vector<Ref<BaseSkill>>& skills, bool canTrigger,
                                    SkillItemController::OnTap onTap) {
  // The old row goes first, or a second call would append to it.
  Clear();
  for (const auto& skill : skills) {
    if (!skill) continue;
    auto* item = Instantiate(itemTemplate, container);
    item->Object()->SetActive(true);
    item->Show(skill, canTrigger, onTap);
  }
}

void SkillContainerController::Clear() { CommonUtil::DestroyChildren(container.Get()); }
void SkillContainerController::Hide() { Object()->SetActive(false); }
