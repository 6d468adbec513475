#pragma once

#include "engine/scene/Component.h"

class Button;

// The phone's back key, or Escape, asks whether the player wants to leave the game.
class ExitGamePopup : public Component {
 public:
  Ref<Button> btnYes, btnNo;
  Ref<SceneObject> gShow;

  void Wake() override;
  void Frame() override;
  void Show();
  void Hide();

  FIELDS(btnYes, btnNo, gShow)
  ACTIONS(Show, Hide)
};
