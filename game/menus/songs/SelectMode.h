/*
 * Declares a difficulty selector whose buttons all end in Step, which wraps round, updates the
 * labels and then calls onValueChanged.
 */
#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Component.h"
#include "game/basis/GameMode.h"

// Chooses the difficulty of the next song.
class SelectMode : public Component {
 public:
  DifficultyMode currentDifficultMode = DifficultyMode::easy;
  std::vector<Ref<SceneObject>> listDifficultMode;  // one for each, of which one shows
  std::function<void()> onValueChanged;
  bool canShowAds = true;

  void Enable() override;

  void NextMode() { Step(1); }
  void PreviousMode() { Step(-1); }
  void OnClickCurrentMode() { NextMode(); }
  // The current value cancels out in Step, so it lands on difficulty itself: from 2 to 0 is a step
  // of -2.
  void Choose(int difficulty) { Step(difficulty - int(currentDifficultMode)); }
  void UpdateTextDifficultMode();

  FIELDS(listDifficultMode, canShowAds)
  ACTIONS(NextMode, PreviousMode, OnClickCurrentMode, Choose)

 private:
  void Step(int by);
  void TellOwner() const;
};
