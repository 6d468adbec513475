#pragma once
// What the stage and its chart do to the picture: zooms and shakes, for players who want them; and whom the
// camera looks at. The stage's background moves the other way.

#include <string>

#include "engine/core/Math.h"
#include "engine/core/Tween.h"

class Character;
class GameController;

class StageCamera {
 public:
  explicit StageCamera(GameController& game) : game_(game) {}

  // ---- Sizes ----
  float drawnMainSize = 0, drawnMapSize = 0;  // that the scene was made with
  Vec2 fittedScreen;                          // in pixels; the window may take another shape at any time
  float singersSpread = 1;
  float lackOfSky = 0;  // 0: as much of it is seen as in an upright window; 1: as little as in one of 16 to 9
  Ref<Character> loweredCompanion;
  float loweredBy = 0;
  float defaultMainCameraSize = 0;
  float defaultMapCameraSize = 0;
  float mapCameraSize = 1;
  float defaultMapScale = 0;
  float mapZoom = 0;
  float hudZoom = 1;
  bool isIntroZoomDone = false;

  void AddCameraZoom(float ratio, float hudRatio, float duration);
  void SetCameraZoom(float zoom, float duration, Ease ease);
  void SetMainCamZoom46(float size, float duration);
  void AddCameraHudZoom55(float add, float duration, Ease ease);
  void AddCameraHudZoom54(float add, float duration, float timeBack, Ease ease);
  void SetCameraHudZoom54(float zoom, float duration, Ease ease);
  void SetMapZoom(float zoom, float duration);
  void UpdateMapSize();
  void TakeDrawnSizes();
  void FitStage(float size);  // what the chart has zoomed stays so

  // ---- Shakes: "seconds, strength" for the stage and for the camera ----
  void ScreenShake(const std::string& stage, const std::string& camera, bool position, bool rotation,
                   bool scale);

  // ---- Focus ----
  float cameraFocusDuration = 0.5f;
  float timeChangeFocus = 0;       // it goes to the other side after that …
  float timeSinceFocusChange = 0;  // … without a change
  float lastFocusChangeTime = 0;
  Ref<Character> focusCharacter;
  bool isFocusOnOpponent = true;
  bool isFocusLocked = false;

  // ---- On an object, which it follows ----
  bool isFocusingObject = false;
  bool isFocusObjectReady = false;
  Ref<SceneObject> focusObject;
  float focusObjectTime = -1;  // -1: without end
  float focusObjectElapsed = 0;
  Vec3 focusObjectStart, focusObjectTarget;

  void FocusObject(Ref<SceneObject> object);
  void GlideToFocusObject();
  void FollowFocusObject();  // each frame

 private:
  bool HasHudZoom() const;

  GameController& game_;
};
