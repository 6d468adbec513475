// What the buttons of a song do.

#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/core/Tween.h"
#include "engine/net/Url.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Analytics.h"
#include "engine/services/Desktop.h"
#include "engine/ui/Text.h"
#include "game/ads/AdsManager.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/boards/SongLeaderboardController.h"
#include "game/catalogue/songs/EnterGame.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/scene/SceneController.h"
#include "game/foundation/widgets/Tabs.h"
#include "game/menus/options/SongOptionPopup.h"
#include "game/menus/options/TwoVeskerSongUIDetail.h"
#include "game/menus/player/MusicPlayerScreen.h"
#include "game/menus/songs/DownloadButtonUI.h"
#include "game/menus/songs/ListSongController.h"
#include "game/menus/songs/SelectGameNoteDirection.h"
#include "game/menus/songs/SelectMode.h"
#include "game/menus/songs/SelectTapAreaControlMode.h"
#include "game/menus/songs/SongUI.h"
#include "game/menus/songs/SwapCharacterSelect.h"
#include "game/online/Backend.h"
#include "game/rewards/SongShop.h"
#include "game/save/SaveStore.h"

// ---- Choosing ----------------------------------------------------------------------------------------

void SongUI::OnBtnPlayClick() {
  onClickSong.Invoke();
  SceneObject* name = songNameTxt->Object();
  // A second press may come while the name is still bouncing; ending the old animation keeps two
  // of them from working on the same scale.
  Tweens::Kill(name->Self());
  Sequence()
      .Append(Tweens::Scale(name, {1.5f, 0.2f, 0}, 0.2f).Ease(Ease::InOutBounce))
      .Append(Tweens::Scale(name, 1, 0.2f).Ease(Ease::InOutBounce));
  if (listSongController) listSongController->Choose(song);
}

void SongUI::toggleLikeSong() {
  const bool likes = !SaveStore::IsSongFavorite(gameMode, song->id);
  // Favourites are saved for each mode, so the row's gameMode goes along with the id.
  SaveStore::SetSongFavorite(gameMode, song->id, likes);
  favoriteStar->setActive(likes);
}

void SongUI::OnClickPreviewRecorded() {
  // The list of mixes is found by name in the scene and is sent this row; where there is none, the
  // press does nothing.
  if (SceneObject* list = Scenes::Find("RecordedMixes"))
    list->Send("ShowListRecorded", AnyRef(Object()->Self()));
}

void SongUI::ShowLeaderBoard() { SongLeaderboardController::Open(song); }

// ---- Playing -----------------------------------------------------------------------------------------

void SongUI::Play(SongPtr wanted) {
  // Leaves before anything is fetched, since such a song only has a page to open.
  if (wanted->songType == SongType::ADS) return OpenAdSongLink(*wanted);
  // Set before the fetch, so that the log line in the action can tell how long the preparation
  // took.
  LevelController::ins->timeStartLoadGame = float(Time::real);
  PrepareMapThen(wanted, [this, wanted] {
    DebugLog::Log("Time CheckAndDownloadMapData : " +
                  ToText(float(Time::real) - LevelController::ins->timeStartLoadGame));
    StartSong(wanted);
  });
}

void SongUI::OpenAdSongLink(const Song& song) {
  // The address is sought in three steps: the song's own, then that of the first advertising song
  // with the same weekId that has one, then the configured default. If all are empty, an error is
  // logged and no page opens.
  std::string url = song.songAdsUrl;
  if (const Ref<SongData>& ads = LevelController::ins->songDataAds; url.empty() && ads) {
    const auto isOfWeek = [&](const SongPtr& other) {
      return other->weekId == song.weekId && !other->songAdsUrl.empty();
    };
    const auto found = std::find_if(ads->listSong.begin(), ads->listSong.end(), isOfWeek);
    if (found != ads->listSong.end()) url = (*found)->songAdsUrl;
  }
  if (url.empty()) url = GameConfig::DEFAULT_SONG_ADS_TARGET_URL;
  if (url.empty()) return DebugLog::LogError("url của bài hát quảng cáo rỗng!");
  Desktop::OpenLink(url);
}

