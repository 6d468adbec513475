/*
 * Gives the skills their texts and passes their effects on to a target. SetTarget has to come
 * first: it keeps an object that implements the skill's interface, and Activate and Deactivate do
 * nothing without one. The coin skill has no target; SelectedCharacter::GetCoinMultiplier reads
 * its xTimes.
 */
#include "game/catalogue/characters/Skills.h"

#include <vector>

#include "engine/assets/PackClasses.h"
#include "game/basis/TextUtil.h"
#include "game/foundation/text/TextTranslator.h"

REGISTER(BaseSkill);
REGISTER(ActiveSkill);
REGISTER_FOR_PACKS(AutoPlaySkill);
REGISTER_FOR_PACKS(HealingSkill);
REGISTER_FOR_PACKS(IncreaseCoinSkill);

// Translates before filling in, so the lookup sees the text with its placeholders. Numbers go by
// position: {50, 30} puts 50 at {0} and 30 at {1}.
static std::string Said(const char* english, std::initializer_list<int> numbers) {
  std::vector<std::string> values;
  for (int number : numbers) values.push_back(std::to_string(number));
  return TextUtil::Fill(Translated(english), values);
}

std::string AutoPlaySkill::Information() const {
  return Said("Auto play game in {0} seconds. Refill in {1} seconds.",
              {autoPlayInSeconds, refillTimeInSeconds});
}
// An unfit object or null leaves the earlier target in place.
void AutoPlaySkill::SetTarget(Referable* target) {
  if (auto* player = dynamic_cast<IAutoPlaySkillObject*>(target)) target_ = player;
}
void AutoPlaySkill::Activate() {
  if (target_) target_->AutoPlay();
}
void AutoPlaySkill::Deactivate() {
  if (target_) target_->StopAutoPlay();
}

std::string HealingSkill::Information() const {
  return Said("Restore {0}% HP. Refill in {1} seconds.", {refillRate, refillTimeInSeconds});
}
void HealingSkill::SetTarget(Referable* target) {
  if (auto* patient = dynamic_cast<IHealingSkillObject*>(target)) target_ = patient;
}
void HealingSkill::Activate() {
  if (target_) target_->RefillHealth(refillRate);
}

std::string IncreaseCoinSkill::Information() const {
  return Said("Earn x{0} more coins at the end of the game.", {xTimes});
}
