/*
 * Keeps the known classes under three keys, name, tag and C++ type, and answers lookups with null
 * when there is no match. AddClass enters a class under all three and keeps only its address, so
 * the info must stay where it is, as the static one in ClassOf does.
 */
#include "engine/core/Class.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>
#include <map>
#include <typeindex>
#include <unordered_map>

namespace {

struct Registry {
  std::map<std::string, const ClassInfo*, std::less<>> byName;
  std::unordered_map<const void*, const ClassInfo*> byTag;
  std::unordered_map<std::type_index, const ClassInfo*> byType;
};

Registry& Classes() {
  static auto* registry = new Registry;  // filled and read while static objects come and go
  return *registry;
}

template <class Map, class Key>
const ClassInfo* Find(const Map& map, const Key& key) {
  auto found = map.find(key);
  return found == map.end() ? nullptr : found->second;
}

}  // namespace

namespace detail {

std::string TypeName(const std::type_info& type) {
  int status = 0;
  char* text = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
  std::string name = status == 0 ? text : type.name();
  // The demangled text comes from malloc; after a failure it is null, which free accepts.
  std::free(text);
  const size_t scope = name.rfind("::");  // content knows a class by its own name alone
  // "Game::Lamp" becomes "Lamp". A name ending in '>' stays whole, since its last "::" may belong
  // to a template argument.
  return scope == std::string::npos || name.back() == '>' ? name : name.substr(scope + 2);
}

void AddClass(const ClassInfo& info) {
  Classes().byName[info.name] = &info;
  Classes().byTag[info.tag] = &info;
  Classes().byType[*info.type] = &info;
}

}  // namespace detail

const ClassInfo* ClassInfo::Find(std::string_view name) { return ::Find(Classes().byName, name); }
const ClassInfo* ClassInfo::FindByTag(const void* tag) { return ::Find(Classes().byTag, tag); }
const ClassInfo* ClassInfo::Of(const DataObject& object) {
  // typeid looks at the object's real class, so an unregistered subclass gives null and not its
  // base.
  return ::Find(Classes().byType, std::type_index(typeid(object)));
}

std::vector<const ClassInfo*> ClassInfo::All() {
  std::vector<const ClassInfo*> all;
  for (const auto& [name, info] : Classes().byName) all.push_back(info);
  return all;
}
