/*
 * Accepts sound font setup and singing requests without producing anything.
 */
#include "game/presentation/Character.h"

void Character::InitSoundFont(Ref<LevelData>, bool) {}
void Character::Sing(const BoxBaseData&) {}
