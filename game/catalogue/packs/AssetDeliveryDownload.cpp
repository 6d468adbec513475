/*
 * Brings a song's map pack onto the disk and into memory, and finds the stage inside it.
 * CheckAndDownloadMap picks the source, a download or the game's own assets, and Register records
 * the bundle with its song and difficulty; IsCurrent compares against that record to spare a
 * second load. BuildMap then loads the stage in the background, so that GetMap finds it ready. The
 * DownloadMap methods stop at the disk and leave the loaded pack alone. Waiting and cancelling run
 * through isCancelled, which the overlay's button sets.
 */
#include "game/catalogue/packs/AssetDeliveryDownload.h"

#include <algorithm>

#include "engine/assets/Resources.h"
#include "engine/core/DateTime.h"
#include "engine/core/Numbers.h"
#include "engine/storage/Bundle.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/basis/TextUtil.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/online/AssetBundleCenter.h"
#include "game/online/AssetServiceClient.h"
#include "game/online/FileDownloaderServiceClient.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"
#include "game/save/SettingController.h"

REGISTER(AssetDeliveryDownload);

namespace {

// An HTML game has one file, named after its address; other songs have a path that is asked for by
// difficulty, so the answer can change when the player switches.
std::string PathOf(const Song& song) {
  return song.gameType == GameType::Tunklet_HTML
             ? FileDownloaderServiceClient::GetLocalPath(AssetDeliveryDownload::AddressOf(song))
             : song.GetLocalAssetPath(LevelController::CurrentDifficulty());
}

// "Downloading map Night Tide...42% of 8MB"
std::string ProgressText(const Song& song, const char* label, float share) {
  // The share is cut, not rounded: 0.999 shows as 99%, so 100% doesn't appear before the end. The
  // size is left out when the song doesn't state one.
  std::string text = TextUtil::Fill(
      "{0} {1}...{2}%", {Translated(label), song.songName, std::to_string(TruncToInt(share * 100))});
  if (song.bundleFileSize > 0) text += TextUtil::Fill(Translated(" of {0}MB"), {ToText(song.bundleFileSize)});
  return text;
}

AssetDownload PackOf(const Song& song, bool mainServerFirst, int cachedHours) {
  AssetDownload pack;
  pack.url = mainServerFirst ? song.AssetUrl() : song.BackupAssetUrl();
  pack.backupUrl = mainServerFirst ? song.BackupAssetUrl() : song.AssetUrl();
  // A song may have just one address. It has to stand first, whichever server is preferred.
  if (pack.url.empty()) std::swap(pack.url, pack.backupUrl);
  // The same name for both server orders, so changing the preferred server doesn't make the pack
  // look like another one.
  pack.keptAs = AssetDeliveryDownload::AddressOf(song);
  pack.path = PathOf(song);
  if (song.gameType != GameType::Tunklet_HTML)
    pack.check = [](const std::string& file) { return Bundle::Check(file); };
  pack.cachedHours = float(cachedHours);
  return pack;
}

void ReportMissing(const Song& song) {
  Log::Error("There is no map pack of " + song.id + ", " + song.weekId);
}

}  // namespace

// ---- Loading ----

bool AssetDeliveryDownload::IsCurrent(const Song& song) const {
  return currentBundle && currentSong && currentSong->id == song.id &&
         AddressOf(*currentSong) == AddressOf(song) &&  // a newer catalogue may name another one
         song.GetLocalAssetPath(LevelController::CurrentDifficulty()) ==
             song.GetLocalAssetPath(loadedDifficulty);
}

// Bundle, song and difficulty have to change together, since IsCurrent judges by all three. A
// bundle that is loaded again is not listed twice, so UnloadAllCurrentAssets meets it once.
void AssetDeliveryDownload::Register(SongPtr song, Ref<Bundle> bundle) {
  currentBundle = bundle;
  currentSong = song;
  loadedDifficulty = LevelController::CurrentDifficulty();
  if (std::ranges::find(loadedBundles, bundle) == loadedBundles.end()) loadedBundles.push_back(bundle);
  DebugLog::Log("All asset packs loaded");
}

