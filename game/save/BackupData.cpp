/*
 * Turns a stored preference into text with its key and type code, and back. The code decides which
 * kind of preference is read or written, so it must match the one the value was stored with.
 */
#include "game/save/BackupData.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/storage/Preferences.h"

BackupData BackupData::FromStoredKey(const std::string& key, int typeCode) {
  // Asks Has first, so that a missing value gives an empty record and not a default that WriteBack
  // would later store.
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
  const auto set = [this](auto number, auto store) {
    if (!number) return Log::Error("Backup: " + key + " is no number: " + data);
    store(key, *number);
  };
  switch (typeCode) {
    case Int16:
    case Int32:
    case Int64: return set(ParseInt(data), &Preferences::SetInt);
    case Single: {
      std::string text = data;
      // "0,5" becomes "0.5" before it is parsed.
      std::ranges::replace(text, ',', '.');  // as some devices write it
      return set(ParseFloat(text), &Preferences::SetFloat);
    }
    default: return Preferences::SetText(key, data);
  }
}

void BackupData::DeleteStoredKey() const { Preferences::Delete(key); }
