#pragma once

#include <string>

#include "engine/core/DateTime.h"

// When each downloaded file was stored, and from where.
class CachedAssetStorage {
 public:
  static bool IsCacheExpired(const std::string& fileUrl, float hours);
  static void SetCachedTime(DateTime utc, const std::string& fileUrl);
  static bool IsKnown(const std::string& fileUrl);  // it was stored once
  // For a file that other addresses may lead to as well, like the next version of it.
  static void Keep(const std::string& file, const std::string& fileUrl);
  static bool IsKept(const std::string& file, const std::string& fileUrl,
                     float hours);  // there, and not older
  static void Forget(const std::string& fileUrl);
};
