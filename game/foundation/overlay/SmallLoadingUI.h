#pragma once

#include "game/foundation/overlay/Overlay.h"

// A small sign that the game is busy.
class SmallLoadingUI : public Overlay<SmallLoadingUI> {
 public:
  static constexpr char kTemplate[] = "SmallLoadingCanvas";

  Ref<SceneObject> bg;  // dims the screen, where that is wanted
  int wheels = 0;       // that turn

  void ShowLoading(bool withBackground);
  void HideLoading();

  FIELDS(bg)
};

// Turns while somebody waits, and is gone with them.
class Wheel {
 public:
  explicit Wheel(bool isShown = false) {
    if (isShown) Show();
  }
  ~Wheel() {
    if (shown_ && --shown_->wheels == 0) shown_->HideLoading();  // others may still wait
  }
  Wheel(const Wheel&) = delete;
  Wheel& operator=(const Wheel&) = delete;
  void Show() {
    if (shown_) return;
    shown_ = SmallLoadingUI::Instance();
    ++shown_->wheels;
    shown_->ShowLoading(false);
  }

 private:
  Ref<SmallLoadingUI> shown_;
};
