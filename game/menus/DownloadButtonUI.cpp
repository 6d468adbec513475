/*
 * Shows the download button only for a song that isn't on the device yet, while the setting allows
 * it and a DownloadManager exists.
 */
#include "game/menus/DownloadButtonUI.h"

#include "game/content/AssetDeliveryDownload.h"
#include "game/content/DownloadManager.h"
#include "game/foundation/config/GameConfig.h"

REGISTER(DownloadButtonUI);

void DownloadButtonUI::Refresh(const SongPtr& song) {
  const bool isHere = song->isIncludeInBuild || AssetDeliveryDownload::Instance()->IsDownloaded(*song);
  const bool isOffered = !isHere && GameConfig::ENABLE_DOWNLOAD_SONG_BUTTON > 0 && DownloadManager::Instance;
  Object()->SetActive(isOffered);
  // isOffered comes first, as it guarantees that there is a DownloadManager to ask.
  iconLoading->SetActive(isOffered && DownloadManager::Instance->IsDownloadingSong(song));
}
