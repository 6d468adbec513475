/*
 * Turns the actions that a stage calls by name into calls on the running song, the level list, the
 * save and other services. Most follow one path: read the text, check that a song runs, pass the
 * values on. The object keeps no state of its own, so actions don't depend on each other through
 * it. What lasts is in the song's camera, the stage's note rules, the level controller or the
 * save.
 */
#include "game/stage/actions/AnimationTool.h"

#include "engine/assets/PackClasses.h"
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
#include "game/stage/actions/ActionArguments.h"
#include "game/stage/maps/MapData.h"
#include "game/stage/words/TextGameController.h"

REGISTER_FOR_PACKS(AnimationTool);

namespace {

// Asked anew in each action, as a stage may also call them where no song runs; none is returned
// then.
GameController* Game() { return GameController::RunningSong(); }
LevelController* Levels() { return LevelController::ins.Get(); }

// Two numbers in a text, for the running song.
template <class Function>
void WithNumbers(const std::string& text, Function function) {
  // "1.5:2" calls the function with 1.5 and 2. If either number can't be read, or no song runs, it
  // is not called.
  const auto numbers = ReadNumbers(text, 2);
  if (numbers && Game()) function(*Game(), (*numbers)[0], (*numbers)[1]);
}

// "seconds, strength" of the stage, ":", and the same of the camera.
void Shake(const std::string& text, bool position, bool rotation, bool scale) {
  const size_t colon = text.find(':');
  if (colon == std::string::npos || !Game()) return;
  // In "0.5,0.2:0,0" the stage gets "0.5,0.2" and the camera "0,0". A further colon ends the
  // camera's part; without one, substr stops at the end of the text.
  const std::string camera = text.substr(colon + 1, text.find(':', colon + 1) - colon - 1);
  Game()->camera.ScreenShake(text.substr(0, colon), camera, position, rotation, scale);
}

}  // namespace

// ---- Camera, HUD and stage ---------------------------------------------------------------------------

void AnimationTool::AddCameraZoom55(const std::string& arguments) {
  // All three numbers are needed, or nothing happens.
  const auto numbers = ReadNumbers(arguments, 3);
  if (numbers && Game()) Game()->camera.AddCameraZoom((*numbers)[0], (*numbers)[1], (*numbers)[2]);
}
void AnimationTool::SetCameraZoom(const std::string& arguments) {
  // Unlike the actions that need all their numbers, this one acts on an unreadable text too: it
  // goes to zoom 1 in 0 seconds.
  const ZoomArguments to(arguments);
  if (Game()) Game()->camera.SetCameraZoom(to.zoom, to.seconds, to.ease);
}
void AnimationTool::SetCameraHudZoom54(const std::string& arguments) {
  const ZoomArguments to(arguments);
  if (Game()) Game()->camera.SetCameraHudZoom54(to.zoom, to.seconds, to.ease);
}
void AnimationTool::AddCameraHudZoom54(const std::string& arguments) {
  // The seconds are the third part here, not the second: "0.1::0.5" adds 0.1 with 0.5 seconds.
  const ZoomArguments by(arguments, 2);
  if (Game()) Game()->camera.AddCameraHudZoom55(by.zoom, by.seconds, by.ease);
}
void AnimationTool::SetMainCamZoom46(const std::string& arguments) {
  WithNumbers(arguments, [](GameController& song, float size, float seconds) {
    song.camera.SetMainCamZoom46(size, seconds);
  });
}
void AnimationTool::SetMainCamZoom46(Ref<SceneObject> marker) {
  if (!marker || !Game()) return;
  // The functions below hold this reference by value, because the tween calls them long after this
  // method has returned.
  const Ref<Camera> camera = Game()->mainCamera;
  const Vec3 scale = marker->LocalScale();
  // Ends the tweens bound to the camera first, or an earlier change of its size would work against
  // the new one.
  Tweens::Kill(camera);
  // Place, turn and size share one duration: a marker with the scale (1, 4, 2) brings the camera
  // to size 4 within 2 seconds.
  Tweens::LocalMove(camera->Object(), marker->LocalPosition(), scale.z);
  Tweens::Rotate(camera->Object(), marker->LocalAngles(), scale.z);
  Tweens::Float(
      camera, [camera] { return camera->size; }, [camera](float size) { camera->size = size; }, scale.y,
      scale.z);
}
void AnimationTool::SetMapZoom(const std::string& arguments) {
  WithNumbers(arguments,
              [](GameController& song, float zoom, float seconds) { song.camera.SetMapZoom(zoom, seconds); });
}

void AnimationTool::ScreenShakePosition(const std::string& arguments) {
  Shake(arguments, true, false, false);
}
void AnimationTool::ScreenShakeRotation(const std::string& arguments) {
  Shake(arguments, false, true, false);
}
void AnimationTool::ScreenShakeScale(const std::string& arguments) { Shake(arguments, false, false, true); }

void AnimationTool::ChangeScrollSpeed(const std::string& arguments) {
  WithNumbers(arguments, [](GameController& song, float ratio, float seconds) {
    song.ChangeScrollSpeed(ratio, seconds);
  });
}
void AnimationTool::AddScrollSpeed(const std::string& arguments) {
  WithNumbers(arguments,
              [](GameController& song, float add, float seconds) { song.AddScrollSpeed(add, seconds); });
}

// ---- Whom the camera looks at ------------------------------------------------------------------------

