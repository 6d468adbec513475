#pragma once

#include "game/foundation/overlay/Overlay.h"

// A small sign that the game is busy.
class SmallLoadingUI : public Overlay<SmallLoadingUI> {
 public:
  static constexpr char kTemplate[] = "SmallLoadingCanvas";

  Ref<SceneObject> bg;  // dims the screen, where that is wanted

  void ShowLoading(bool withBackground);
  void HideLoading();

  FIELDS(bg)
};
