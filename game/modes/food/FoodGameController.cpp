/*
 * Runs a meal as a loop around one table. WaitAtTable opens it for clicks; a covered dish leads
 * through OpenDisk and OpenRoutine into the usual loading and playing of a song, a served one
 * through EatFood, Swallow and a clip back to the table. A won song serves its dish, is cleared
 * away by LeaveSong and gives the dish its next song. What keeps these paths apart is currentDisk,
 * set from lifting a lid to the song's end, and animations.isDone, which is false while something
 * is being eaten.
 */
#include "game/modes/food/FoodGameController.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/assets/Resources.h"
#include "engine/core/Random.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/ui/Text.h"
#include "game/basis/CommonUtil.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/EnterGame.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SongLists.h"
#include "game/foundation/activity/UnjudgedPlay.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/hud/GameUI.h"
#include "game/hud/bars/HealthBar.h"
#include "game/hud/bars/MusicTimeBar.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/EventHandler.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/save/SaveStore.h"
#include "game/stage/actions/InGameAnimationControl.h"
#include "game/stage/maps/AllModLoader.h"
#include "game/stage/maps/MapData.h"

REGISTER(FoodGameController);

namespace {

LevelController& Levels() { return *LevelController::ins; }

// Clears the mark on a clip of the scene, which is used again and again. Null and objects without
// a control are passed over.
void ForgetPlayed(const Ref<SceneObject>& animation) {
  if (auto* control = animation ? animation->Get<InGameAnimationControl>() : nullptr)
    control->isPlayed = false;
}

// A medley has no rival of its own: whoever sings first in it comes.
void InviteRival(MapData& medley) {
  // The map has to be asked for before allModLoader is cleared below. If the stage or its rival
  // can't be found, the medley keeps the opPlayer it had.
  const TimingMap* first = medley.allModLoader->GetCurrentMap();
  const auto* stage = first ? Resources::Load<SceneObject>("maps/" + first->mapId) : nullptr;
  const auto* map = stage ? stage->Get<MapData>() : nullptr;
  if (map && map->opPlayer) medley.opPlayer = Instantiate(map->opPlayer, medley.Object());
  medley.allModLoader = nullptr;
}

}  // namespace

// ---- Coming and going --------------------------------------------------------------------------------

void FoodGameController::Start() {
  Levels().UpdateListSong();  // the hub leaves that to us
  if (Levels().songData)
    songs_ = FoodRules::Servable(Levels().songData->listSongOffline(), Levels().listSong);
  if (!songs_.empty()) return GameController::Start();
  ToastManager::Tell("There is no song for a dish here");
  GoToHome();
}

// The song passed in merely begins the run; what is sung comes from the dishes. The meal starts
// with half of MAX_HEALTH times the boost, under the larger maximum of this mode.
void FoodGameController::initGame(SongPtr song) {
  BeginRun(*song);
  CommonUtil::SetLayerRecursively(defaultPlayer->Object()->Parent(), "Map");
  LoadConfig();
  FitCamerasToScreen();
  camera.isIntroZoomDone = true;
  run.health.Begin(float(GameConfig::MAX_HEALTH_FOOD_SONG));
  run.health.Set(BoostEffectState::GetHealthMultiplier() * float(GameConfig::MAX_HEALTH) / 2);
  // Counted before a stage has been loaded, so that LeaveSong can cut the list back to the scene's
  // own events.
  if (EventHandler::ins) eventsOfScene_ = EventHandler::ins->noteEvents.size();
  RandomDisks();

  // Whoever comes from another mode brings its figures along.
  Levels().currentScore = Levels().numRevival = 0;
  Levels().ClearWeek();
  DataTransaction::Instance()->totalDisk = 0;
  DataTransaction::Instance()->hasCustomSong = false;
  EndLoading();
  animations.routine = StartRoutine(IntroRoutine());
}

Routine<> FoodGameController::IntroRoutine() {
  gameUI->StartAnimation();
  co_await PlayMapAnimationRoutine(videoPlayerEnter);
  BeginPlay();
}

