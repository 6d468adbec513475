#include "game/stage/actions/AnimationTool.h"

#include "engine/core/Tween.h"
#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"
#include "game/ads/AdsManager.h"
#include "game/catalogue/songs/GameStatic.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/activity/GameActivityCenter.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/play/music/MusicController.h"
#include "game/play/notes/NoteMappingData.h"
#include "game/play/song/GameController.h"
#include "game/play/song/LevelData.h"
#include "game/save/SaveStore.h"
#include "game/stage/TextGameController.h"
#include "game/stage/actions/ActionArguments.h"
#include "game/stage/maps/MapData.h"

REGISTER(AnimationTool);

namespace {

GameController* Game() { return GameController::RunningSong(); }
LevelController* Levels() { return LevelController::ins.Get(); }

// Calls an operation of the running song with the numbers of a text.
void CallWith(const std::string& text, void (GameController::*operation)(float, float)) {
  const auto numbers = ReadNumbers(text, 2);
  if (numbers && Game()) (Game()->*operation)((*numbers)[0], (*numbers)[1]);
}

void CallWith(const std::string& text,
              void (GameController::*shake)(const std::string& stage, const std::string& camera)) {
  const size_t colon = text.find(':');
  if (colon == std::string::npos || !Game()) return;
  (Game()->*shake)(text.substr(0, colon), text.substr(colon + 1, text.find(':', colon + 1) - colon - 1));
}

}  // namespace

// ---- Camera, HUD and stage ---------------------------------------------------------------------------

void AnimationTool::AddCameraZoom55(const std::string& arguments) {
  const auto numbers = ReadNumbers(arguments, 3);
  if (numbers && Game()) Game()->AddCameraZoom((*numbers)[0], (*numbers)[1], (*numbers)[2]);
}
void AnimationTool::SetCameraZoom(const std::string& arguments) {
  const ZoomArguments to(arguments);
  if (Game()) Game()->SetCameraZoom(to.zoom, to.seconds, to.ease);
}
void AnimationTool::SetCameraHudZoom54(const std::string& arguments) {
  const ZoomArguments to(arguments);
  if (Game()) Game()->SetCameraHudZoom54(to.zoom, to.seconds, to.ease);
}
void AnimationTool::AddCameraHudZoom54(const std::string& arguments) {
  const ZoomArguments by(arguments, 2);
  if (Game()) Game()->AddCameraHudZoom55(by.zoom, by.seconds, by.ease);
}
void AnimationTool::SetMainCamZoom46(const std::string& arguments) {
  CallWith(arguments, &GameController::SetMainCamZoom46);
}
void AnimationTool::SetMainCamZoom46(Ref<SceneObject> marker) {
  if (!marker || !Game()) return;
  const Ref<Camera> camera = Game()->mainCamera;
  const Vec3 scale = marker->LocalScale();
  Tweens::Kill(camera);
  Tweens::LocalMove(camera->Object(), marker->LocalPosition(), scale.z);
  Tweens::Rotate(camera->Object(), marker->LocalAngles(), scale.z);
  Tweens::Float(
      camera, [camera] { return camera->size; }, [camera](float size) { camera->size = size; }, scale.y,
      scale.z);
}
void AnimationTool::SetMapZoom(const std::string& arguments) {
  CallWith(arguments, &GameController::SetMapZoom);
}

void AnimationTool::ScreenShakePosition(const std::string& arguments) {
  CallWith(arguments, &GameController::ScreenShakePosition);
}
void AnimationTool::ScreenShakeRotation(const std::string& arguments) {
  CallWith(arguments, &GameController::ScreenShakeRotation);
}
void AnimationTool::ScreenShakeScale(const std::string& arguments) {
  CallWith(arguments, &GameController::ScreenShakeScale);
}

void AnimationTool::ChangeScrollSpeed(const std::string& arguments) {
  CallWith(arguments, &GameController::ChangeScrollSpeed);
}
void AnimationTool::AddScrollSpeed(const std::string& arguments) {
  CallWith(arguments, &GameController::AddScrollSpeed);
}

// ---- Whom the camera looks at ------------------------------------------------------------------------

