#include "game/menus/hub/ModeSelectController.h"

#include "engine/core/Time.h"
#include "engine/services/Analytics.h"
#include "game/ads/AdsManager.h"
#include "game/basis/AnalyticsService.h"
#include "game/catalogue/songs/EnterGame.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/overlay/SceneLoadingIcon.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/menus/hub/WeekSelect.h"
#include "game/menus/songs/FreePlayController.h"
#include "game/menus/songs/SelectMode.h"
#include "game/online/FrcUpdt.h"
#include "game/save/SaveStore.h"

REGISTER(ModeSelectController);

namespace {

constexpr std::string_view kSearch = "search_";

LevelController& Level() { return *LevelController::ins; }

// Screens that the player opens on the fair, and leaves for it.
bool IsOnFair(const std::string& screen) {
  using enum ModeSelectScreen;
  for (ModeSelectScreen mode :
       {FreePlayShotting, TwoVesker, CharacterTest, StoryModeNoteUp, PracticeFreePlay})
    if (NameOf(mode) == screen) return true;
  return screen == "Battles";
}

void ReportClick(const std::string& label) {
  AnalyticsService::Instance().NavigationMenuEvents.OnMenuClick(label);
}

}  // namespace

void ModeSelectController::Wake() {
  SceneController::Wake();
  ins = this;
  if (!LevelController::ins) return;
  Level().eventId = "";
  // What was chosen for one song is not for the next.
  Level().ResetCustomSong();
  Level().isSwapCharacter = false;
  Level().ReturnDifficulty();
}

void ModeSelectController::Start() {
  SceneController::Start();
  SceneLoading::Instance()->EndLoading();
  SceneLoadingIcon::Instance()->EndLoading();
  if (currentSubScreen.empty()) Level().SetGameMode(GameMode::StoryMode);
  if (!preSubscene.empty()) OpenSubScreen(std::exchange(preSubscene, ""));
  SceneObject::Make("ForcedUpdate")->Add<FrcUpdt>()->Check();
}

// ---- Screens -----------------------------------------------------------------------------------------

void ModeSelectController::OpenSubScreen(std::string name) {
  HideScreens();
  SceneController::OpenSubScreen(std::move(name));
  if (achievement) achievement->SetActive(false);
  if (currentSubScreen.starts_with(kSearch)) return SearchSong(currentSubScreen.substr(kSearch.size()));

  const int* screen = NamesOf(ModeSelectScreen{}).Value(currentSubScreen);
  if (!screen) return;
  switch (ModeSelectScreen(*screen)) {
    case ModeSelectScreen::StoryMode: return ShowWeeks(GameMode::StoryMode);
    case ModeSelectScreen::StoryModeNoteUp: return ShowWeeks(GameMode::StoryModeNoteUp);
    case ModeSelectScreen::FreePlay: return ShowFreePlay(GameMode::FreePlay);
    case ModeSelectScreen::FreePlayShotting: return ShowFreePlay(GameMode::FreePlayShottingGame);
    case ModeSelectScreen::TwoVesker: return ShowFreePlay(GameMode::TwoVesker);
    case ModeSelectScreen::CharacterTest: return ShowFreePlay(GameMode::CharacterTestV2);
    case ModeSelectScreen::PracticeFreePlay:
      Level().SetGameMode(GameMode::StoryMode);  // practice takes on the songs of the mode before
      return ShowFreePlay(GameMode::PracticeFreePlay);
    case ModeSelectScreen::TilesHopFreePlay: return ShowFreePlay(GameMode::TilesHopFreePlay);
    case ModeSelectScreen::FreePlayHtml5: return ShowFreePlay(GameMode::FreePlayHtml5);
    case ModeSelectScreen::Challenge: return Level().SetGameMode(GameMode::Challenge);
    case ModeSelectScreen::FreePlayLandscape:
      if (!freePlayLandscapeController) return ShowFreePlay(GameMode::FreePlayLandscape);
      return freePlayLandscapeController->SetActive(true);
    case ModeSelectScreen::character:
      if (selectCharacterViewUI) selectCharacterViewUI->Send("Open");
      return;
  }
}

void ModeSelectController::CloseSubScreen() {
  if (IsOnFair(currentSubScreen)) return OpenSubScreen("Fair");
  OnCloseSubScreen();
  currentSubScreen = "";
  HideScreens();
}

