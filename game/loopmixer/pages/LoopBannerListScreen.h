#pragma once

#include <vector>

#include "game/catalogue/songs/Html5GameData.h"
#include "game/foundation/scene/SceneController.h"

class ImageLoader;
class LoopBannerListScreen;
class SongUI;
class Text;
class TextAsset;

// One web game of the list.
class LoopGameBanner : public Component {
 public:
  Html5GameData html5GameData;
  Ref<LoopBannerListScreen> loopBannerListScreen;
  Ref<ImageLoader> imageLoader;
  Ref<Text> text;
  Ref<SceneObject> gDownloaded;  // shown while it still has to be downloaded

  void SetData(const Html5GameData& game);
  Routine<> LoadImageFromUrl();
  void OnClickBanner();

  FIELDS(imageLoader, text, gDownloaded)
  ACTIONS(OnClickBanner)
};

// Everything to play with sounds: loop mixes, the making of singers, and web games.
class LoopBannerListScreen : public SceneController {
 public:
  Ref<LoopGameBanner> loopGameBannerPrefab;
  Ref<SceneObject> loopGameBannerParent;
  Ref<TextAsset> html5GameJson;  // while there is no list at the configured address
  Ref<SongUI> mixPrefab;
  Ref<SceneObject> mixParent;
  std::vector<Html5GameData> games;
  std::vector<Ref<LoopGameBanner>> banners;

  void Start() override;
  void SetData(std::vector<Html5GameData> newGames);
  void OnClickBanner(const Html5GameData& game);

  FIELDS_OF(SceneController, loopGameBannerPrefab, loopGameBannerParent, html5GameJson, mixPrefab, mixParent)

 private:
  void ShowMixes();
  Routine<> LoadList();
  Routine<> LoadImages();
  Routine<> Enter(Html5GameData game);
};
