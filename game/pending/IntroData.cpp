/*
 * Does nothing on waking or when previewed.
 */
#include "game/play/IntroData.h"

void IntroData::Wake() {}
void IntroData::Preview() {}
