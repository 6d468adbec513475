/*
 * Fills the banners of the title and of the hub. On the title, Frame waits for the remote settings
 * and the songs, then chooses once between the kept banners, a fresh fetch and the house's own.
 * Kept and fetched banners both go through ShowBanners, which hands each kind to its view and
 * counts what was seen. In the hub, Start joins the catalogue's banners with the active events,
 * and Open takes a tap to the right screen.
 */
#include "game/menus/banners/CloudAdsBannerController.h"

#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/JsonFields.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/EventDataMaster.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SongDataLoaderController.h"
#include "game/menus/banners/CloudAdsBannerItemController.h"
#include "game/menus/hub/ModeSelectController.h"
#include "game/menus/title/HomeController.h"
#include "game/online/RemoteConfig.h"
#include "game/online/services/AdsBannerServiceClient.h"
#include "game/save/AdsBannerStorage.h"
#include "game/save/SaveStore.h"
#include "game/save/StoredDate.h"

REGISTER(CloudAdsBannerController);
REGISTER(LocalAdsBannerController);

// ---- On the title ------------------------------------------------------------------------------------

void CloudAdsBannerController::Start() {
  // forceUpdateBanner gets no listener here. Its address may name this very game, for which
  // GetTargetScreen answers free play; without a listener the tap opens the link instead.
  for (const auto& view : {fullScreenAdsBanner, homeAdsBanner, supportAdsBanner})
    view->onMatchedGameClicked.Add(
        Bind([this](const MatchedGameEventModel& target) { home->OnLoadFreePlayScene(target); }));
}

void CloudAdsBannerController::Frame() {
  const SongDataLoaderController* loader = SongDataLoaderController::ins.Get();
  // A missing RemoteConfig or loader counts as ready, or the banners would wait for ever where
  // there is none.
  const bool isReady =
      (!RemoteConfig::ins || RemoteConfig::ins->isLoad) && (!loader || loader->isDownloadedSongData);
  if (isStarted_ || !isReady) return;
  // Set before the choices below, so that whichever way they return, the next frame doesn't start
  // again.
  isStarted_ = true;
  if (GameConfig::USE_QUIL_ADS_BANNER > 0 || GameConfig::IS_SHOW_MY_ADS_POPUP < 1) return;
  if (GameConfig::IS_CALL_API_REQUEST < 1 || !CloudServiceClient::HasBackend()) return ShowHouseBanner();
  // Comes before ShowBanners counts this visit's views, which therefore go out with a later
  // submission.
  SubmitEvents();
  const CloudAdsBannerCollection cached = AdsBannerStorage::GetCachedBanners();
  if (IsExpired(cached)) return FetchBanners();
  DebugLog::Log("LOAD BANNER FROM CACHE");
  ShowBanners(cached);
}

void CloudAdsBannerController::SubmitEvents() {
  if (!AdsBannerStorage::IsBannerEventSubmissionDue()) return;
  const auto counters = AdsBannerStorage::TakeBannerCounters();
  DebugLog::Log("SUBMIT BANNER EVENT " + std::to_string(counters.size()));
  if (counters.empty()) return;
  // Reached only with something to send, so empty counters don't put off the next submission.
  AdsBannerStorage::SetBannerEventSubmissionNow();
  AdsBannerServiceClient::SubmitBannerEvents(counters);
}

void CloudAdsBannerController::FetchBanners() {
  const auto onSuccess = [self = Ref(this)](CloudAdsBannerCollection banners) {
    // The date must be set before the collection is stored, as IsExpired reads it from there next
    // time.
    banners.savedDate = ToStoredDate(DateTime::Now());
    AdsBannerStorage::SetCachedBanners(banners);
    // The answer may come after the title is gone. The banners are stored all the same; only
    // showing them needs the controller.
    if (self) self->ShowBanners(banners);
  };
  AdsBannerServiceClient::GetBanners(onSuccess, Bind([this] {
                                       Log::Error("Could not get banner");
                                       ShowHouseBanner();
                                     }));
}