// Once the entrance clip is gone, skipping is left to the base class. Before that the intro
// routine must be stopped first, or it would call BeginPlay a second time when its clip ends.
void FoodGameController::SkipAnimation() {
  if (!videoPlayerEnter->IsActiveSelf()) return GameController::SkipAnimation();
  animations.routine.Stop();
  videoPlayerEnter->SetActive(false);
  BeginPlay();
}

void FoodGameController::BeginPlay() {
  gameUI->HideSkipButton();
  OnStartAnimationsDone();
  AudioManager2::Instance()->ResumeMenuMusic();
  WaitAtTable();
}

// The one way back to choosing: after the intro, a failed download, a won song or a meal. Callers
// clear currentDisk first, since clicks are refused while it is set.
void FoodGameController::WaitAtTable() {
  animations.isDone = true;
  LightLids(true);
  pauseButton->SetActive(false);
  timeBar->Object()->SetActive(false);
  leaveButton->SetActive(true);
  const bool isServed = std::ranges::any_of(disks, [](const Ref<Disk>& disk) { return disk->hasFood(); });
  hint->text = Translated(isServed ? "Eat up!" : "Lift a lid!");
}

// They call for a hand at the table, and are calm and dark behind the notes of a song.
void FoodGameController::LightLids(bool lit) {
  const Color shade{0.55f, 0.6f, 0.68f};
  for (const Ref<Disk>& disk : disks) {
    disk->diskUp->Get<Animator>()->speed = lit ? 1 : 0;
    for (auto* part : disk->Object()->GetAllInChildren<SpriteRenderer>(true)) {
      // A tint that is still running would go on pulling the part towards the old colour.
      Tweens::Kill(part->Self());
      Tweens::Tint(*part, lit ? Color() : shade, 0.3f);
    }
  }
}

// With what was sung and eaten so far, if there was anything.
void FoodGameController::LeaveTable() {
  // Nobody leaves during a song, while eating or after the end. Each dish is counted once at the
  // start and once more per song won, so with four dishes a counter of 4 means that nothing was
  // won, and there is no result to show; after one win it is 5.
  if (currentDisk || !animations.isDone || IsOver()) return;
  if (diskCounter == int(disks.size())) return GoToHome();
  gameState = GameState::PRE_GAME_OVER;
  GoToResultScreen(GameResultType::WIN);
}

// ---- Dishes ------------------------------------------------------------------------------------------

void FoodGameController::RandomDisks() {
  songPool.left = songs_;
  for (const Ref<Disk>& disk : disks) PrepareDisk(*disk);
}

SongPtr FoodGameController::AssignDiskSong(Disk& disk) {
  const SongPtr song = songPool.Take(songs_);
  // The dish gets a copy of its own, while the caller gets the song from the list.
  disk.song = std::make_shared<Song>(*song);
  return song;
}

// Called for each dish at the start and again after each win. LeaveTable and the difficulty in
// OpenDisk both build on this count, so a call from elsewhere would shift them.
void FoodGameController::PrepareDisk(Disk& disk) {
  AssignDiskSong(disk);
  ++diskCounter;
  disk.onClick = Bind([this](Ref<Disk> clicked) { OnDiskClicked(clicked); });
}

void FoodGameController::OnDiskClicked(Ref<Disk> disk) {
  if (!animations.isDone || currentDisk || IsOver()) return;
  disk->hasFood() ? EatFood(disk) : OpenDisk(*disk);
}

void FoodGameController::OpenDisk(Disk& disk) {
  if (currentDisk || !disk.canOpen()) return;
  // Set before the routine starts: it blocks further clicks, and OnMapLoaded reads the song from
  // it.
  currentDisk = &disk;
  // The dish that was laid last says how hard the song is. With four on the table, songs begin easy.
  Levels().BorrowDifficulty(FoodRules::DifficultyOf(diskCounter - 1));
  disk.OpenAnim();
  LightLids(false);
  leaveButton->SetActive(false);
  hint->text.clear();
  StartRoutine(OpenRoutine(disk.song));
}

