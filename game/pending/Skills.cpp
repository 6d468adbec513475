/*
 * Activating a skill changes nothing, and each Information text is empty.
 */
#include "game/selection/Skills.h"

std::string AutoPlaySkill::Information() const { return {}; }
// The raw pointer is not stored, so the target may be destroyed afterwards.
void AutoPlaySkill::SetTarget(Referable*) {}
void AutoPlaySkill::Activate() {}
void AutoPlaySkill::Deactivate() {}
std::string HealingSkill::Information() const { return {}; }
void HealingSkill::SetTarget(Referable*) {}
void HealingSkill::Activate() {}
std::string IncreaseCoinSkill::Information() const { return {}; }
