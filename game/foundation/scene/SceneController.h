#pragma once
// Base of the controller that every scene has: it names the scenes, and leaves one for another.

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Scenes.h"

class DoTrigger;

class SceneController : public Component {
 public:
  static inline const std::string SCENE_HOME = "Home";
  static const std::string& SCENE_MODE_SELECT();  // both as configured when first asked for
  static const std::string& SCENE_GAME_RESULT();
  static inline const std::string SCENE_GAME = "Game";
  static inline const std::string SCENE_GAME_LANDSCAPE = "GameLandscape";
  static inline const std::string SCENE_GAME_HTML5 = "GameMusicLoopHtml";
  static inline const std::string SCENE_GAME_NOTE_UP = "GameDownToUp";
  static inline const std::string SCENE_GAME_NOTE_UP_LANDSCAPE = "GameDownToUpLandscape";
  static inline const std::string SCENE_GAME_TWO_VESKER = "GameTwoVesker";
  static inline const std::string SCENE_GAME_CHALLENGE = "GameChallenge";
  static inline const std::string SCENE_GAME_TILES_HOP = "TilesHopGame";
  static inline const std::string SCENE_GAME_SHOTTING_GAME = "ShottingGame";
  static inline const std::string SCENE_GAME_CHARACTER_TEST = "GameCharTestSimulator";
  static inline const std::string SCENE_GAME_CHARACTER_TEST_V2 = "GameCharTestSimulatorV2";
  static inline const std::string SCENE_GAME_FOOD = "GameFood";
  static inline const std::string SCENE_GAME_CHALLENGE_NOTE_UP = "GameChallengeDownToUp";
  static inline const std::string SCENE_GAME_CHALLENGE_TILES_HOP = "GameChallengeTilesHop";
  static inline const std::string SCENE_GAME_CHALLENGE_SHOOTING_GAME = "GameChallengeShooting";
  static inline const std::string SCENE_GAME_CONTAINER = "GameContainer";
  static inline const std::string SCENE_GAME_CONTAINER_LANDSCAPE = "GameContainerLandscape";
  static inline const std::string SCENE_CHALLENGE_GAME_RESULT = "ChallengeGameResult";
  static inline const std::string SCENE_TWO_VESKER_GAME_RESULT = "TwoVeskerGameResult";
  static inline const std::string SCENE_FOOD_GAME_RESULT = "GameResultFood";
  static inline const std::string SCENE_LEADERBOARD = "Leaderboard";
  static inline const std::string SCENE_EVENT_REGULAR = "EventRegular";

  std::vector<Ref<DoTrigger>> listTrigger;  // fired when the scene is left
  float delayTimeBeforeLoading = 0;         // between these and the loading overlay
  std::vector<Ref<SceneObject>> subScenes;  // by object name
  std::string currentSubScreen;
  bool isLoadingScene = false;  // on the way out: nothing else may load
  std::shared_ptr<SceneLoad> loadingOperation;
  // What comes between two scenes when it is time for it, as an ad: it has to call what it is given.
  static inline std::function<void(std::function<void()>)> interlude;

  void Start() override;

  // ---- To another scene ----
  void LoadScene(std::string scene);    // with exit triggers, overlay and, when one is due, an ad
  void ChangeScene(std::string scene);  // at once
  virtual void ReloadScene();
  virtual void GoToModeSelect();
  virtual void GoToHome();
  // Lets the loaded scene in, after an ad when one is due.
  virtual void AllowActiveScene();
  void FireExitTriggers();
  static void EndLoading();  // the scene is there to be seen

  // ---- Parts of a scene ----
  virtual void OpenSubScreen(
      std::string subScreen);  // "": the one that was open when the scene was last left
  void OnCloseSubScreen();

  static void SetScreenOrientation(const std::string& scene);
  static bool IsSongScene(const std::string& scene);
  static bool IsSceneCanGetRewardFromBannerAd(const std::string& scene);
  static void DownloadSongFailPopup(const std::string& songId);

  FIELDS(listTrigger, delayTimeBeforeLoading, subScenes)
  ACTIONS(LoadScene, ChangeScene, ReloadScene, GoToModeSelect, GoToHome, OpenSubScreen, OnCloseSubScreen)

 private:
  Routine<> LeaveFor(std::string scene);
};