// If the map arrives, currentDisk stays set until ShowWinResult. If not, the dish is covered again
// and keeps its song, so it can be tried once more.
Routine<> FoodGameController::OpenRoutine(SongPtr song) {
  if (!song->isIncludeInBuild) SceneLoading::Instance()->StartLoading();
  auto fetch = FetchMap(song, true);
  if (co_await std::move(fetch)) {
    co_await LoadGameRoutine(song);
    co_return;
  }
  currentDisk->Close();
  currentDisk = nullptr;
  WaitAtTable();
}

void FoodGameController::EatFood(Ref<Disk> disk) {
  const int eaten = ++DataTransaction::Instance()->totalDisk;
  SaveStore::TrySetHighScore(GameMode::Food, "disk", eaten);  // it counts however the table is left
  // Holds back clicks and leaving until the clip is over and WaitAtTable sets it again.
  animations.isDone = false;
  hint->text.clear();
  leaveButton->SetActive(false);
  Tweens::Move(disk->sprFood->Object(), mouth->Position(), 0.5f).OnDone(Bind([this, disk] {
    Swallow(disk);
  }));
}

// Closing covers the dish and puts the food back on its plate, hidden. The dish already has its
// next song by then, so it can be opened as soon as the table is free.
void FoodGameController::Swallow(Ref<Disk> disk) {
  disk->Close();
  if (food_) healthBar->SetPlayerHealth(run.health.currentHealth + float(food_->health));
  StartRoutine(EatVideoRoutine());
}

// The diner is hidden while the clip shows the eating. The clip's mark is cleared first because
// the same object serves for all dishes.
Routine<> FoodGameController::EatVideoRoutine() {
  AudioManager2::Instance()->PauseBGM();
  defaultPlayer->Object()->SetActive(false);
  ForgetPlayed(videoPlayerEat);
  co_await PlayMapAnimationRoutine(videoPlayerEat);
  defaultPlayer->Object()->SetActive(true);
  AudioManager2::Instance()->PlayBGM();
  WaitAtTable();
}

// An empty list gives null, and a rival without a colour of its own gets a random food. Otherwise
// colors runs parallel to the list, so the index found in one fits the other.
Ref<Food> FoodGameController::GetFood(const FoodList& foods, const MapData& map) {
  if (foods.list.empty()) return nullptr;
  if (!map.opPlayer || !map.opPlayer->isCustomHealthBarColor) return Random::Pick(foods.list);
  std::vector<Color> colors;
  for (const Ref<Food>& food : foods.list) colors.push_back(food->color);
  return foods.list[FoodRules::FindClosestColor(colors, map.opPlayer->healthBarColor)];
}

// ---- Loading: the stage stays behind the scenes, only its rival comes to the table -------------------

void FoodGameController::OnMapLoaded(MapData& map) {
  // Health carries over from song to song; OnLoadDone puts this value back once loading is
  // through.
  healthBefore_ = run.health.currentHealth;
  healthBar->onDie.RemoveAll();
  songID = currentDisk->song->id;
  isDataSwap = currentDisk->song->isDataSwap;
  Levels().currentSongId = SongLists::IndexOf(Levels().listSong, songID);

  // The rival has to be there before the food is chosen, because GetFood goes by its colour.
  if (map.allModLoader) InviteRival(map);
  if (!map.food) map.food = GetFood(*listFoodDefault, map);
  currentDisk->food = food_ = map.food;
  map.listStartAnimation.clear();
  map.listEndAnimation.clear();
  // The scene's own clip replaces those of the stage, which is why Revival clears the mark on it.
  map.listLoseAnimation = {videoPlayerEndGame};
  map.enemyDamage = 0;
  map.isAllowChangeCharacter = false;
  map.videoPlayer = nullptr;
  map.animCustomGameOver = nullptr;
  map.Object()->SetLocalScale(map.Object()->LocalScale() / 2);
}

