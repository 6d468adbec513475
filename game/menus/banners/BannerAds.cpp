/*
 * Shows a promotional banner at the place named by id and counts the clicks on it. Frame waits
 * until the remote config is loaded, lets one instance fetch the list for all, then picks and
 * shows a banner once per instance. Keep stores the list in static members and Choose searches it.
 * The flags below are shared as well, so the fetch and the full-screen banner happen once until a
 * reset.
 */
#include "game/menus/banners/BannerAds.h"

#include <algorithm>
#include <set>

#include "engine/core/Stage.h"
#include "engine/core/Unicode.h"
#include "engine/net/Http.h"
#include "engine/net/Url.h"
#include "engine/scene/SceneObject.h"
#include "engine/services/Desktop.h"
#include "engine/services/RemoteValues.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/ui/Text.h"
#include "game/ads/AdsManager.h"
#include "game/basis/AnalyticsService.h"
#include "game/basis/CommonUtil.h"
#include "game/basis/CoroutineFunction.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/image/ImageLoader.h"
#include "game/online/Backend.h"
#include "game/online/GSHelper.h"
#include "game/online/RemoteConfig.h"

REGISTER(BannerAds);

namespace {

constexpr const char* kFullScreen = "home-fullscreen";
bool isFetched = false, wasFullScreenShown = false;
// Flags and lists are cleared together: with isFetched left set and no list, the banners would
// wait for ever.
OnReset reset([] {
  isFetched = wasFullScreenShown = false;
  BannerAds::listBanner.reset();
  BannerAds::listWeekBanner.clear();
});

}  // namespace

void BannerAds::Frame() {
  const bool isWanted = GameConfig::USE_QUIL_ADS_BANNER != 0 && GameConfig::IS_SHOW_MY_ADS_POPUP > 0;
  if (!isFetched && isWanted && isLoadFromServer && RemoteConfig::ins && RemoteConfig::ins->isLoad) Fetch();
  // Checked each frame until the list arrives, then the choice is made once and kept.
  if (isDone_ || !listBanner) return;
  isDone_ = true;
  const BannerData* banner = Choose(*listBanner, id);
  // The exchange runs only if a banner was found, so a place without one doesn't use up the single
  // full-screen showing.
  const bool isShown = banner && !(id == kFullScreen && std::exchange(wasFullScreenShown, true));
  if (gShow) gShow->SetActive(isShown);
  if (!isShown) return;
  // The ad banner gives way to the full-screen one; Close brings it back.
  if (id == kFullScreen) AdsManager::SetBanner(false);
  SetData(*banner);
}

void BannerAds::Fetch() {
  // Set before the answer is known, so a failed fetch isn't repeated every frame.
  isFetched = true;
  const auto keep = [](const BannerDataList* banners) {
    if (banners) Keep(banners->list);
  };
  // The engine's remote values serve only if both settings are at least 1; otherwise GSHelper is
  // asked.
  if (GameConfig::IS_GET_BANNER_FROM_ENGINE < 1 || GameConfig::IS_CALL_API_REQUEST < 1)
    return GSHelper::RQGetAdsData(GSHelper::OwnGameId(), id, keep);
  BannerDataList banners;
  if (GSHelper::ReadBanners(RemoteValues::Get("banner", "{}"), banners)) keep(&banners);
}

void BannerAds::Keep(std::vector<BannerData> banners) {
  // Starts with the weeks LevelController has, so listWeekBanner gets only new ones, each once.
  std::set<std::string> known;
  if (LevelController::ins)
    for (const std::string& week : LevelController::ins->GetListWeekName()) known.insert(week);
  listWeekBanner.clear();
  // The insert stands last in the condition, so a banner for another platform doesn't mark its
  // week as known. The loop must also run before the move below empties banners.
  for (const BannerData& banner : banners)
    if (!banner.week.empty() && ToLower(banner.gameId).find("android") != std::string::npos &&
        known.insert(banner.week).second)
      listWeekBanner.push_back(banner);
  listBanner = std::move(banners);
}

// Tries this game's own banner for the place, then one by week, then the general Android one. Case
// matters except for the week: "Result-Week7" finds week "week7". The pointer leads into the given
// list and holds only while that stays unchanged; null means no match.
const BannerData* BannerAds::Choose(const std::vector<BannerData>& banners, const std::string& place) {
  const auto first = [&](auto fits) {
    const auto found = std::ranges::find_if(banners, fits);
    return found == banners.end() ? nullptr : &*found;
  };
  const std::string own = GSHelper::OwnGameId();
  if (const auto* banner =
          first([&](const BannerData& one) { return one.gameId == own && one.adsId == place; }))
    return banner;
  if (const auto* banner =
          first([&](const BannerData& one) { return ToLower("result-" + one.week) == ToLower(place); }))
    return banner;
  return first([&](const BannerData& one) { return one.gameId == "Android" && one.adsId == place; });
}

void BannerAds::SetData(const BannerData& banner) {
  // Also keeps Frame from replacing a banner that was set from elsewhere.
  isDone_ = true;
  url = banner.url;
  if (text) text->text = banner.text;
  for (const auto& [loader, address] : {std::pair(image, banner.imageUrl), std::pair(imageBg, banner.bgUrl)})
    if (loader)
      loader->LoadFromUrl(address,
                          address.empty() ? "" : CommonUtil::GetCachePathForUrl(address, "CloudBannerImage"));
}

void BannerAds::OnClick() {
  Desktop::OpenLink(url);
  AnalyticsService::Instance().BannerAdEvents.OnBannerClick(id);
  // Runs on CoroutineFunction with a copy of id, so the count doesn't depend on this banner
  // staying alive.
  CoroutineFunction::Instance()->StartRoutine(CountHit(id));
}

// By day, as the time server knows it.
Routine<> BannerAds::CountHit(std::string place) {
  if (GameConfig::IS_CALL_API_REQUEST < 1 || Backend().hits.empty()) co_return;
  // The device's date stands in if there is no time server or its reply is unusable.
  const DateTime now = DateTime::Now();
  int year = now.Year(), month = now.Month(), day = now.Day();
  if (!Backend().time.empty()) {
    HttpRequest ask;
    ask.url = Backend().time + "/api/Time/current/zone?timeZone=Europe/Amsterdam";
    const auto time = Http::Send(ask);
    co_await Done(time);
    const Json date = time->reply.IsGood() ? Json::Parse(time->reply.body) : Json();
    if (date.Has("day")) {
      year = date["year"].AsInt();
      month = date["month"].AsInt();
      day = date["day"].AsInt();
    }
  }
  HttpRequest hit;
  // Numbers aren't padded: "home" on day 5 of month 3 ends in "-3-5".
  hit.url = Backend().hits + "/hit/larkspur/" + Url::Escape(place) + "-" + std::to_string(year) + "-" +
            std::to_string(month) + "-" + std::to_string(day);
  const auto sent = Http::Send(hit);
  co_await Done(sent);
}

void BannerAds::Close() {
  if (gShow) gShow->SetActive(false);
  // Before isDone_ is set, Frame hasn't switched the ad banner off, so there is nothing to bring
  // back.
  if (isDone_ && id == kFullScreen) AdsManager::SetBanner(true);
}
