#pragma once
// The one way into a song, whoever asks for it: its map is fetched, behind an ad when one is due, and the
// scene that plays it takes over. Only a song that is played again, or at the table, stays where it is.

#include <functional>
#include <optional>

#include "engine/core/Routine.h"
#include "game/catalogue/songs/Song.h"
#include "game/catalogue/songs/SongOptions.h"

class SceneController;

struct SongRequest {
  SongPtr song;
  GameMode mode = GameMode::FreePlay;
  std::optional<DifficultyMode> difficulty = {};  // none: as the player has chosen for all songs
  SongOptions options = {};
  bool isTryWeek = false;
  bool isContinueGame = false;  // the scores run on
  bool isShowShortAds = true;   // while it loads
  bool isShowSceneAds = false;  // once it is there, as between any two scenes
  // Without a change of scene the caller goes there when it likes.
  bool isChangeSceneAfterLoaded = true;
  std::function<void()> onLoaded = {};  // it can begin
  std::function<void(float)> onProgress = {};
};

// `from`: the controller of the whole scene. Were it that of a page, another finger could close it meanwhile.
void EnterGame(SceneController& from, SongRequest request);
Routine<> EnterGameCor(Ref<SceneController> from, SongRequest request);

// The next song of a list or week, as the player goes on from the one before.
SongRequest RequestNextSong(SongPtr next);
// Of the songs with rising notes, wide ones may always rise, and upright ones once their way up was opened.
GameMode ModeOpenFor(const Song& song, GameMode mode);

// Only the map, for whoever has something to ask before the song begins. False, and the player has been told,
// when it can't be had.
Routine<bool> FetchMap(SongPtr song, bool isShowAd, std::function<void(float)> onProgress = {});
