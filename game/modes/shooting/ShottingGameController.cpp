/*
 * Turns the note game into a shooting gallery: a gun's sight sits at the height of the line, and a
 * finger or a lane key fires at whatever is under it. HandleTouch works out each time whether the
 * trigger is held, then either passes the sight over the notes or lets go of all held ones. The
 * touch animations of the base game become shots, and when the game plays itself they also aim the
 * gun. Almost everything checks for the gun first, since loading may end without one.
 */
#include "game/modes/shooting/ShottingGameController.h"

#include <algorithm>
#include <utility>

#include "engine/assets/Resources.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/storage/Files.h"
#include "game/basis/ByDifficulty.h"
#include "game/basis/GameConfig.h"
#include "game/hud/GameUI.h"
#include "game/hud/TextScoreBonusEffect.h"
#include "game/modes/shooting/GunController.h"
#include "game/play/notes/BoxBase.h"
#include "game/save/SaveStore.h"
#include "game/stage/lucky/LuckyItemManager.h"
#include "game/stage/maps/MapData.h"

REGISTER(ShottingGameController);

namespace {

bool IsLaneKey(int lane, bool (*is)(std::string_view)) {
  return std::ranges::any_of(GameController::laneKeys[lane], is);
}

}  // namespace

// ---- Loading -----------------------------------------------------------------------------------------

Routine<> ShottingGameController::LoadGameRoutine(SongPtr song) {
  co_await GameController::LoadGameRoutine(song);
  // The gun is fitted to the camera, the boxes and the note scale, so it waits for the base game
  // to finish loading.
  if (isLoadDone) TakeUpGun();
}

// The one that was chosen, or the first if that is no more.
void ShottingGameController::TakeUpGun() {
  const auto load = [](const std::string& id) {
    // The saved id becomes part of a resource path, so one that isn't a plain name counts as not
    // found and the default gun is tried.
    return Files::IsPlainName(id) ? Resources::Load<GunController>("Prefabs/Guns/" + id) : nullptr;
  };
  const GunController* original = load(SaveStore::currentGunId());
  if (!original) original = load(GameConfig::DEFAULT_GUN_ID);
  if (!original) return;

  gun = Instantiate(original, gunContainerTrans.Get());
  gun->Object()->SetPosition({});
  gun->Object()->SetLocalScale(1);
  gun->gunRestPosition.y *= notes.tapAreaScaleRatio;
  // The wider of the two wins: with a camera size of 10 and the last box at x = 6, max(5, 6) lets
  // the gun move from -6 to 6.
  const float reach = std::max(mainCamera->size / 2, defaulBoxPos.back()->Position().x);
  gun->SetGunPosXConfig(-reach, reach);
  // The new gun missed earlier updates of the line; a duration of 0 puts its sight there at once.
  UpdateTapAreaPosition(0);
  gun->Object()->SetActive(animations.isDone);
  gameUI->listStartGame.push_back(gun->Object());  // comes and goes with the rest of it
}

Routine<> ShottingGameController::LoadSelectedResourcesRoutine() {
  // Only an object in the scene is hidden. A template is shared, so it is left alone and just
  // replaced. The default must be in place before the base routine runs.
  if (mapData->tapArea && !mapData->tapArea->IsTemplate()) mapData->tapArea->SetActive(false);
  mapData->tapArea = gDefaultTapArea;
  co_await GameController::LoadSelectedResourcesRoutine();
  if (auto* line = notes.first.tTapArea->GetInChildren<SpriteRenderer>(true))
    Tweens::Fade(*line, 0.2f, 1).Repeat(-1).ThereAndBack();
}

// ---- The line ----------------------------------------------------------------------------------------

float ShottingGameController::CalculateTapAreaPositionY() { return GameConfig::SHOTTING_GAME_LINE_POS_Y; }

void ShottingGameController::UpdateTapAreaPosition(float duration) {
  GameController::UpdateTapAreaPosition(duration);
  if (!gun) return;
  // An earlier move still under way would pull the sight towards the old height.
  Tweens::Kill(gun->gunSightTrans);
  Tweens::MoveY(gun->gunSightTrans.Get(), HeightOfRow(), duration);
}

void ShottingGameController::OnScreenSizeChanged(float oldSize, float newSize) {
  GameController::OnScreenSizeChanged(oldSize, newSize);
  // The rest position gets the ratio of the sizes: going from 10 to 12 passes 1.2.
  if (gun) gun->MoveRest(newSize / oldSize);
}

// ---- Shooting ----------------------------------------------------------------------------------------

