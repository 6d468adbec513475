/*
 * Tests the free play screen: which songs and tabs it lists, where it returns to, and what happens
 * to the chosen song. Open shows the screen in a given mode, and Rows and Tabs turn the list and
 * the tab headers into short texts that can be compared. The list reuses a small number of cells,
 * so a SongUI may show another song after the window has changed; several tests start something on
 * a row, turn the window, and check that the song is still the one meant. The fixture's catalogue
 * begins with a1, a2, b1, b2 and c1, in that order.
 */
#include "game/menus/songs/FreePlayController.h"

#include "engine/assets/Resources.h"
#include "engine/audio/AudioClip.h"
#include "engine/graphics/Sprite.h"
#include "engine/net/Http.h"
#include "engine/platform/Window.h"
#include "engine/storage/Bundle.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/SongDataLoaderController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/widgets/Tabs.h"
#include "game/loopmixer/mix/ListRecordedController.h"
#include "game/menus/options/TwoVeskerSongUIDetail.h"
#include "game/menus/songs/FreePlayTabHeaders.h"
#include "game/menus/songs/ListSongController.h"
#include "game/menus/songs/SelectMode.h"
#include "game/menus/songs/SongUI.h"
#include "game/menus/songs/SwapCharacterSelect.h"
#include "game/save/SaveStore.h"
#include "tests/game/catalogue/LevelTest.h"

namespace {

using List = ListSongController;

class FreePlayTest : public LevelTest {
 protected:
  void Open(GameMode mode = GameMode::FreePlay) {
    // Hides the screen before the mode changes, so each call after the first is a new visit: what
    // the screen does on hiding and showing runs again. The screen itself is made once in a test
    // and keeps its state between visits.
    if (screen) screen->Object()->SetActive(false);
    level->SetGameMode(mode);
    if (!screen) {
      // Done on the first call only, so songs that are meant to have a face must be in the list
      // before it.
      for (const SongPtr& song : level->songData->listSong)
        song->opCharacterIcon = Resources::Load<Sprite>("chars/Faces/heron");
      level->BuildWeekRelationships();
      screen = Instantiate(Resources::Load<FreePlayController>("Prefabs/Menus/FreePlay"));
      list = screen->listSongController.Get();
      tabs = screen->GetInChildren<FreePlayTabHeaderControllerNew>(true);
    }
    screen->Object()->SetActive(true);
    // Gives the list and its layout time to settle before the rows are read.
    Step(3);
  }

  // As the rows say it: "1:a1 2:a2".
  std::string Rows() const {
    // Reads the cells, not the data, so it tells what is really displayed. The first row without a
    // cell ends the text with "…", which means that a full comparison needs a list that fits the
    // window. A cell without a song is the notice about locked ones.
    std::string rows;
    for (int row = 0; row < list->scroller->RowCount(); ++row) {
      const auto* cell = dynamic_cast<SongUI*>(list->scroller->CellAt(row));
      if (!cell) return rows + " …";
      rows += (row ? " " : "") + (cell->song ? cell->indexTxt->text + ":" + cell->song->id : "notice");
    }
    return rows;
  }
  // Pinned ones in brackets, the chosen ones with a star.
  std::string Tabs() const {
    // Mods appear by their id, other tabs by the number of their type and separators as "|". In "1
    // 5 2 | (c) (a)* | a* b c" the mod a is both pinned and listed, so it stands there twice, with
    // a star each time.
    std::string names;
    for (const FreePlayTab& tab : tabs->shownTabs) {
      const std::string name = tab->type == FreePlayTabHeaderControllerNew::TAB_SEPARATE ? "|"
                               : tab->type == List::MOD_SONGS                            ? tab->modId
                                                              : std::to_string(tab->type);
      names +=
          (names.empty() ? "" : " ") + (tab->isPinned ? "(" + name + ")" : name) + (tab->active ? "*" : "");
    }
    return names;
  }
  void Press(const std::string& modId) {
    // Works on a copy, because a press can change shownTabs while `tab` is still in use, for
    // example when it ends a search. For a pinned mod the first match is its pinned tab.
    for (const FreePlayTab& tab : std::vector(tabs->shownTabs))
      if (tab->modId == modId) return tabs->OnClickTabHeader(tab);
    // Ends only Press; the test that called it goes on.
    FAIL() << "no tab for " << modId;
  }
  // For rows that have a cell at the moment, since a reference can't express that there is none.
  // It stays with the cell, not with the song.
  SongUI& Row(int row) const { return dynamic_cast<SongUI&>(*list->scroller->CellAt(row)); }

