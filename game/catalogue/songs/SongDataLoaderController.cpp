/*
 * Polls once a frame and starts each download when its turn comes: the song catalogue, then the
 * one of advertising songs, and apart from these the web games and the characters. The isStart
 * flags keep a download from starting twice, and the isDownloaded flags say that it is over, even
 * when it failed. A new song catalogue waits in newSongs_ until no song is being played, and goes
 * to LevelController from there. Files are fetched beside the kept ones and replace them only
 * after they have loaded.
 */
#include "game/catalogue/songs/SongDataLoaderController.h"

#include <utility>

#include "engine/core/Numbers.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Bundle.h"
#include "engine/storage/Files.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/scene/SceneController.h"
#include "game/foundation/text/Labels.h"
#include "game/online/AssetServiceClient.h"
#include "game/online/FileDownloaderServiceClient.h"
#include "game/online/RemoteConfig.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"

REGISTER(SongDataLoaderController);

namespace {

// A new catalogue stays beside the old one until it has been looked at.
std::string PlaceFor(const std::string& kept, bool isFresh) {
  // Callers compare the result with the kept path to learn which case they are in: the same path
  // means the kept file is in use, another that a fetched file still has to be moved there.
  return isFresh && Files::Exists(kept) ? kept : Files::Unfinished();
}

std::string CheckBundle(const std::string& file) { return Bundle::Check(file); }

// What is played is known by its place in the list, from the tap on "Play" to the result. The scenes of all
// songs and results have "Game" in their names.
bool IsSongChosen() {
  // While the home scene is active, the loading overlay doesn't count as leaving it, so a
  // catalogue may change behind the overlay there.
  const std::string& scene = Scenes::ActiveName();
  const bool isLeavingMenu =
      scene != SceneController::SCENE_HOME && SceneLoading::Instance()->content->IsActive();
  return isLeavingMenu || scene.find("Game") != scene.npos;
}

// They are only pictures and links: nothing of them has to be there to be played.
Ref<SongData> LoadAds(const std::string& file) {
  Bundle* bundle = Bundle::Open(file);
  if (!bundle) return nullptr;
  SongData* data = nullptr;
  // Goes on until one ".asset" name loads as SongData. Further ones are not loaded, as data is set
  // by then.
  for (const std::string& name : bundle->AssetNames())
    if (!data && name.find(".asset") != std::string::npos) data = bundle->Load<SongData>(name);
  bundle->Unload(!data);
  return data;
}

}  // namespace

void SongDataLoaderController::Wake() {
  // The first one stays as `ins`. A later one goes only after a delay, so its Frame may still run,
  // and tests `ins` for that reason.
  if (ins && ins != this) return DestroyLater(Object());
  ins = this;
  Scenes::KeepForever(Object());
}

void SongDataLoaderController::Frame() {
  if (ins != this) return;  // each visit to the title brings one along, which is about to go
  // Asked anew each frame, so a catalogue that arrives during a song is taken in the first frame
  // after it. This stands before the wait for RemoteConfig because it needs no address.
  if (newSongs_ && !IsSongChosen()) TakeNewSongs();
  if (RemoteConfig::ins && !RemoteConfig::ins->isLoad) return;  // it may know other addresses
  if (!isDownloadedSongData) Refresh();
  // Refresh can finish at once when there is nothing to fetch, and then the ads start in this same
  // frame. A failed song catalogue doesn't hold them up either.
  if (isDownloadedSongData && !isDownloadedSongDataAds) RefreshAds();
  if (!GameConfig::HTML5_GAME_URL.empty() && !isStartDownloadListSongsHtml5) {
    isStartDownloadListSongsHtml5 = true;
    StartRoutine(LoadListSongsHtml5());
  }
  // exchange sets the flag and gives its old value, so the routine starts in the first frame that
  // gets this far and in no later one.
  if (!std::exchange(isStartDownloadCharacters, true)) StartRoutine(LoadCharacters());
}

