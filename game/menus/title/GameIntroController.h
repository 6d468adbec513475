#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"

class YoutubeVideoPlayer;

// A short film before the game; its address tells whether the player knows it.
struct GameIntroData {
  std::string url;
  int startTime = 0;  // in seconds …
  int endTime = 0;    // … 0: to its end

  FIELDS(url, startTime, endTime)
};

class GameIntroDataConfig : public Asset {
 public:
  std::vector<GameIntroData> listGameIntroData;

  FIELDS(listGameIntroData)
};

// Plays films over the home screen, each one once, and one in a start of the game.
class GameIntroController : public Component {
 public:
  static inline Ref<GameIntroController> ins;

  Ref<GameIntroDataConfig> gameIntroDataConfig;
  Ref<YoutubeVideoPlayer> youtubeVideoPlayer;
  Ref<SceneObject> gameIntroContainer;
  std::vector<Ref<SceneObject>> objectsDisableWhenPlay;
  std::vector<Ref<SceneObject>> surroundings;  // of a film that leaves room in the window

  void Wake() override { ins = this; }
  void Frame() override;
  void Away(bool isAway) override;

  bool HasGameIntroAvailable() const { return !selectedIntro_.url.empty(); }
  void PreloadGameIntro();
  bool IsPreloaded() const;
  void PlayGameIntro();
  void SkipGameIntro();

  FIELDS(gameIntroDataConfig, youtubeVideoPlayer, gameIntroContainer, objectsDisableWhenPlay, surroundings)
  ACTIONS(SkipGameIntro)

 private:
  Routine<> FinishGameIntro();
  void End();

  GameIntroData selectedIntro_;
  bool isPlaying_ = false;
  RoutineHandle<> finishRoutine_;
};