// Removes the start animations instead of playing them, as the song begins right at the table.
void FoodGameController::PlayStartAnimations() {
  for (const Ref<SceneObject>& animation : animations.start) DestroyLater(animation.Get());
  animations.start.clear();
}

Routine<> FoodGameController::LoadMyPlayer(Ref<MapData>) {
  mapData->myPlayer = defaultPlayer;
  return {};
}

Routine<> FoodGameController::LoadOPPlayer(Ref<MapData>) {
  const Ref<Character> rival = mapData->opPlayer;
  if (!rival) co_return;
  SceneObject* stage = mapData->Object();
  // On top of the halving in OnMapLoaded this makes 0.5 * 0.75 = 0.375 of the stage's scale. It is
  // done while the rival still belongs to the stage, before it moves to the diner's parent.
  stage->SetLocalScale(stage->LocalScale() * 0.75f);
  SceneObject* object = rival->Object();
  object->SetParent(defaultPlayer->Object()->Parent());
  CommonUtil::SetLayerRecursively(object, "Map");
  object->SetActive(true);
  co_await rival->LoadCharacterResource();
  rival->SetSortingOrder(21);
  rival->SetPosition(currentDisk->Object()->Position() + Vec3(0, -0.2f));
  // The goal is the place where it already stands, so it hops on the spot.
  Tweens::LocalJump(object, object->LocalPosition(), 0.7f, 1, 0.35f);
}

Routine<> FoodGameController::LoadSelectedResourcesRoutine() {
  if (const Ref<SceneObject> row = notes.first.tTapArea) {  // of the dish before
    // The controller has to let go of the old row before it is destroyed. LeaveSong merely hid it,
    // and at the first dish there is none.
    musicController->Remove(row.Get());
    DestroyNow(row.Get());
  }
  boxSquarePrefab = boxSquarePrefabDefault;
  boxSquareLongPrefab = boxSquareLongPrefabDefault;
  return GameController::LoadSelectedResourcesRoutine();
}

// The whole table is always seen, but nothing beyond the kitchen's walls. Where that leaves no room above the
// diner's head, all stand lower, as long as the dishes stay in sight.
void FoodGameController::FitCamerasToScreen() {
  constexpr float kTable = 6.4f, kKitchen = 13.8f, kHead = 3.6f, kDishes = 1.4f;
  const float before = camera.defaultMainCameraSize, aspect = mainCamera->Aspect();
  // The size is half the visible height. At an aspect of 0.5, if that is within the limit, the
  // table asks for 6.4 / 0.5 / 2 = 6.4 and the walls allow 13.8, so 6.4 is taken. On very wide
  // screens the walls' term becomes the smaller one.
  const float size =
      std::min(kTable / std::min(aspect, GameConfig::MAX_DEVICE_ASPECT), kKitchen / aspect) / 2;
  mainCamera->size = camera.defaultMainCameraSize = size;
  camera.FitStage(size);
  const Vec3 guests = background->LocalScale();
  OnScreenSizeChanged(before, size);
  background->SetLocalScale(guests);  // they have to fit their dishes
  // At a size of 3 the head lacks 0.6 and all move down by that. At 2.2 it lacks 1.4, but the
  // dishes allow 0.8. At 6.4 the result is negative, and nothing moves.
  const float lower = std::min(kHead - size, size - kDishes);
  defaultPlayer->Object()->Parent()->SetPosition({0, -std::max(0.f, lower)});
}

void FoodGameController::ApplyDifficultyConfig(DifficultyMode difficulty) {
  GameController::ApplyDifficultyConfig(difficulty);
  // Set after the base class has applied its own values, which these replace.
  run.health.bfDamageReceivedRatio = 0;
  run.health.damageReceivedWhenMissNote = run.health.damageReceivedWhenPressWrongNote = 1;  // no hit heals
  run.health.maxHealth = float(GameConfig::MAX_HEALTH_FOOD_SONG);
}

