/*
 * Finds a stage in the open scene, keeps it as testMap for Stage() to hand out, and enters songs
 * on request. Wake sets Instance and keeps the object across scenes, and Test starts the routine
 * that enters the game.
 */
#include "game/stage/maps/TestMap.h"

#include "engine/core/Tween.h"
#include "engine/scene/Scenes.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/EnterGame.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/play/music/YoutubeVideoPlayer.h"
#include "game/stage/maps/MapData.h"

REGISTER(TestMap);

bool TestMap::IsMapActive(const MapData& map) { return map.Object()->IsActive(); }

void TestMap::Wake() {
  Instance = this;
  Scenes::KeepForever(Object());
  // With testSong set there is no search, and Stage() gives whatever testMap already holds.
  if (testSong.empty()) FindMap();
}

void TestMap::FindMap() {
  if (!testMap) {
    // The cards' battle is a stage of its own.
    for (Component* component : Scenes::FindAll<Component>()) {
      // Matched by class name. This way out leaves mapData as it was and hides nothing.
      if (component->Class().name != "MusicBattleGameController") continue;
      testMap = component->Object();
      return;
    }
  }
  if (!mapData) {
    for (MapData* map : Scenes::FindAll<MapData>()) {
      if (!IsMapActive(*map)) continue;
      mapData = map;
      testMap = map->Object();
      break;
    }
  }
  if (!mapData) return;
  if (!testMap) testMap = mapData->Object();
  // A stage that stands in the scene is switched off once found; a template is left as it is.
  if (!mapData->Object()->IsTemplate()) mapData->Object()->SetActive(false);
}

void TestMap::Test(SongPtr song) {
  if (!song) return;
  // Set ahead of the clearing, so that it is in force there. It is shared by the whole game and
  // stays at -1 afterwards.
  GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA = -1;
  LevelController::ins->songData->ClearExpiredSongAssets();
  StartRoutine(Enter(song));
}

void TestMap::Test(const std::string& songId) { Test(LevelController::ins->GetSong(songId)); }

// Unlike others, this controller is still there when the scene has changed, and can leave again.
Routine<> TestMap::Enter(SongPtr song) {
  SongRequest request;
  request.song = song;
  request.mode = LevelController::ins->gameMode;
  request.difficulty = gameDifficultMode;
  request.isContinueGame = true;
  co_await EnterGameCor(this, request);
  isLoadingScene = false;
}

void TestMap::ShowVideoOf(const MapData& stage) {
  if (!youtubeVideoPlayer) return;
  SceneObject* video = youtubeVideoPlayer->Object();
  if (stage.youtubeUrl.empty())
    DestroyLater(video);
  else
    Tweens::LocalMoveY(video, -3.5f, 1).Delay(5);
}
