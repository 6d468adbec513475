#pragma once
// The one way into a song, whoever asks for it: its map is fetched, behind an ad when one is due, and the
// scene that plays it takes over.

#include <functional>
#include <memory>

#include "engine/core/Routine.h"
#include "game/catalogue/songs/Song.h"

class SceneController;
class SceneLoad;

struct SongRequest {
  SongPtr song;
  GameMode mode = GameMode::FreePlay;
  DifficultyMode difficulty = DifficultyMode::normal;
  bool isTryWeek = false;
  bool isContinueGame = false;  // the scores run on
  bool isShowShortAds = true;   // while it loads
  // Without a change of scene the caller goes there when it likes.
  bool isChangeSceneAfterLoaded = true;
  std::function<void()> onLoaded = {};  // it can begin
  std::function<void(float)> onProgress = {};
};

void EnterGame(SceneController& from, SongRequest request);
Routine<> EnterGameCor(Ref<SceneController> from, SongRequest request);

// The next song of a list or week, as the player goes on from the one before.
SongRequest RequestNextSong(SongPtr next);

// Only the map. False, and the player has been told, when it can't be had.
Routine<bool> FetchMap(SongPtr song, bool isShowAd, std::function<void(float)> onProgress = {});
// The scene that plays the current song; none, and no overlay any more, when there is no such scene.
std::shared_ptr<SceneLoad> LoadSongScene();