  // One that shows another song when the window was wide for a while.
  SongUI& LowRow(GameMode mode = GameMode::FreePlay) {
    // Fifty more songs make the list longer than the window, which forces it to reuse cells.
    for (int i = 0; i < 50; ++i) catalogue->listSong.push_back(MakeSong("d" + std::to_string(i), "d"));
    level->PrepareListSong(catalogue);
    Open(mode);
    // One above the last visible row, as that one may be cut off by the lower edge.
    return Row(list->scroller->LastVisibleRow() - 1);
  }
  void TurnWideAndBack() {
    // The wide window has room for fewer rows, so low cells are given up and handed out anew when
    // it turns back. A test must therefore remember row.song before this call.
    for (const Vec2 window : {Vec2{960, 540}, {540, 960}}) {
      Screen::Simulate(int(window.x), int(window.y));
      Step(3);
    }
  }

  FreePlayController* screen = nullptr;
  List* list = nullptr;
  FreePlayTabHeaderControllerNew* tabs = nullptr;
};

}  // namespace

// ---- What is listed ----------------------------------------------------------------------------------

TEST_F(FreePlayTest, EachTabHasItsSongs) {
  SongData ads;
  // a1 is in the catalogue as well and must not appear twice; ad is new and comes last.
  ads.listSong = {MakeSong("a1"), MakeSong("ad")};
  level->songDataAds = &ads;
  SaveStore::SetSongFavorite(GameMode::FreePlay, "b2", 1);
  // One date is enough for a whole mod: b1 is the newest and brings b2 along, a1 brings a2, and c1
  // without a date comes last.
  catalogue->listSong[2]->createdDate = "2026-05-01";
  catalogue->listSong[0]->createdDate = "2026-01-01";
  Open();
  EXPECT_EQ(Rows(), "1:a1 2:a2 3:b1 4:b2 5:c1 6:ad") << "an advertised song that is there stands once";
  const std::tuple<int, const char*, const char*> cases[] = {
      {List::FAVOURITE_SONGS, "", "1:b2"},
      {List::NEWS_SONGS, "", "1:b1 2:b2 3:a1 4:a2 5:c1"},
      {List::MOD_SONGS, "b", "1:b1 2:b2"},
      {List::MOD_SONGS, "nobody", ""},
  };
  for (const auto& [tab, id, rows] : cases) {
    screen->SelectListSong(tab, false, id, 0);
    EXPECT_EQ(Rows(), rows) << tab;
  }
  // Weeks are counted from 0, so 1 stands for the mod b.
  list->LoadListSongWeek(1);
  EXPECT_EQ(Rows(), "1:b1 2:b2");
  Open(GameMode::PracticeFreePlay);
  EXPECT_EQ(Rows(), "1:a1 2:a2 3:b1 4:b2 5:c1") << "nothing is advertised to those who practise";
  EXPECT_EQ(Tabs(), "1* 2 | |") << "nor is a list of new songs, when the catalogue names none";
  EXPECT_FALSE(list->verticalSlider->IsActive()) << "all are in sight";
  // The same five songs no longer fit into the lower window, so the slider has to appear.
  Screen::Simulate(960, 540);
  Step(3);
  EXPECT_TRUE(list->verticalSlider->IsActive());
}

TEST_F(FreePlayTest, ANoticeStandsBeforeTheFirstSongThatIsStillLocked) {
  GameConfig::CAN_UNLOCK_SONG_WHEN_PLAY_STORY_MODE = 1;
  GameConfig::NUMBER_ADS_TO_UNLOCK_SONG = 2;
  // Three stars on a1 open the song after it. a2 has none, so b1 stays locked and the notice goes
  // in front of it.
  Preferences::SetInt("high_score_star_a1", 3);
  Open();
  EXPECT_EQ(Rows(), "1:a1 2:a2 notice 3:b1 4:b2 5:c1") << "a2 follows a song with enough stars";
  // The notice takes a row of its own, here row 2, but no number: b1 after it is still the third
  // song.
  EXPECT_EQ(list->GetCellViewSize(*list->scroller, 2), 120);

  catalogue->listSong[2]->unlock = true;
  // The place of the notice is worked out when the list is built, so the change to b1 shows only
  // after a reload.
  list->reloadData();
  EXPECT_EQ(Rows(), "1:a1 2:a2 3:b1 notice 4:b2 5:c1") << "b1 is open from the start";
}

