// How the song list shows its songs, and starts one by chance.

#include <algorithm>
#include <utility>

#include "engine/core/Random.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SongDataLoaderController.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/menus/songs/ListSongController.h"
#include "game/menus/songs/SelectGameNoteDirection.h"
#include "game/menus/songs/SelectMode.h"
#include "game/menus/songs/SongPreview.h"
#include "game/menus/songs/SongUI.h"
#include "game/menus/songs/SwapCharacterSelect.h"
#include "game/save/SaveStore.h"

void ListSongController::Wake() {
  // GetCellView takes songPrefabNew when the custom song option is on, so it must not stay empty.
  if (!songPrefabNew) songPrefabNew = songPrefab;
}

void ListSongController::Start() {
  PrepareListSong();
  scroller->SetSource(this);
  scroller->onScrollingChange.Add(Bind([this](bool isScrolling) {
    // The button shows once scrolling stops with the fifth row or a later one on top, as rows
    // count from 0.
    if (!isScrolling) ShowGoToTop(scroller->FirstVisibleRow() > 3);
  }));
  // Another difficulty changes the ratings but not which songs are listed, so the visible cells
  // are redrawn without a reload.
  if (selectMode) selectMode->onValueChanged = Bind([this] { scroller->RefreshVisibleCells(); });
  if (SongDataLoaderController::ins)
    SongDataLoaderController::ins->onDownloadedSongData.Add(Bind([this] { OfferNewCatalogue(); }));
}

// The window may have changed as well.
void ListSongController::LateFrame() {
  if (!verticalSlider) return;
  verticalSlider->Object()->SetActive(scroller->Hidden().y > 0);
  // Without a notification, so that following the list is not taken for the player moving the
  // slider.
  verticalSlider->SetValueWithoutNotify(scroller->NormalizedPosition().y);
}

void ListSongController::OfferNewCatalogue() {
  if (!IsActive()) return;  // it looks anew when it is shown
  CommonPopup::Ask("", Translated("New song data is downloaded, do you want to refresh list song now?"),
                   Bind([this] {
                     PrepareListSong();
                     // Cleared before the reload, because loadListSong calls ChooseFirst only
                     // while no song is chosen.
                     chosenSong = nullptr;
                     reloadData();
                   }));
}

// ---- Rows --------------------------------------------------------------------------------------------

ScrollCell* ListSongController::GetCellView(ScrollList& list, int row, int) {
  const SongPtr& song = listSongs[row];
  // The notice is a Song with nothing but an id, so it is caught before its other fields are used
  // and gets no SetInfo.
  if (song->id == kNoticeId) return list.TakeCell(textNoticeSongPrefab);
  const bool isSpecial = GameConfig::SONG_UI_CUSTOM == 1 && songWithButtonPlayFullPrefab;
  // The first match wins: an advertised song keeps its own prefab whatever the config says, and
  // the custom option goes before the button for playing in full.
  SongUI* cell = list.TakeCell(song->songType == SongType::ADS              ? songAdsPrefab
                               : GameConfig::CUSTOM_SONG_OPTION_ENABLE >= 1 ? songPrefabNew
                               : isSpecial                                  ? songWithButtonPlayFullPrefab
                                                                            : songPrefab);
  cell->gameMode = gameMode;
  cell->onClickSong = onSongSelected;
  // Rows count from 0 and songs from 1. With the notice at row 5, row 4 shows "5" and row 6 shows
  // "6", so the notice uses up no number. Without one, noticeIndex_ is 9999 and rows below it show
  // row + 1.
  cell->SetInfo(std::to_string(row < noticeIndex_ ? row + 1 : row), song, this);
  return cell;
}

void ListSongController::ScrollToRow(int row) {
  // A row past the end becomes the last one. An empty list gives -1 and goes to the top.
  row = std::min(row, int(listSongs.size()) - 1);
  if (row < 1) return ScrollToTop();
  scroller->JumpTo(row);
}
// However it was found, and whatever shape the window has by now.
void ListSongController::ShowJustPlayed() {
  // Taken out and cleared in one step, so that the next load of the list doesn't scroll to the
  // same song again.
  const std::string id = std::exchange(LevelController::ins->justPlayed[gameMode], "");
  const auto found = std::ranges::find(listSongs, id, &Song::id);
  if (found == listSongs.end()) return;
  const int row = int(found - listSongs.begin());
  // The list stays where it is if the whole row can already be seen.
  if (row < scroller->FirstWholeRow() || row > scroller->LastWholeRow()) ScrollToRow(row);
  Choose(*found);
}
void ListSongController::ScrollToTop() {
  scroller->JumpTo(0);
  ShowGoToTop(false);
}
void ListSongController::ScrollToBottom() {
  // Puts the sixth row from the end first: row 14 of 20. Shorter lists than six stay at row 0.
  scroller->JumpTo(std::max(0, int(listSongs.size()) - 6));
  ShowGoToTop(true);
}
void ListSongController::OnVerticalSlide(float value) {
  scroller->SetVerticalPosition(value);
  // The value is 1 at the top and falls downwards. With 40 songs, 0.75 means about 10 rows above
  // and shows the button, while 0.95 means about 2 and hides it.
  ShowGoToTop((1 - value) * listSongs.size() > 3);
}
void ListSongController::ShowGoToTop(bool shown) {
  if (btnGoToTop) btnGoToTop->SetActive(shown);
}

