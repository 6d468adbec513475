#pragma once
// The classes that content can name: components, assets and data objects. REGISTER(BeatTrigger) in the
// class's .cpp makes it known, and so does the first use from code. An interface that a Ref in a field list
// names is made known by REGISTER as well.

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/Ref.h"

class Component;
class Asset;

struct ClassInfo {
  std::string name;
  const void* tag = nullptr;
  const std::type_info* type = nullptr;
  // Lower numbers wake and step first. A class sets its own with `static constexpr int order`.
  int order = 0;
  bool isAsset = false;
  // Which of the frame callbacks the class has.
  bool hasFrame = false, hasLateFrame = false, hasFixedStep = false;
  // Makers are none for abstract classes; only the one of its kind is set.
  Component* (*makeComponent)() = nullptr;
  Asset* (*makeAsset)() = nullptr;
  std::shared_ptr<DataObject> (*makeObject)() = nullptr;
  // Is the object of this class, or of one below it?
  bool (*isA)(const Referable*) = nullptr;
  bool (*isObject)(const DataObject*) = nullptr;

  static const ClassInfo* Find(std::string_view name);
  static const ClassInfo* FindByTag(const void* tag);
  static const ClassInfo* Of(const DataObject& object);
  static std::vector<const ClassInfo*> All();
};

namespace detail {

std::string TypeName(const std::type_info& type);
void AddClass(const ClassInfo& info);

template <class T>
concept HasOrder = std::is_same_v<decltype(T::order), const int>;

// Does T, or a class between it and Component, have a body for this callback?
#define ENGINE_OVERRIDES(Method)                                           \
  [] {                                                                     \
    if constexpr (requires { &T::Method; })                                \
      return !std::is_same_v<decltype(&T::Method), void (Component::*)()>; \
    else                                                                   \
      return true;                                                         \
  }()

template <class T>
ClassInfo MakeClass() {
  ClassInfo info;
  info.name = TypeName(typeid(T));
  info.tag = TypeTag<T>();
  info.type = &typeid(T);
  constexpr bool canMake = std::is_default_constructible_v<T> && !std::is_abstract_v<T>;
  if constexpr (std::is_base_of_v<DataObject, T>) {
    info.isObject = [](const DataObject* object) { return dynamic_cast<const T*>(object) != nullptr; };
    if constexpr (canMake)
      info.makeObject = []() -> std::shared_ptr<DataObject> { return std::make_shared<T>(); };
  } else {
    info.isA = [](const Referable* object) { return dynamic_cast<const T*>(object) != nullptr; };
    info.isAsset = std::is_base_of_v<Asset, T>;
    if constexpr (std::is_base_of_v<Component, T>) {
      info.hasFrame = ENGINE_OVERRIDES(Frame);
      info.hasLateFrame = ENGINE_OVERRIDES(LateFrame);
      info.hasFixedStep = ENGINE_OVERRIDES(FixedStep);
      if constexpr (HasOrder<T>) info.order = T::order;
      if constexpr (canMake) info.makeComponent = []() -> Component* { return new T; };
    } else if constexpr (std::is_base_of_v<Asset, T>) {
      if constexpr (canMake) info.makeAsset = []() -> Asset* { return new T; };
    }
  }
  return info;
}

#undef ENGINE_OVERRIDES

}  // namespace detail

template <class T>
const ClassInfo& ClassOf() {
  static const ClassInfo& info = []() -> const ClassInfo& {
    static const ClassInfo made = detail::MakeClass<T>();
    detail::AddClass(made);
    return made;
  }();
  return info;
}

#define REGISTER(T) [[maybe_unused]] static const ClassInfo& registered##T = ClassOf<T>()