// Such a song is a page, and played where it is.
static bool IsOnWebGameSite(const Song& song) {
  // With no webGames host configured, no song counts as being on that site.
  return song.gameType == GameType::Tunklet_HTML && !Backend().webGames.empty() &&
         Url::Host(song.AssetUrl()) == Backend().webGames;
}

// Fetches the song if need be, behind an ad, and goes on once it is there.
static Routine<> FetchThen(SongPtr wanted, std::function<void()> action) {
  // The page opens after the ad and action is dropped, so what callers do in it, such as paying
  // with coins or counting an ad, does not happen for these songs. Both parameters are taken by
  // value because the routine outlives the call that started it.
  if (!wanted->isIncludeInBuild && IsOnWebGameSite(*wanted)) {
    AdsManager::ShowBetween(true, [page = wanted->AssetUrl()] { Desktop::OpenLink(page); });
    co_return;
  }
  if (!wanted->isIncludeInBuild) {
    SceneLoading::Instance()->StartLoading();
    co_await Seconds(0.5f);
    // A song that is already cached is prepared without an ad, whatever the setting says.
    const bool hasAd = GameConfig::IS_SHOW_ADS_WHEN_DOWNLOAD_SONG >= 1 && !wanted->HasCachedAsset();
    auto fetch = FetchMap(wanted, hasAd);
    // If the fetch does not succeed, action is not run: nothing is paid for and no song starts.
    if (!co_await std::move(fetch)) co_return;
  }
  // A song included in the build comes straight here, without the loading screen or the wait.
  action();
}

// The scene waits for it: in a window of another size, this row may be gone by then.
void SongUI::PrepareMapThen(SongPtr wanted, std::function<void()> action) {
  Scenes::FindFirst<SceneController>()->StartRoutine(FetchThen(std::move(wanted), Bind(std::move(action))));
}

void SongUI::StartSong(const SongPtr& wanted) {
  const bool hasNotes = wanted->gameType == GameType::Vesk;
  // The mode that will really be played counts here, not the row's own: with rising notes chosen,
  // a landscape song becomes FreePlayNoteUpLandscape and the question about controls is left out.
  const bool asksForControls =
      hasNotes && ModeToPlay(*wanted) == GameMode::FreePlayLandscape && SelectTapAreaControlMode::ins;
  const bool asksForSides = gameMode == GameMode::TwoVesker && TwoVeskerSongUIDetail::ins;
  if (!asksForControls && !asksForSides) return StartPlaySong(wanted);
  // The loading screen raised during the fetch has to go before the player can answer. The song is
  // passed along with the row, and StartPlaySong takes over from there.
  SceneLoading::Instance()->EndLoading();
  if (asksForControls) SelectTapAreaControlMode::ins->Show(this, wanted);
  if (asksForSides) TwoVeskerSongUIDetail::ins->Show(this, wanted);
}

void SongUI::StartPlaySong(const SongPtr& wanted) {
  // Comes before the scene is loaded, so that the preview can be heard until onLoaded stops the
  // music.
  if (listSongController) listSongController->KeepPreview();
  LoadGameScene(wanted);
  // Counted under the row's gameMode, so a play with rising notes is reported with the mode of its
  // list.
  Analytics::Design(InfoOf(gameMode).songEvent + std::string(":PlaySong:") + wanted->id);
}

// That of the list, or its like with rising notes.
GameMode SongUI::ModeToPlay(const Song& wanted) const {
  const Ref<SelectGameNoteDirection> direction =
      listSongController ? listSongController->selectGameNoteDirection : nullptr;
  // A list with a direction chooser leaves the mode to it; any other row asks ModeOpenFor.
  return direction ? direction->ModeFor(wanted, gameMode) : ModeOpenFor(wanted, gameMode);
}

DifficultyMode SongUI::Difficulty() const {
  // A mode that is always hard overrules both selectors; after that the row's own selector goes
  // before the shared difficulty. SetInfo reads the rating with the same answer, so the medal
  // shown belongs to the difficulty that would be played.
  if (InfoOf(gameMode).Has(IsAlwaysHard)) return DifficultyMode::hard;
  return selectMode ? selectMode->currentDifficultMode : LevelController::ins->OwnDifficulty();
}

