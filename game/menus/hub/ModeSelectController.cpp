#include "game/menus/hub/ModeSelectController.h"

#include "engine/core/Time.h"
#include "engine/services/Analytics.h"
#include "game/ads/AdsManager.h"
#include "game/basis/AnalyticsService.h"
#include "game/catalogue/songs/EnterGame.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/menus/hub/WeekSelect.h"
#include "game/menus/songs/FreePlayController.h"
#include "game/menus/songs/SelectMode.h"
#include "game/online/FrcUpdt.h"
#include "game/save/SaveStore.h"

REGISTER(ModeSelectController);

namespace {

constexpr std::string_view kSearch = "search_";

LevelController& Level() { return *LevelController::ins; }

void ReportClick(const std::string& label) {
  AnalyticsService::Instance().NavigationMenuEvents.OnMenuClick(label);
}

}  // namespace

void ModeSelectController::Wake() {
  SceneController::Wake();
  ins = this;
  if (LevelController::ins) Level().LeaveSong();
}

void ModeSelectController::Start() {
  // In place of the screen of last time, which would take the banner's week for its own.
  OpenSubScreen(std::exchange(preSubscene, ""));
  // Whoever played a mix or a battle on the fair isn't taken to it in the list of all songs.
  if (!currentSubScreen.empty() && !FindModeOfScreen(currentSubScreen)) Level().justPlayed.clear();
  EndLoading();
  SceneObject::Make("ForcedUpdate")->Add<FrcUpdt>()->Check();
}

// ---- Screens -----------------------------------------------------------------------------------------

void ModeSelectController::OpenSubScreen(std::string name) {
  HideScreens();
  SceneController::OpenSubScreen(std::move(name));
  if (achievement) achievement->SetActive(false);
  if (currentSubScreen.starts_with(kSearch)) return SearchSong(currentSubScreen.substr(kSearch.size()));

  if (const GameModeInfo* mode = FindModeOfScreen(currentSubScreen)) return ShowMode(*mode);
  if (currentSubScreen == NameOf(ModeSelectScreen::character) && selectCharacterViewUI)
    selectCharacterViewUI->Send("Open");
}

// The mode comes first: screens look at it as soon as they are shown.
void ModeSelectController::ShowMode(const GameModeInfo& info) {
  if (info.Has(IsWide) && freePlayLandscapeController) return freePlayLandscapeController->SetActive(true);
  Level().SetGameMode(info.mode);
  if (info.mode == GameMode::Challenge) return;  // it has a screen of its own
  (info.Has(IsStory) ? weekSelect->Object() : freePlayController->Object())->SetActive(true);
}

void ModeSelectController::CloseSubScreen() {
  const GameModeInfo* mode = FindModeOfScreen(currentSubScreen);
  if (mode && mode->Has(IsOnFair)) return OpenSubScreen("Fair");
  OnCloseSubScreen();
  currentSubScreen = "";
  HideScreens();
}

// One at a time: each sets the mode for all. Whatever was played or looked at before, other pages have the songs
// of the story.
void ModeSelectController::HideScreens() {
  for (const Ref<SceneObject>& screen : subScenes) screen->SetActive(false);
  if (weekSelect) weekSelect->Object()->SetActive(false);
  if (freePlayController) freePlayController->Object()->SetActive(false);
  if (freePlayLandscapeController) freePlayLandscapeController->SetActive(false);
  Level().SetGameMode(GameMode::StoryMode);
}

void ModeSelectController::SearchSong(const std::string& name) {
  OnCloseSubScreen();  // only this once
  Level().SetGameMode(GameMode::FreePlay);
  freePlayController->Object()->SetActive(true);
  freePlayController->StartRoutine(freePlayController->SearchSong(name));
}

// ---- Modes -------------------------------------------------------------------------------------------

