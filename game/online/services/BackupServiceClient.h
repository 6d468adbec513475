#pragma once

#include <vector>

#include "game/online/CloudServiceClient.h"
#include "game/save/BackupData.h"

// All that is stored of the player's progress, to be kept under an id. Whoever knows the id can fetch it.
struct BackupDataCollection : ExtendedRequest {
  std::vector<BackupData> backupDatas;
  std::string backupDataId;

  explicit BackupDataCollection(std::string backupDataId) : backupDataId(std::move(backupDataId)) {}
  void Add(const std::vector<BackupData>& more);  // but for those without a key
  void DeleteStoredKeys() const;

  FIELDS_OF(ExtendedRequest, backupDatas, backupDataId)
};

// Moves the player's progress to the backend and back.
class BackupServiceClient : public CloudServiceClient {
 public:
  // Once the backend has it, it is gone from here: the device starts over.
  static void Backup(const BackupDataCollection& collection, OnSuccess<GeneralResponse> onSuccess,
                     OnFailed onFailed);
  // What the backup doesn't hold stays as it is.
  static void Restore(const std::string& backupDataId, std::function<void()> onSuccess, OnFailed onFailed);
};
