#pragma once

#include "game/catalogue/songs/Song.h"
#include "game/foundation/scene/SceneController.h"

class FreePlayController;
class SelectMode;
class WeekSelect;
struct SongRequest;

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

  // ---- Modes: what they are is in GameModeInfo ----
  void OnClickStoryMode() { OpenMode(GameMode::StoryMode); }
  void OnClickStoryModeNoteUp() { OpenMode(GameMode::StoryModeNoteUp); }
  void OnClickFreePlay() { OpenMode(GameMode::FreePlay); }
  void OnClickFreePlayLandscape() { OpenMode(GameMode::FreePlayLandscape); }
  void OnClickFreePlayShottingGame() { OpenMode(GameMode::FreePlayShottingGame); }
  void OnClickFreePlayTwoVesker() { OpenMode(GameMode::TwoVesker); }
  void OnClickCharacterTestMode() { OpenMode(GameMode::CharacterTestV2, "Character test"); }
  void OnClickCharacterTestV2Mode() { OpenMode(GameMode::CharacterTestV2); }
  void OnChallengeMenuClicked() { OpenMode(GameMode::Challenge); }
  void OnClickPracticeFreePlay() { OpenMode(GameMode::PracticeFreePlay); }
  void OnClickTilesHopFreePlay() { OpenMode(GameMode::TilesHopFreePlay); }
  void OnClickFreePlayTilesHop() { OpenMode(GameMode::FreePlay, "Dadad ave"); }
  void OnClickFreePlayHtml5() { OpenMode(GameMode::FreePlayHtml5); }
  void OnClickFoodMode();

  // ---- Into a song ----
  void OnClickPlay();            // on with free play, or else the story, whose first song teaches to play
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
  void OpenMode(GameMode mode, const std::string& label = "");
  void ShowMode(const GameModeInfo& info);
  void HideScreens();
  void SearchSong(const std::string& name);
  void EnterSong(const SongRequest& request);
  Routine<> EnterSongRoutine(SongRequest request);
  Routine<> UnlockWeekWithAd(std::shared_ptr<Song> song);
  void StayHere();
  void ShowOnDemand(Ref<SceneObject>& screen, const Ref<SceneObject>& original);
};