void AnimationTool::FocusCharacter(int who) {
  if (!Game() || !Game()->mapData) return;
  const MapData& stage = *Game()->mapData;
  const bool isLeft = (who == 1) == Levels()->isSwapCharacter;
  Game()->FocusCharacter(who == 0 ? stage.girlFriendPlayer : isLeft ? stage.opPlayer : stage.myPlayer);
}
void AnimationTool::FocusSceneObject(Ref<SceneObject> object) {
  if (Game()) Game()->FocusObject(object);
}
void AnimationTool::UnFocusSceneObjectIn(float seconds) {
  if (Game()) Game()->SetTimeCameraFocusObject(seconds);
}
void AnimationTool::LockFocusCharacter() {
  if (Game()) Game()->LockFocusCharacter();
}
void AnimationTool::UnlockFocusCharacter() {
  if (Game()) Game()->UnlockFocusCharacter();
}
void AnimationTool::SetCameraSpeed55(float seconds) {
  if (Game()) Game()->SetCameraSpeed55(seconds);
}
void AnimationTool::AddCameraSpeed55(float seconds) {
  if (Game()) Game()->AddCameraSpeed55(seconds);
}
void AnimationTool::ResetCameraSpeed55() { SetCameraSpeed55(0.5f); }

// ---- Notes -------------------------------------------------------------------------------------------

void AnimationTool::ChangeTapArea(Ref<SceneObject> original) {
  if (Game()) Game()->ChangeTapArea(original);
}

void AnimationTool::MappingNote(Ref<NoteMappingData> rules) {
  if (!rules || !Game() || !Game()->mapData || Game()->isUseCustomMap) return;
  const Ref<NoteMappingData> ofStage = Game()->mapData->noteMappingData;
  if (!ofStage) return;
  ofStage->Add(rules->list);
  if (const Ref<LevelData> chart = Game()->musicController->levelData) chart->ProcessData();
}

// ---- Songs and progress ------------------------------------------------------------------------------

void AnimationTool::GoToHome() {
  if (Game()) Game()->GoToHome();
}
void AnimationTool::NextLevel() {
  if (Game())
    Game()->NextLevel();
  else if (Levels())
    Levels()->GoToLevel(Levels()->currentSongId + 1);
}
void AnimationTool::GoToLevel(int index) {
  if (Levels()) Levels()->GoToLevel(index);
}
void AnimationTool::GoToLevel(const std::string& songId) {
  if (Levels()) Levels()->GoToLevel(songId);
}
void AnimationTool::SetGameModeFreePlay() {
  if (Levels()) Levels()->SetGameMode(GameMode::FreePlay);
}
void AnimationTool::ChangeListSongWeekStoryMode(const std::string& week) {
  if (!Levels()) return;
  if (Levels()->gameMode != GameMode::StoryMode && Levels()->gameMode != GameMode::StoryModeNoteUp) return;
  Levels()->ChangeListSongWeek(week);
  Levels()->needUpdateListSong = true;
}
void AnimationTool::UnlockWeekStoryMode(const std::string& weekId) {
  SaveStore::SetWeekUnlocked(GameMode::StoryMode, weekId, true);
}
void AnimationTool::UnlockWeekStoryModeNoteUp(const std::string& weekId) {
  SaveStore::SetWeekUnlocked(GameMode::StoryModeNoteUp, weekId, true);
}

// ---- Other -------------------------------------------------------------------------------------------

void AnimationTool::FireActionEvent(Ref<ActionEvent> event) {
  GameActivityCenter::Instance()->PushActivity(std::make_shared<ActionEventActivity>(event));
}
void AnimationTool::ShowTextGameController(int seconds) {
  if (TextGameController::ins) TextGameController::ins->Play(seconds);
}
void AnimationTool::PlaySound(Ref<AudioClip> clip) { AudioManager2::Instance()->PlaySFX(clip); }
void AnimationTool::ShowAds(int isMain) {
  if (AdsManager::ins) AdsManager::ins->ShowAdsAndLoading(isMain != 0, [](bool) {});
}
void AnimationTool::RandomRotation(const std::string& bounds) {
  const auto read = ReadBounds(bounds);
  if (!read) return;
  const Vec3 angles = read->Pick();
  Object()->SetLocalAngles(angles);
  Object()->SetRotation(angles.z);
}
void AnimationTool::RandomPosition(const std::string& bounds) {
  if (const auto read = ReadBounds(bounds)) Object()->SetPosition(read->Pick());
}