void AnimationTool::FocusCharacter(int who) {
  if (!Game() || !Game()->mapData) return;
  const MapData& stage = *Game()->mapData;
  // Swapped sides turn the choice round. For `who` 1, unswapped gives true == false, so
  // `myPlayer`; swapped gives true == true, so `opPlayer`. For 2 it is the other way about. The
  // companion, 0, is picked before this matters.
  const bool isLeft = (who == 1) == Levels()->isSwapCharacter;
  Game()->FocusCharacter(who == 0 ? stage.girlFriendPlayer : isLeft ? stage.opPlayer : stage.myPlayer);
}
void AnimationTool::FocusSceneObject(Ref<SceneObject> object) {
  if (Game()) Game()->FocusObject(object);
}
void AnimationTool::UnFocusSceneObjectIn(float seconds) {
  // Sets only the time; the camera itself lets go of the object.
  if (Game()) Game()->camera.focusObjectTime = seconds;
}
void AnimationTool::LockFocusCharacter() {
  if (Game()) Game()->LockFocusCharacter();
}
void AnimationTool::UnlockFocusCharacter() {
  if (Game()) Game()->UnlockFocusCharacter();
}
void AnimationTool::SetCameraSpeed55(float seconds) {
  if (Game()) Game()->camera.cameraFocusDuration = seconds;
}
void AnimationTool::AddCameraSpeed55(float seconds) {
  // Adds to the current duration, so repeated calls add up until ResetCameraSpeed55 sets it to 0.5
  // again.
  if (Game()) Game()->camera.cameraFocusDuration += seconds;
}
void AnimationTool::ResetCameraSpeed55() { SetCameraSpeed55(0.5f); }

// ---- Notes -------------------------------------------------------------------------------------------

void AnimationTool::ChangeTapArea(Ref<SceneObject> original) {
  if (Game()) Game()->ChangeTapArea(original);
}

void AnimationTool::MappingNote(Ref<NoteMappingData> rules) {
  // A song with a custom map keeps its notes as they are.
  if (!rules || !Game() || !Game()->mapData || Game()->isUseCustomMap) return;
  const Ref<NoteMappingData> ofStage = Game()->mapData->noteMappingData;
  if (!ofStage) return;
  // The rules join those that the stage has already, so calls add up. A stage without rules of its
  // own takes none.
  ofStage->Add(rules->list);
  // The chart is processed again after the rules are in; the other way round it would be worked
  // out without them.
  if (const Ref<LevelData> chart = Game()->musicController->levelData) chart->ProcessData();
}

// ---- Songs and progress ------------------------------------------------------------------------------

void AnimationTool::GoToHome() {
  if (Game()) Game()->GoToHome();
}
void AnimationTool::NextLevel() {
  // In a running song the game decides what comes next. Elsewhere the level controller goes to the
  // number after the current song's.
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
  // Other modes keep their list, as only those marked as story are played by weeks.
  if (!Levels() || !InfoOf(Levels()->gameMode).Has(IsStory)) return;
  Levels()->ChangeListSongWeek(week);
  // Marks the list of songs as out of date, now that the week has changed.
  Levels()->needUpdateListSong = true;
}
void AnimationTool::UnlockWeekStoryMode(const std::string& weekId) {
  // Goes straight to the save, so it works without a song or a level controller.
  SaveStore::SetWeekUnlocked(GameMode::StoryMode, weekId, true);
}
void AnimationTool::UnlockWeekStoryModeNoteUp(const std::string& weekId) {
  SaveStore::SetWeekUnlocked(GameMode::StoryModeNoteUp, weekId, true);
}

// ---- Other -------------------------------------------------------------------------------------------

// It is heard after the song, when nobody knows any more how that was played.
void AnimationTool::FireActionEvent(Ref<ActionEvent> event) {
  // So both questions are asked now, before the event is queued: an event from a song not played
  // for real, or only in part, is dropped.
  if (!LevelController::ins->IsPlayedForReal() || !LevelController::ins->IsWholeSong()) return;
  GameActivityCenter::Instance()->PushActivity(std::make_shared<ActionEventActivity>(event));
}
void AnimationTool::ShowTextGameController(int seconds) {
  if (TextGameController::ins) TextGameController::ins->Play(seconds);
}
void AnimationTool::PlaySound(Ref<AudioClip> clip) { AudioManager2::Instance()->PlaySFX(clip); }
void AnimationTool::ShowAds(int isMain) {
  // The result is ignored, so the stage goes on the same way whether or not an ad was shown.
  if (AdsManager::ins) AdsManager::ins->ShowAdsAndLoading(isMain != 0, [](bool) {});
}
void AnimationTool::RandomRotation(const std::string& bounds) {
  const auto read = ReadBounds(bounds);
  // A text that can't be read leaves the object turned as it was.
  if (!read) return;
  // Each axis is drawn by itself: "0,0,-10:0,0,10" keeps x and y at 0 and picks z between -10 and
  // 10.
  const Vec3 angles = read->Pick();
  Object()->SetLocalAngles(angles);
  Object()->SetRotation(angles.z);
}
void AnimationTool::RandomPosition(const std::string& bounds) {
  // Equal values on both sides hold an axis still: "-1,2,0:1,2,0" varies x alone.
  if (const auto read = ReadBounds(bounds)) Object()->SetPosition(read->Pick());
}
