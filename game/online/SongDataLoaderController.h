#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

// Fetches newer song catalogues when the game starts. Without one in the scene, those that ship with it or
// were fetched before are used.
class SongDataLoaderController : public Component {
 public:
  static inline Ref<SongDataLoaderController> ins;

  bool isStartDownloadSongData = false;
  bool isDownloadedSongData = false;  // that is over, however it went
  bool isStartDownloadSongDataAds = false;
  bool isDownloadedSongDataAds = false;
  Event<> onDownloadedSongData;  // the catalogue is another one now

  void Wake() override;
};
