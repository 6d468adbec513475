/*
 * Fetches a picture for an element, shows it there and hides the element when there is none.
 * LoadFromUrl notes the request and starts it if the component is active; otherwise Enable does so
 * later. Disable stops the routine but leaves the request, so what was cut short starts again with
 * the next Enable, until Load has had its answer, good or bad.
 */
#include "game/foundation/image/ImageLoader.h"

#include "engine/assets/Resources.h"
#include "engine/storage/Files.h"
#include "engine/ui/Image.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/image/ImageDownloader.h"
#include "game/save/CachedAssetStorage.h"

REGISTER(ImageLoader);

void ImageLoader::LoadFromUrl(const std::string& url, const std::string& localPath, int cacheHours) {
  StopRoutines();  // the picture before may still be on its way
  // Cleared before SetActive, so that an Enable set off by it can't start the old request again.
  wanted_.reset();
  Object()->SetActive(!url.empty());
  if (url.empty()) return;
  wanted_ = {url, localPath, cacheHours};
  if (IsActive()) Enable();
}

void ImageLoader::Enable() {
  if (!wanted_) return;
  const Request wanted = *wanted_;
  StartRoutine(LoadFromUrlCoroutine(wanted.url, wanted.localPath, wanted.cacheHours));
}

Routine<> ImageLoader::LoadFromUrlCoroutine(std::string url, std::string localPath, int cacheHours) {
  Object()->SetActive(!url.empty());
  if (url.empty()) co_return;
  if (cacheHours == -1) cacheHours = GameConfig::BANNER_IMAGE_CACHE_IN_HOURS;
  // With 0 hours the file isn't read, but the new download is still written to it and noted below.
  const bool isKept = cacheHours >= 1 && CachedAssetStorage::IsKept(localPath, url, float(cacheHours));
  if (isKept) DebugLog::Log("LOAD FROM LOCAL: " + localPath);
  const bool isShown = co_await Load(url, localPath, isKept);
  if (isShown && !isKept && Files::Exists(localPath)) CachedAssetStorage::Keep(localPath, url);
}

void ImageLoader::LoadFromUrlWithoutCache(const std::string& url) { StartRoutine(Load(url, "", false)); }

Routine<bool> ImageLoader::Load(std::string url, std::string localPath, bool allowCache) {
  isLoading = true;
  const Ref<TextureSprite> sprite = co_await ImageDownloader::DownloadImageCor(url, localPath, allowCache);
  isLoading = false;
  wanted_.reset();
  Object()->SetActive(bool(sprite));
  if (sprite) Show(sprite);
  co_return bool(sprite);
}

void ImageLoader::Show(Ref<TextureSprite> sprite) {
  if (rawImage) rawImage->texture = sprite->texture;
  if (image) image->sprite = sprite;
  // The old sprite goes only after the elements have been given the new one, so that they don't
  // point to an unloaded picture.
  Resources::Unload(shown_.Get());
  shown_ = sprite;
}

void ImageLoader::ResetSprite() {
  if (image && defaultSprite) image->sprite = defaultSprite;
}

void ImageLoader::SetBackgroundColor(Color color) {
  if (rawImage) rawImage->color = color;
  if (image) image->color = color;
}

void ImageLoader::Disable() {
  // A stopped Load never reaches the line that resets this.
  isLoading = false;
  StopRoutines();
}

void ImageLoader::Destroy() { Resources::Unload(shown_.Get()); }
