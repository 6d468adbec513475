#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

class SongData;

// Fetches newer catalogues of songs and singers when the game starts, if there is an address for them.
// Whatever goes wrong, those in force stay.
class SongDataLoaderController : public Component {
 public:
  static inline Ref<SongDataLoaderController> ins;

  Ref<SongData> defaultSongData, defaultSongDataAds;  // those that ship with the game know the addresses
  bool isStartDownloadSongData = false;
  bool isDownloadedSongData = false;  // that is over, however it went
  bool isStartDownloadSongDataAds = false;
  bool isDownloadedSongDataAds = false;
  bool isStartDownloadListSongsHtml5 = false;
  bool isStartDownloadCharacters = false;
  Event<> onDownloadedSongData;  // the catalogue is another one now

  void Wake() override;
  void Frame() override;

  FIELDS(defaultSongData, defaultSongDataAds)

 private:
  void Refresh();
  void TakeNewSongs();
  void RefreshAds();
  void OnSongDataDownloaded(const std::string& url, const std::string& file);
  void OnSongDataFailed(const std::string& url);
  void OnSongDataAdsDownloaded(const std::string& url, const std::string& file);
  Routine<> LoadListSongsHtml5();
  Routine<> LoadCharacters();

  Ref<SongData> newSongs_;  // until nobody plays
};
