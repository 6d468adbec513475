/*
 * Runs the stages of a medley over one song. Enable loads the first few under a shade, Frame
 * compares the song's time with that of the next stage, and SwitchMap darkens the screen, moves
 * currentIndex on, puts the new stage in and starts loading further ahead. SetCurrentMap copies
 * what the stage offers into the song's own MapData, which the game goes on using. The routines
 * work together through isLoadMapDone, isSwitching and shade_.
 */
#include "game/stage/maps/AllModLoader.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/assets/Resources.h"
#include "engine/core/Log.h"
#include "game/basis/CommonUtil.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/overlay/AlphaLoading.h"
#include "game/foundation/text/Labels.h"
#include "game/hud/bars/HealthBar.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/GameController.h"
#include "game/stage/actions/DataEventHandler.h"
#include "game/stage/maps/MapData.h"
#include "game/stage/triggers/ValueBands.h"

REGISTER_FOR_PACKS(AllModLoader);

namespace {

constexpr float kFade = 0.1f;  // seconds

}  // namespace

// Again if its stage was put to sleep while it loaded.
void AllModLoader::Enable() {
  if (isLoadMapDone) return;
  shade_ = AlphaLoading::Instance();
  shade_->StartLoading(kFade);
  StartRoutine(LoadMaps(true));
}

// Another stage may take its place at any moment.
void AllModLoader::Disable() { ShowStageAgain(); }

// Disable, the first load and each switch all end here. Clearing shade_ makes a second call
// harmless, as the loading is ended once.
void AllModLoader::ShowStageAgain() {
  if (shade_) shade_->EndLoading(kFade);
  shade_ = nullptr;
}

// Points into listMapId, so it must not be kept once that list changes its size.
TimingMap* AllModLoader::GetCurrentMap() {
  return currentIndex < int(listMapId.size()) ? &listMapId[currentIndex] : nullptr;
}
TimingMap* AllModLoader::GetNextMap() {
  return currentIndex + 1 < int(listMapId.size()) ? &listMapId[currentIndex + 1] : nullptr;
}

Routine<> AllModLoader::LoadMaps(bool showsProgress) {
  // Down while stages are loading: SwitchMap waits for it before it steps on to the next one.
  isLoadMapDone = false;
  const int all = int(listMapId.size());
  // The next one has to be there when its time comes.
  const int ahead = std::clamp(mapPoolSize, 2, std::max(2, all));
  // With 8 stages, a pool of 5 and currentIndex 2, this loads 2 to 6. The pool counts as at least
  // 2, the current stage and the next; max(2, all) keeps the bounds of clamp in order when the
  // list has a single stage, and min then stops at its end.
  const int end = std::min(currentIndex + ahead, all);
  for (int i = currentIndex; i < end; ++i) {
    // What is loaded, or known to be missing, is passed over, so the call after a switch fetches
    // only stages that are new in the window.
    if (listMapId[i].map || listMapId[i].isMissing) continue;
    const std::string id = listMapId[i].mapId;
    const auto load = Resources::LoadInBackground("maps/" + id);
    while (!load->done) {
      if (showsProgress && shade_)
        shade_->ShowCustomLoadingText(
            Labelled("Loading map", std::to_string(int(load->progress * 100)) + "%"));
      co_await NextFrame();
    }
    const auto* original = Resources::Load<MapData>("maps/" + id);  // a mix or battle is none
    listMapId[i].isMissing = !original;
    if (!original) {
      Log::Error("the medley has no stage " + id);
      continue;
    }
    // Asleep until it is its turn.
    SceneObject* shelf = SceneObject::Make("Stage of " + id, Object());
    // Under a sleeping parent nothing in the copy wakes while it is made. It is then put to sleep
    // itself, and has to leave the shelf before the shelf is destroyed, or it would go with it.
    shelf->SetActive(false);
    SceneObject* map = Instantiate(original, shelf)->Object();
    map->SetActive(false);
    map->SetParent(Object(), false);
    DestroyNow(shelf);
    listMapId[i].map = map;
  }
  Resources::ReleaseUnused();
  isLoadMapDone = true;
  // A load during the song has no shade of its own to lift; SwitchMap sees to that one.
  if (showsProgress) ShowStageAgain();
}

