/*
 * Runs REGISTER for TextScoreBonusEffect, the pooled item that shows a judgement.
 */
#include "game/presentation/TextScoreBonusEffect.h"

REGISTER(TextScoreBonusEffect);
