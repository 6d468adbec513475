#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/foundation/overlay/CreepingPercent.h"
#include "game/foundation/overlay/Overlay.h"

class Image;
class Sprite;
class Text;

// Covers the whole screen while scenes change.
class SceneLoading : public Overlay<SceneLoading> {
 public:
  static constexpr char kTemplate[] = "SceneLoadingCanvas";

  Ref<Text> loadingText;
  Ref<SceneObject> bg;
  Ref<SceneObject> content;
  Ref<Image> loadingImage;
  std::vector<Ref<Sprite>> loadingSprites;  // another one at each start
  Ref<SceneObject> btnSkip;
  Event<> onHide;
  float animTime = 0.2f;  // between onHide and its end

  void StartLoading();
  void EndLoading();
  // In place of the percentage, until the next start.
  void ShowCustomLoadingText(const std::string& text);
  void ShowCustomLoadingTextWithSkipButton(const std::string& text, std::function<void()> onSkip,
                                           bool hideOnSkip = true, const std::string& label = "Skip");
  void HideSkipButton();
  void OnClickSkip();

  void Frame() override;

  FIELDS(loadingText, bg, content, loadingImage, loadingSprites, btnSkip, onHide, animTime)
  ACTIONS(OnClickSkip)

 private:
  Routine<> Hide();
  void Close();

  RoutineHandle<> hiding_;
  CreepingPercent percent_;
  bool hasCustomText_ = false;
  std::function<void()> onSkip_;
  bool hideOnSkip_ = true;
};
