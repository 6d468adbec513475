#pragma once

#include <vector>

#include "engine/scene/Component.h"

class Button;

// Shows one of several options, with arrows to the others.
class CustomSelectOptionUI : public Component {
 public:
  std::vector<Ref<SceneObject>> optionObjs;
  Ref<Button> btnNext, btnPrevious;
  Ref<Button> btnSelection;   // the option itself: next, too
  bool isCircleLoop = false;  // from the last to the first
  Event<int> onNextAction, onPreviousAction;

  void Start() override;
  int GetCurrentSelection() const { return currentIndex_; }
  void SetCurrentSelection(int index);  // tells nobody

  FIELDS(optionObjs, btnNext, btnPrevious, btnSelection, isCircleLoop, onNextAction, onPreviousAction)
  ACTIONS(SetCurrentSelection)

 private:
  int Count() const { return int(optionObjs.size()); }
  void Step(int by, Event<int>& told);

  int currentIndex_ = -1;
};
