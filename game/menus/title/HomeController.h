#pragma once

#include <memory>

#include "game/foundation/scene/SceneController.h"

class SongDataLoaderController;
struct MatchedGameEventModel;

// The title, where the game starts: readies the hub behind it, and lets the player in at a tap.
class HomeController : public SceneController {
 public:
  Ref<SceneObject> textIntroPrefab;
  bool isSceneLoadStarted = false;  // of what comes next
  bool isOpenAdWaitOver = false;
  bool isEnterRequested = false;

  void Wake() override;
  void Start() override;

  void EnterGame();
  // From a banner: straight to a screen of the hub.
  void OnLoadFreePlayScene(const MatchedGameEventModel& event);
  void LoadAndShowOpenAds();

  FIELDS_OF(SceneController, textIntroPrefab)
  ACTIONS_OF(SceneController, EnterGame, LoadAndShowOpenAds)

 private:
  struct SkipQuestion {
    bool isOpen = false;
    bool isSkipped = false;
  };

  Routine<> LoadNextScene();
  std::string FirstVisit();
  Routine<> WaitForOpenAd();
  Routine<> WaitForSongData(Ref<SongDataLoaderController> loader);
  void AskToSkipSongData();
  Routine<> PlayIntro();

  SkipQuestion skip_;
};