Routine<> AssetDeliveryDownload::CheckAndDownloadMap(SongPtr song, std::function<void(float)> onProgress) {
  DebugLog::Log("CheckAndDownloadMap : last  song id : " + (currentSong ? currentSong->id : "null") +
                " song id : " + song->id + " current asset : " + ToText(bool(currentBundle)));
  // An earlier cancel must not stop this download, so the flag is cleared before anything is
  // fetched.
  isCancelled = false;
  if (!IsCurrent(*song)) {
    if (song->NeedToDownloadAsset()) {
      co_await LoadDownloaded(song, onProgress);
    } else if (song->isIncludeInBuild) {
      co_await LoadBuiltIn(song);
    } else if (GetMap(*song)) {
      // The bundle already in memory holds a stage for this song too, so only the song changes and
      // the bundle stays.
      currentSong = song;
    } else {
      ReportMissing(*song);
    }
  }
  // Runs whatever came of the loading above, and so does the last progress call: a 1 means
  // finished, not loaded.
  co_await BuildMap(song);
  if (onProgress) onProgress(1);
}

// Beforehand and in small steps, so that GetMap has it at hand.
Routine<> AssetDeliveryDownload::BuildMap(SongPtr song) {
  std::shared_ptr<ContentLoad> load;
  for (const std::string& name : MapNames(*song)) {
    // Same order as in GetMap: each name is sought in the bundle before the game's own assets, and
    // the first hit ends the search. Another order here would prepare a stage that GetMap then
    // doesn't ask for.
    const std::string packed = FindInBundle(name), own = "maps/" + name;
    if (!packed.empty()) load = currentBundle->LoadInBackground(packed);
    if (packed.empty() && song->isIncludeInBuild && Resources::Exists(own))
      load = Resources::LoadInBackground(own);
    if (load) break;
  }
  while (load && !load->done) co_await NextFrame();
}

// The pack's callbacks refer to this object and are called while the download runs. The button
// merely sets the flag; the download learns of it through isCancelled.
void AssetDeliveryDownload::ShowOnOverlay(AssetDownload& pack, std::function<std::string(float share)> text) {
  pack.isCancelled = [this] { return isCancelled; };
  pack.onProgress = [this, text](float share) {
    // Made even when there is no overlay, because LoadDownloaded passes the caller's progress on
    // from inside this text function.
    const std::string line = text(share);
    if (SceneLoading* overlay = SceneLoading::Instance())
      overlay->ShowCustomLoadingTextWithSkipButton(
          line, [this] { isCancelled = true; }, false, "Cancel");
  };
}

Routine<> AssetDeliveryDownload::LoadDownloaded(SongPtr song, std::function<void(float)> onProgress) {
  const char* label = song->HasCachedAsset() ? "Loading song from cached" : "Downloading map";
  AssetDownload pack =
      PackOf(*song, SettingController::IsUseMainServer, GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA);
  ShowOnOverlay(pack, [song, label, onProgress](float share) {
    if (onProgress) onProgress(share);
    return ProgressText(*song, label, share);
  });
  const AssetDownloadResult downloaded = co_await AssetServiceClient::Download(pack);
  if (SceneLoading* overlay = SceneLoading::Instance()) overlay->HideSkipButton();
  // Checked before the result, so giving up isn't reported as a missing pack.
  if (isCancelled) co_return;
  if (!downloaded.isGood) {
    // A failed download is no loss if the bundle in memory still has a stage for the song.
    if (!GetMap(*song)) ReportMissing(*song);
    co_return;
  }
  // A fresh file has replaced the old one at this path. A bundle still open from there would be
  // handed out in place of the new content.
  if (!downloaded.fromCache) AssetBundleCenter::Instance()->Close(pack.path);
  const Ref<Bundle> bundle = co_await AssetBundleCenter::Instance()->LoadLocalAssetBundleAsync(
      pack.path, true, "Loading song from cached");
  if (bundle) {
    Register(song, bundle);
    if (!downloaded.fromCache) PlayerStorage::SetSongAssetTime(song->id, DateTime::Now());
  } else {  // so that it is fetched anew
    // The file came down but won't open as a bundle. Its time goes as well, so that the record
    // doesn't outlive the file.
    PlayerStorage::DeleteSongAssetTime(song->id);
    // Tries again only if the bad file came from the cache and could be deleted. A pack just
    // fetched that won't open is not fetched again, which keeps this from going round forever.
    if (Files::Delete(pack.path) && downloaded.fromCache) co_await LoadDownloaded(song, onProgress);
  }
}

