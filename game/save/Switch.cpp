/*
 * Each switch enters itself in a map under its key when constructed, and Find looks it up there,
 * giving null for an unknown key.
 */
#include "game/save/Switch.h"

#include <map>

// The map is made on first use, so it exists even for switches constructed before this file's own
// statics.
static std::map<std::string, const Switch*>& All() {
  static std::map<std::string, const Switch*> all;
  return all;
}

Switch::Switch(const char* key, bool byDefault) : Setting{key, byDefault} { All()[key] = this; }

const Switch* Switch::Find(const std::string& key) {
  const auto found = All().find(key);
  return found == All().end() ? nullptr : found->second;
}
