#pragma once
// Whole records in files of the private data folder, one a name, for what is too large for the preferences.
//
//   DataFileStore::Save(mixes, "mixes");
//   auto mixes = DataFileStore::Load<std::vector<Mix>>("mixes");

#include <optional>
#include <string>
#include <typeinfo>

#include "engine/core/Class.h"
#include "engine/storage/JsonFields.h"

class DataFileStore {
 public:
  // False, with an error in the log, when it can't be written; the old file then stays.
  template <class T>
  static bool Save(const T& object, const std::string& name) {
    return Write(name, detail::TypeName(typeid(T)), ToJson(object));
  }
  // None when it is missing, damaged, or of another type.
  template <class T>
  static std::optional<T> Load(const std::string& name) {
    const Json json = Read(name, detail::TypeName(typeid(T)));
    T object;
    if (json.IsNull() || !FromJson(json, object)) return {};
    return object;
  }
  static void Delete(const std::string& name);

 private:
  static bool Write(const std::string& name, const std::string& type, const Json& data);
  static Json Read(const std::string& name, const std::string& type);
};