// Most stages that ship with the game stand among its own assets, and need no pack.
Routine<> AssetDeliveryDownload::LoadBuiltIn(SongPtr song) {
  const std::string address = song->GetBuiltInMapUrl(LevelController::CurrentDifficulty());
  const std::string path = Files::FromAddress(address).value_or("");
  // A pack may be a file or a folder. With neither, the previous bundle and song stay registered,
  // and BuildMap looks among the game's own assets.
  if (!Files::Exists(path) && !Files::IsFolder(path)) co_return;
  DebugLog::Log("Load from streaming asset : " + address);
  const Ref<Bundle> bundle = co_await AssetBundleCenter::Instance()->LoadLocalAssetBundleAsync(path, true);
  if (bundle) Register(song, bundle);
}

// Puts the file on the disk and opens no bundle. Nothing is registered either; IsLoaded later
// finds the game by its path.
Routine<> AssetDeliveryDownload::CheckAndDownloadMapHtml(SongPtr song, std::function<void(float)>) {
  isCancelled = false;
  if (IsCurrent(*song) || !song->NeedToDownloadAsset()) co_return;
  if (SceneLoading* overlay = SceneLoading::Instance()) overlay->StartLoading();
  AssetDownload pack =
      PackOf(*song, SettingController::IsUseMainServer, GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA);
  // Leaves a single address to try: the preferred server's, or the other one if PackOf had to swap
  // them.
  pack.backupUrl.clear();
  ShowOnOverlay(pack, [](float share) {
    return Translated("Downloading map") + "..." + std::to_string(TruncToInt(share * 100)) + "%";
  });
  co_await AssetServiceClient::Download(pack);
  if (SceneLoading* overlay = SceneLoading::Instance()) overlay->HideSkipButton();
}

// ---- Only onto the disk ----

Routine<bool> AssetDeliveryDownload::DownloadMap(SongPtr song, std::function<void(float)> onProgress) {
  if (song->NeedToDownloadAsset()) {
    // Ignores the player's server setting: the main server goes first, and a copy up to an hour
    // old will do.
    AssetDownload pack = PackOf(*song, true, 1);
    pack.onProgress = onProgress;
    const AssetDownloadResult downloaded = co_await AssetServiceClient::Download(pack);
    if (downloaded.isGood && !downloaded.fromCache) {
      AssetBundleCenter::Instance()->Close(pack.path);
      PlayerStorage::SetSongAssetTime(song->id, DateTime::Now());
    }
    if (!downloaded.isGood) ReportMissing(*song);  // what is still in memory won't be there next time
    co_return downloaded.isGood;
  }
  // Nothing to fetch: the song counts as there if it ships with the game or if the loaded bundle
  // has its stage.
  const bool isThere = song->isIncludeInBuild || GetMap(*song);
  if (!isThere) ReportMissing(*song);
  co_return isThere;
}

Routine<bool> AssetDeliveryDownload::DownloadMapAnew(SongPtr song) {
  AssetDownload pack = PackOf(*song, true, 1);
  // A millionth of an hour is 0.0036 seconds, so a copy on the disk counts as expired.
  pack.cachedHours = 1e-6f;  // whatever is here is older
  const AssetDownloadResult downloaded = co_await AssetServiceClient::Download(pack);
  // A good result from the cache is the old file again, which isn't what was asked for, so it
  // counts as a failure.
  if (!downloaded.isGood || downloaded.fromCache) co_return false;
  AssetBundleCenter::Instance()->Close(pack.path);
  PlayerStorage::SetSongAssetTime(song->id, DateTime::Now());
  co_return true;
}

// Here a cached copy counts as success. False also comes back for a song that needs no download,
// though nothing went wrong.
Routine<bool> AssetDeliveryDownload::DownloadMapHtml(SongPtr song, std::function<void(float)> onProgress) {
  if (!song->NeedToDownloadAsset()) co_return false;
  AssetDownload pack =
      PackOf(*song, SettingController::IsUseMainServer, GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA);
  pack.onProgress = onProgress;
  const AssetDownloadResult downloaded = co_await AssetServiceClient::Download(pack);
  co_return downloaded.isGood;
}

