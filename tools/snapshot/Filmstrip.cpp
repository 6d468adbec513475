// Saves moments of an object's movements side by side, one row for each state of its animator:
//
//   build/filmstrip fox.png chars/default-bf Idle Sing0 Hey     (without names: all states)

#include <iostream>

#include "engine/animation/Animator.h"
#include "engine/app/Engine.h"
#include "engine/assets/Resources.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Capture.h"

namespace {

constexpr int kMoments = 9;
constexpr int kMostStates = 24;
constexpr float kWidth = 2.7f, kHeight = 3.1f;  // of a moment, in units
constexpr int kPixels = 74;                     // of a unit

}  // namespace

int main(int count, char** arguments) {
  if (count < 3) {
    std::cerr << "filmstrip FILE.png TEMPLATE [STATE...]\n";
    return 2;
  }
  const std::string path = arguments[2];
  std::vector<std::string> states(arguments + 3, arguments + count);

  Engine::Options options;
  options.width = int(kMoments * kWidth * kPixels);
  options.height = int((states.empty() ? kMostStates : states.size()) * kHeight * kPixels);
  Engine::Start(options);
  const auto* shown = Resources::Load<SceneObject>(path);
  SceneObject* first = Instantiate(shown);  // some get their controller when they wake
  const Animator* moving = first ? first->Get<Animator>() : nullptr;
  if (!moving || !moving->controller) {
    std::cerr << path << ": no template with an animator\n";
    Engine::Stop();
    return 1;
  }
  if (states.empty())
    for (const AnimationState& state : moving->controller->states) states.push_back(state.name);
  first->SetActive(false);

  auto* camera = SceneObject::Make("Camera")->Add<Camera>();
  camera->size = kMoments * kWidth / 2 / camera->Aspect();
  camera->background = {0.16f, 0.22f, 0.33f, 1};
  const float top = camera->size, left = -kMoments * kWidth / 2;
  for (size_t row = 0; row < states.size(); ++row) {
    for (int moment = 0; moment < kMoments; ++moment) {
      SceneObject* one = Instantiate(shown);
      one->SetPosition({left + (moment + 0.5f) * kWidth, top - (row + 0.9f) * kHeight});
      one->Get<Animator>()->Freeze(states[row], float(moment) / (kMoments - 1) * 0.999f);
    }
  }
  for (int frame = 0; frame < 3; ++frame) Engine::Frame();
  const float height = states.size() * kHeight * kPixels;
  const bool ok = CaptureScreenTo(arguments[1], {0, options.height - height, float(options.width), height});
  Engine::Stop();
  return ok ? 0 : 1;
}
