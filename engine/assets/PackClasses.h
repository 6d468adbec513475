#pragma once
// Packs come from elsewhere, and may use no class that isn't made for them:
//
//   REGISTER_FOR_PACKS(BeatTrigger);  // in place of REGISTER
//
// That is for what stages, singers, skins and catalogues need. A class that can change what the player has
// stored, or that only works in the game's own menus, stays out of it.

#include "engine/core/Class.h"

class ContentLibrary;

namespace PackClasses {

bool Add(const ClassInfo& type);
// The game's own content may use any.
bool MayUse(const ContentLibrary& library, const ClassInfo& type);

}  // namespace PackClasses

#define REGISTER_FOR_PACKS(T) \
  REGISTER(T);                \
  [[maybe_unused]] static const bool isForPacks##T = PackClasses::Add(ClassOf<T>())
