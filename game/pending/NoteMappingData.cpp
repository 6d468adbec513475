/*
 * Lookups find no mapping for any arguments, and ApplyTo leaves the box unchanged.
 */
#include "game/play/NoteMappingData.h"

void NoteMappingItem::ApplyTo(BoxBaseData&) const {}
// Null means no match, so check the pointer before use.
const NoteMappingItem* NoteMappingData::FindMappingItem(int, const std::string&, bool) const {
  return nullptr;
}
const NoteMappingPrefab* NoteMappingData::FindNotePrefab(int, const std::string&, bool) const {
  return nullptr;
}
Ref<SceneObject> NoteMappingData::GetNotePrefab(int, const std::string&, bool, bool) const { return nullptr; }
