/*
 * Gives the same empty offset list for any name.
 */
#include "game/presentation/CharacterConfig.h"

const std::vector<int>& CharacterData::GetInstOffsets(const std::string&) const {
  // The method returns a reference, so the vector needs static lifetime; an ordinary local would
  // leave the caller with a dangling reference. Callers share this one object, so it must stay
  // empty.
  static std::vector<int> none;
  return none;
}
