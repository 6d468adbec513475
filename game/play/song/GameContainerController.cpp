#include "game/play/song/GameContainerController.h"

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "engine/platform/Window.h"
#include "engine/ui/Pointer.h"
#include "game/ads/AdsManager.h"
#include "game/basis/AnalyticsService.h"
#include "game/basis/DebugLog.h"
#include "game/catalogue/packs/AssetDeliveryDownload.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/overlay/SceneLoadingIcon.h"
#include "game/online/PlayCounts.h"
#include "game/stage/maps/TestMap.h"

REGISTER(GameContainerController);

namespace {

std::string StatisticsName(const std::string& songId) {
  return NameOf(LevelController::ins->gameMode) + "_song_index_" + songId;
}

}  // namespace

void GameContainerController::Start() {
  const SongPtr song = LevelController::ins ? LevelController::ins->GetCurrentSong() : nullptr;
  if (!song) {
    Log::Error("there is no song to play");
    return GoToHome();
  }
  AssetDeliveryDownload::Instance()->UnloadAllCurrentAssets({song->id});
  BeginSong(song);
  AudioManager2::Instance()->StopBGM();
  LogGASongStart(song->id);
  if (AdsManager::ins && AdsManager::ins->IsBannerNoRefreshInGameEnable()) AdsManager::SetBanner(true);
}

// Here, since a pack may bring no way out, or lay something over it. What the game itself shows above all of the
// pack, such as a question, keeps the key.
void GameContainerController::Frame() {
  if (!Input::IsKeyDown("escape")) return;
  const SceneObject* top = UiPointer::ObjectAt(Screen::Size() / 2);
  if (!top || top->IsBelow(Object())) LoadScene(SCENE_MODE_SELECT());
}

void GameContainerController::BeginSong(SongPtr song) {
  StartRoutine(CheckMapRoutine(song));
  PlayCounts::CountTimePlaySong(song->id);
}

Routine<> GameContainerController::CheckMapRoutine(SongPtr song) {
  isMapLoaded = false;
  AssetDeliveryDownload* maps = AssetDeliveryDownload::Instance();
  const Ref<SceneObject> tested = TestMap::Stage();
  if (tested)
    co_await NextFrame();
  else
    co_await maps->CheckAndDownloadMap(song);
  DebugLog::Log("Load time CheckAndDownloadMap in game : " +
                ToText(float(Time::real) - LevelController::ins->timeStartLoadGame));
  Ref<SceneObject> map = tested;
  if (!map) map = maps->GetMap(*song);
  if (!map) co_return OnMapNotFound(song);
  SceneObject* stage = Instantiate(map, Object());
  stage->SetActive(true);
  // Too much is missing in its pack for anybody to play it, or to leave it again; or it is a song that the
  // catalogue calls a game of its own.
  const Ref<SceneController> play = stage->GetInChildren<SceneController>(true);
  if (!play) {
    DestroyNow(stage);
    co_return OnMapNotFound(song);
  }
  EndLoading();
  isMapLoaded = true;
  while (play && stage->IsActive()) co_await NextFrame();
  OnMapNotFound(song);  // it has put itself away, or lost a part, and the way out with it
}

void GameContainerController::OnMapNotFound(const SongPtr& song) {
  Log::Error("Map is not found from downloaded asset " + song->id);
  SceneLoading::Instance()->EndLoading();
  const bool tells = CommonPopup::ins() && !AssetDeliveryDownload::Instance()->isCancelled;
  tells ? DownloadSongFailPopup(song->id) : GoToHome();
}

void GameContainerController::GoToHome() {
  AudioManager2::Instance()->StopBGM();
  SceneLoadingIcon::Instance()->StartLoading();
  AdsManager::SetBanner(true);
  StartRoutine(GoToHomeRoutine());
}

Routine<> GameContainerController::GoToHomeRoutine() {
  co_await Seconds(SceneLoadingIcon::Instance()->animTime);
  AdsManager::ShowBetween(true, [] {
    SetScreenOrientation(SCENE_MODE_SELECT());
    Scenes::Load(SCENE_MODE_SELECT());
  });
}

void GameContainerController::LogGASongStart(const std::string& songId) {
  AnalyticsService::Instance().GameEvents.ProgressionStart(StatisticsName(songId));
}
void GameContainerController::LogGASongComplete(const std::string& songId, int score) {
  AnalyticsService::Instance().GameEvents.ProgressionComplete(StatisticsName(songId), score);
}
void GameContainerController::LogGASongFail(const std::string& songId, int score) {
  AnalyticsService::Instance().GameEvents.ProgressionFail(StatisticsName(songId), score);
}