TEST_F(FreePlayTest, ASearchNarrowsSongsAndTabsUntilATabIsPressed) {
  // c1 gets a B in its name, and the search for "singer b" must leave it out all the same.
  catalogue->listSong[4]->songName = "Đường B";
  Open();
  // The open tab has to be remembered during the search, since emptying the field returns to it.
  Press("a");
  tabs->OpenSearchContainer();
  tabs->searchInputField->SetValue("singer b");
  EXPECT_EQ(Rows(), "1:b1 2:b2");
  EXPECT_EQ(Tabs(), "b");
  tabs->searchInputField->SetValue("xyz");
  EXPECT_TRUE(list->informText->Object()->IsActive());
  tabs->searchInputField->SetValue("");
  EXPECT_EQ(Rows(), "1:a1 2:a2") << "back to the tab";

  tabs->searchInputField->SetValue("a2");
  EXPECT_EQ(Rows(), "1:a2");
  // Here the pressed tab is the one that was open before the search. It must end the search even
  // so, and not be taken for a press without effect.
  Press("a");
  EXPECT_EQ(Rows(), "1:a1 2:a2") << "the tab that was open before";

  tabs->searchInputField->SetValue("c1");
  // Another tab is pressed during a search: its songs replace the result, all tabs come back, and
  // the field is emptied and hidden.
  Press("c");
  EXPECT_EQ(Rows(), "1:c1");
  EXPECT_EQ(Tabs(), "1 5 2 | | a b c*");
  EXPECT_EQ(tabs->searchInputField->Value(), "");
  EXPECT_FALSE(tabs->searchInputField->Object()->IsActive());
}

TEST_F(FreePlayTest, ModsArePinnedInTheOrderOfTheirPinning) {
  Open();
  Press("c");
  // Pins the tab that is open. c is pinned before a and stays before it, although the mods below
  // stand the other way round.
  tabs->OnClickPinModButton();
  Press("a");
  tabs->OnClickPinModButton();
  EXPECT_EQ(Tabs(), "1 5 2 | (c) (a)* | a* b c");
  Open(GameMode::TwoVesker);
  EXPECT_EQ(Tabs(), "1* 5 2 | | a b c") << "each mode has its own pins";
  Open();
  EXPECT_EQ(Tabs(), "1 5 2 | (c) (a)* | a* b c");
  // The same button takes a pin away again. a is still the open tab, so a loses its pin and c
  // keeps its own.
  tabs->OnClickPinModButton();
  EXPECT_EQ(Tabs(), "1 5 2 | (c) | a* b c");
  // c1 is the only song of its mod, so without it the whole tab disappears for two players.
  catalogue->listSong[4]->gameModesAvailable = {GameMode::FreePlay};
  Open(GameMode::TwoVesker);
  EXPECT_EQ(Tabs(), "1* 5 2 | | a b") << "two can't play a mix";
}

// ---- Where the player was ----------------------------------------------------------------------------

TEST_F(FreePlayTest, EachModeComesBackToItsPlace) {
  for (int i = 0; i < 50; ++i) catalogue->listSong.push_back(MakeSong("d" + std::to_string(i), "d"));
  level->PrepareListSong(catalogue);
  Open();
  // The last argument is the row that the list begins with, so this leaves the mode at d20.
  screen->SelectListSong(List::MOD_SONGS, false, "d", 20);
  Open(GameMode::TwoVesker);
  EXPECT_EQ(list->scroller->FirstVisibleRow(), 0);
  EXPECT_EQ(list->currentTab, List::ALL_SONGS);
  // Several visits in a row, because a place that moved a little with each saving and restoring
  // would pass a single one.
  for (int visit = 0; visit < 3; ++visit) {
    Open();
    EXPECT_EQ(list->currentTab, List::MOD_SONGS);
    EXPECT_EQ(list->scroller->FirstVisibleRow(), 20) << visit;
  }

  // The song played last wins over the row left behind: d7 is row 7 of its mod, and the list
  // begins there rather than at 20.
  level->StartGame(GameMode::FreePlay, "d7");  // found by a search, or by chance
  Open();
  EXPECT_EQ(list->scroller->FirstVisibleRow(), 7);
  EXPECT_EQ(list->chosenSong->id, "d7");
  // A row that is partly hidden doesn't count as in sight, so the list must scroll until that song
  // stands at the top.
  const int cut = list->scroller->LastVisibleRow();  // by the list's lower edge
  level->StartGame(GameMode::FreePlay, "d" + std::to_string(cut));
  Open();
  EXPECT_EQ(list->scroller->FirstVisibleRow(), cut);

  // Pressing the open tab once more goes to the top, or to the end if the list is at the top
  // already. From the cut row that gives 0, then beyond 40 of the 50 rows, then 0 again.
  const auto pressAgain = [this] {
    screen->SelectListSong(List::MOD_SONGS, false, "d", 0);
    return list->scroller->FirstVisibleRow();
  };
  EXPECT_EQ(pressAgain(), 0);
  EXPECT_GT(pressAgain(), 40);
  EXPECT_EQ(pressAgain(), 0);
}