// ---- All songs ---------------------------------------------------------------------------------------

void SongDataLoaderController::Refresh() {
  if (isStartDownloadSongData) return;
  const std::string url = defaultSongData ? defaultSongData->CloudSongDataUrl() : GameConfig::SONG_DATA_URL;
  // Nothing to fetch counts as over; otherwise the ads would wait for ever.
  if (url.empty() || GameConfig::IS_CALL_API_REQUEST < 1 || GameConfig::ENABLE_TO_LOAD_SONG_DATA < 1) {
    isDownloadedSongData = true;
    return;
  }
  isStartDownloadSongData = true;
  // The kept file belongs to the address it came from. After a change of address it is not used,
  // however young it is.
  const bool isOther = SaveStore::GetSongDataUrlDownloaded() != url;
  DebugLog::Log("Song catalogue: " + url + (isOther ? ", a new address" : ""));

  // With the same address and a file not yet expired, the kept path and its hours are handed on.
  // In the other case cachedHours is 0 and the download goes to the unfinished place.
  const bool mayUseCache = !isOther && !SongData::IsExpired();
  const std::string file = PlaceFor(SongData::AbsoluteCachedSongDataAssetPath(), mayUseCache);
  AssetDownload what{.url = url,
                     .path = file,
                     .cachedHours = mayUseCache ? float(GameConfig::NUM_HOUR_EXPIRE_SONGDATA) : 0,
                     .check = &CheckBundle,
                     .backupUrl = defaultSongData ? defaultSongData->CloudSongDataBackupUrl() : ""};
  // The share is a fraction: 0.25 is shown as 25 percent. At 0 the loading text stays as it was.
  what.onProgress = [](float share) {
    if (share > 0)
      SceneLoading::Instance()->ShowCustomLoadingText(
          Labelled("Loading Song Data", WithDecimals(share * 100, 2) + "%"));
  };
  // The address and path are captured by copy, because both locals are gone when the answer comes.
  // The bool is ignored, as the file itself is examined either way.
  AssetServiceClient::Download(what, Bind([=, this](bool) { OnSongDataDownloaded(url, file); }),
                               Bind([this, url] { OnSongDataFailed(url); }));
}

void SongDataLoaderController::OnSongDataDownloaded(const std::string& url, const std::string& file) {
  const Ref<SongData> data = SongData::LoadDownloaded(file);
  const std::string kept = SongData::AbsoluteCachedSongDataAssetPath();
  if (!data) {
    // Another try is made only when the kept file was the bad one and is now deleted. The next
    // Refresh then finds no kept file and fetches beside it, so a second bad file ends in failure.
    // If deleting fails, trying again would meet the same file every time.
    if (!Files::Delete(file) || file != kept) return OnSongDataFailed(url);
    isStartDownloadSongData = false;  // the one from before was damaged: it is fetched anew
    return;
  }
  // The time and address are stored only for a file that was moved into place, since the next
  // Refresh judges the kept file by them. Using the kept file leaves its time alone, so it goes on
  // ageing.
  if (file != kept) {
    Files::Replace(file, kept);
    PlayerStorage::SetSongDataCachedTime(DateTime::Now());
    SaveStore::SetSongDataUrlDownloaded(url);
  }
  newSongs_ = data;
  isDownloadedSongData = true;
}

void SongDataLoaderController::TakeNewSongs() {
  // Emptied first, so that the next frame doesn't take the same catalogue again.
  const Ref<SongData> data = std::exchange(newSongs_, nullptr);
  LevelController::ins->PrepareListSong(data);
  data->ClearExpiredSongAssets();
  // Comes last, so that listeners find LevelController already supplied with the new catalogue.
  onDownloadedSongData.Invoke();
}

void SongDataLoaderController::OnSongDataFailed(const std::string& url) {
  // Ends the polling in Frame, and lets the ads begin.
  isDownloadedSongData = true;
  DebugLog::LogError("Load song data failed: " + url);
}

