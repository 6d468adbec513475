#include "game/menus/songs/DownloadButtonUI.h"

#include <utility>

#include "game/ads/AdsManager.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/packs/AssetDeliveryDownload.h"
#include "game/catalogue/packs/DownloadManager.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/text/TextTranslator.h"

REGISTER(DownloadButtonUI);

void DownloadButtonUI::Refresh(const SongPtr& song) {
  song_ = song;
  const bool isHere = song->isIncludeInBuild || AssetDeliveryDownload::Instance()->IsDownloaded(*song);
  const bool isOffered = !isHere && GameConfig::ENABLE_DOWNLOAD_SONG_BUTTON > 0 && DownloadManager::Instance;
  Object()->SetActive(isOffered);
  iconLoading->SetActive(isOffered && DownloadManager::Instance->IsDownloadingSong(song));
}

void DownloadButtonUI::OfferDownload() {
  if (DownloadManager::Instance->IsDownloadingSong(song_)) return;  // it was paid for
  Offer(*this, [this] { Download(); });
}

void DownloadButtonUI::Offer(Component& asker, std::function<void()> download) {
  const auto watch = [download = asker.Bind(std::move(download))] {
    AdsManager::AskForReward(download, {}, [] { ToastManager::Tell("This ad is skipped"); });
  };
  CommonPopup::Ask(Translated("DOWNLOAD SONG"),
                   Translated("Watch an ads to download song and play it offline? Thank for support us!"),
                   asker.Bind(watch));
}

void DownloadButtonUI::Download() {
  // Its list may show another song here by then.
  const auto refresh = Bind([this](const SongPtr&) { Refresh(song_); });
  DownloadManager::Instance->DownloadSong(song_, refresh, refresh);
  Refresh(song_);
}
