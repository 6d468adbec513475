#pragma once

#include "engine/scene/Component.h"
#include "game/menus/banners/CloudAdsBanner.h"

class Button;
class Image;
class ImageLoader;
class Text;

// One banner at a time, and buttons to the others.
class CloudAdsBannerItemController : public Component {
 public:
  static constexpr const char* CacheImageFolder = "CloudBannerImage";

  Ref<ImageLoader> iconLoader, backgroundLoader;
  Ref<Text> content;
  Ref<Button> btnNext, btnPrev;                              // may be missing
  Ref<SceneObject> btnLook;                                  // too; there for those that lead somewhere
  Event<const MatchedGameEventModel&> onMatchedGameClicked;  // it leads to a place in this game
  CloudAdsBanner currentBanner;

  void Start() override;
  void Show(Banners list);
  virtual void Show(const CloudAdsBanner& banner);
  void OnClick();
  void Turn(int step);

  FIELDS(iconLoader, backgroundLoader, content, btnNext, btnPrev, btnLook)
  ACTIONS(OnClick)

 private:
  void ShowPicture(const Ref<ImageLoader>& loader, const std::string& url, const std::string& folder);

  Banners banners_;
  int bannerIndex_ = 0;
};

// Shows only what asks for a newer version of this very game, and the code that brings the player's progress
// there.
class ForceUpdateCloudBannerItemController : public CloudAdsBannerItemController {
 public:
  Ref<Text> backupDataId;

  using CloudAdsBannerItemController::Show;
  void Show(const CloudAdsBanner& banner) override;
  void OnCopyBackupDataButtonClicked();

  FIELDS_OF(CloudAdsBannerItemController, backupDataId)
  ACTIONS_OF(CloudAdsBannerItemController, OnCopyBackupDataButtonClicked)
};

// The house's own: what there is to do in this game.
class LocalAdsBannerItemController : public CloudAdsBannerItemController {
 public:
  Ref<Text> contentTxt, descriptionTxt;
  Ref<Image> icon, picture;

  using CloudAdsBannerItemController::Show;
  void Show(const CloudAdsBanner& banner) override;

  FIELDS_OF(CloudAdsBannerItemController, contentTxt, descriptionTxt, icon, picture)
};
