/*
 * Remembers for each download when it was stored, by its address, and for each file which address
 * it came from. IsKept brings the two together: the time must be recent enough, the file there and
 * its source the same.
 */
#include "game/save/CachedAssetStorage.h"

#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/basis/CommonUtil.h"
#include "game/save/StoredDate.h"

namespace {

std::string Key(const std::string& fileUrl) {
  return "CachedAssetDataKey/" + CommonUtil::CleanFileName(fileUrl);
}
// The player's folder may move.
std::string SourceKey(const std::string& file) {
  const std::string& data = Files::Data();
  // Only the part after the data folder goes into the key: with the folder "/a", the file
  // "/a/x.png" counts as "/x.png".
  return "CachedAssetSource" + (file.starts_with(data) ? file.substr(data.size()) : file);
}

}  // namespace

bool CachedAssetStorage::IsCacheExpired(const std::string& fileUrl, float hours) {
  const auto passed = HoursSince(Preferences::GetText(Key(fileUrl)), DateTime::UtcNow());
  // No readable time counts as expired. The limit itself is still in time: with 24 hours, 24.0
  // passes and 24.1 doesn't.
  return !passed || *passed > hours;
}
void CachedAssetStorage::SetCachedTime(DateTime utc, const std::string& fileUrl) {
  Preferences::SetText(Key(fileUrl), ToStoredDate(utc));
}
bool CachedAssetStorage::IsKnown(const std::string& fileUrl) { return Preferences::Has(Key(fileUrl)); }
void CachedAssetStorage::Keep(const std::string& file, const std::string& fileUrl) {
  SetCachedTime(DateTime::UtcNow(), fileUrl);
  Preferences::SetText(SourceKey(file), fileUrl);
}
bool CachedAssetStorage::IsKept(const std::string& file, const std::string& fileUrl, float hours) {
  // A file without a stored source passes this test, as the address asked for is the fallback.
  return !IsCacheExpired(fileUrl, hours) && Files::Exists(file) &&
         Preferences::GetText(SourceKey(file), fileUrl) == fileUrl;
}
void CachedAssetStorage::Forget(const std::string& fileUrl) { Preferences::Delete(Key(fileUrl)); }
