#pragma once

#include <optional>

#include "game/catalogue/songs/Song.h"
#include "game/foundation/scene/SceneController.h"

class FreePlayController;
class SelectMode;
class WeekSelect;

// Screens of the hub. Their names are also stored, to come back to them.
NAMED_ENUM(ModeSelectScreen, StoryMode, FreePlay, FreePlayLandscape, FreePlayShotting, TwoVesker,
           CharacterTest, StoryModeNoteUp, Challenge, PracticeFreePlay, character, TilesHopFreePlay,
           FreePlayHtml5)

// The hub: from here the player goes to the weeks of the story, to free play and to all other modes.
class ModeSelectController : public SceneController {
 public:
  static inline Ref<ModeSelectController> ins;
  static inline std::string preSubscene;  // to be opened when the hub comes up

  Ref<SceneObject> screenContainer;  // of screens that are made when they are first asked for
  Ref<SelectMode> selectMode;
  Ref<WeekSelect> weekSelect;
  Ref<SceneObject> achievement;
  Ref<FreePlayController> freePlayController;
  Ref<SceneObject> freePlayLandscapeController;
  Ref<SceneObject> leaderboardScreenPrefab, leaderboardScreen;
  Ref<SceneObject> playerPPRankingPPScreenPrefab, playerPPRankingScreen;
  Ref<SceneObject> selectCharacterViewUI;
  bool isEnteringGame = false;  // on the way out: buttons rest

  void Wake() override;
  void Start() override;

  // "search_" and a song's name opens free play and looks for it.
  void OpenSubScreen(std::string name) override;
  void CloseSubScreen();  // back to the hub itself

  // ---- Modes ----
  void OnClickStoryMode();
  void OnClickStoryModeNoteUp();
  void OnClickFreePlay();
  void OnClickFreePlayLandscape();
  void OnClickFreePlayShottingGame();
  void OnClickFreePlayTwoVesker();
  void OnClickCharacterTestMode();
  void OnClickCharacterTestV2Mode();
  void OnChallengeMenuClicked();
  void OnClickPracticeFreePlay();
  void OnClickTilesHopFreePlay();
  void OnClickFreePlayTilesHop();
  void OnClickFreePlayHtml5();
  void OnClickFoodMode();

  // ---- Into a song ----
  void OnClickPlay();            // a newcomer's way in is the story, whose first song teaches to play
  void OnClickStart();           // the one last played in free play
  void OnClickStartStoryMode();  // the week that is shown
  void OnClickTryWeekWithAds();  // the same, locked: an ad opens it

  // ---- Elsewhere ----
  void OnClickRegularEvent();
  void OnClickEvent(std::string scene);
  void OnClickHome();
  void OnClickLeaderBoard();
  void OnClickPlayerPPRankingButton();

  FIELDS_OF(SceneController, screenContainer, selectMode, weekSelect, achievement, freePlayController,
            freePlayLandscapeController, leaderboardScreenPrefab, playerPPRankingPPScreenPrefab,
            selectCharacterViewUI)
  ACTIONS_OF(SceneController, CloseSubScreen, OnClickStoryMode, OnClickStoryModeNoteUp, OnClickFreePlay,
             OnClickFreePlayLandscape, OnClickFreePlayShottingGame, OnClickFreePlayTwoVesker,
             OnClickCharacterTestMode, OnClickCharacterTestV2Mode, OnChallengeMenuClicked,
             OnClickPracticeFreePlay, OnClickTilesHopFreePlay, OnClickFreePlayTilesHop, OnClickFreePlayHtml5,
             OnClickFoodMode, OnClickPlay, OnClickStart, OnClickStartStoryMode, OnClickTryWeekWithAds,
             OnClickRegularEvent, OnClickEvent, OnClickHome, OnClickLeaderBoard, OnClickPlayerPPRankingButton)

 private:
  void OpenMode(std::optional<GameMode> mode, ModeSelectScreen screen, const std::string& label);
  void HideScreens();
  void ShowFreePlay(GameMode mode);
  void ShowWeeks(GameMode mode);
  void SearchSong(const std::string& name);
  Routine<> StartWeek(std::shared_ptr<Song> song);
  Routine<> UnlockWeekWithAd(std::shared_ptr<Song> song);
  void StayHere();
  void ShowOnDemand(Ref<SceneObject>& screen, const Ref<SceneObject>& original);
};
