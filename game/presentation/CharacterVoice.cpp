/*
 * Decides whether a character has a voice: forceVoice can't replace missing voice data.
 */
#include "game/presentation/Character.h"

bool Character::IsVoiceEnabled() const {
  return HasVoiceData() && (forceVoice || characterResource.IsVoiceEnabled());
}
