/*
 * Turns touches into the press and release of a sprite, following one finger at a time. Frame
 * first ends a press whose finger is gone, then goes through the touches to start a press or end
 * the current one. TapDown and TapUp pass this on to the song's touches, the message object and
 * the events.
 */
#include "game/stage/scripting/OnTapSprite.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/SceneObject.h"
#include "engine/services/Phone.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pointer.h"
#include "game/basis/DebugLog.h"
#include "game/play/song/GameController.h"

REGISTER_FOR_PACKS(OnTapSprite);

bool OnTapSprite::IsIgnored() const {
  const GameController* game = GameController::THIS.Get();
  // Outside a song there is no controller, and nothing is ignored.
  return game && ((ignoreWhenPauseGame && game->gameState == GameState::PAUSE) ||
                  (ignoreWhenGameOver && game->gameState == GameState::GAME_OVER));
}

bool OnTapSprite::IsUnder(Vec2 screen) const {
  const GameController* game = GameController::THIS.Get();
  // The touch must be turned into a world point by the camera that draws the sprite: the song's
  // for the "Map" layer, the main one otherwise.
  const bool isOnStage = Object()->Layer() == Layers::Index("Map") && game && game->mapCamera;
  const Camera* camera = isOnStage ? game->mapCamera.Get() : Camera::Main();
  const auto* area = Get<BoxCollider>();
  return camera && area && area->IsActive() && area->Contains(camera->ScreenToWorld(screen));
}

// By an ad or another page, say.
bool OnTapSprite::IsCovered(Vec2 screen) const {
  // Having no UI under the finger, or UI on the sprite's own canvas, doesn't count as covered.
  const SceneObject* touched = UiPointer::ObjectAt(screen);
  return touched && Canvas::Of(*touched) != Canvas::Of(*Object());
}

void OnTapSprite::Frame() {
  // A finger can drop out of the list without its end being seen here. The sprite would then stay
  // pressed and take no new tap.
  if (isPressed && std::ranges::none_of(Input::Touches(),
                                        [this](const Touch& touch) { return touch.finger == touchIndex; }))
    return Release();
  for (const Touch& touch : Input::Touches()) {
    if (isUseMouse && touch.finger != 0) continue;
    if (!isPressed && touch.phase == TouchPhase::Began && IsUnder(touch.position) &&
        !IsCovered(touch.position)) {
      isPressed = true;
      touchIndex = touch.finger;
      TapDown();
    } else if (isPressed && touch.finger == touchIndex && touch.phase != TouchPhase::Began) {
      // Sliding off the sprite ends the press like lifting the finger. Sliding back doesn't start
      // another, since that takes a touch that has just begun.
      if (touch.IsOver() || !IsUnder(touch.position)) Release();
    }
  }
}

void OnTapSprite::Release() {
  // Reset before TapUp, which may return early, so that the next tap is accepted in either case.
  isPressed = false;
  touchIndex = -1;
  TapUp();
}

void OnTapSprite::TapDown() {
  if (IsIgnored()) return;
  DebugLog::Log("OnMouseDown :: " + Object()->name);
  if (GameController::THIS && isPreventTouchNoteBehide)
    GameController::THIS->touches.PushObjectPreventTouchDown(Get<BoxCollider>());
  Phone::Vibrate(Pulse::Medium);
  if (messageObject) messageObject->Send("OnTapSpriteDown", AnyRef(Self()));
  onTap.Invoke();
}

void OnTapSprite::TapUp() {
  if (IsIgnored()) return;
  DebugLog::Log("OnMouseUp :: " + Object()->name);
  if (GameController::THIS && isPreventTouchNoteBehide)
    GameController::THIS->touches.PushObjectPreventTouchUp(Get<BoxCollider>());
  if (messageObject) messageObject->Send("OnTapSpriteUp", AnyRef(Self()));
  onTapUp.Invoke();
}
