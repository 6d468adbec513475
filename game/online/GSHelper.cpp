/*
 * Builds banner requests as JSON, sends them through the shared GSRestAPI and turns each reply
 * into a list, or into null when it can't be used.
 */
#include "game/online/GSHelper.h"

#include "engine/scene/SceneObject.h"
#include "engine/services/Device.h"
#include "engine/storage/JsonFields.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/online/GSRestAPI.h"

std::string GSHelper::OwnGameId() { return Device().packageId + ".Android"; }
std::string GSHelper::BannerRequest(const std::string& gameId, const std::string& adsId) {
  return Json::Object({{"get_banner_ads", true}, {"gameId", gameId}, {"adsId", adsId}}).Print();
}

bool GSHelper::ReadBanners(const std::string& reply, BannerDataList& banners) {
  const Json json = Json::Parse(reply);
  // Checked before `banners` is touched. A list that is there but has no entries still counts as
  // an answer.
  if (!json.Find("list")) return false;
  FromJson(json, banners);
  return true;
}

void GSHelper::RQGetAdsData(const std::string& gameId, const std::string& adsId,
                            std::function<void(const BannerDataList*)> callback) {
  if (GameConfig::IS_CALL_API_REQUEST < 1) return;
  // The call that finds no instance only makes one and answers null at once; later calls send.
  if (!GSRestAPI::Instance) {
    SceneObject::Make("BannerServer")->Add<GSRestAPI>();
    return callback(nullptr);
  }
  GSRestAPI::Instance->isUseBackupServer = GameConfig::IS_USE_BACKUP_SERVER > 0;
  const auto onReply = [=](const std::string& reply) {
    DebugLog::Log("Banner + " + gameId + " - " + adsId + " : " + reply);
    BannerDataList banners;
    // The list lives only as long as this call, so a callback must copy what it wants to keep.
    callback(ReadBanners(reply, banners) ? &banners : nullptr);
  };
  GSRestAPI::Instance->GetRequest(
      BannerRequest(gameId, adsId), onReply, [callback] { callback(nullptr); }, "ads_master.json");
}
