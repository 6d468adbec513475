/*
 * Shows or hides the busy sign; counting who still waits is left to Wheel.
 */
#include "game/foundation/overlay/SmallLoadingUI.h"

REGISTER(SmallLoadingUI);

void SmallLoadingUI::ShowLoading(bool withBackground) {
  Object()->SetActive(true);
  if (bg) bg->SetActive(withBackground);
}

void SmallLoadingUI::HideLoading() { Object()->SetActive(false); }