TEST_F(FreePlayTest, WhatHelpsOneIsNotOfferedToTwo) {
  GameConfig::CUSTOM_SONG_OPTION_ENABLE = 1;
  for (const GameMode mode : {GameMode::FreePlay, GameMode::TwoVesker, GameMode::PracticeFreePlay}) {
    Open(mode);
    ASSERT_TRUE(list->chosenSong);
    EXPECT_EQ(list->swapCharacterSelect->IsActive(), mode != GameMode::TwoVesker);
    EXPECT_EQ(bool(Row(0).songOption), mode != GameMode::TwoVesker);
  }
}

TEST_F(FreePlayTest, NewSongsAreOfferedToWhoLooksAtTheList) {
  // The loader is switched off, so it is the event raised by hand below that the screen answers.
  SceneObject::Make("loader")->Add<SongDataLoaderController>()->SetEnabled(false);
  Open();
  // The hidden case comes first, because a popup that was already open would spoil that check.
  for (const bool isLooking : {false, true}) {
    screen->Object()->SetActive(isLooking);
    SongDataLoaderController::ins->onDownloadedSongData.Invoke();
    EXPECT_EQ(CommonPopup::ins()->container->IsActive(), isLooking);
  }
}

TEST_F(FreePlayTest, ASongThatIsGoneIsNoOtherOne) {
  SceneObject::Make("loader")->Add<SongDataLoaderController>()->SetEnabled(false);
  Open();
  SongData newer;
  // The new list is b2, a1, b1. Row 1 is a2 on the screen but a1 in the new data, so a search by
  // position would start the wrong song.
  for (int i : {3, 0, 2}) newer.listSong.push_back(catalogue->listSong[i]);
  level->PrepareListSong(&newer);
  Row(1).Play();  // a2, in the old list
  Step(60);
  EXPECT_TRUE(CommonPopup::ins()->container->IsActive()) << "it offers the new list";
  EXPECT_NE(Scenes::ActiveName(), "Game");
  // `newer` lives only in this test, so the level must let go of it before the end.
  level->PrepareListSong(catalogue);
}

TEST_F(FreePlayTest, ASongOnItsWayBeginsInAWindowOfAnySize) {
  // Answers any address with a small valid bundle, so the download succeeds whatever is asked for.
  Http::Answer("*", {.status = 200, .body = PackBundle("d", {"a.txt"}, {{"a.txt", "a"}})});
  SongUI& row = LowRow();
  const SongPtr song = row.song;
  // Not in the build, so the song must be downloaded, and the window can turn between the tap and
  // the start.
  song->isIncludeInBuild = false;
  song->songUrlCollection.songUrls[1].assetUrl = "https://d.test/pack";
  row.Play();
  TurnWideAndBack();
  EXPECT_NE(row.song, song) << "its row is another one's now";
  // Stops as soon as the song has begun, so that the row can still be checked, and after 60 steps
  // at the latest.
  for (int i = 0; i < 60 && level->GetCurrentSong() != song; ++i) Step();
  EXPECT_EQ(level->GetCurrentSong(), song);
  EXPECT_NE(row.song, song) << "the list would show it twice";
}

