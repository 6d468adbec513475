/*
 * Answers touch questions as if nothing were hit: HandleTouch reads no input, the position tests
 * are false, the note search is empty, and pressing, holding or releasing a note changes nothing.
 * The tests do not build on one another, so changing one does not alter the rest.
 */
#include "game/play/GameController.h"

void GameController::HandleTouch() {}
// Zero comes back for any position, so the result alone does not tell a press from no press.
int GameController::GetLanePress(float, bool) { return 0; }
bool GameController::IsPressLine(float, float) const { return false; }
// Gives a position although GetPerfectArea gives null, so having a Vec3 does not show that an area
// object exists.
Vec3 GameController::GetPerfectAreaPosition(bool) const { return {}; }
Ref<SceneObject> GameController::GetPerfectArea(bool) const { return nullptr; }
// Ignores its input, so different points map to the same value-initialised Vec3.
Vec3 GameController::ToJudgePoint(Vec3) { return {}; }
// An empty vector stands for no note, so callers must test it before taking the first element.
std::vector<Ref<BoxBase>> GameController::FindTouchedNotes(Vec3, bool, bool) { return {}; }
bool GameController::IsPointOnNote(Vec3, const BoxBase&, bool, bool) const { return false; }
bool GameController::IsPointNearNote(Vec3, const BoxBase&, bool, bool) const { return false; }
bool GameController::IsPointInColliders(const std::vector<Ref<BoxCollider>>&, Vec3) const { return false; }
void GameController::PressNote(BoxBase&, int, Vec3, Vec3) {}
void GameController::HoldNote(BoxBase&, int, Vec3) {}
void GameController::ReleaseNote(BoxBase&, int) {}
void GameController::HandlePressWithoutNote(Vec3, const std::vector<Ref<BoxBase>>&, bool) {}
bool GameController::HasPlayerNoteBetweenLines() const { return false; }
bool GameController::HasPassedUntouchedNote() const { return false; }
float GameController::GetMultiTouchArea() const { return 0; }
// The collider is not kept, so push and remove calls need no pairing, and a remove without a push
// does nothing.
void GameController::PushObjectPreventTouchDown(Ref<BoxCollider>) {}
void GameController::PushObjectPreventTouchUp(Ref<BoxCollider>) {}
void GameController::RemoveObjectPreventTouchDown(Ref<BoxCollider>) {}
void GameController::RemoveObjectPreventTouchUp(Ref<BoxCollider>) {}
bool GameController::isTriggerEnterTop(const BoxBase&) const { return false; }
// Takes the box by non-const reference, unlike the neighbouring checks, so callers need a mutable
// box even though this body does not modify it.
bool GameController::isTriggerPerfect(BoxBase&) { return false; }
bool GameController::isTriggerEnterBottom1(const BoxBase&) const { return false; }
bool GameController::isTriggerExitBottom1(const BoxBase&) const { return false; }
bool GameController::IsBoxPassTouchArea(const BoxBase&) const { return false; }
bool GameController::IsBoxOverLine(const BoxBase&, float) const { return false; }
bool GameController::IsBoxTouchLine(const BoxBase&) const { return false; }
