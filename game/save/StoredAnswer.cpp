/*
 * Stores text under a key, but silently skips anything above 256 KiB, leaving the key's earlier
 * value.
 */
#include "game/save/StoredAnswer.h"

#include "engine/storage/Preferences.h"

void StoreAnswer(const std::string& key, const std::string& json) {
  constexpr size_t kLargest = 256 * 1024;
  if (json.size() <= kLargest) Preferences::SetText(key, json);
}
