/*
 * Takes the player from a menu into a song. EnterGameCor remembers the level's mode and
 * difficulty, shows the loading overlay, has FetchMap get the map, starts the song in
 * LevelController and then loads its scene. If a step fails, the helper that noticed it has
 * already closed the overlay, and the remembered state is put back. RequestNextSong builds the
 * request for a following song from the current level.
 */
#include "game/catalogue/songs/EnterGame.h"

#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "game/ads/AdsManager.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/packs/AssetDeliveryDownload.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SongDataLoaderController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/scene/SceneController.h"
#include "game/save/SaveStore.h"

namespace {

// None, and no overlay any more, when there is no such scene.
std::shared_ptr<SceneLoad> LoadSongScene() {
  const std::string scene = LevelController::GetSceneGameName();
  // A scene that doesn't exist must not turn the screen, as the player then stays in the menu.
  if (Scenes::Exists(scene)) SceneController::SetScreenOrientation(scene);
  const auto load = Scenes::LoadInBackground(scene, true);
  if (!load) SceneLoading::Instance()->EndLoading();
  return load;
}

// False when a newer list lacks the song. The player is told, and offered that list.
bool IsStillThere(const Song& song) {
  // Compared by id, since a newer list may hold another object for the same song.
  const SongPtr current = LevelController::ins->GetCurrentSong();
  if (current && current->id == song.id) return true;
  SceneLoading::Instance()->EndLoading();
  ToastManager::Tell("This song is gone from the list");
  if (SongDataLoaderController::ins) SongDataLoaderController::ins->onDownloadedSongData.Invoke();
  return false;
}

}  // namespace

void EnterGame(SceneController& from, SongRequest request) {
  from.StartRoutine(EnterGameCor(&from, std::move(request)));
}

Routine<> EnterGameCor(Ref<SceneController> from, SongRequest request) {
  // Keeps a second tap from starting another entry while the first is under way.
  if (from->isLoadingScene) co_return;
  from->isLoadingScene = request.isChangeSceneAfterLoaded;
  LevelController& level = *LevelController::ins;
  // Whoever can't have the song stays where they were.
  const auto stay = [&level, &from, mode = level.gameMode, difficulty = level.gameDifficultMode,
                     outside = level.difficultyOutside] {
    // The values were captured before anything below changed them. The overlay is not closed here,
    // because each failing step does that itself. `from` is tested since the screen may have gone
    // during a wait.
    level.SetGameMode(mode);
    level.gameDifficultMode = difficulty;
    level.difficultyOutside = outside;
    if (from) from->isLoadingScene = false;
  };
  // What an earlier song borrowed goes back first, so that a request without a difficulty doesn't
  // inherit it.
  level.ReturnDifficulty();
  if (request.difficulty) level.BorrowDifficulty(*request.difficulty);
  from->FireExitTriggers();
  co_await RealSeconds(from->delayTimeBeforeLoading);
  SceneLoading::Instance()->StartLoading();
  co_await RealSeconds(GameConfig::ANIM_TIME);

  auto fetch = FetchMap(request.song, request.isShowShortAds, request.onProgress);
  if (!co_await std::move(fetch)) co_return stay();

  if (request.song->gameType == GameType::Tunklet_HTML)
    level.html5GameData = {.isStreamming = request.song->isIncludeInBuild,
                           .fileUrl = AssetDeliveryDownload::AddressOf(*request.song)};
  if (request.isContinueGame) {
    level.ContinueGame(request.mode, request.song->id, request.isTryWeek);
  } else {
    level.StartGame(request.mode, request.song->id, request.isTryWeek);
  }
  if (!IsStillThere(*request.song)) co_return stay();
  // Assigns only the SongOptions part of the level. It comes after the check above, so a song that
  // is gone leaves the options as they were.
  static_cast<SongOptions&>(level) = request.options;
  // Runs before the scene changes, and also for a caller who wants no change of scene and goes on
  // from here alone.
  if (request.onLoaded) request.onLoaded();
  if (!request.isChangeSceneAfterLoaded) co_return;
  AudioManager2::Instance()->PlaySFX("confirmMenu");
  const auto load = from->loadingOperation = LoadSongScene();
  if (!load) co_return stay();
  // Without ads the scene may appear as soon as it is ready; otherwise AllowActiveScene takes
  // over. The cast to void gives both branches the same type.
  request.isShowSceneAds ? from->AllowActiveScene() : void(load->allowed = true);
  while (!load->done) co_await NextFrame();
}

GameMode ModeOpenFor(const Song& song, GameMode mode) {
  // The note-up mode needs the song's unlock from free play. Without it, or if the song can't be
  // played in the mode, ModeOfList picks the mode instead.
  const bool isClosed = mode == GameMode::FreePlayNoteUp && !song.IsNoteUpUnlocked(GameMode::FreePlay);
  return song.CanRiseIn(mode) && !isClosed ? mode : ModeOfList(mode);
}

SongRequest RequestNextSong(SongPtr next) {
  const LevelController& level = *LevelController::ins;
  // What was heard in the story is there to play again.
  if (level.CanUnlockSong()) SaveStore::SetSongUnlocked(GameMode::FreePlay, next->id, 1);
  const bool isStory = level.IsStoryMode();
  SongRequest request{.song = next,
                      .mode = ModeOpenFor(*next, level.gameMode),
                      .isTryWeek = isStory && level.isTryWeek,
                      .isContinueGame = isStory};
  // Only in these modes does the difficulty go along to the next song. Elsewhere the request
  // leaves it empty, and EnterGameCor borrows none.
  const bool isGiven = level.gameMode == GameMode::EventMode || InfoOf(level.gameMode).Has(IsAlwaysHard);
  if (isGiven) request.difficulty = level.gameDifficultMode;
  return request;
}

// The ad runs while the map is on its way.
Routine<bool> FetchMap(SongPtr song, bool isShowAd, std::function<void(float)> onProgress) {
  // Shared with the ad's callback, which may come after this routine has ended, as a failed
  // download returns without waiting for the ad. It starts as true when no ad is shown, so the
  // wait at the end is over at once.
  const auto isAdOver = std::make_shared<bool>(!isShowAd);
  if (isShowAd) AdsManager::ShowBetween(true, [isAdOver] { *isAdOver = true; });
  if (song->isIncludeInBuild) {
    if (onProgress) onProgress(1);
  } else {
    AssetDeliveryDownload& delivery = *AssetDeliveryDownload::Instance();
    if (song->gameType == GameType::Tunklet_HTML) {
      co_await delivery.CheckAndDownloadMapHtml(song, onProgress);
    } else {
      co_await delivery.CheckAndDownloadMap(song, onProgress);
    }
    // Success is read from the delivery's state, not from the calls above. A player who cancelled
    // gets no failure popup.
    if (delivery.isCancelled || !delivery.IsLoaded(*song)) {
      LevelController::ins->previewRecordedData = nullptr;  // it was for this play alone
      SceneLoading::Instance()->EndLoading();
      if (!delivery.isCancelled) SceneController::DownloadSongFailPopup(song->id);
      co_return false;
    }
    SceneLoading::Instance()->ShowCustomLoadingText("100%");
  }
  while (!*isAdOver) co_await NextFrame();
  // The time includes waiting for the ad, not just the download.
  DebugLog::Log("Time CheckAndDownloadMapData : " +
                ToText(float(Time::real) - LevelController::ins->timeStartLoadGame));
  co_return true;
}
