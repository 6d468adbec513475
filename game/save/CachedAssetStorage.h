#pragma once

#include <string>

#include "engine/core/DateTime.h"

// When each downloaded file was stored, by its address.
class CachedAssetStorage {
 public:
  static bool IsCacheExpired(const std::string& fileUrl, float hours);
  static void SetCachedTime(DateTime utc, const std::string& fileUrl);
  static bool IsKnown(const std::string& fileUrl);  // it was stored once
  static void Forget(const std::string& fileUrl);
};