// ---- Songs that advertise ----------------------------------------------------------------------------

void SongDataLoaderController::RefreshAds() {
  if (isStartDownloadSongDataAds) return;
  const std::string url =
      defaultSongDataAds ? defaultSongDataAds->CloudSongDataAdsUrl() : GameConfig::SONG_DATA_ADS_URL;
  if (url.empty() || GameConfig::IS_CALL_API_REQUEST < 1 || GameConfig::ENABLE_TO_LOAD_SONG_DATA_ADS < 1) {
    isDownloadedSongDataAds = true;
    return;
  }
  isStartDownloadSongDataAds = true;
  const bool mayUseCache =
      SaveStore::GetSongDataAdsUrlDownloaded() == url && !SongData::IsSongDataAdsExpired();
  const std::string file = PlaceFor(SongData::AbsoluteCachedSongDataAdsAssetPath(), mayUseCache);
  AssetServiceClient::Download(
      {.url = url,
       .path = file,
       .cachedHours = mayUseCache ? float(GameConfig::NUM_HOUR_EXPIRE_SONGDATA_ADS) : 0,
       .check = &CheckBundle,
       .backupUrl = defaultSongDataAds ? defaultSongDataAds->cloudSongDataBackupUrl : ""},
      Bind([=, this](bool) { OnSongDataAdsDownloaded(url, file); }), Bind([this, url] {
        isDownloadedSongDataAds = true;
        DebugLog::LogError("Load song data ads failed: " + url);
      }));
}

void SongDataLoaderController::OnSongDataAdsDownloaded(const std::string& url, const std::string& file) {
  // Set before the file is examined, so a bad file is not fetched again by the next frame. It is
  // deleted below, even if it was the kept one, and a later start then has to fetch it anew.
  isDownloadedSongDataAds = true;
  const Ref<SongData> data = LoadAds(file);
  if (!data) {
    Files::Delete(file);
    return DebugLog::LogError("Load song data ads failed: " + url);
  }
  if (const std::string kept = SongData::AbsoluteCachedSongDataAdsAssetPath(); file != kept) {
    Files::Replace(file, kept);
    PlayerStorage::SetSongDataAdsCachedTime(DateTime::Now());
    SaveStore::SetSongDataAdsUrlDownloaded(url);
  }
  // Handed over at once, even during a song, unlike the main catalogue.
  LevelController::ins->UpdateSongDataAds(data);
  data->ClearExpiredSongAssets();
}

// ---- Web games ---------------------------------------------------------------------------------------

Routine<> SongDataLoaderController::LoadListSongsHtml5() {
  const std::string url = GameConfig::HTML5_GAME_URL;
  AssetDownload list{.url = url,
                     .path = FileDownloaderServiceClient::GetLocalPath(url),
                     .cachedHours = float(GameConfig::NUM_HOUR_EXPIRE_SONGDATA),
                     .isLoadData = true,
                     .check = &AssetServiceClient::CheckRecord};
  const AssetDownloadResult downloaded = co_await AssetServiceClient::Download(list);
  // Without any text the list of web games stays as it is.
  if (!downloaded.data.empty()) LevelController::ins->MakeListSongHtml5FromText(downloaded.data);
}

// ---- Singers -----------------------------------------------------------------------------------------

Routine<> SongDataLoaderController::LoadCharacters() {
  // One of the two addresses is enough to go on with both steps below.
  const bool hasAddress =
      !GameConfig::CHARACTER_CLOUD_URL.empty() || !GameConfig::CUSTOM_CHARACTER_CLOUD_URL.empty();
  if (!hasAddress || GameConfig::IS_CALL_API_REQUEST < 1) co_return;  // they need not be read yet
  auto* characters = SelectedCharacterResource::Instance();
  // The custom characters are asked for only when this step has ended.
  co_await characters->DownloadResourceManagerCor();
  co_await characters->DownloadCustomCharacterCor();
}
