/*
 * Turns key presses into calls on the first character found in the scene. Start finds it and adds
 * its object to the BPMTick, if there is one; each frame then settles the mode before the lanes
 * are read, so a mode key counts in the same frame.
 */
#include "game/tools/trying/TestCharacterController.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "game/play/music/BPMTick.h"
#include "game/singers/Character.h"

REGISTER(TestCharacterController);

namespace {

constexpr const char* kLanes[] = {"left", "down", "up", "right"};

}  // namespace

void TestCharacterController::Start() {
  character = Scenes::FindFirst<Character>();
  if (auto* tick = Get<BPMTick>(); tick && character) tick->Add(character->Object());
}

void TestCharacterController::Frame() {
  ChooseMode();
  if (character) PlayLanes();
  PlaySpecials();
}

void TestCharacterController::ChooseMode() {
  if (Input::IsKeyDown("0")) singMode = missMode = false;
  if (Input::IsKeyDown("1")) singMode = true, missMode = false;
  if (Input::IsKeyDown("2")) singMode = false, missMode = true;
}

void TestCharacterController::PlayLanes() {
  for (int lane = 0; lane < 4; ++lane) {
    if (!Input::IsKeyDown(kLanes[lane])) continue;
    if (singMode)
      character->Sing(lane);
    else if (missMode)
      character->MissNote(lane);
    else
      character->SingLongStart(lane);
  }
  // Releases matter in the held mode alone, where each SingLongStart needs its SingLongEnd.
  for (int lane = 0; lane < 4; ++lane)
    if (Input::IsKeyUp(kLanes[lane]) && !singMode && !missMode) character->SingLongEnd(lane);
}

void TestCharacterController::PlaySpecials() {
  // Keys and animations are paired by index, and the shorter list sets the limit: by default,
  // space plays "jump".
  for (size_t i = 0; i < std::min(specialKeys.size(), specialAnims.size()); ++i) {
    if (!Input::IsKeyDown(Input::KeyName(specialKeys[i]))) continue;
    if (character)
      character->PlayAnimationByName(specialAnims[i]);
    else if (animator)
      animator->Play(specialAnims[i]);
  }
}
