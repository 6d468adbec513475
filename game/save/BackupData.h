#pragma once
// One stored value on its way into a cloud backup, or back.

#include <string>

#include "engine/core/Fields.h"

struct BackupData {
  enum TypeCode { Int16 = 7, Int32 = 9, Int64 = 11, Single = 13, String = 18 };

  std::string data;
  std::string key;
  int typeCode = String;

  // Without a key when nothing is stored under it.
  static BackupData FromStoredKey(const std::string& key, int typeCode);
  bool IsEmpty() const { return key.empty(); }
  // What is stored stays, with an error in the log, where this is no such number.
  void WriteBack() const;
  void DeleteStoredKey() const;

  FIELDS(data, key, typeCode)
};
