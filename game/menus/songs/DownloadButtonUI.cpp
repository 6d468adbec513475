#include "game/menus/songs/DownloadButtonUI.h"

#include "game/basis/GameConfig.h"
#include "game/catalogue/packs/AssetDeliveryDownload.h"
#include "game/catalogue/packs/DownloadManager.h"

REGISTER(DownloadButtonUI);

void DownloadButtonUI::Refresh(const SongPtr& song) {
  const bool isHere = song->isIncludeInBuild || AssetDeliveryDownload::Instance()->IsDownloaded(*song);
  const bool isOffered = !isHere && GameConfig::ENABLE_DOWNLOAD_SONG_BUTTON > 0 && DownloadManager::Instance;
  Object()->SetActive(isOffered);
  iconLoading->SetActive(isOffered && DownloadManager::Instance->IsDownloadingSong(song));
}
