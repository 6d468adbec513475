#pragma once
// The song list of free play: which songs it shows for a tab, and what can be done with all of them.

#include <string>

#include "engine/ui/ScrollList.h"
#include "game/catalogue/songs/GameStatic.h"
#include "game/catalogue/songs/Song.h"

class SelectMode;
class NewMedal;
class Slider;
class SelectGameNoteDirection;
class SongPreview;
class SongUI;
class SwapCharacterSelect;
class Text;

class ListSongController : public Component, public ScrollSource {
 public:
  // What a tab lists.
  enum Tab : int {
    ALL_SONGS = 1,
    FAVOURITE_SONGS,
    SEARCH_SONGS,
    YOUTUBE_SONGS,
    NEWS_SONGS,  // the newest ones, by mod
    WEEK_SONGS,
    MOD_SONGS
  };

  Ref<ScrollList> scroller;
  float elementSize = 300;  // of a song's row
  Ref<SongUI> songPrefab, songPrefabNew, songAdsPrefab, textNoticeSongPrefab;
  Ref<Text> informText;  // in place of songs, where there are none

  // ---- All of these may be missing ----
  Ref<SongUI> songWithButtonPlayFullPrefab;
  Ref<Slider> verticalSlider;
  Ref<SceneObject> btnGoToTop;
  Ref<SelectMode> selectMode;  // the difficulty for all songs; ratings are shown for it
  Ref<SongPreview> preview;
  Ref<SwapCharacterSelect> swapCharacterSelect;  // for the chosen song, like the next one
  Ref<SelectGameNoteDirection> selectGameNoteDirection;
  Ref<NewMedal> newMedal;  // comes in when a song was sung better than ever
  Event<> onSongSelected;

  GameMode gameMode = GameMode::FreePlay;
  int currentTab = 0;  // a search comes on top of it
  SongList listSongs;  // as shown
  SongPtr chosenSong;  // lit, and its taste plays

  void Wake() override;
  void Start() override;
  void Enable() override { PrepareListSong(); }
  void LateFrame() override;

  // ---- What it lists ----
  void PrepareListSong();                                              // the catalogue is another one
  void loadListSong(int tab, const std::string& id, int scrollIndex);  // `id`: of the mod
  void reloadData() { loadListSong(currentTab, "", 0); }
  void ResetData();                            // another mode is to fill it
  void OnSearchSong(const std::string& text);  // "" goes back to the tab
  bool IsSearching() const { return !searchText_.empty(); }
  void LoadListSongWeek(int week);
  void LoadListSongMod(const std::string& modId);

  // ---- Songs ----
  void Choose(SongPtr song);
  void KeepPreview();  // what is heard of it
  void OnClickPlayRandomSong();
  void unlockAllSong();  // of free play
  // The songs around one in the list of the mode, and their stars; none and 0 past its ends.
  SongPtr getNextSong(const std::string& songId) const { return GameStatic::getNextSong(songId); }
  SongPtr getPreviousSong(const std::string& songId) const { return GameStatic::getPreviousSong(songId); }
  int getStarOfNextSong(const std::string& songId) const { return StarsOf(getNextSong(songId)); }
  int getStarOfLastSong(const std::string& songId) const { return StarsOf(getPreviousSong(songId)); }

  // ---- Rows ----
  void ScrollToTop();
  void ScrollToBottom();
  void OnVerticalSlide(float value);
  int GetNumberOfCells(ScrollList&) override { return int(listSongs.size()); }
  float GetCellViewSize(ScrollList&, int row) override { return row == noticeIndex_ ? 120 : elementSize; }
  ScrollCell* GetCellView(ScrollList& list, int row, int cellIndex) override;

  FIELDS(scroller, elementSize, songPrefab, songPrefabNew, songAdsPrefab, textNoticeSongPrefab, informText,
         songWithButtonPlayFullPrefab, verticalSlider, btnGoToTop, selectMode, preview, swapCharacterSelect,
         selectGameNoteDirection, newMedal, onSongSelected)
  ACTIONS(OnSearchSong, LoadListSongWeek, LoadListSongMod, OnClickPlayRandomSong, unlockAllSong, ScrollToTop,
          ScrollToBottom, OnVerticalSlide)

 private:
  // The row that says: more songs for more stars.
  static constexpr char kNoticeId[] = "text_notice";
  static constexpr int kNoNotice = 9999;

  SongList SongsOf(int tab) const;
  static int StarsOf(const SongPtr& song);
  void AddNotice();
  void ScrollToRow(int row);
  void ShowJustPlayed();
  void ShowGoToTop(bool shown);
  void ChooseFirst();
  void OfferNewCatalogue();

  SongList prepared_;  // of the mode, and those that advertise
  std::string searchText_;
  int selectedWeek_ = -1;
  std::string selectedModId_;
  int noticeIndex_ = kNoNotice;
  Ref<SongUI> randomPlaySongUI_;
};
