/*
 * Plays one animation state and writes what a camera sees to numbered PNG files at a steady pace.
 * Start prepares the folder, the interval and the state, C turns capturing on and off in Frame,
 * and LateFrame counts the time and calls CaptureFrame when a picture is due. CaptureFrame can
 * also end the run, when saving fails or the animation is over.
 */
#include "game/tools/authoring/AnimationCapture.h"

#include <algorithm>
#include <cstdio>
#include <memory>

#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/platform/Window.h"
#include "engine/storage/Files.h"

REGISTER(AnimationCapture);

void AnimationCapture::Start() {
  // The time starts at a full interval, so the first frame with capturing on and time passing is
  // taken at once. At least one picture a second keeps the division valid: 10 gives 0.1 seconds, 0
  // gives 1.
  frameInterval_ = timeSinceCapture_ = 1.f / float(std::max(1, frameRate));
  outputFolder_ = Files::Within(Files::Data(), folderName).value_or("");
  if (outputFolder_.empty() || !Files::MakeFolder(outputFolder_))
    return Log::Error("Can't capture into the folder \"" + folderName + "\"");
  animator_ = targetObject ? targetObject->Get<Animator>() : nullptr;
  capturing = autoCaptureWhenStart;
  if (!animator_) return;
  animator_->Play(animationName);
  state_ = animator_->CurrentState();
}

void AnimationCapture::Frame() {
  if (!Input::IsKeyDown("c") || outputFolder_.empty()) return;
  capturing = !capturing;
  Log::Info(capturing ? "Start capture" : "Stop capture");
}

void AnimationCapture::LateFrame() {
  if (!capturing) return;
  timeSinceCapture_ += Time::delta;
  if (timeSinceCapture_ <= frameInterval_) return;
  timeSinceCapture_ = 0;
  CaptureFrame();
}

void AnimationCapture::CaptureFrame() {
  const std::unique_ptr<Texture> picture(Texture::Make(Screen::Width(), Screen::Height()));
  captureCamera->RenderTo(picture.get());
  char name[40];
  std::snprintf(name, sizeof name, "/frame_%04d.png", frameIndex);
  if (!picture->SavePng(outputFolder_ + name)) {
    capturing = false;
    return;
  }
  ++frameIndex;
  Log::Info("Capture frame " + std::to_string(frameIndex) + " at time " + ToText(float(Time::real)));
  // Asked after saving, so the picture that meets the end is kept. One full pass counts as the
  // end, and so does a change to another state.
  const bool isOver = animator_ && (animator_->NormalisedTime() >= 1 || animator_->CurrentState() != state_);
  if (!isOver || !autoStopCaptureWhenEnd) return;
  Log::Info("Animation capture complete.");
  capturing = false;
}
