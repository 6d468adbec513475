#include "game/save/CachedAssetStorage.h"

#include <algorithm>

#include "engine/storage/Preferences.h"
#include "game/save/StoredDate.h"

namespace {

std::string Key(std::string fileUrl) {
  std::erase_if(fileUrl, [](char c) {
    return !((c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_' || c == '.');
  });
  return "CachedAssetDataKey/" + fileUrl;
}

}  // namespace

bool CachedAssetStorage::IsCacheExpired(const std::string& fileUrl, float hours) {
  const auto passed = HoursSince(Preferences::GetText(Key(fileUrl)), DateTime::UtcNow());
  return !passed || *passed > hours;
}
void CachedAssetStorage::SetCachedTime(DateTime utc, const std::string& fileUrl) {
  Preferences::SetText(Key(fileUrl), ToStoredDate(utc));
}