// ---- Songs -------------------------------------------------------------------------------------------

void ListSongController::Choose(SongPtr song) {
  chosenSong = song;
  // Only visible cells are repainted. A negative first row means that none are visible and skips
  // the loop, and the cast passes over cells that are not a SongUI.
  for (int row = scroller->FirstVisibleRow(); row >= 0 && row <= scroller->LastVisibleRow(); ++row)
    if (auto* cell = dynamic_cast<SongUI*>(scroller->CellAt(row)); cell && cell->song)
      cell->SetChosen(cell->song == song);
  if (preview) preview->Play(song);
  if (swapCharacterSelect) {
    swapCharacterSelect->Init(song);
    // Of two players each has a side, and a mix has none.
    swapCharacterSelect->Object()->SetActive(gameMode != GameMode::TwoVesker &&
                                             song->gameType == GameType::Vesk);
  }
  if (selectGameNoteDirection) selectGameNoteDirection->Init(song, gameMode);
}

void ListSongController::KeepPreview() {
  if (preview) preview->Keep();
}

// There is always one: at first that which was played last, if it is in sight.
void ListSongController::ChooseFirst() {
  // No row is visible, as in an empty list, so there would be nothing for begin to point at.
  if (scroller->FirstVisibleRow() < 0) return;
  const auto begin = listSongs.begin() + scroller->FirstVisibleRow();
  // One past the last visible row, so that this row is searched too.
  const auto end = listSongs.begin() + scroller->LastVisibleRow() + 1;
  const std::string last = LevelController::ins->GetLastLevel(gameMode);
  const auto found = std::find_if(begin, end, [&](const SongPtr& song) { return song->id == last; });
  Choose(found == end ? *begin : *found);
}

// One that is open; else the first that the player can pay for.
void ListSongController::OnClickPlayRandomSong() {
  // A copy, so that the filtering below leaves the shown list alone.
  SongList songs = listSongs;
  std::erase_if(songs, [](const SongPtr& song) { return song->id == kNoticeId; });
  // Who asks for any song wants to play; loop mixes count only among themselves.
  const auto hasNotes = [](const SongPtr& song) { return song->gameType == GameType::Vesk; };
  // Mixes are dropped only if a song with notes remains; a list of nothing but mixes keeps them
  // all.
  if (std::ranges::any_of(songs, hasNotes)) std::erase_if(songs, std::not_fn(hasNotes));
  if (songs.empty()) return;
  const auto isOpen = [this](const SongPtr& song) {
    return song->songType != SongType::ADS && SongUI::IsOpen(*song, gameMode);
  };
  const auto isAffordable = [coins = SaveStore::GetCoins()](const SongPtr& song) {
    return song->songType != SongType::ADS && SongUI::IsForCoins(*song) &&
           song->GetCoinUnlockPrice() <= coins;
  };
  SongList open;
  std::copy_if(songs.begin(), songs.end(), std::back_inserter(open), isOpen);
  const auto affordable = std::find_if(songs.begin(), songs.end(), isAffordable);
  // With 500 coins, nothing open and coin songs priced 800 and 400 in that order, the one for 400
  // is taken. If nothing is affordable either, the pick is made from all songs, and it goes on
  // only if it is an advertised one.
  const SongPtr song = !open.empty()               ? Random::Pick(open)
                       : affordable != songs.end() ? *affordable
                                                   : Random::Pick(songs);
  if (open.empty() && affordable == songs.end() && song->songType != SongType::ADS)
    return ToastManager::Tell("Not enough coin!");

  // Made once from the normal row prefab and kept for later picks. Its scale of 0 hides it, while
  // it can still play or unlock a song as a row does.
  if (!randomPlaySongUI_) {  // unseen
    randomPlaySongUI_ = Instantiate(songPrefab, Object());
    randomPlaySongUI_->Object()->SetLocalScale(0);
  }
  randomPlaySongUI_->gameMode = gameMode;
  randomPlaySongUI_->SetInfo("", song, this);
  // An advertised song is neither open nor for coins here, so it has to be sent to Play by its
  // type.
  if (!open.empty() || song->songType == SongType::ADS) {
    randomPlaySongUI_->Play();
  } else {
    randomPlaySongUI_->OnClickUnlockByCoin();
  }
  onSongSelected.Invoke();
}
