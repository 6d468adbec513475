#pragma once

#include <vector>

#include "game/foundation/overlay/Overlay.h"

class AudioClip;
class Image;
class Sprite;

// Covers the screen with icons that pop up one after another, and leave the same way.
class SceneLoadingIcon : public Overlay<SceneLoadingIcon> {
 public:
  static constexpr char kTemplate[] = "SceneLoadingCanvasIcon";

  Ref<SceneObject> bg;
  Ref<SceneObject> content;
  std::vector<Ref<Image>> loadingImage;
  std::vector<Ref<Sprite>> loadingSprites;
  std::vector<Ref<AudioClip>> soundFxIcons;
  Event<> onShow, onHide, onBtnClick;
  float animTime = 0.2f;  // until the last icon comes
  float iconAnimTime = 0.05f;
  float scaleTo = 1;

  void StartLoading();
  void EndLoading();
  void OnClick();  // bursts an icon

  FIELDS(bg, content, loadingImage, loadingSprites, soundFxIcons, onShow, onHide, onBtnClick, animTime,
         iconAnimTime, scaleTo)
  ACTIONS(OnClick)

 private:
  // In the turn of the icon with this number.
  void InTurn(int number, std::function<void()> call);
  void Show(Image& icon);
  void Scale(SceneObject* icon, float scale);

  void SetOpen(bool open);
};
