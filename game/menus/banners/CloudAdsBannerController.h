#pragma once

#include "engine/scene/Component.h"
#include "game/menus/banners/CloudAdsBanner.h"

class CloudAdsBannerItemController;
class HomeController;

// The banners of the title, from the backend; where that has none, one of the house's own.
class CloudAdsBannerController : public Component {
 public:
  Ref<CloudAdsBannerItemController> fullScreenAdsBanner, homeAdsBanner, supportAdsBanner, forceUpdateBanner;
  Ref<HomeController> home;  // to which those lead that stay in the game

  void Start() override;
  void Frame() override;

  FIELDS(fullScreenAdsBanner, homeAdsBanner, supportAdsBanner, forceUpdateBanner, home)

 private:
  void SubmitEvents();
  void FetchBanners();
  void ShowBanners(const CloudAdsBannerCollection& collection);
  void ShowHouseBanner();

  bool isStarted_ = false;
};

// The banners of the hub: weeks and mods that the song catalogue names, and events that run.
class LocalAdsBannerController : public Component {
 public:
  Ref<CloudAdsBannerItemController> adsBanner;

  void Start() override;

  static Banners FromCatalogue();

  FIELDS(adsBanner)

 private:
  static void Open(const MatchedGameEventModel& target);
};
