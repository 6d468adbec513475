/*
 * Takes camera, zoom, shake, focus and layout requests without moving anything. The calls leave no
 * state behind, so their order makes no difference.
 */
#include "game/play/GameController.h"

// Does not branch on the item, so a note event handed in here starts no shake, zoom or focus
// change.
void GameController::HandleEvent(const NoteEventItem&) {}
// The strings are not parsed, so malformed or empty text raises no error here.
void GameController::ScreenShake(const std::string&, const std::string&, bool, bool, bool) {}
void GameController::ScreenShakePosition(const std::string&, const std::string&) {}
void GameController::ScreenShakeRotation(const std::string&, const std::string&) {}
void GameController::ScreenShakeScale(const std::string&, const std::string&) {}
void GameController::AddCameraZoom(float, float, float) {}
void GameController::AddCameraHudZoom55(float, float, Ease) {}
void GameController::AddCameraHudZoom54(float, float, float, Ease) {}
void GameController::SetCameraHudZoom54(float, float, Ease) {}
void GameController::SetCameraZoom(float, float, Ease) {}
void GameController::SetMainCamZoom46(float, float) {}
void GameController::SetMapZoom(float, float) {}
void GameController::UpdateMapSize() {}
void GameController::FocusCharacter(Ref<Character>) {}
void GameController::CheckFocusCharacterChange(BoxBase&) {}
// Locking keeps no flag or count, so unbalanced lock and unlock calls do not influence
// FocusCharacter.
void GameController::LockFocusCharacter() {}
void GameController::UnlockFocusCharacter() {}
void GameController::FocusObject(Ref<SceneObject>) {}
void GameController::FitCamerasToScreen() {}
// Does not go on to FitCamerasToScreen, LayoutMap or UpdateMapSize, so a size change alone
// triggers none of them.
void GameController::OnScreenSizeChanged(float, float) {}
void GameController::LayoutMap() {}
void GameController::UpdateTapAreaPosition(float) {}
void GameController::SetTapAreaTransparent() {}
void GameController::DisableTouchAndMissNoteEvents() {}
