/*
 * Fills a list row from a song and what is saved about it. SetInfo is the way in: it stores the
 * song first, and the texts, lock state, rating, high score and background are then worked out
 * from that song and gameMode. RefreshCellView takes the same path again with the stored label and
 * song, for use after the saved state has changed. Widgets that a row may lack are tested before
 * use.
 */
#include "game/menus/songs/SongUI.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basis/CommonUtil.h"
#include "game/basis/GameConfig.h"
#include "game/boards/SongLeaderboardController.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SingerName.h"
#include "game/foundation/image/ImageLoader.h"
#include "game/foundation/widgets/Tabs.h"
#include "game/menus/options/SongOptionPopup.h"
#include "game/menus/songs/DownloadButtonUI.h"
#include "game/menus/songs/HighScore.h"
#include "game/menus/songs/ListSongController.h"
#include "game/menus/songs/NewMedal.h"
#include "game/menus/songs/SongPreview.h"
#include "game/rewards/ResultRules.h"
#include "game/save/SaveStore.h"

REGISTER(SongUI);

namespace {

void ShowNumber(const Ref<Text>& label, int number) {
  if (!label) return;
  // Zero or less means there is nothing to tell, and hides the label.
  label->Object()->SetActive(number > 0);
  label->text = std::to_string(number);
}

bool HasRecordedMixes(const Song& song) {
  return GameConfig::ENABLE_RECORDED_ACTION_TRACKING > 0 && song.gameType != GameType::Tunklet_HTML &&
         !SaveStore::GetRecordedList(song.id).empty();
}

bool IsFor(SongUnlockType type, const Song& song) {
  return song.unlockType == SongUnlockType::ALL || song.unlockType == type;
}

}  // namespace

bool SongUI::IsOpen(const Song& song, GameMode mode) {
  // A song that advertises counts as open, so its row offers neither ads nor coins to unlock it.
  return song.IsFree() || song.songType == SongType::ADS || SaveStore::IsSongUnlocked(mode, song);
}

bool SongUI::IsForCoins(const Song& song) {
  return GameConfig::IS_COIN_SYSTEM_ENABLED >= 1 && IsFor(SongUnlockType::BY_COIN, song);
}

// Everything is set each time: the row may have shown another song before.
void SongUI::SetInfo(const std::string& label, SongPtr newSong, Ref<ListSongController> list) {
  song = std::move(newSong);
  listSongController = list;
  ShowTexts(label);
  favoriteStar->setActive(SaveStore::IsSongFavorite(gameMode, song->id));
  updateSongStatus(IsOpen(*song, gameMode), ResultRules::AdsStillNeeded(*song, gameMode));
  ShowHighScore();
  if (avatar) {
    // The rival's icon comes first and the player's own stands in for it; with neither, the avatar
    // is hidden.
    avatar->sprite = song->opCharacterIcon ? song->opCharacterIcon : song->myCharacterIcon;
    avatar->Object()->SetActive(bool(avatar->sprite));
  }
  if (downloadButton) downloadButton->Refresh(song);
  if (gNewIcon) gNewIcon->SetActive(song->IsNew());
  if (btnPreviewRecorded) btnPreviewRecorded->SetActive(HasRecordedMixes(*song));
  SetChosen(list && list->chosenSong == song);
  ShowBackground();
}

void SongUI::RefreshCellView() {
  // indexTxt holds the bare label even in debug mode, where the number is also put before the
  // name, so it can be passed in again unchanged.
  if (song) SetInfo(indexTxt->text, song, listSongController);
}

void SongUI::SetChosen(bool chosen) {
  if (chosenMark) chosenMark->setActive(chosen);
  // chosen is tested first, so taking the mark off a row does not read its song.
  if (btnPreviewMusic) btnPreviewMusic->SetActive(chosen && SongPreview::IsThereFor(*song));
}

void SongUI::ShowTexts(const std::string& label) {
  const char* mark = song->songType == SongType::ADS ? "<color=#00FF00>[ADS]</color>" : "";
  indexTxt->text = label;
  songNameTxt->text = SaveStore::isDebugMode ? label + "." + song->songName : mark + song->songName;
  singerTxt->text = SingerName(*song);
  ShowNumber(weekTxt, song->week);
  // The remainder is dropped: a maxPP of 57 shows 5, and one below 10 gives 0, which hides the
  // label.
  ShowNumber(difficultyTxt, song->maxPP / 10);
  ShowNumber(bpmTxt, song->bpm);
}

void SongUI::updateSongStatus(bool unlocked, int adsRemaining) {
  unlockGroup->SetActive(unlocked);
  iconLock->SetActive(!unlocked);
  favoriteStar->Object()->SetActive(unlocked);
  if (songOption) songOption->SetActive(unlocked && SongOptionPopup::HasOptions(*song));
  // The bool serves as index: false picks the locked colour at 0, true the unlocked one at 1.
  mainBackground->color = backgroundColor[unlocked];

  // A song whose unlockType is ALL offers both ways, ads here and coins below.
  unlockButton->SetActive(!unlocked && IsFor(SongUnlockType::BY_ADS, *song));
  numAdsRemainText->text = "x" + std::to_string(adsRemaining);
  unlockByCoinObject->SetActive(!unlocked && IsForCoins(*song));
  numCoinNeedText->text = std::to_string(song->GetCoinUnlockPrice());

  const int rating = SaveStore::GetRating(song->id, Difficulty(), gameMode);
  // While a new medal is on its way to this list, NewMedal decides which rating the row shows, so
  // that the saved one does not appear too early.
  const Ref<NewMedal> coming = listSongController ? listSongController->newMedal : nullptr;
  SetRating(coming ? coming->RatingOf(*song, rating) : rating);
}

void SongUI::SetRating(int rating) {
  if (!ratingImage) return;
  // Rating 0 counts as unrated, and the upper bound keeps the index inside the list: with five
  // sprites, 1 to 4 are shown and 5 hides the image.
  const bool isRated = rating > 0 && rating < int(ratingSprites.size());
  ratingImage->Object()->SetActive(isRated);
  if (isRated) ratingImage->sprite = ratingSprites[rating];
}

void SongUI::ShowHighScore() {
  // Looked up only while the field is empty; a row without that object goes on with no high score.
  if (!highScore)
    if (SceneObject* label = Object()->Find("UnlockGroup/Highscore")) highScore = label->Get<HighScore>();
  if (highScore) {
    highScore->RefreshInfo(gameMode, song->id);
    if (gameMode == GameMode::TwoVesker) highScore->Object()->SetActive(false);  // whose would it be?
  }
  // Has to follow the high score, whose active flag it reads: for TwoVesker the button disappears
  // along with it, while in a row without a high score IsThereFor alone decides.
  if (songLeaderboardButton)
    songLeaderboardButton->SetActive((!highScore || highScore->Object()->IsActiveSelf()) &&
                                     SongLeaderboardController::IsThereFor(*song, gameMode));
}

void SongUI::ShowBackground() {
  if (!backgroundImageLoader) return;
  backgroundImageLoader->Object()->SetActive(false);  // and the load of the song before ends
  // Clears the picture of the song before; with no address for this one, the background stays
  // hidden.
  backgroundImageLoader->ResetSprite();
  const std::string& url = song->backgroundAssetUrl;
  if (!url.empty())
    backgroundImageLoader->LoadFromUrl(url, CommonUtil::GetCachePathForUrl(url, "CloudBannerImage"));
}
