/*
 * Keeps lists of callbacks, one per stage and one for resets, and runs them in order of
 * registration.
 */
#include "engine/core/Stage.h"

#include <vector>

namespace {

using Works = std::vector<std::function<void()>>;

Works& WorksOf(Stage stage) {
  // FrameEnd must stay the last stage, as it sets the array's size. Made on first use, so static
  // OnStage objects elsewhere can register in any order.
  static auto* works = new Works[int(Stage::FrameEnd) + 1];
  return works[int(stage)];
}

Works& Resets() {
  static auto* works = new Works;
  return *works;
}

}  // namespace

OnStage::OnStage(Stage stage, std::function<void()> work) { WorksOf(stage).push_back(std::move(work)); }

void OnStage::Run(Stage stage) {
  // Work must not register more for the same stage, as push_back would invalidate this loop.
  for (const auto& work : WorksOf(stage)) work();
}

OnReset::OnReset(std::function<void()> work) { Resets().push_back(std::move(work)); }

void OnReset::Run() {
  for (const auto& work : Resets()) work();
}
