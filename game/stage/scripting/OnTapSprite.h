#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

// A sprite that can be tapped; its object has a BoxCollider. The touch doesn't reach the notes behind it.
class OnTapSprite : public Component {
 public:
  static constexpr int order = -3;  // before the song judges what was pressed

  Event<> onTap, onTapUp;
  Ref<SceneObject> messageObject;  // is told, too: OnTapSpriteDown and OnTapSpriteUp
  bool isPreventTouchNoteBehide = true;
  bool ignoreWhenPauseGame = true;
  bool ignoreWhenGameOver = true;
  bool isUseMouse = false;  // only finger 0
  bool isPressed = false;
  int touchIndex = -1;  // the finger

  void Frame() override;

  FIELDS(onTap, onTapUp, messageObject, isPreventTouchNoteBehide, ignoreWhenPauseGame, ignoreWhenGameOver,
         isUseMouse)

 private:
  bool IsIgnored() const;
  bool IsUnder(Vec2 screen) const;
  bool IsCovered(Vec2 screen) const;
  void TapDown();
  void TapUp();
  void Release();
};