// One at a time: each sets the mode for all.
void ModeSelectController::HideScreens() {
  for (const Ref<SceneObject>& screen : subScenes) screen->SetActive(false);
  if (weekSelect) weekSelect->Object()->SetActive(false);
  if (freePlayController) freePlayController->Object()->SetActive(false);
  if (freePlayLandscapeController) freePlayLandscapeController->SetActive(false);
}

// Both look at the mode as soon as they are shown.
void ModeSelectController::ShowWeeks(GameMode mode) {
  Level().SetGameMode(mode);
  weekSelect->Object()->SetActive(true);
}
void ModeSelectController::ShowFreePlay(GameMode mode) {
  Level().SetGameMode(mode);
  freePlayController->Object()->SetActive(true);
}

void ModeSelectController::SearchSong(const std::string& name) {
  OnCloseSubScreen();  // only this once
  freePlayController->Object()->SetActive(true);
  freePlayController->StartRoutine(freePlayController->SearchSong(name));
}

// ---- Modes -------------------------------------------------------------------------------------------

void ModeSelectController::OpenMode(std::optional<GameMode> mode, ModeSelectScreen screen,
                                    const std::string& label) {
  if (isEnteringGame) return;
  if (mode) Level().SetGameMode(*mode);
  OpenSubScreen(NameOf(screen));
  ReportClick(label);
}

void ModeSelectController::OnClickStoryMode() { OpenMode({}, ModeSelectScreen::StoryMode, "StoryMode"); }
void ModeSelectController::OnClickStoryModeNoteUp() {
  OpenMode({}, ModeSelectScreen::StoryModeNoteUp, "NoteUp");
}
void ModeSelectController::OnClickFreePlay() {
  OpenMode(GameMode::FreePlay, ModeSelectScreen::FreePlay, "FreePlay");
}
void ModeSelectController::OnClickFreePlayLandscape() {
  OpenMode({}, ModeSelectScreen::FreePlayLandscape, "FreePlayLandscape");
}
void ModeSelectController::OnClickFreePlayShottingGame() {
  OpenMode(GameMode::FreePlayShottingGame, ModeSelectScreen::FreePlayShotting, "Shotting");
}
void ModeSelectController::OnClickFreePlayTwoVesker() {
  OpenMode(GameMode::TwoVesker, ModeSelectScreen::TwoVesker, "TwoVesker");
}
void ModeSelectController::OnClickCharacterTestMode() {
  OpenMode(GameMode::CharacterTest, ModeSelectScreen::CharacterTest, "Character test");
}
void ModeSelectController::OnClickCharacterTestV2Mode() {
  OpenMode(GameMode::CharacterTestV2, ModeSelectScreen::CharacterTest, "Character test V2");
}
void ModeSelectController::OnChallengeMenuClicked() {
  OpenMode(GameMode::Challenge, ModeSelectScreen::Challenge, "Challenge");
}
void ModeSelectController::OnClickPracticeFreePlay() {
  OpenMode(GameMode::PracticeFreePlay, ModeSelectScreen::PracticeFreePlay, "PracticeFreePlay");
}
void ModeSelectController::OnClickTilesHopFreePlay() {
  OpenMode(GameMode::TilesHopFreePlay, ModeSelectScreen::TilesHopFreePlay, "TilesHopFreePlay");
}
void ModeSelectController::OnClickFreePlayTilesHop() {
  OpenMode(GameMode::TilesHopFreePlay, ModeSelectScreen::FreePlay, "Dadad ave");
}
void ModeSelectController::OnClickFreePlayHtml5() {
  OpenMode(GameMode::FreePlayHtml5, ModeSelectScreen::FreePlayHtml5, "FreePlayHtml5");
}

void ModeSelectController::OnClickFoodMode() {
  if (isEnteringGame) return;
  isEnteringGame = true;
  Level().gameMode = GameMode::Food;
  AudioManager2::Instance()->StopBGM();
  LoadScene(LevelController::GetSceneGameName());
  ReportClick("Food Mode");
}

// ---- Into a song -------------------------------------------------------------------------------------

void ModeSelectController::OnClickPlay() {
  if (SaveStore::GetPlaySongCount() > 0) return OnClickStart();
  OnClickStoryMode();
  OnClickStartStoryMode();
}

void ModeSelectController::OnClickStart() {
  if (isEnteringGame) return;
  isEnteringGame = true;
  Level().SetGameMode(GameMode::FreePlay);
  Level().StartGame(GameMode::FreePlay, Level().GetLastLevel(GameMode::FreePlay));
  ReportClick("Start");
  LoadScene(LevelController::GetSceneGameName());
}

