#pragma once
// Any object with FIELDS as JSON, and back: members in the order of the list, under the fields' names.
// Enumerations are written as numbers, and read as numbers or names; records of mixed classes name theirs in
// "is"; an empty optional is left out.

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/storage/Json.h"

// How an object is read, and what was wrong with it. Members that are missing keep what the object has.
struct JsonReading {
  // Authored content: unknown members and values of another kind are errors. Otherwise, as for stored records
  // and replies, the first are ignored, and the second converted where that makes sense (12.5 for an int,
  // true for a text).
  bool authored = false;
  // What a reference means: `type` is the TypeTag of the wanted class, none for any. Gives none if there is
  // no such thing, which counts as an error. Without it, references can't be read.
  std::function<AnyRef(const Json& value, const void* type)> ref;

  // One line for each value that was left out, with its path: "notes[3].speed: text instead of a number".
  std::vector<std::string> errors;
};

namespace detail {

using VisitFunction = std::function<void(FieldVisitor&)>;
Json FieldsToJson(const VisitFunction& visit, const std::function<Json(AnyRef)>& ref);
void FieldsFromJson(const Json& json, const VisitFunction& visit, JsonReading& reading);
Json ValueToJson(void* value, const FieldType& type, const std::function<Json(AnyRef)>& ref);
void ValueFromJson(const Json& json, void* value, const FieldType& type, JsonReading& reading);

template <class T>
concept HasFields = requires(T object, FieldVisitor& visitor) {
  object.Fields(visitor);
};

}  // namespace detail

// `object` is anything with FIELDS, or a list or map of such. Assets are written by their resource path;
// `ref` says how other references are written.
template <class T>
Json ToJson(const T& object, const std::function<Json(AnyRef)>& ref = {}) {
  T& fields = const_cast<T&>(object);  // visitors may write, this one doesn't
  if constexpr (detail::HasFields<T>) {
    return detail::FieldsToJson([&](FieldVisitor& visitor) { fields.Fields(visitor); }, ref);
  } else {
    return detail::ValueToJson(&fields, FieldTypeOf<T>(), ref);
  }
}

// True if there was nothing wrong. Whatever could be read is read in any case.
template <class T>
bool FromJson(const Json& json, T& object, JsonReading& reading) {
  const size_t before = reading.errors.size();
  if constexpr (detail::HasFields<T>) {
    detail::FieldsFromJson(
        json, [&](FieldVisitor& visitor) { object.Fields(visitor); }, reading);
  } else {
    detail::ValueFromJson(json, &object, FieldTypeOf<T>(), reading);
  }
  return reading.errors.size() == before;
}

// A stored record or a reply.
template <class T>
bool FromJson(const Json& json, T& object) {
  JsonReading reading;
  return FromJson(json, object, reading);
}
