#pragma once
// The guns of the shooting game, one at a time. Another one than that in use costs an ad.

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

class GunController;
class Image;
class Text;

class GunsConfig : public Asset {
 public:
  std::vector<Ref<GunController>> listGuns;

  FIELDS(listGuns)
};

class SelectGunController : public Component {
 public:
  Ref<GunsConfig> gunsConfig;
  Ref<SceneObject> container;
  Ref<Image> preview;  // the template of those below
  Ref<SceneObject> btnSelectGun;
  Ref<Text> nameText, guideText;
  std::vector<Ref<SceneObject>> listGuns;  // previews, named by gun
  bool isLoaded = false;
  int currentIndex = 0;

  void Show();
  void Hide() { Object()->SetActive(false); }
  void NextGun() { ShowGun(currentIndex + 1); }
  void PrevGun() { ShowGun(currentIndex - 1); }
  void SelectGun();

  FIELDS(gunsConfig, container, preview, btnSelectGun, nameText, guideText)
  ACTIONS(Show, Hide, NextGun, PrevGun, SelectGun)

 private:
  void LoadGuns();
  void ShowGun(int index);
  void RefreshLabel();
  void ApplySelectedGun();
};