void CloudAdsBannerController::ShowBanners(const CloudAdsBannerCollection& collection) {
  DebugLog::Log(ToJson(collection).Print());
  const auto show = [&](AdsBannerKind kind, const Ref<CloudAdsBannerItemController>& view) {
    const Banners banners = GetBanners(collection, kind);
    if (!banners.empty() && view) view->Show(banners);
    // The first banner is the one the view starts with. For none, an empty banner is returned, and
    // its empty Id is what the check of home.Id below relies on.
    return banners.empty() ? CloudAdsBanner() : banners[0];
  };
  const bool isFullOn = GameConfig::CLOUD_ADS_BANNER_FULL_ENABLE > 0;
  const CloudAdsBanner full =
      show(AdsBannerKind::HomeFullscreenAdsBanner, isFullOn ? fullScreenAdsBanner : nullptr);
  const CloudAdsBanner home = show(AdsBannerKind::HomeAdsBanner, homeAdsBanner);
  const CloudAdsBanner support = show(AdsBannerKind::SupportAdsBanner, supportAdsBanner);
  const CloudAdsBanner update = show(AdsBannerKind::ForceUpdateAdsBanner, forceUpdateBanner);
  std::vector<std::string> seen = {full.Id, home.Id, support.Id};
  // The view turns down an update that this game doesn't need, so only a needed one is counted.
  if (update.NeedsUpdate()) seen.push_back(update.Id);
  AdsBannerStorage::CountBannerViews(seen);
  if (home.Id.empty()) ShowHouseBanner();
}

// Not to somebody who has yet to find out what the game is.
void CloudAdsBannerController::ShowHouseBanner() {
  // An empty list from the catalogue leaves the view as it was, since Show returns at once.
  if (SaveStore::GetPlaySongCount() > 0) homeAdsBanner->Show(LocalAdsBannerController::FromCatalogue());
}

// ---- In the hub --------------------------------------------------------------------------------------

Banners LocalAdsBannerController::FromCatalogue() {
  Banners banners;
  const LevelController* level = LevelController::ins.Get();
  // Whatever is missing or switched off, callers get an empty list and need no check of their own.
  if (GameConfig::LOCAL_ADS_BANNER_ENABLE == 0 || !level || !level->songData) return banners;
  for (const RawCloudAdsBanner& raw : level->songData->localAdsBanners) banners.emplace_back(raw);
  return banners;
}

void LocalAdsBannerController::Start() {
  Banners banners = FromCatalogue();
  for (const Ref<EventDataMaster>& event : LevelController::ins->eventService.GetActiveEvents()) {
    CloudAdsBanner banner;
    // Events don't pass through the raw record, so the kind is set by hand. It makes
    // GetTargetScreen lead to screenId and keeps a tap from being marked.
    banner.kind = AdsBannerKind::LocalAdsBanner;
    banner.Id = banner.screenId = event->eventId;
    banner.screenType = EventService::GetEventScreenType(event->eventType);
    banner.Content = event->eventName;
    banner.Description = event->eventDescription;
    banners.push_back(banner);
  }
  if (banners.empty()) return Object()->SetActive(false);
  adsBanner->onMatchedGameClicked.Add(&LocalAdsBannerController::Open);
  adsBanner->Show(banners);
}

void LocalAdsBannerController::Open(const MatchedGameEventModel& target) {
  LevelController& level = *LevelController::ins;
  ModeSelectController& hub = *ModeSelectController::ins;
  // Regular events have a scene of their own instead of a screen of the hub, and the event must be
  // chosen before that scene is loaded.
  if (target.screenType == EventService::GetEventScreenType(EventType::REGULAR)) {
    level.eventService.SetCurrentEvent(target.screenId);
    return hub.OnClickRegularEvent();
  }
  // OpenSubScreen shows the screen at once, so the target has to be set before it.
  level.SetTarget(target.screenId, target.screenType);
  hub.OpenSubScreen(target.screenType);
}