TEST_F(FreePlayTest, TheSongThatTwoHaveAgreedOnBeginsInAWindowOfAnySize) {
  SongUI& row = LowRow(GameMode::TwoVesker);
  const SongPtr song = row.song;
  // Is given both the cell and the song. By the time of PlaySong the cell shows another song, so
  // only the second may be relied on.
  TwoVeskerSongUIDetail::ins->Show(&row, song);
  TurnWideAndBack();
  TwoVeskerSongUIDetail::ins->PlaySong();
  Step(60);
  EXPECT_EQ(level->GetCurrentSong(), song);
}

TEST_F(FreePlayTest, ASongThatIsPaidForOpensInAWindowOfAnySize) {
  GameConfig::NUMBER_ADS_TO_UNLOCK_SONG = 1;
  SaveStore::SetCoins(200);
  Http::Answer("*", {.status = 200, .body = PackBundle("d", {"a.txt"}, {{"a.txt", "a"}})});
  SongUI& row = LowRow(GameMode::TwoVesker);
  const SongPtr song = row.song;
  song->isIncludeInBuild = false;
  song->songUrlCollection.songUrls[1].assetUrl = "https://d.test/pack";
  // Pays at once, and the download that follows is still open when the window turns. The song
  // costs 120 here, which leaves 80 of the 200 coins.
  row.OnClickUnlockByCoin();
  TurnWideAndBack();
  Step(60);
  // Finds the cell that shows the song now, by its position in the list. It must be a different
  // one, or the test would not reach the case it is about.
  const SongUI& other = Row(int(std::ranges::find(list->listSongs, song) - list->listSongs.begin()));
  EXPECT_NE(&other, &row);
  EXPECT_FALSE(other.iconLock->IsActive());
  EXPECT_EQ(SaveStore::GetCoins(), 80);
}

TEST_F(FreePlayTest, RecordedMixesStayWithTheirSongInAWindowOfAnySize) {
  SongUI& row = LowRow();
  const SongPtr song = row.song;
  SaveStore::SetRecordedList(song->id, {"1", "2"});
  ListRecordedController::instance->ShowListRecorded(row.Object());
  TurnWideAndBack();
  // row.song is another song by now. Deleting "1" has to change the list that was opened, so the
  // first song keeps "2" and this one its "3".
  SaveStore::SetRecordedList(row.song->id, {"3"});
  ListRecordedController::instance->DeleteRecorded("1");
  EXPECT_EQ(SaveStore::GetRecordedList(song->id), std::vector<std::string>{"2"});
  EXPECT_EQ(SaveStore::GetRecordedList(row.song->id), std::vector<std::string>{"3"});
}

TEST_F(FreePlayTest, LinksLeadToAModOrASearch) {
  // A link sets the week and the screen's name, and opening the screen uses them up; that is why
  // both are set again for the next one.
  level->currentWeek = 1;
  level->screenName = "FreePlay";
  Open();
  EXPECT_EQ(Rows(), "1:b1 2:b2");
  level->currentWeek = 77;
  level->screenName = "FreePlay";
  Open();
  EXPECT_EQ(Rows(), "1:b1 2:b2") << "a week that is gone changes nothing";
  screen->OpenSubScreen("search_song c1");
  Step(3);
  EXPECT_EQ(Rows(), "1:c1");
  // A search that came by a link is not kept for the next visit, which returns to the tab below
  // it.
  Open();
  EXPECT_EQ(Rows(), "1:b1 2:b2") << "only once";
  screen->OpenSubScreen("search_song c1");
  Step(3);
  // b stayed the current tab behind the search, so the press must work although the tab doesn't
  // change.
  Press("b");
  EXPECT_EQ(Rows(), "1:b1 2:b2") << "whose tab was lit all the time";
}

TEST_F(FreePlayTest, ThousandsOfSongsCostNoMoreThanThoseInSight) {
  for (int i = 0; i < 2000; ++i) catalogue->listSong.push_back(MakeSong("d" + std::to_string(i), "d"));
  level->PrepareListSong(catalogue);
  Open();
  // Goes through the list in steps of a hundredth, which shows many songs in turn. Cells that were
  // added instead of reused would pile up here.
  for (float position = 0; position <= 1; position += 0.01f) {
    list->scroller->SetVerticalPosition(position);
    Step();
  }
  const auto rows = list->scroller->content->Object()->Children().size();
  // Twelve cells for more than 2000 songs: the number depends on the window and not on the
  // catalogue.
  EXPECT_LE(rows, 12u);
}

