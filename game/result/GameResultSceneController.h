#pragma once

#include <memory>
#include <string>

#include "game/basis/BoostItemType.h"
#include "game/catalogue/songs/Song.h"
#include "game/foundation/scene/SceneController.h"

class Animator;

// Runs the scene after a song: which panel shows, and the ways on to the next song, the same again, or the
// menu. A play scene loads while the player still reads, and is let in once the ad between is over.
class GameResultSceneController : public SceneController {
 public:
  static inline Ref<GameResultSceneController> ins;

  Ref<SceneObject> gGameResult;
  Ref<SceneObject> gGameOver;
  Ref<SceneObject> gWeekClear;
  Ref<SceneObject> gWeekClearXmas;  // in its place around Christmas; may be missing
  // Offers before a lost song is tried again.
  Ref<SceneObject> itemBoostUseAutoPopup;
  Ref<SceneObject> itemGhostTappingBoostUseAutoPopup;
  Ref<SceneObject> itemLuckyStarBoostUseAutoPopup;
  std::shared_ptr<SceneLoad> nextSceneLoad;
  std::string nextSceneName;
  bool isReplayPress = false;

  void Wake() override;
  void Start() override;

  virtual void OpenResult();
  void ShowResultScreen();
  void ShowWeekClearScreen();
  void ShowGameOverScreen(Ref<Animator> animator = nullptr);  // the stage's own, or none
  void ShowBoostItemAutoUse(BoostItemType type);

  // ---- On from here; only the first one counts ----
  void OnBtnNextClick();
  void OnBtnClearWeekClick();
  void OnBtnHomeClick();
  void OnBtnReplayClick();
  void ReplayLevel();
  virtual void NextLevel();
  virtual void StartLoadNextLevel();
  void NextLevelCorFinish();
  void AllowActiveScene() override;
  bool IsLeaving() const { return isLeaving_; }

  FIELDS_OF(SceneController, gGameResult, gGameOver, gWeekClear, gWeekClearXmas, itemBoostUseAutoPopup,
            itemGhostTappingBoostUseAutoPopup, itemLuckyStarBoostUseAutoPopup)
  ACTIONS_OF(SceneController, OnBtnNextClick, OnBtnClearWeekClick, OnBtnHomeClick, OnBtnReplayClick,
             AllowActiveScene)

 protected:
  void LoadHeld(const std::string& scene);

 private:
  Routine<> EnterSongCor(SongPtr song, int playedIndex, int playedWeek);
  Routine<> BackToMenuCor();
  Routine<> ReplayCor();
  Routine<> ReplayWithAdsCor();

  bool isLeaving_ = false;
};
