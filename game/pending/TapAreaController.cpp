/*
 * Touch animations, transparency and layer changes have no effect on the tap area.
 */
#include "game/stage/TapAreaController.h"

void TapAreaController::Start() {}
void TapAreaController::PlayTouchAnim(int, bool) {}
void TapAreaController::PlayMissAnim(int, bool) {}
void TapAreaController::StartLongTouchAnim(int, bool) {}
void TapAreaController::EndLongTouchAnim(int, bool) {}
void TapAreaController::UpdateTransparent(float) {}
void TapAreaController::PrepareSortingOrderLayer() {}
int TapAreaController::SortingOrderLayer1() const { return 0; }
int TapAreaController::SortingOrderLayer2() const { return 0; }
// Offsets don't add up: after a call with 3, SortingOrderLayer1 still returns 0. ChangeLayer1
// leaves it at 0 too.
void TapAreaController::ChangeSortingOrderLayer1ByOffset(int) {}
void TapAreaController::ChangeSortingOrderLayer2ByOffset(int) {}
void TapAreaController::ChangeLayer1(int) {}
void TapAreaController::ChangeLayer2(int) {}
