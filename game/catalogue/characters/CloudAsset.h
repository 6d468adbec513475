#pragma once
// What may come from the cloud: catalogue entries, and the pictures of characters.

#include <string>
#include <vector>

#include "engine/core/Fields.h"

// What else belongs to such an asset. It is kept for whoever wrote it.
struct CloudAssetItem {
  std::string propertyName;
  std::string downloadUrl;
  std::string assetFilePath;

  FIELDS(propertyName, downloadUrl, assetFilePath)
};

class ICloudAsset {
 public:
  virtual ~ICloudAsset() = default;
  virtual const std::string& Id() const = 0;
  virtual const std::string& CloudAssetUrl() const = 0;
  virtual void SetCloudAssetUrl(const std::string& url) = 0;
  virtual std::vector<CloudAssetItem> CloudAssetItems() const { return {}; }
  virtual void SetCloudAssetItems(const std::vector<CloudAssetItem>&) {}

  void DeleteCachedFile() const;  // what was downloaded for it
};