void ModeSelectController::OpenMode(GameMode mode, const std::string& label) {
  if (isEnteringGame) return;
  const GameModeInfo& info = InfoOf(mode);
  // The week that was played or looked at elsewhere may be closed here: then it is the newest that is open.
  if (info.Has(IsStory) && !Level().IsWeekUnlocked(mode, Level().currentWeek)) Level().currentWeek = 0;
  OpenSubScreen(info.screen);
  ReportClick(label.empty() ? info.label : label);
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

// A mix or a battle on the fair is kept as the last song, too, and so is the lesson if this button led there.
static bool HasSungInFreePlay() {
  const SongPtr last = Level().GetSong(SaveStore::GetLastLevel(GameMode::FreePlay));
  return last && last->gameType == GameType::Vesk && last->id != Song::TutorialId;
}

// Not the newest that is open: other mods may be open from the start.
static int NewestWeekOpened() {
  int newest = Level().GetFirstWeek();
  for (const WeekInfo& week : Level().GetWeeks())
    if (SaveStore::IsWeekUnlocked(GameMode::StoryMode, week.weekId)) newest = week.week;
  return newest;
}

void ModeSelectController::OnClickPlay() {
  if (isEnteringGame) return;
  if (HasSungInFreePlay()) return OnClickStart();
  OnClickStoryMode();
  WeekSelect::ins->SelectWeek(NewestWeekOpened());
  OnClickStartStoryMode();
}

void ModeSelectController::OnClickStart() {
  if (isEnteringGame) return;
  LevelController& level = Level();
  level.SetGameMode(GameMode::FreePlay);
  const SongPtr last = level.GetSong(level.GetLastLevel(GameMode::FreePlay));
  EnterSong({.song = last ? last : level.listSong[0], .isShowShortAds = false, .isShowSceneAds = true});
  ReportClick("Start");
}

void ModeSelectController::OnClickStartStoryMode() {
  LevelController& level = Level();
  const SongList songs = level.GetWeekSong(level.currentWeek);
  if (isEnteringGame || songs.empty() || !level.IsWeekUnlocked(level.gameMode, level.currentWeek)) return;
  AudioManager2::Instance()->PlaySFX("confirmMenu");
  EnterSong({.song = songs[0],
             .mode = level.gameMode,
             .difficulty = selectMode->currentDifficultMode,
             .isShowShortAds = false});
  Analytics::Design("StoryMode:PlaySong:" + songs[0]->id);
}

void ModeSelectController::EnterSong(const SongRequest& request) {
  isEnteringGame = true;
  Level().timeStartLoadGame = float(Time::real);
  AudioManager2::Instance()->PauseBGM();
  StartRoutine(EnterSongRoutine(request));
}

Routine<> ModeSelectController::EnterSongRoutine(SongRequest request) {
  co_await EnterGameCor(this, request);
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
    ToastManager::Tell("This ad is skipped");
    progress->isAdOver = true;
  };
  const auto askForAd = [=] {
    if (std::exchange(progress->isAdAsked, true)) return;
    AdsManager::AskForReward(unlock, giveUp, skip);
  };
  SongRequest request{.song = song,
                      .mode = Level().gameMode,
                      .difficulty = selectMode->currentDifficultMode,
                      .isShowShortAds = false,
                      .isChangeSceneAfterLoaded = false};
  request.onLoaded = [=] {
    progress->isSongReady = true;
    askForAd();
  };
  request.onProgress = [=](float share) {  // it also ends at 1 when the song can't be had, or was called off
    if (share >= 0.01f && share < 1) askForAd();
  };
  co_await EnterGameCor(this, request);
  while (progress->isAdAsked && !progress->isAdOver) co_await NextFrame();

  if (!progress->isUnlocked || !progress->isSongReady) co_return StayHere();
  ChangeScene(LevelController::GetSceneGameName());
  Analytics::Design("StoryMode:PlaySong:" + song->id);
}

void ModeSelectController::StayHere() {
  isEnteringGame = false;
  Level().LeaveSong();
  SceneLoading::Instance()->EndLoading();
  AudioManager2::Instance()->ResumeMenuMusic();
  if (weekSelect->IsActive()) weekSelect->Refresh();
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
