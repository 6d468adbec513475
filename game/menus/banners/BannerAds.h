#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/online/BannerData.h"

class ImageLoader;
class Text;

// A place for banners of the house's other games.
class BannerAds : public Component, public HouseBanners {
 public:
  Ref<SceneObject> gShow;
  std::string id;  // of the place: "home-fullscreen", "result-" and a week's name
  std::string url;
  Ref<ImageLoader> image, imageBg;
  Ref<Text> text;
  bool isLoadFromServer = true;

  void Frame() override;
  void SetData(const BannerData& banner);
  void OnClick();
  void Close();

  // The one for a place, from a list that may also hold banners for other games.
  static const BannerData* Choose(const std::vector<BannerData>& banners, const std::string& place);

  FIELDS(gShow, id, url, image, imageBg, text, isLoadFromServer)
  ACTIONS(OnClick, Close)

 private:
  void Fetch();
  static void Keep(std::vector<BannerData> banners);
  static Routine<> CountHit(std::string place);

  bool isDone_ = false;
};
