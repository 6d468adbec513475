#pragma once
// One list of fields for every use. A class names its authored and stored fields once:
//
//   class BeatTrigger : public LogicTrigger {
//    public:
//     int numBeat = 4;
//     FIELDS_OF(LogicTrigger, numBeat)
//   };
//
// and scenes, templates, copies, JSON records and data files all go through that list. The kinds of fields
// are a closed set (FieldKind); a plain struct with FIELDS is a record and may stand in a field itself.

#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"

class EventBase;
class FieldVisitor;

// ---- Enumerations with names -------------------------------------------------------------------------

// The members of an enumeration, read from the text of its definition.
class EnumNames {
 public:
  explicit EnumNames(const char* definition);

  // Empty for a value without a name.
  std::string_view Name(int value) const;
  const int* Value(std::string_view name, bool ignoreCase = false) const;
  const std::vector<std::pair<std::string, int>>& All() const { return members_; }

 private:
  std::vector<std::pair<std::string, int>> members_;
};

// NAMED_ENUM(GameMode, FreePlay = 0, Story, Mods) defines the enumeration and its names.
#define NAMED_ENUM(Type, ...)                   \
  enum class Type : int { __VA_ARGS__ };        \
  inline const EnumNames& NamesOf(Type) {       \
    static const EnumNames names(#__VA_ARGS__); \
    return names;                               \
  }

template <class E>
std::string NameOf(E value) {
  return std::string(NamesOf(value).Name(int(value)));
}

template <class E>
E EnumFrom(std::string_view name, E fallback, bool ignoreCase = false) {
  const int* value = NamesOf(fallback).Value(name, ignoreCase);
  return value ? E(*value) : fallback;
}

// ---- Types of fields ---------------------------------------------------------------------------------

enum class FieldKind : uint8_t {
  Bool,
  Int,
  Long,
  Float,
  Double,
  Text,
  Enum,  // stored as int
  Vec2,
  Vec3,
  Color,
  Rect,
  Ref,       // scene object, component or asset: see `tag`
  Event,     // EventBase
  List,      // vector or array: size, resize, at
  Map,       // by text: see `entry`
  Optional,  // size 0 or 1
  Record,    // struct with FIELDS: see `fields`
  Object,    // std::shared_ptr to a class below DataObject, chosen by name
};

class DataObject;

// How visitors see a C++ type.
struct FieldType {
  FieldKind kind;
  void (*copy)(void* to, const void* from) = nullptr;
  const FieldType* element = nullptr;
  size_t (*size)(const void*) = nullptr;
  bool (*resize)(void*, size_t) = nullptr;  // false: this list has a fixed length
  void* (*at)(void*, size_t) = nullptr;
  void* (*entry)(void*, const std::string& key) = nullptr;  // made if missing
  const std::string& (*key)(const void*, size_t) = nullptr;
  void (*fields)(void*, FieldVisitor&) = nullptr;
  const EnumNames* names = nullptr;  // none: an enumeration without names
  const void* tag = nullptr;         // Ref and Object: TypeTag of the class
  DataObject* (*object)(const void*) = nullptr;
  void (*setObject)(void*, std::shared_ptr<DataObject>) = nullptr;  // its class must match `tag`
};

class FieldVisitor {
 public:
  virtual ~FieldVisitor() = default;
  virtual void Field(const char* name, void* value, const FieldType& type) = 0;
};

// One address a class, complete or not.
template <class T>
inline constexpr char typeTag = 0;
template <class T>
constexpr const void* TypeTag() {
  return &typeTag<std::remove_const_t<T>>;
}

// Base of records that stand in lists of mixed classes; JSON names the class in the member "is".
class DataObject {
 public:
  virtual ~DataObject() = default;
  virtual void Fields(FieldVisitor&) {}
};

namespace detail {

template <class T>
struct IsRef : std::false_type {};
template <class T>
struct IsRef<Ref<T>> : std::true_type {
  using Target = T;
};
template <class T>
struct IsShared : std::false_type {};
template <class T>
struct IsShared<std::shared_ptr<T>> : std::true_type {
  using Target = T;
};
template <class T>
struct IsVector : std::false_type {};
template <class T>
struct IsVector<std::vector<T>> : std::true_type {};
template <class T>
struct IsOptional : std::false_type {};
template <class T>
struct IsOptional<std::optional<T>> : std::true_type {};
template <class T>
struct IsArray : std::is_array<T> {};
template <class T, size_t N>
struct IsArray<std::array<T, N>> : std::true_type {};
template <class T>
struct IsMap : std::false_type {};
template <class T>
struct IsMap<std::map<std::string, T>> : std::true_type {};

template <class T>
concept Named = requires(T value) {
  NamesOf(value);
};

void CopyEvent(void* to, const void* from);

template <class T>
void Copy(void* to, const void* from) {
  if constexpr (std::is_array_v<T>) {
    std::copy(std::begin(*static_cast<const T*>(from)), std::end(*static_cast<const T*>(from)),
              std::begin(*static_cast<T*>(to)));
  } else {
    *static_cast<T*>(to) = *static_cast<const T*>(from);
  }
}

}  // namespace detail

template <class T>
const FieldType& FieldTypeOf();

namespace detail {

template <class T>
FieldType MakeFieldType() {
  FieldType type{};
  type.copy = [](void* to, const void* from) { Copy<T>(to, from); };
  if constexpr (std::is_same_v<T, bool>) {
    type.kind = FieldKind::Bool;
  } else if constexpr (std::is_same_v<T, int>) {
    type.kind = FieldKind::Int;
  } else if constexpr (std::is_same_v<T, int64_t>) {
    type.kind = FieldKind::Long;
  } else if constexpr (std::is_same_v<T, float>) {
    type.kind = FieldKind::Float;
  } else if constexpr (std::is_same_v<T, double>) {
    type.kind = FieldKind::Double;
  } else if constexpr (std::is_same_v<T, std::string>) {
    type.kind = FieldKind::Text;
  } else if constexpr (std::is_enum_v<T>) {
    static_assert(sizeof(T) == sizeof(int));
    type.kind = FieldKind::Enum;
    if constexpr (Named<T>) type.names = &NamesOf(T{});
  } else if constexpr (std::is_same_v<T, Vec2>) {
    type.kind = FieldKind::Vec2;
  } else if constexpr (std::is_same_v<T, Vec3>) {
    type.kind = FieldKind::Vec3;
  } else if constexpr (std::is_same_v<T, Color>) {
    type.kind = FieldKind::Color;
  } else if constexpr (std::is_same_v<T, Rect>) {
    type.kind = FieldKind::Rect;
  } else if constexpr (IsRef<T>::value) {
    type.kind = FieldKind::Ref;
    type.tag = TypeTag<typename IsRef<T>::Target>();
  } else if constexpr (std::is_base_of_v<EventBase, T>) {
    type.kind = FieldKind::Event;
    type.copy = &CopyEvent;
  } else if constexpr (IsVector<T>::value || IsArray<T>::value) {
    type.kind = FieldKind::List;
    using Element = std::remove_reference_t<decltype(*std::begin(std::declval<T&>()))>;
    static_assert(!std::is_same_v<T, std::vector<bool>>, "use a list of int");
    type.element = &FieldTypeOf<Element>();
    type.size = [](const void* list) -> size_t { return std::size(*static_cast<const T*>(list)); };
    type.resize = [](void* list, size_t size) {
      if constexpr (IsVector<T>::value) {
        static_cast<T*>(list)->resize(size);
        return true;
      }
      return std::size(*static_cast<T*>(list)) == size;
    };
    type.at = [](void* list, size_t i) -> void* { return &(*static_cast<T*>(list))[i]; };
  } else if constexpr (IsMap<T>::value) {
    type.kind = FieldKind::Map;
    type.element = &FieldTypeOf<typename T::mapped_type>();
    type.size = [](const void* map) -> size_t { return static_cast<const T*>(map)->size(); };
    type.resize = [](void* map, size_t) {
      static_cast<T*>(map)->clear();
      return true;
    };
    type.at = [](void* map, size_t i) -> void* {
      return &std::next(static_cast<T*>(map)->begin(), i)->second;
    };
    type.key = [](const void* map, size_t i) -> const std::string& {
      return std::next(static_cast<const T*>(map)->begin(), i)->first;
    };
    type.entry = [](void* map, const std::string& key) -> void* { return &(*static_cast<T*>(map))[key]; };
  } else if constexpr (IsOptional<T>::value) {
    type.kind = FieldKind::Optional;
    type.element = &FieldTypeOf<typename T::value_type>();
    type.size = [](const void* optional) -> size_t { return static_cast<const T*>(optional)->has_value(); };
    type.resize = [](void* optional, size_t size) {
      size ? void(static_cast<T*>(optional)->emplace()) : static_cast<T*>(optional)->reset();
      return true;
    };
    type.at = [](void* optional, size_t) -> void* { return &**static_cast<T*>(optional); };
  } else if constexpr (IsShared<T>::value) {
    type.kind = FieldKind::Object;
    using Target = typename IsShared<T>::Target;
    type.tag = TypeTag<Target>();
    type.object = [](const void* shared) -> DataObject* { return static_cast<const T*>(shared)->get(); };
    type.setObject = [](void* shared, std::shared_ptr<DataObject> object) {
      *static_cast<T*>(shared) = std::static_pointer_cast<Target>(std::move(object));
    };
  } else {
    type.kind = FieldKind::Record;
    type.fields = [](void* record, FieldVisitor& visitor) { static_cast<T*>(record)->Fields(visitor); };
  }
  return type;
}

// The names in "a, b, c", split once a class. That of `place_.size` is "size", and that of a private `value_` "value".
class FieldNames {
 public:
  explicit FieldNames(const char* list);
  const char* operator[](size_t i) const { return names_[i].c_str(); }

 private:
  std::vector<std::string> names_;
};

template <class... T>
void VisitFields(FieldVisitor& visitor, const FieldNames& names, T&... fields) {
  size_t i = 0;
  (visitor.Field(names[i++], &fields, FieldTypeOf<T>()), ...);
}

}  // namespace detail

template <class T>
const FieldType& FieldTypeOf() {
  static const FieldType type = detail::MakeFieldType<T>();
  return type;
}

// In a component, asset or data object this overrides the virtual `Fields`; in a plain struct it stays plain.
#define FIELDS(...)                                                 \
  void Fields(FieldVisitor& visitor) {                              \
    static const detail::FieldNames names(#__VA_ARGS__);            \
    detail::VisitFields(visitor, names __VA_OPT__(, ) __VA_ARGS__); \
  }

// For a class below one that has fields of its own.
#define FIELDS_OF(BaseClass, ...)                                   \
  void Fields(FieldVisitor& visitor) {                              \
    BaseClass::Fields(visitor);                                     \
    static const detail::FieldNames names(#__VA_ARGS__);            \
    detail::VisitFields(visitor, names __VA_OPT__(, ) __VA_ARGS__); \
  }

// ---- Work on whole field lists -----------------------------------------------------------------------

struct FieldSlot {
  const char* name;
  void* value;
  const FieldType* type;
};

// The fields of an object, in order.
template <class T>
std::vector<FieldSlot> FieldsOf(T& object) {
  struct Collector : FieldVisitor {
    std::vector<FieldSlot> fields;
    void Field(const char* name, void* value, const FieldType& type) override {
      fields.push_back({name, value, &type});
    }
  } collector;
  object.Fields(collector);
  return std::move(collector.fields);
}

// Copies every field whose name and type both objects have.
void CopyMatchingFields(const std::vector<FieldSlot>& from, const std::vector<FieldSlot>& to);
