/*
 * Turns clicks on the arrows into steps through the options. Step finds the new index and tells
 * the listeners, while SetCurrentSelection changes what is seen and which arrows are offered.
 */
#include "game/foundation/widgets/CustomSelectOptionUI.h"

#include "engine/ui/Button.h"

REGISTER(CustomSelectOptionUI);

void CustomSelectOptionUI::Start() {
  const auto next = Bind([this] { Step(1, onNextAction); });
  btnNext->onClick.Add(next);
  if (btnSelection) btnSelection->onClick.Add(next);
  btnPrevious->onClick.Add(Bind([this] { Step(-1, onPreviousAction); }));
  // An option that was chosen before the start is kept; -1 means that there was none.
  if (currentIndex_ < 0) SetCurrentSelection(0);
}

void CustomSelectOptionUI::SetCurrentSelection(int index) {
  if (index < 0 || index >= Count() || index == currentIndex_) return;
  currentIndex_ = index;
  for (int i = 0; i < Count(); ++i)
    if (optionObjs[i]) optionObjs[i]->SetActive(i == index);
  if (isCircleLoop) return;
  btnNext->Object()->SetActive(index < Count() - 1);
  btnPrevious->Object()->SetActive(index > 0);
}

void CustomSelectOptionUI::Step(int by, Event<int>& told) {
  int index = currentIndex_ + by;
  // Count is added because % keeps the sign: one back from 0 among 4 options is (-1 + 4) % 4 = 3.
  if (isCircleLoop && Count() > 0) index = (index + Count()) % Count();
  if (index < 0 || index >= Count()) return;
  SetCurrentSelection(index);
  told.Invoke(index);
}