// ---- The chosen song ---------------------------------------------------------------------------------

TEST_F(FreePlayTest, ATasteOfTheChosenSongPlaysInPlaceOfTheMenuMusic) {
  AudioManager2& audio = *AudioManager2::Instance();
  const Ref<AudioClip> menuMusic = Resources::Load<AudioClip>("Audio/gameOver");
  // Must be playing before the screen opens, since it is the clip that has to come back
  // afterwards.
  audio.PlayBGMusic(menuMusic, false);
  for (const SongPtr& song : catalogue->listSong)
    song->musicPreviewAssetUrl = "jar:file://!/assets/Songs/tutorial_Preview.ogg";
  SaveStore::SetLastLevel(GameMode::FreePlay, "b1");
  Open();
  EXPECT_EQ(list->chosenSong->id, "b1") << "the one played last";
  Row(0).OnBtnPlayClick();
  EXPECT_TRUE(Row(0).chosenMark->active);
  EXPECT_FALSE(Row(2).chosenMark->active);
  // The taste does not begin at once. Its length of about 13 seconds tells it from the menu music.
  Step(30);
  EXPECT_NEAR(audio.GetBgmClip()->Length(), 13, 2);
  EXPECT_TRUE(audio.IsPlayingBGM());
  EXPECT_TRUE(Row(0).btnPreviewMusic->IsActive());
  // Without an address there is nothing to play, so the button on the chosen row stays hidden.
  catalogue->listSong[1]->musicPreviewAssetUrl = "";
  Row(1).OnBtnPlayClick();
  EXPECT_FALSE(Row(1).btnPreviewMusic->IsActive()) << "nothing plays";
  screen->Object()->SetActive(false);
  EXPECT_EQ(audio.GetBgmClip(), menuMusic);

  GameConfig::ANIM_TIME = 1000;  // between a start and the scene of the song
  Open();
  Row(0).OnBtnPlayClick();
  // The start comes right after the choice, before the taste has begun, and has to stop it from
  // beginning later.
  Row(0).StartPlaySong(Row(0).song);
  Step(30);
  EXPECT_EQ(audio.GetBgmClip(), menuMusic) << "no taste begins any more";
}

TEST_F(FreePlayTest, RatingsAreThoseOfTheDifficulty) {
  // The same rating is saved for both modes at hard. Free play opens at another difficulty, so its
  // medal appears only after hard has been chosen.
  SaveStore::TrySetRating("a1", DifficultyMode::hard, 4, GameMode::FreePlay);
  SaveStore::TrySetRating("a1", DifficultyMode::hard, 4, GameMode::CharacterTestV2);
  Open(GameMode::CharacterTestV2);
  EXPECT_TRUE(Row(0).ratingImage->Object()->IsActive()) << "it is always hard there";
  Open();
  EXPECT_FALSE(Row(0).ratingImage->Object()->IsActive());
  list->selectMode->Choose(int(DifficultyMode::hard));
  EXPECT_TRUE(Row(0).ratingImage->Object()->IsActive());
  EXPECT_EQ(level->gameDifficultMode, DifficultyMode::hard);
}

