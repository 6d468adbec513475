/*
 * Lets the player set up one song before playing it, and decides whether that setup is free or
 * costs an ad. Show stores the song and mode, resets the options and opens the popup. Each setter
 * then updates its own pictures and calls RefreshPlayButtons, which swaps the plain play button
 * for the ad one as soon as anything differs from the defaults, unless the song was unlocked
 * earlier. Play hands the choices to EnterGame, and PlayWithAds records the unlock first. Songs
 * outside the build can also be downloaded, or fetched again, from here.
 */
#include "game/menus/options/SongOptionPopup.h"

#include <cstdlib>

#include "engine/services/Analytics.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "game/ads/AdsManager.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/packs/AssetDeliveryDownload.h"
#include "game/catalogue/songs/EnterGame.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/overlay/SmallLoadingUI.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/scene/SceneController.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/menus/hub/ModeSelectController.h"
#include "game/menus/songs/DownloadButtonUI.h"
#include "game/menus/songs/SelectGameNoteDirection.h"
#include "game/menus/songs/SelectMode.h"
#include "game/rewards/boosts/BoostItem.h"
#include "game/save/SaveStore.h"

REGISTER(SongOptionPopup);

// A mix can only be fetched.
bool SongOptionPopup::HasOptions(const Song& song) {
  // False is left only for a mix that comes with the build: it has no options and nothing to
  // fetch.
  return song.gameType == GameType::Vesk || !song.isIncludeInBuild;
}

void SongOptionPopup::Show(SongPtr song, GameMode mode) {
  // Song and mode are set first because OnResetAll and the button refreshes below read them.
  currentSong_ = song;
  currentGameMode_ = mode;
  // Hide gives it back with ReturnDifficulty, so the two belong together.
  LevelController::ins->BorrowDifficulty(DifficultyMode::normal);  // for as long as this is open
  songNameText->text = song->songName;
  character1Enable->sprite = character1Disable->sprite = song->myCharacterIcon;
  character2Enable->sprite = character2Disable->sprite = song->opCharacterIcon;
  noteDirection->SetActive(SelectGameNoteDirection::CanRise(*song, mode));
  selectMode->onValueChanged = Bind([this] { RefreshPlayButtons(); });
  if (downloadButton) downloadButton->Refresh(song);
  ShowRedownloadButton();
  const bool hasNotes = song->gameType == GameType::Vesk;
  for (const Ref<SceneObject>& row : forNotes) row->SetActive(hasNotes);
  frame->SetSize({frame->Size().x, hasNotes ? height : heightForMix});
  OnResetAll();
  container->SetActive(true);
  for (BoostItem* boost : container->GetAllInChildren<BoostItem>(true)) boost->CheckAndShowBoostItem();
}

void SongOptionPopup::Hide() {
  container->SetActive(false);
  LevelController::ins->ReturnDifficulty();
}

// ---- Options -----------------------------------------------------------------------------------------

void SongOptionPopup::OnResetAll() {
  // The reset uses the same setters as the buttons, and each of them refreshes the play buttons
  // while later options still hold old values. The last call is the one that counts, as by then
  // everything is back at its default.
  SelectSide(false);
  SelectDirection(false);
  SelectBotPlay(false);
  selectMode->currentDifficultMode = DifficultyMode::normal;
  selectMode->UpdateTextDifficultMode();
  startTime->SetValue("");
  endTime->SetValue("");
  RefreshPlayButtons();
}

void SongOptionPopup::SelectSide(bool rival) {
  swapSelected_ = rival;
  character1Enable->Object()->SetActive(!rival);
  character1Disable->Object()->SetActive(rival);
  character2Enable->Object()->SetActive(rival);
  character2Disable->Object()->SetActive(!rival);
  RefreshPlayButtons();
}

void SongOptionPopup::SelectDirection(bool up) {
  noteUpSelected_ = up;
  noteUpEnable->SetActive(up);
  noteDownEnable->SetActive(!up);
  RefreshPlayButtons();
}

void SongOptionPopup::SelectBotPlay(bool bot) {
  botPlaySelected_ = bot;
  botPlayEnable->SetActive(bot);
  RefreshPlayButtons();
}

bool SongOptionPopup::IsCustom() const {
  // For the times, any text counts, not its value: a typed "0" makes the song custom although it
  // starts at 0 like an empty field.
  return swapSelected_ || noteUpSelected_ || botPlaySelected_ ||
         selectMode->currentDifficultMode != DifficultyMode::normal || !startTime->Value().empty() ||
         !endTime->Value().empty();
}