void ModeSelectController::OnClickStartStoryMode() {
  LevelController& level = Level();
  const SongList songs = level.GetWeekSong(level.currentWeek);
  if (isEnteringGame || songs.empty() || !level.IsWeekUnlocked(level.gameMode, level.currentWeek)) return;
  isEnteringGame = true;
  level.timeStartLoadGame = float(Time::real);
  AudioManager2::Instance()->PauseBGM();
  AudioManager2::Instance()->PlaySFX("confirmMenu");
  StartRoutine(StartWeek(songs[0]));
  Analytics::Design("StoryMode:PlaySong:" + songs[0]->id);
}

Routine<> ModeSelectController::StartWeek(SongPtr song) {
  SongRequest request{.song = song,
                      .mode = Level().gameMode,
                      .difficulty = selectMode->currentDifficultMode,
                      .isShowShortAds = false};
  auto enter = EnterGameCor(this, request);
  co_await std::move(enter);
  if (!isLoadingScene) StayHere();  // it can't be had
}

void ModeSelectController::OnClickTryWeekWithAds() {
  const SongList songs = Level().GetWeekSong(Level().currentWeek);
  if (isEnteringGame || songs.empty()) return;
  StartRoutine(UnlockWeekWithAd(songs[0]));
  ReportClick("Unlock week");
}

// The ad runs while the song is fetched.
Routine<> ModeSelectController::UnlockWeekWithAd(SongPtr song) {
  struct Progress {
    bool isAdAsked = false, isAdOver = false, isUnlocked = false, isSongReady = false;
  };
  const auto progress = std::make_shared<Progress>();
  isEnteringGame = true;
  AudioManager2::Instance()->PauseBGM();

  const auto unlock = [progress] {
    LevelController& level = Level();
    const bool isNoteUp = level.gameMode == GameMode::StoryModeNoteUp;
    Analytics::Design((isNoteUp ? "WeekSelect:NoteUpUnlockWeek:" : "WeekSelect:UnlockWeek:") +
                      std::to_string(level.currentWeek));
    level.UnlockWeek(level.currentWeek, level.gameMode);
    progress->isUnlocked = progress->isAdOver = true;
  };
  const auto giveUp = [progress] { progress->isAdOver = true; };
  const auto skip = [progress] {
    ToastManager::Instance()->showToast(Translated("This ad is skipped"));
    progress->isAdOver = true;
  };
  const auto onProgress = [=](float share) {
    if (progress->isAdAsked || share < 0.01f) return;
    progress->isAdAsked = true;
    AdsManager::AskForReward(unlock, giveUp, skip);
  };
  SongRequest request{.song = song,
                      .mode = Level().gameMode,
                      .difficulty = selectMode->currentDifficultMode,
                      .isShowShortAds = false,
                      .isChangeSceneAfterLoaded = false};
  request.onLoaded = [progress] { progress->isSongReady = true; };
  request.onProgress = onProgress;
  auto enter = EnterGameCor(this, request);
  co_await std::move(enter);
  while (progress->isAdAsked && !progress->isAdOver) co_await NextFrame();

  if (!progress->isUnlocked || !progress->isSongReady) co_return StayHere();
  ChangeScene(LevelController::GetSceneGameName());
  Analytics::Design("StoryMode:PlaySong:" + song->id);
}

void ModeSelectController::StayHere() {
  isEnteringGame = false;
  SceneLoading::Instance()->EndLoading();
  AudioManager2::Instance()->PlayBGM();
  weekSelect->Refresh();
}

// ---- Elsewhere ---------------------------------------------------------------------------------------

void ModeSelectController::OnClickRegularEvent() {
  if (isEnteringGame) return;
  isEnteringGame = true;
  LoadScene(SCENE_EVENT_REGULAR);
}
void ModeSelectController::OnClickEvent(std::string scene) {
  LoadScene(scene);
  ReportClick("OnClickEvent_" + scene);
}
void ModeSelectController::OnClickHome() { LoadScene(SCENE_HOME); }

void ModeSelectController::OnClickLeaderBoard() { ShowOnDemand(leaderboardScreen, leaderboardScreenPrefab); }
void ModeSelectController::OnClickPlayerPPRankingButton() {
  ShowOnDemand(playerPPRankingScreen, playerPPRankingPPScreenPrefab);
}
void ModeSelectController::ShowOnDemand(Ref<SceneObject>& screen, const Ref<SceneObject>& original) {
  if (!screen) screen = Instantiate(original, screenContainer);
  if (screen) screen->SetActive(true);
}
