/*
 * Runs one download at a time: a call while another is under way is dropped, without a start
 * event. Load ends in OnDownloaded or OnFailed, and both set isDownloaded before they raise their
 * event, so listeners see the new state.
 */
#include "game/loopmixer/mix/DownloadAsset.h"

#include "game/basis/GameConfig.h"
#include "game/catalogue/packs/ObjectSource.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/text/TextTranslator.h"

REGISTER(DownloadAsset);

void DownloadAsset::Download() {
  if (loading_.IsRunning()) return;
  onStartDownload.Invoke();
  loading_ = StartRoutine(Load());
}

Routine<> DownloadAsset::Load() {
  if (isShowFullLoading) {
    SceneLoading::Instance()->StartLoading();
    SceneLoading::Instance()->ShowCustomLoadingText(Translated("Downloading data") + " : " + id);
  }
  UrlBundleObjectSource source(url, id, false, true, GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA);
  const Ref<Referable> loaded = co_await source.Load();
  // An object of another type casts to null yet still counts as downloaded, so overrides must
  // expect null.
  loaded ? OnDownloaded(dynamic_cast<SceneObject*>(loaded.Get())) : OnFailed();
  if (isShowFullLoading) SceneLoading::Instance()->EndLoading();
}

void DownloadAsset::OnDownloaded(Ref<SceneObject>) {
  isDownloaded = true;
  onDownloaded.Invoke();
}
void DownloadAsset::OnFailed() {
  isDownloaded = false;
  onFailed.Invoke();
}