void SongOptionPopup::RefreshPlayButtons() {
  // The unlock is looked up by mode and song, under the same pair that PlayWithAds saves. Defaults
  // are free without it.
  const bool isFree = !IsCustom() || SaveStore::GetSongOption(currentGameMode_, currentSong_->id);
  buttonPlay->SetActive(isFree);
  buttonPlayByAds->SetActive(!isFree);
  guideText->text = isFree ? "" : Translated("Watch an ads to unlock all feature");
}

// ---- Playing -----------------------------------------------------------------------------------------

void SongOptionPopup::Play() {
  // Rising notes are a mode of their own, so that choice changes the mode and isn't among the
  // options. The times go through atoi: "75" gives 75, an empty field gives 0, and "1:30" gives 1,
  // since reading stops at the colon.
  EnterGame(*Scenes::FindFirst<SceneController>(),
            {.song = currentSong_,
             .mode = noteUpSelected_ ? SelectGameNoteDirection::Upwards(currentGameMode_) : currentGameMode_,
             .difficulty = selectMode->currentDifficultMode,
             .options = {.isSwapCharacter = swapSelected_,
                         .isBotPlay = botPlaySelected_,
                         .startTimeCustom = std::atoi(startTime->Value().c_str()),
                         .endTimeCustom = std::atoi(endTime->Value().c_str()),
                         .isCustomSong = IsCustom()},
             .isShowShortAds = false,
             .isShowSceneAds = true,
             .onLoaded = [] { AudioManager2::Instance()->StopBGM(); }});
  Analytics::Design("FreePlay:PlaySong:" + currentSong_->id);
}

void SongOptionPopup::PlayWithAds() {
  // The unlock is saved before Play, so it doesn't depend on the song being entered or finished.
  // It goes under currentGameMode_ even when rising notes are chosen, because that is where
  // RefreshPlayButtons looks.
  AdsManager::AskForReward(Bind([this] {
                             const std::string& id = currentSong_->id;
                             const int watched = SaveStore::GetSongAdsWatched(currentGameMode_, id);
                             SaveStore::SetSongAdsWatched(currentGameMode_, id, watched + 1);
                             SaveStore::SetSongOption(currentGameMode_, id, 1);
                             Play();
                             Analytics::Design("FreePlay:WatchAds:" + id);
                           }),
                           [] { SceneLoading::Instance()->EndLoading(); });
}

void SongOptionPopup::OpenStoryMode() {
  // Closing first returns the borrowed difficulty before the story opens. The week must be set
  // before the screen comes up, because WeekSelect reads currentWeek as soon as it is enabled.
  Hide();
  LevelController::ins->currentWeek = currentSong_->week;
  ModeSelectController::ins->OpenSubScreen(NameOf(ModeSelectScreen::StoryMode));
}

// ---- For offline play --------------------------------------------------------------------------------

void SongOptionPopup::DownloadSong() { downloadButton->OfferDownload(); }

void SongOptionPopup::ShowRedownloadButton() {
  // Shown only for a song that was downloaded and doesn't come with the build; there is nothing to
  // replace otherwise.
  if (redownloadButton)
    redownloadButton->SetActive(GameConfig::ENABLE_DOWNLOAD_SONG_BUTTON > 0 &&
                                !currentSong_->isIncludeInBuild &&
                                AssetDeliveryDownload::Instance()->IsDownloaded(*currentSong_));
}

void SongOptionPopup::ReDownloadSong() { StartRoutine(FetchAnew(currentSong_)); }

// The song is passed by value, so the routine keeps its own hold on it even if the popup moves on
// to another one while it waits.
Routine<> SongOptionPopup::FetchAnew(SongPtr song) {
  SmallLoadingUI::Instance()->ShowLoading(true);
  const bool isGood = co_await AssetDeliveryDownload::Instance()->DownloadMapAnew(song);
  // Hidden before the result is checked, so that failure doesn't leave the loading sign up.
  SmallLoadingUI::Instance()->HideLoading();
  if (!isGood) {
    DebugLog::LogError("Download song " + song->id + " failure");
    co_return;
  }
  // After a success the button stays away until Show decides again. After a failure it remains,
  // for another try.
  redownloadButton->SetActive(false);
  ToastManager::Tell("Downloaded successfully");
}
