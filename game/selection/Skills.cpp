/*
 * Registers the five skill types and does nothing else.
 */
#include "game/selection/Skills.h"

REGISTER(BaseSkill);
REGISTER(ActiveSkill);
REGISTER(AutoPlaySkill);
REGISTER(HealingSkill);
REGISTER(IncreaseCoinSkill);