// ---- What is there ----

std::string AssetDeliveryDownload::AddressOf(const Song& song) {
  const std::string main = song.AssetUrl();
  return main.empty() ? song.BackupAssetUrl() : main;
}

// For a downloadable song the file's presence decides; its content isn't checked. Other songs
// count as downloaded in debug mode only, and the stored mark is shared by a whole week.
bool AssetDeliveryDownload::IsDownloaded(const Song& song) const {
  if (song.NeedToDownloadAsset()) return Files::Exists(PathOf(song));
  return SaveStore::isDebugMode &&
         (song.isIncludeInBuild || Preferences::GetInt("IsDownloaded" + song.weekId) >= 1);
}

// Looser than IsCurrent: a downloadable song passes once its file is on the disk, even if no
// bundle has been opened from it.
bool AssetDeliveryDownload::IsLoaded(const Song& song) const {
  if (song.isIncludeInBuild || IsCurrent(song)) return true;
  if (song.NeedToDownloadAsset()) return Files::Exists(PathOf(song));
  return currentBundle && currentSong && currentSong->id == song.id;
}

// A difficulty may have a map of its own.
std::vector<std::string> AssetDeliveryDownload::MapNames(const Song& song) {
  const DifficultyMode difficulty = LevelController::CurrentDifficulty();
  std::vector<std::string> names = {song.id + LevelController::GetDifficultyText(difficulty)};
  // Goes last, so that a map made for the difficulty wins over the common one.
  if (difficulty != DifficultyMode::normal) names.push_back(song.id);
  return names;
}

// A name is tried in both places before the next name, so a difficulty's own map among the game's
// assets beats the common map in the bundle.
Ref<SceneObject> AssetDeliveryDownload::GetMap(const Song& song) const {
  for (const std::string& name : MapNames(song)) {
    Ref<SceneObject> map = GetMapAssetFromBunlde(name);
    if (!map && song.isIncludeInBuild) map = Resources::Load<SceneObject>("maps/" + name);
    if (map) return map;
  }
  return nullptr;
}

Ref<SceneObject> AssetDeliveryDownload::GetMapAssetFromBunlde(const std::string& mapName) const {
  const std::string asset = FindInBundle(mapName);
  return asset.empty() ? nullptr : currentBundle->Load<SceneObject>(asset);
}

std::string AssetDeliveryDownload::FindInBundle(const std::string& mapName) const {
  if (!currentBundle) return {};
  for (const std::string& asset : currentBundle->AssetNames()) {
    // Cuts out the bare file name: in "assets/maps/night.prefab" start is 12 and end 17, which
    // gives "night". Without a slash, npos + 1 wraps to 0; without a dot, the name runs to the
    // end.
    const size_t start = asset.rfind('/') + 1, end = std::min(asset.rfind('.'), asset.size());
    if (asset.substr(start, end - start) == mapName) return asset;
  }
  return {};
}

// Lets go of the bundle and closes it before deleting its file, so that nothing goes on reading
// from it. Only the pack at the current difficulty's path is removed.
void AssetDeliveryDownload::RemoveDownloadedSong(const Song& song) {
  if (currentSong && currentSong->id == song.id) {
    currentBundle = nullptr;
    currentSong = nullptr;
  }
  if (!song.NeedToDownloadAsset()) return;
  AssetBundleCenter::Instance()->Close(PathOf(song));
  Files::Delete(PathOf(song));
  if (SaveStore::isDebugMode) Preferences::SetInt("IsDownloaded" + song.weekId, 0);
}

void AssetDeliveryDownload::UnloadAllCurrentAssets(const std::vector<std::string>& ignoreSongIds) {
  std::erase_if(loadedBundles, [&](const Ref<Bundle>& bundle) {
    if (!bundle) return true;
    // Compared with the bundle's own name, so the entries have to be spelled like that.
    if (std::ranges::count(ignoreSongIds, bundle->Name()) > 0) return false;
    bundle->Unload(true);
    return true;
  });
}
