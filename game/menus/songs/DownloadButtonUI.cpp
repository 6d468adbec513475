/*
 * Offers a song for download in return for an ad, and shows itself while the song is neither in
 * the build nor fetched yet. A press leads through a question and an ad to Download, which then
 * refreshes the buttons that hold a song, so that they agree on its state. Refresh has to give the
 * button its song before it can be pressed.
 */
#include "game/menus/songs/DownloadButtonUI.h"

#include <utility>

#include "engine/scene/Scenes.h"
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
  // isOffered already includes the test that the manager exists, so it has to stand first.
  iconLoading->SetActive(isOffered && DownloadManager::Instance->IsDownloadingSong(song));
}

void DownloadButtonUI::OfferDownload() {
  if (DownloadManager::Instance->IsDownloadingSong(song_)) return;  // it was paid for
  // The song is captured by itself, since song_ may be another by the time the ad is over.
  Offer(*this, [song = song_] { Download(song); });
}

void DownloadButtonUI::Offer(Component& asker, std::function<void()> download) {
  const auto watch = [download = asker.Bind(std::move(download))] {
    AdsManager::AskForReward(download, {}, [] { ToastManager::Tell("This ad is skipped"); });
  };
  CommonPopup::Ask(Translated("DOWNLOAD SONG"),
                   Translated("Watch an ads to download song and play it offline? Thank for support us!"),
                   asker.Bind(watch));
}

void DownloadButtonUI::Download(const SongPtr& song) {
  const auto refresh = [](const SongPtr&) {  // a song has one in its row, and one in its options
    for (DownloadButtonUI* button : Scenes::FindAll<DownloadButtonUI>(true))
      if (button->song_) button->Refresh(button->song_);
  };
  DownloadManager::Instance->DownloadSong(song, refresh, refresh);
  refresh(song);
}