TEST_F(FreePlayTest, ANewMedalComesToItsSongOnceAndInItsOwnList) {
  for (int i = 0; i < 50; ++i) catalogue->listSong.push_back(MakeSong("d" + std::to_string(i), "d"));
  level->PrepareListSong(catalogue);
  DataTransaction& data = *DataTransaction::Instance();
  // What the finished game would leave behind: the song, the mode, the difficulty and the rating
  // before and after.
  data.songIdNewRatingFreePlay = "d30";
  data.gameModeFreePlay = GameMode::FreePlayNoteUp;  // whose songs stand with those that fall
  data.difficultModeFreePlay = level->gameDifficultMode;
  data.ratingLevelFreeplayBefore = RatingLevel::Good;
  data.ratingLevelFreePlay = RatingLevel::Perfect;
  // The save already holds the new rating, so the old medal that is seen first has to come from
  // ratingLevelFreeplayBefore.
  SaveStore::TrySetRating("d30", level->gameDifficultMode, int(RatingLevel::Perfect),
                          GameMode::FreePlayNoteUp);
  const auto singer = [this] { return screen->Object()->Find("SafeArea/NewMedal/Singer")->IsActive(); };
  // Looks through the visible rows only, so it is false too when the list has not scrolled to d30.
  const auto shows = [this](RatingLevel rating) {  // and its row is in sight
    for (int row = list->scroller->FirstVisibleRow(); row <= list->scroller->LastVisibleRow(); ++row)
      if (Row(row).song->id == "d30")
        return Row(row).ratingImage->sprite == Row(row).ratingSprites[int(rating)];
    return false;
  };
  // This list belongs to another mode, so it must not show the medal, nor use it up for the list
  // that follows.
  Open(GameMode::FreePlayLandscape);
  Step(20, 0.1f);
  EXPECT_FALSE(singer());

  Open();
  EXPECT_TRUE(shows(RatingLevel::Good));
  // Steps of a tenth of a second. The old medal is there first, the singer by about 1.2 s, the new
  // medal by 2.7 s, and by 5.7 s the singer is gone.
  Step(12, 0.1f);
  EXPECT_TRUE(singer());
  Step(15, 0.1f);
  EXPECT_TRUE(shows(RatingLevel::Perfect));
  Step(30, 0.1f);
  EXPECT_FALSE(singer());

  // The second visit finds the medal already presented, so the singer stays away.
  Open();
  Step(20, 0.1f);
  EXPECT_FALSE(singer());
}

TEST_F(FreePlayTest, ChanceDecidesWhoSingsWhatOnlyWhileSomebodyLooks) {
  Open(GameMode::TwoVesker);
  TwoVeskerSongUIDetail& sides = *TwoVeskerSongUIDetail::ins;
  sides.Show(&Row(0), Row(0).song);
  // Opening the screen again interrupts this choice by chance. Should it run on, it could change
  // the side after SelectCharacter2 has set it.
  sides.SelectRandomCharacter();
  Open(GameMode::TwoVesker);
  sides.Show(&Row(1), Row(1).song);
  sides.SelectCharacter2();
  EXPECT_FALSE(level->isSelectPlayer1);
}

// ---- Any song ----------------------------------------------------------------------------------------

TEST_F(FreePlayTest, ARandomSongIsPlayedAsTheModeDoes) {
  GameConfig::ANIM_TIME = 1000;  // between a start and the scene of the song
  const DifficultyMode own = level->gameDifficultMode;
  Open(GameMode::TwoVesker);
  // This start is left unfinished on purpose, so that the next one shows whether it left anything
  // behind.
  list->OnClickPlayRandomSong();  // and then they would rather not
  Open(GameMode::CharacterTestV2);
  list->OnClickPlayRandomSong();
  EXPECT_EQ(level->gameDifficultMode, DifficultyMode::hard);
  // The forced hard is only lent: the difficulty from before both starts has to come back.
  level->ReturnDifficulty();
  EXPECT_EQ(level->gameDifficultMode, own);
}

TEST_F(FreePlayTest, ARandomSongIsAnOpenOneOrTheFirstThatCanBePaid) {
  GameConfig::ANIM_TIME = 1000;  // between a start and the scene of the song
  GameConfig::NUM_COIN_UNLOCK_EACH_SONG = 80;
  for (const SongPtr& song : catalogue->listSong) song->unlockType = SongUnlockType::BY_COIN;
  // a1 can't be bought at all and a2 costs 500, which makes b1 at 80 the first song that coins can
  // open.
  catalogue->listSong[0]->unlockType = SongUnlockType::BY_EVENT;
  catalogue->listSong[1]->NumCoinUnlockRuntime = 500;
  Open();
  // With 10 coins nothing can be paid and nothing starts. With 100, b1 is bought for 80 and 20
  // remain. With those 20 the open b1 is played again at no cost.
  const std::tuple<int, bool, int> cases[] = {{10, false, 10}, {100, true, 20}, {20, true, 20}};
  for (const auto& [coins, isPlayed, left] : cases) {
    SaveStore::SetCoins(coins);
    list->OnClickPlayRandomSong();
    // Reads the flag and clears it at once, so that the next round doesn't find a start still
    // under way.
    EXPECT_EQ(std::exchange(screen->isLoadingScene, false), isPlayed) << coins;
    EXPECT_EQ(SaveStore::GetCoins(), left) << coins;
  }
  EXPECT_TRUE(SaveStore::IsSongUnlocked(GameMode::FreePlay, *catalogue->listSong[2]));
}