void AllModLoader::SetCurrentMap() {
  GameController* game = GameController::THIS.Get();
  const TimingMap* current = GetCurrentMap();
  if (!game || !current || !current->map) return;
  Log::Info("All mod load map " + current->mapId);
  SceneObject* map = current->map.Get();
  const MapData* stage = map->Get<MapData>();
  // Done before SetActive, so that none of them wakes with the stage.
  for (auto* events : map->GetAllInChildren<DataEventHandler>(true)) DestroyNow(events);  // of another chart
  map->SetActive(true);
  MapData& shell = *game->mapData;
  // Where the new stage names no main singer for these two sides, the shell keeps its own. The
  // girlfriend, the reach, the tap effect and the lists are taken over even when empty.
  if (stage->myPlayer) shell.myPlayer = stage->myPlayer;
  if (stage->opPlayer) shell.opPlayer = stage->opPlayer;
  shell.girlFriendPlayer = stage->girlFriendPlayer;
  shell.singersReach = stage->singersReach;
  game->camera.singersSpread = 1;  // the newcomers stand as their stage has them
  // Whoever sang last has left with their stage.
  shell.activeMyPlayer = shell.activeOpPlayer = shell.activeGirlFriendPlayer = nullptr;
  shell.myPlayers = stage->myPlayers;
  shell.opPlayers = stage->opPlayers;
  shell.girlFriendPlayers = stage->girlFriendPlayers;
  shell.listTick = stage->listTick;
  for (auto* handler : map->GetAllInChildren<GameHealthChangeEventHandler>(true))
    shell.listGameHealthChangeHandlers.push_back(handler);
  for (auto* handler : map->GetAllInChildren<GameAccuracyHandler>(true))
    shell.listGameAccuracyChangeHandlers.push_back(handler);
  if (stage->textScoreBonusEffect) shell.textScoreBonusEffect = stage->textScoreBonusEffect;
  shell.tapEffect = stage->tapEffect;
  shell.animCustomGameOver = stage->animCustomGameOver;
  map->SetParent(game->background.Get(), false);
  CommonUtil::SetLayerRecursively(map, "Map");
  // Kept so that the next switch can destroy it.
  shown_ = map;
}

void AllModLoader::Frame() {
  const GameController* game = GameController::THIS.Get();
  const TimingMap* next = GetNextMap();
  // The song's time stays past next->time until currentIndex moves on, so without isSwitching each
  // frame of the wait would start another switch.
  if (!game || !next || isSwitching || !game->isPlaying()) return;
  if (game->musicController->GetCurrentTimePlay() > next->time) StartRoutine(SwitchMap());
}

// The stage on show stays until the next one is there, and for good where there is none.
Routine<> AllModLoader::SwitchMap() {
  isSwitching = true;
  while (!isLoadMapDone) co_await NextFrame();
  shade_ = AlphaLoading::Instance();
  shade_->Shade(kFade);
  co_await RealSeconds(kFade);  // a pause is no reason to stay in the dark
  GameController& game = *GameController::THIS;
  ++currentIndex;
  // The index has moved on even if this stage is missing, so Frame then watches for the one after
  // it.
  if (GetCurrentMap()->map) {
    // The shell leaves the beat while it still names the old singers, and comes back with AddTick
    // once the new ones are complete.
    game.RemoveTick(*game.mapData);
    if (shown_) DestroyNow(shown_.Get());
    SetCurrentMap();
    game.OnUpdateHealthBar();
    // What the player has chosen comes along.
    co_await game.LoadSingers(nullptr);
    co_await game.LoadCustomComboTextRoutine(game.mapData);
    if (const Ref<LevelData> voices = game.musicController->voiceData)
      for (const Ref<Character>& singer : {game.mapData->myPlayer, game.mapData->opPlayer})
        if (singer) singer->InitSoundFont(voices, false);
    // A stage names its singers unswapped, so the player's swap has to be made anew after each
    // switch.
    if (LevelController::ins->isSwapCharacter) game.mapData->SwapCharacter();
    game.FitCamerasToScreen();
    game.AddTick(*game.mapData);
    for (const Ref<Character>& singer :
         {game.mapData->myPlayer, game.mapData->opPlayer, game.mapData->girlFriendPlayer})
      if (singer) singer->PrepareCharacterIcon();
    game.healthBar->UpdateBar();
  }
  // The window has moved by one stage. The song is running, so this load shows no progress.
  StartRoutine(LoadMaps(false));
  ShowStageAgain();
  isSwitching = false;
}