void FoodGameController::OnLoadDone() {
  // The maximum goes first, then the health from before the song. What the food will give depends
  // on difficulty and speed, so it is worked out here, when both belong to this song.
  run.health.MAX_HEALTH = run.health.maxHealth;
  healthBar->SetPlayerHealth(healthBefore_);
  if (food_)
    food_->health = FoodRules::FoodHealth(Levels().gameDifficultMode, GetSpeedRate(),
                                          GameConfig::DEFAULT_HEALTH_INCREASE_FOOD);
}

// ---- The song ----------------------------------------------------------------------------------------

void FoodGameController::ResumeGame() {
  // At the table no song is there to go on with, so touches and state are set by hand.
  if (currentDisk) return GameController::ResumeGame();
  touches.canTouchedNote = true;
  gameState = GameState::PREPARING;
}

// Grades the hit and counts it in the run, and shows nothing.
TouchGrade FoodGameController::PlayBoxTouchedEffectText(BoxBase& note) {
  const TouchGrade grade = GetTouchGrade(note);
  run.Hit(grade);
  return grade;
}

void FoodGameController::OnUpdateHealthBar() {
  if (mapData) GameController::OnUpdateHealthBar();  // at the table there is no stage
}

// ---- Its end -----------------------------------------------------------------------------------------

void FoodGameController::ShowWinResult() {
  // The order matters: the food is shown while currentDisk still names the dish, and the dish gets
  // its next song before that pointer is cleared. The new song can't be opened yet, because a dish
  // with food on it is eaten first.
  currentDisk->ShowFood();
  LeaveSong();
  PrepareDisk(*currentDisk);
  currentDisk = nullptr;
  WaitAtTable();
}

// Nothing of it stays: the next dish has another one.
void FoodGameController::LeaveSong() {
  ClearNotes(true);
  notes.specialBoxPoolHash.clear();
  notes.first.tTapArea->SetActive(false);
  isGameStarted = false;
  gameState = GameState::PREPARING;
  musicController->SetCanStartGame(false);
  musicController->SetTimePlayMusic(0);
  musicController->Dispose();
  RemoveTick(*mapData);
  // With 3 events of the scene and 5 of the stage, the 8 are cut back to the first 3.
  if (EventHandler::ins) EventHandler::ins->noteEvents.resize(eventsOfScene_);
  // LoadOPPlayer took the rival out of the stage, so it would not go with it and needs its own
  // removal.
  if (mapData->opPlayer) DestroyLater(mapData->opPlayer->Object());
  DestroyLater(mapData->Object());
}

void FoodGameController::StartLoseRoad() {
  defaultPlayer->PlayAnimationByName("Lose");
  GameController::StartLoseRoad();
}

void FoodGameController::ShowGameOver() {
  gameUI->HideSkipButton();
  CheckAndShowRevivalPopup();
}

// Ignored unless the game is over. The health is set after the base class has done its part, so
// these fixed values are the ones that stand.
void FoodGameController::Revival(bool half) {
  if (gameState != GameState::GAME_OVER) return;
  GameController::Revival(half);
  healthBar->SetPlayerHealth(half ? 15 : 30);  // however much the bar holds
  ForgetPlayed(videoPlayerEndGame);
}

// Every table is left as a winner, and achievements hear nothing of it.
void FoodGameController::GoToResultScreen(GameResultType) {
  WriteSongResult(GameResultType::WIN);
  UnjudgedPlay::Forget();
  LoadScene(SCENE_FOOD_GAME_RESULT);
}

// Ends a running song, then puts the wanted one under the first dish that can be opened and goes
// the way of a click, with all its conditions. Without such a dish or song it stops after the
// ending.
void FoodGameController::DebugNextGame(int index) {
  if (isPlaying()) EndSong();
  const auto closed = std::ranges::find_if(disks, [](const Ref<Disk>& disk) { return disk->canOpen(); });
  const SongPtr song = Levels().GetSongByIndex(index);
  if (closed == disks.end() || !song) return;
  (*closed)->song = std::make_shared<Song>(*song);
  OnDiskClicked(*closed);
}