// Who lets go in a pause has let go, and not only once the song goes on.
void ShottingGameController::Frame() {
  GameController::Frame();
  // This only ends the looping shot. The note stays touched until HandleTouch runs again and finds
  // the trigger released.
  if (gun && !isPlaying() && !run.IsPlayedByGame() && !IsTriggerHeld()) gun->StopShotEffLoop();
}

void ShottingGameController::HandleTouch() {
  if (!gun || run.playedBy == PlayedBy::Bot) return;
  // IsFiring also aims the gun, so it must run each time. The exchange keeps the previous answer,
  // so held notes are released once, when firing turns to not firing.
  const bool wasFiring = std::exchange(isFiring_, IsFiring());
  if (isFiring_) return FireAtSight();
  if (wasFiring) ReleaseAllHeldNotes();
}

// A key aims at its lane and shoots; of several, the one pressed last.
bool ShottingGameController::IsFiring() {
  // The loop runs through all lanes without stopping, so of two keys that go down in the same
  // frame the higher lane gets the aim.
  for (int lane = 0; lane < int(laneKeys.size()); ++lane) {
    if (!IsLaneKey(lane, Input::IsKeyDown)) continue;
    keyLane_ = lane;
    gun->AimAt(defaulBoxPos[lane]->Position().x);
  }
  return IsTriggerHeld();
}

bool ShottingGameController::IsTriggerHeld() const {
  // keyLane_ is -1 until a lane key is first pressed. Only the latest lane counts: letting go of
  // its key ends the fire even if an earlier key is still down.
  return GunController::IsFingerDown() || (keyLane_ >= 0 && IsLaneKey(keyLane_, Input::IsKeyHeld));
}

// What the sight has left is let go.
void ShottingGameController::FireAtSight() {
  const Vec3 sight = gun->gunSightTrans->Position();
  if (LuckyItemManager::ins) LuckyItemManager::ins->HandleTouch(sight, false);
  // A touched note is held while the sight is on it and released once it is not; an untouched one
  // is pressed when the sight reaches it. The checks before that pass over opponent notes, hidden
  // ones and those already finished.
  notes.ForEach([&](BoxBase& note) {
    if (note.isOpponent || !note.isShowNote || note.isTouchEnded) return;
    const bool isAimedAt = Aim::IsOn(sight, note.boxPosition(), note.sizeY, clock.boxSpeed);
    if (note.isTouched) {
      if (!isAimedAt) return ReleaseNote(note, 0);
      if (!gun->IsLooping()) StartLoopTouchAnim(note.lane, false);  // it rested in a pause
      return HoldNote(note, 0, sight);
    }
    if (!isAimedAt) return;
    CurrentPlayRecord()->AddPressedLane(note.lane);
    PressNote(note, 0, {});
  });
}

void ShottingGameController::ReleaseAllHeldNotes() {
  notes.ForEach([&](BoxBase& note) {
    if (!note.isOpponent && note.isTouched) ReleaseNote(note, 0);
  });
}

// ---- What shows of hits ------------------------------------------------------------------------------

// When the song plays itself, the gun does, too.
void ShottingGameController::FollowTheGame(int lane) {
  // Lanes from 4 on fold back onto the four boxes: lane 6 aims at box 2.
  if (run.IsPlayedByGame()) gun->AimAt(defaulBoxPos[lane % 4]->Position().x);
}

void ShottingGameController::PlayTouchAnim(int lane, bool /*secondRow*/) {
  if (!gun) return;
  FollowTheGame(lane);
  gun->PlayShotEff();
}

void ShottingGameController::StartLoopTouchAnim(int lane, bool /*secondRow*/) {
  if (!gun) return;
  FollowTheGame(lane);
  gun->PlayShotEffLoop();
}

void ShottingGameController::StopLoopTouchAnime(int /*lane*/, bool /*secondRow*/) {
  if (gun) gun->StopShotEffLoop();
}

// Above the singers: the gun has the place below the line.
Ref<TextScoreBonusEffect> ShottingGameController::TakeTextEffect(Ref<TextScoreBonusEffect> original) {
  const Ref<TextScoreBonusEffect> text = GameController::TakeTextEffect(original);
  if (text) text->Object()->SetPosition({0, mainCamera->size * 0.42f, 0});
  return text;
}

int ShottingGameController::GetDefaultCoinBonus(DifficultyMode difficulty) const {
  using G = GameConfig;
  return ByDifficulty(
      difficulty, G::NUM_COIN_BONUS_EACH_SONG_SHOOTING_GAME_EASY, G::NUM_COIN_BONUS_EACH_SONG_SHOOTING_GAME,
      G::NUM_COIN_BONUS_EACH_SONG_SHOOTING_GAME_HARD, G::NUM_COIN_BONUS_EACH_SONG_SHOOTING_GAME_HELL);
}
