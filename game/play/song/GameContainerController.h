#pragma once

#include <string>

#include "game/catalogue/songs/Song.h"
#include "game/foundation/scene/SceneController.h"

// Scenes without a stage: the song's pack brings all of its play along.
class GameContainerController : public SceneController {
 public:
  bool isMapLoaded = false;

  void Start() override;
  void Frame() override;
  void BeginSong(SongPtr song);
  Routine<> CheckMapRoutine(SongPtr song);
  void GoToHome() override;
  virtual Routine<> GoToHomeRoutine();

  // ---- Statistics ----
  void LogGASongStart(const std::string& songId);
  void LogGASongComplete(const std::string& songId, int score);
  void LogGASongFail(const std::string& songId, int score);

 private:
  void OnMapNotFound(const SongPtr& song);
};
