#pragma once

#include <string>

#include "engine/scene/Component.h"

class Animator;
class Camera;

// Saves what a camera sees of an animation as numbered pictures, so many a second. C begins and ends it.
class AnimationCapture : public Component {
 public:
  Ref<Camera> captureCamera;
  Ref<SceneObject> targetObject;               // whose animation it is
  std::string folderName = "AnimationFrames";  // in the data folder
  std::string animationName = "spritemap1";    // the state to play
  int frameRate = 10;
  bool autoCaptureWhenStart = true;
  bool autoStopCaptureWhenEnd = true;

  bool capturing = false;
  int frameIndex = 0;  // goes on counting, so that no run overwrites another

  void Start() override;
  void Frame() override;
  void LateFrame() override;
  void CaptureFrame();

  FIELDS(captureCamera, targetObject, folderName, animationName, frameRate, autoCaptureWhenStart,
         autoStopCaptureWhenEnd)
  ACTIONS(CaptureFrame)

 private:
  Ref<Animator> animator_;
  std::string state_;  // that is played
  std::string outputFolder_;
  float frameInterval_ = 1;
  float timeSinceCapture_ = 0;
};
