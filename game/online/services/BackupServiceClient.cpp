/*
 * Sends collected entries to the backend under an id and writes fetched ones back to the device.
 * Both calls wrap the caller's callbacks in a lambda that first changes what is stored, so the
 * callbacks find that already done.
 */
#include "game/online/services/BackupServiceClient.h"

#include "engine/services/Device.h"

namespace {

struct RestoreDataResponse {
  std::vector<BackupData> backupDatas;
  FIELDS(backupDatas)
};

}  // namespace

void BackupDataCollection::Add(const std::vector<BackupData>& more) {
  for (const BackupData& data : more)
    if (!data.IsEmpty()) backupDatas.push_back(data);
}

void BackupDataCollection::DeleteStoredKeys() const {
  for (const BackupData& data : backupDatas) data.DeleteStoredKey();
}

void BackupServiceClient::Backup(const BackupDataCollection& collection, OnSuccess<GeneralResponse> onSuccess,
                                 OnFailed onFailed) {
  // Captures copies, as the reply may come after Backup has returned. Stored keys are deleted only
  // once the backend confirms, since deleting earlier would lose the progress if the request
  // failed.
  const auto finish = [=](const GeneralResponse& response) {
    if (response.success) collection.DeleteStoredKeys();
    if (response.success && onSuccess) onSuccess(response);
    if (!response.success && onFailed) onFailed();
  };
  SendRequest<GeneralResponse>(
      CloudHttpClient::Post(UrlOf("/clientData/backup"), collection, ClientDataToken()), finish, onFailed);
}

void BackupServiceClient::Restore(const std::string& backupDataId, std::function<void()> onSuccess,
                                  OnFailed onFailed) {
  const auto writeBack = [=](const RestoreDataResponse& response) {
    for (const BackupData& data : response.backupDatas)
      if (!data.data.empty()) data.WriteBack();
    // A reply without entries counts as a failure, but entries that are all without data still
    // count as success.
    const auto& then = response.backupDatas.empty() ? onFailed : onSuccess;
    if (then) then();
  };
  const Pairs query = {
      {"backupDataId", backupDataId}, {"deviceId", Device().id}, {"os", ExtendedRequest().os}};
  SendRequest<RestoreDataResponse>(
      CloudHttpClient::Get(UrlOf("/clientData/restore"), ClientDataToken(), query), writeBack, onFailed);
}
