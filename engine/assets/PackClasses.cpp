/*
 * Keeps the set of classes open to packs, filled by static initialisers and asked before a class
 * is used.
 */
#include "engine/assets/PackClasses.h"

#include <set>

#include "engine/assets/Resources.h"

static std::set<const ClassInfo*>& Allowed() {
  static auto* classes = new std::set<const ClassInfo*>;
  return *classes;
}

bool PackClasses::Add(const ClassInfo& type) { return Allowed().insert(&type).second; }

bool PackClasses::MayUse(const ContentLibrary& library, const ClassInfo& type) {
  // The game's library is told by its address.
  return &library == &Resources::Library() || Allowed().contains(&type);
}
