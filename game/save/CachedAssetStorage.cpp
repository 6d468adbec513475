#include "game/save/CachedAssetStorage.h"

#include "engine/storage/Preferences.h"
#include "game/basis/CommonUtil.h"
#include "game/save/StoredDate.h"

namespace {

std::string Key(const std::string& fileUrl) {
  return "CachedAssetDataKey/" + CommonUtil::CleanFileName(fileUrl);
}

}  // namespace

bool CachedAssetStorage::IsCacheExpired(const std::string& fileUrl, float hours) {
  const auto passed = HoursSince(Preferences::GetText(Key(fileUrl)), DateTime::UtcNow());
  return !passed || *passed > hours;
}
void CachedAssetStorage::SetCachedTime(DateTime utc, const std::string& fileUrl) {
  Preferences::SetText(Key(fileUrl), ToStoredDate(utc));
}
bool CachedAssetStorage::IsKnown(const std::string& fileUrl) { return Preferences::Has(Key(fileUrl)); }
void CachedAssetStorage::Forget(const std::string& fileUrl) { Preferences::Delete(Key(fileUrl)); }
