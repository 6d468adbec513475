/*
 * Shows a list of banners one by one and carries out the tap on the current one. Show with a list
 * starts at its first banner and Turn moves on from there; both go through the virtual Show for a
 * single banner, which subclasses override to turn a banner down or to fill more of the view. The
 * base version sets currentBanner, on which OnClick, Turn and ShowPicture work. A tap goes to the
 * listeners when the banner leads into this game, and otherwise to its link.
 */
#include "game/menus/banners/CloudAdsBannerItemController.h"

#include "engine/assets/Resources.h"
#include "engine/scene/SceneObject.h"
#include "engine/services/Desktop.h"
#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basis/AnalyticsService.h"
#include "game/basis/CommonUtil.h"
#include "game/basis/DebugLog.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/image/ImageLoader.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/text/TextTranslatorUI.h"
#include "game/save/PlayerStorage.h"

REGISTER(CloudAdsBannerItemController);
REGISTER(ForceUpdateCloudBannerItemController);
REGISTER(LocalAdsBannerItemController);

void CloudAdsBannerItemController::Start() {
  if (btnNext) btnNext->onClick.Add([this] { Turn(1); });
  if (btnPrev) btnPrev->onClick.Add([this] { Turn(-1); });
}

void CloudAdsBannerItemController::Show(Banners list) {
  if (list.empty()) return;
  banners_ = std::move(list);
  bannerIndex_ = 0;
  for (const auto& button : {btnNext, btnPrev})
    if (button) button->Object()->SetActive(banners_.size() > 1);
  Show(banners_[0]);
}

void CloudAdsBannerItemController::Turn(int step) {
  const int count = int(banners_.size());
  if (count == 0) return;
  // Adding count keeps the sum from going below zero for a step of -1: with three banners, 0 - 1 +
  // 3 gives 2, and 2 + 1 + 3 wraps round to 0.
  bannerIndex_ = (bannerIndex_ + step + count) % count;
  Show(banners_[bannerIndex_]);
  // This is the banner's own OnClick, which opens nothing. It has to follow Show, which makes the
  // new banner the current one.
  currentBanner.OnClick();  // seen, and so behind the others next time
}

void CloudAdsBannerItemController::Show(const CloudAdsBanner& banner) {
  // Must come before the pictures, as ShowPicture takes the Id from currentBanner.
  currentBanner = banner;
  if (content) SetTranslatedText(*content, banner.Content);
  if (btnLook) btnLook->SetActive(!banner.GameUrl.empty() || banner.GetTargetScreen());
  Object()->SetActive(true);
  ShowPicture(iconLoader, banner.IconUrl, "/icon");
  ShowPicture(backgroundLoader, banner.BackgroundUrl, "/bg");
}

void CloudAdsBannerItemController::ShowPicture(const Ref<ImageLoader>& loader, const std::string& url,
                                               const std::string& folder) {
  if (!loader) return;
  // Hidden first, so that the picture of the banner before doesn't stay beside the new text when
  // this one has none.
  loader->Object()->SetActive(false);
  // The Id becomes a folder in the cache path, so one that is no plain name gets no picture.
  if (url.empty() || !Files::IsPlainName(currentBanner.Id)) return;
  // Icon and background are kept apart: Id "b7" gives "CloudBannerImage/b7/icon" and
  // "CloudBannerImage/b7/bg".
  const std::string kept = std::string(CacheImageFolder) + "/" + currentBanner.Id + folder;
  loader->LoadFromUrl(url, CommonUtil::GetCachePathForUrl(url, kept));
}

void CloudAdsBannerItemController::OnClick() {
  // A copy, so the tap stays with this banner even if a listener shows another.
  const CloudAdsBanner banner = currentBanner;
  DebugLog::Log("On banner clicked: " + banner.AdsId + ", " + banner.GetTargetPackageId());
  AnalyticsService::Instance().BannerAdEvents.OnBannerClick(banner.AdsId);
  // Recorded before anything opens, since a listener may leave the scene.
  banner.OnClick();
  if (const auto screen = banner.GetTargetScreen(); screen && onMatchedGameClicked.HasListeners())
    return onMatchedGameClicked.Invoke(*screen);
  Desktop::OpenLink(banner.GameUrl);
}

// ---- A newer version ---------------------------------------------------------------------------------

void ForceUpdateCloudBannerItemController::Show(const CloudAdsBanner& banner) {
  // A banner turned down here doesn't activate the object. Without an address there would be no
  // page to update from.
  if (!banner.NeedsUpdate() || banner.GameUrl.empty()) return;
  CloudAdsBannerItemController::Show(banner);
  if (backupDataId) backupDataId->text = PlayerStorage::GetBackupDataId();
}

void ForceUpdateCloudBannerItemController::OnCopyBackupDataButtonClicked() {
  Desktop::SetClipboard(PlayerStorage::GetBackupDataId());
  ToastManager::Tell("Copied to clipboard!");
}

// ---- The house's own ---------------------------------------------------------------------------------

static Ref<Sprite> SingerOf(const CloudAdsBanner& banner) {
  // The first song whose week or mod matches gives the icon; with no match the image is hidden.
  for (const SongPtr& song : LevelController::ins->songData->listSong)
    if (song->weekId == banner.screenId || song->modId == banner.screenId) return song->opCharacterIcon;
  return nullptr;
}

static Ref<Sprite> PictureOf(const CloudAdsBanner& banner) {
  // All events share "Banners/event", while a week or mod has a picture named after its screenId.
  const std::string name = banner.screenType.starts_with("event_") ? "event" : banner.screenId;
  return Files::IsPlainName(name) ? Resources::Load<Sprite>("Banners/" + name) : nullptr;
}

// Those that bring no pictures have the singer of their week, and one from assets/Banners.
void LocalAdsBannerItemController::Show(const CloudAdsBanner& banner) {
  CloudAdsBannerItemController::Show(banner);
  if (contentTxt) SetTranslatedText(*contentTxt, banner.Content);
  if (descriptionTxt) {
    SetTranslatedText(*descriptionTxt, banner.Description);
    descriptionTxt->Object()->SetActive(!banner.Description.empty());
  }
  const auto show = [](const Ref<Image>& image, const Ref<Sprite>& sprite) {
    if (!image) return;
    image->sprite = sprite;
    image->Object()->SetActive(bool(sprite));
  };
  // A banner with its own address passes null, which clears the sprite of the banner before and
  // hides the image; the loader of the base class has the picture then.
  show(icon, banner.IconUrl.empty() ? SingerOf(banner) : nullptr);
  show(picture, banner.BackgroundUrl.empty() ? PictureOf(banner) : nullptr);
}