void SongUI::LoadGameScene(const SongPtr& wanted) {
  // IsSwapped compares song ids, so a swap chosen for another song does not carry over to this
  // one.
  const Ref<SwapCharacterSelect> side =
      listSongController ? listSongController->swapCharacterSelect : nullptr;
  EnterGame(*Scenes::FindFirst<SceneController>(),
            {.song = wanted,
             .mode = ModeToPlay(*wanted),
             .difficulty = Difficulty(),
             .options = {.isSwapCharacter = side && side->IsSwapped(*wanted)},
             .isShowShortAds = false,
             .isShowSceneAds = true,
             .onLoaded = [] { AudioManager2::Instance()->StopBGM(); }});
}

// ---- Unlocking ---------------------------------------------------------------------------------------

// The player may go no further, and by now the song may stand in another row.
void SongUI::RefreshRows() {
  // In a list, all visible rows are refreshed rather than just this one, because the paid song may
  // have moved to another row.
  listSongController ? listSongController->scroller->RefreshVisibleCells() : RefreshCellView();
}

void SongUI::OnClickUnlockByCoin() {
  // Checked before the fetch, so that a player with too few coins does not wait for a download
  // first.
  if (SaveStore::GetCoins() < song->GetCoinUnlockPrice()) return ToastManager::Tell("Not enough coin!");
  onClickSong.Invoke();
  // The song is captured because the row's own field may hold another one by the time the map is
  // there.
  PrepareMapThen(song, [this, wanted = song] {
    // The coins are spent only once the map is ready. BuyWithCoins has the last word: if it
    // refuses, the loading screen is taken away and the player stays in the list.
    const bool isBought = SongShop::BuyWithCoins(gameMode, *wanted);
    RefreshRows();
    isBought ? StartSong(wanted) : SceneLoading::Instance()->EndLoading();
  });
}

void SongUI::viewAdsToUnlock() {
  onClickSong.Invoke();
  PrepareMapThen(song, [this, wanted = song] { UnlockByAds(wanted); });
}

void SongUI::UnlockByAds(SongPtr wanted) {
  // Under AUTO_PLAY an ad is counted without being shown. While more are needed, the song is
  // played; the one that completes the unlock only reloads the list. With three needed, the first
  // two calls start the song and the third does not.
  if (GameConfig::AUTO_PLAY) {
    if (!CountWatchedAd(*wanted)) return StartSong(wanted);
    if (listSongController) listSongController->reloadData();
    return;
  }
  const auto stay = [] { SceneLoading::Instance()->EndLoading(); };
  // Each ad is good for one play, also when more of them are needed to keep the song.
  const auto onWatched = Bind([this, wanted] {
    // Counted before the start, so that the rows are up to date if the player goes no further than
    // a question. The result is not needed here, as the song starts either way.
    CountWatchedAd(*wanted);
    StartSong(wanted);
  });
  // Both other outcomes end the loading screen, which would otherwise stay over the list.
  AdsManager::AskForReward(onWatched, stay, stay);
}

bool SongUI::CountWatchedAd(const Song& wanted) {
  // Paid first and refreshed after, so that the rows show the new number of ads or the unlocked
  // state.
  const bool isEnough = SongShop::PayWithAd(gameMode, wanted, InfoOf(gameMode).adEvent);
  RefreshRows();
  return isEnough;
}

// ---- More about it -----------------------------------------------------------------------------------

void SongUI::DownloadSong() { downloadButton->OfferDownload(); }

void SongUI::OnClickCustomSongOptionPopup() {
  if (SongOptionPopup::ins) SongOptionPopup::ins->Show(song, gameMode);
}

void SongUI::OnClickPreviewSong() {
  // Without a preview address or a player screen it ends here, before an ad is shown for nothing.
  if (song->MusicPreviewAssetUrl().empty() || !MusicPlayerScreen::ins) return;
  AdsManager::ShowBetween(true, [] {});
  MusicPlayerScreen::ins->OnClickButtonShow();
  MusicPlayerScreen::ins->Play(song);
}
