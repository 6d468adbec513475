#pragma once

#include <optional>
#include <string>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

class Image;
class RawImage;
class Sprite;
class TextureSprite;

// Shows a picture from the web on its element, and hides it while there is none.
class ImageLoader : public Component {
 public:
  Ref<RawImage> rawImage;
  Ref<Image> image;
  Ref<Sprite> defaultSprite;
  bool isLoading = false;

  // The picture is kept in the file for so many hours; -1 is the usual time. What is hidden fetches it once it
  // can be seen.
  void LoadFromUrl(const std::string& url, const std::string& localPath, int cacheHours = -1);
  Routine<> LoadFromUrlCoroutine(std::string url, std::string localPath, int cacheHours = -1);
  void LoadFromUrlWithoutCache(const std::string& url);
  void ResetSprite();
  void SetBackgroundColor(Color color);

  void Enable() override;
  void Disable() override;
  void Destroy() override;

  FIELDS(rawImage, image, defaultSprite)
  ACTIONS(LoadFromUrlWithoutCache, ResetSprite)

 private:
  struct Request {
    std::string url, localPath;
    int cacheHours;
  };

  // False when there is no such picture.
  Routine<bool> Load(std::string url, std::string localPath, bool allowCache);
  void Show(Ref<TextureSprite> sprite);

  std::optional<Request> wanted_;  // until it was fetched
  Ref<TextureSprite> shown_;
};
