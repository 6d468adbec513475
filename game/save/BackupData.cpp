#include "game/save/BackupData.h"

#include "engine/core/Numbers.h"
#include "engine/storage/Preferences.h"

BackupData BackupData::FromStoredKey(const std::string& key, int typeCode) {
  if (key.empty() || !Preferences::Has(key)) return {};
  BackupData backup{{}, key, typeCode};
  switch (typeCode) {
    case Int16:
    case Int32:
    case Int64: backup.data = std::to_string(Preferences::GetInt(key)); break;
    case Single: backup.data = ToText(Preferences::GetFloat(key)); break;
    default: backup.data = Preferences::GetText(key);
  }
  return backup;
}

void BackupData::WriteBack() const {
  if (IsEmpty()) return;
  switch (typeCode) {
    case Int16:
    case Int32:
    case Int64: return Preferences::SetInt(key, ParseInt(data).value_or(0));
    case Single: return Preferences::SetFloat(key, ParseFloat(data).value_or(0));
    default: return Preferences::SetText(key, data);
  }
}

void BackupData::DeleteStoredKey() const { Preferences::Delete(key); }
