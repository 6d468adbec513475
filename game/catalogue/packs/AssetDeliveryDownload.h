#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/basis/Singleton.h"
#include "game/catalogue/songs/Song.h"

class Bundle;
struct AssetDownload;

// Fetches the map pack of a song, with its stage and charts, and keeps the one of the song that is played.
class AssetDeliveryDownload : public Singleton<AssetDeliveryDownload> {
 public:
  Ref<Bundle> currentBundle;
  SongPtr currentSong;
  DifficultyMode loadedDifficulty = DifficultyMode::normal;
  std::vector<Ref<Bundle>> loadedBundles;
  bool isCancelled = false;  // the player didn't want to wait for the last pack

  // Makes the song's pack the loaded one. Afterwards IsLoaded tells.
  Routine<> CheckAndDownloadMap(SongPtr song, std::function<void(float)> onProgress = {});
  Routine<> CheckAndDownloadMapHtml(SongPtr song, std::function<void(float)> onProgress = {});
  // Only onto the disk. False when that fails.
  Routine<bool> DownloadMap(SongPtr song, std::function<void(float)> onProgress = {});
  // Again. What is here stays when that fails.
  Routine<bool> DownloadMapAnew(SongPtr song);
  Routine<bool> DownloadMapHtml(SongPtr song, std::function<void(float)> onProgress = {});

  // What the pack is known by, whichever server it came from.
  static std::string AddressOf(const Song& song);
  bool IsDownloaded(const Song& song) const;
  bool IsLoaded(const Song& song) const;
  // The stage for the current difficulty; none if the loaded pack has none.
  Ref<SceneObject> GetMap(const Song& song) const;
  Ref<SceneObject> GetMapAssetFromBunlde(const std::string& mapName) const;
  void RemoveDownloadedSong(const Song& song);
  // But for those with these names.
  void UnloadAllCurrentAssets(const std::vector<std::string>& ignoreSongIds = {});

 private:
  bool IsCurrent(const Song& song) const;
  void Register(SongPtr song, Ref<Bundle> bundle);
  // Tells how far it is, and lets the player give up.
  void ShowOnOverlay(AssetDownload& pack, std::function<std::string(float share)> text);
  Routine<> LoadDownloaded(SongPtr song, std::function<void(float)> onProgress);
  Routine<> LoadBuiltIn(SongPtr song);
  Routine<> BuildMap(SongPtr song);
  static std::vector<std::string> MapNames(const Song& song);
  std::string FindInBundle(const std::string& mapName) const;
};
