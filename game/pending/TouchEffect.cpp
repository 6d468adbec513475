/*
 * Starting, stopping, colouring and turning the effect change nothing.
 */
#include "game/presentation/TouchEffect.h"

void TouchEffect::Play(int) {}
void TouchEffect::PlayLongStart(int) {}
void TouchEffect::PlayLongEnd(int) {}
void TouchEffect::Stop(int) {}
void TouchEffect::SetColorId(int) {}
void TouchEffect::SetEffectDirection(int) {}
