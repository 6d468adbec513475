#pragma once
// Whole records in files of the private data folder, one a name, for what is too large for the preferences.
//
//   DataFileStore::Save(mixes, "mixes");
//   auto mixes = DataFileStore::Load<std::vector<Mix>>("mixes");

#include <optional>
#include <string>

#include "engine/storage/JsonFields.h"

class DataFileStore {
 public:
  // False, with an error in the log, when it can't be written; the old file then stays.
  template <class T>
  static bool Save(const T& object, const std::string& name) {
    return Write(name, FieldTypeOf<T>(), ToJson(object));
  }
  // None when it is missing, unreadable, or of another kind. Of a file with some values that don't fit the
  // rest is read. Whatever can't be used is kept beside, out of the way of the next Save.
  template <class T>
  static std::optional<T> Load(const std::string& name) {
    const Json json = Read(name, FieldTypeOf<T>());
    if (json.IsNull()) return {};
    T object;
    JsonReading reading;
    if (!FromJson(json, object, reading)) {
      SetAside(name, reading.errors);
      Save(object, name);
    }
    return object;
  }
  static void Delete(const std::string& name);

 private:
  static bool Write(const std::string& name, const FieldType& type, const Json& data);
  static Json Read(const std::string& name, const FieldType& type);
  static void SetAside(const std::string& name, const std::vector<std::string>& errors);
};
