/*
 * Drives the story's week list through the menus: a test taps its way to the list, changes it by
 * clicks, by choosing a week or by typing into the search field, and reads it back as one string
 * of week numbers. That string is built from the list's items and its chosen week, so a single
 * comparison covers order, folding and choice. The list and the level are reached through shared
 * instances, so the list has to be opened before its rows are read. The path drawing is tested
 * apart from that, on an object of its own, and the last test plays a download through with a
 * prepared network answer.
 */
#include "engine/net/Http.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Bundle.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/packs/AssetDeliveryDownload.h"
#include "game/catalogue/songs/SongDataLoaderController.h"
#include "game/foundation/widgets/LinePathUI.h"
#include "game/menus/hub/WeekSelect.h"
#include "game/menus/weeks/ModListUI.h"
#include "game/menus/weeks/WeekProgressionItem.h"
#include "tests/game/menus/MenuTest.h"

namespace {

class WeeksTest : public MenuTest {
 protected:
  void Open() {
    GoToHub();
    Tap("Story");
    Tap("Weeks");
    Step(60);
  }
  // Weeks by number; the chosen one with a star.
  std::string Rows() {
    std::string rows;
    for (const WeekInfo& row : ModListUI::ins->listWeekItems)
      rows += std::to_string(row.week) + (row.week == ModListUI::ins->selectedWeek ? "* " : " ");
    return rows;
  }
};

}  // namespace

TEST_F(WeeksTest, AModOpensToShowItsWeeks) {
  Open();
  ModListUI& list = *ModListUI::ins;
  EXPECT_EQ(Rows(), "0* 1 2 3 4 5 ");
  // Week 0 is the chosen one already, so the click folds its mod instead: weeks 1 to 3 go, 4 and 5
  // stay.
  list.OnClickWeekItem(0);
  EXPECT_EQ(Rows(), "0* 4 5 ");
  // Week 2 is folded away at this point, so choosing it has to bring its neighbours back as well.
  WeekSelect::ins->SelectWeek(2);
  EXPECT_EQ(Rows(), "0 1 2* 3 4 5 ") << "it is found in its mod";
  list.OnClickWeekItem(1);
  EXPECT_EQ(Rows(), "0 1* 2 3 4 5 ");
  EXPECT_EQ(Level().currentWeek, 1);
  EXPECT_TRUE(IsShown("CAPTAIN PINCH"));

  // Upper and lower case don't matter to the search. The row has no star because week 1 is still
  // the chosen one.
  list.searchInputField->SetValue("LONG wave");
  EXPECT_EQ(Rows(), "2 ");
  list.searchInputField->SetValue("no such song");
  EXPECT_EQ(Rows(), "");
  EXPECT_FALSE(list.requestSongButton->IsActive()) << "there is no page to wish on";
  GameConfig::GAME_URL = "https://shop.example/tunefray";
  // Another text than before, so the check doesn't depend on whether setting an equal value
  // searches again.
  list.searchInputField->SetValue("no such song either");
  EXPECT_TRUE(list.requestSongButton->IsActive());
  Tap("Frame/Close");
  Tap("Weeks");
  EXPECT_EQ(Rows(), "0 1* 2 3 4 5 ") << "as before the search";
}

TEST_F(WeeksTest, TheOpenListFollowsANewerCatalogue) {
  Open();
  ModListUI::ins->OnClickWeekItem(2);
  const Ref<SongData> old = Level().songData;
  SongData newer;
  newer.listSong = old->listSong;
  // A copy, because the old and the new list point to the same songs: a new id on the original
  // would change the old catalogue too.
  const SongPtr first = std::make_shared<Song>(*newer.listSong[0]);
  first->id = first->weekId = "first";
  // At the front, so that each older week moves up by one: the chosen week 2 has to be found again
  // as 3.
  newer.listSong.insert(newer.listSong.begin(), first);
  Level().PrepareListSong(&newer);
  SongDataLoaderController::ins->onDownloadedSongData.Invoke();
  Tap("Yes");
  EXPECT_EQ(Rows(), "0 1 2 3* 4 5 6 ");
  EXPECT_TRUE(IsShown("DOCTOR STATIC"));
  // The level was given the address of a local, so the old data goes back before that local is
  // gone.
  Level().PrepareListSong(old);
}

TEST_F(WeeksTest, ALockedWeekSaysHowItOpens) {
  GoToHub();
  Tap("Story");
  Tap("NextWeek");
  EXPECT_TRUE(IsShown("Beat First Night to get here"));
}

TEST_F(WeeksTest, TheListShowsWhatIsOpenInItsMode) {
  GoToHub();
  Level().UnlockWeek(1, GameMode::StoryMode);
  // Leaves the list and the mode again after looking, so that the next call can tap another mode
  // from the same menu.
  const auto isLocked = [this](const char* mode) {
    Tap(mode);
    Tap("Weeks");
    Step(60);
    const auto* week = dynamic_cast<WeekProgressionItem*>(ModListUI::ins->scroller->CellAt(1));
    // The lock is told by its alpha, so it has to be read while the cell is still in the open
    // list.
    const bool isLocked = week->lockIcon->color.a > 0;
    Tap("Frame/Close");
    Tap("Back");
    return isLocked;
  };
  EXPECT_FALSE(isLocked("Story"));
  Tap("Fair");
  EXPECT_TRUE(isLocked("Upstream"));

  for (const SongPtr& song : Level().listAllSongs) song->hasNoteUpMode = song->week != 0 && song->week != 2;
  // Called only to fill the list anew after the change to the songs; its items can still be read
  // once it is closed.
  isLocked("Upstream");
  EXPECT_EQ(Rows(), "1* 3 4 5 ") << "weeks that the mode lacks";
  const auto* first = dynamic_cast<WeekProgressionItem*>(ModListUI::ins->scroller->CellAt(0));
  EXPECT_FALSE(first->linePaths[0]->Object()->Children().empty()) << "the way leads on past them";
}

TEST_F(WeeksTest, APathIsMadeOfUprightLines) {
  SceneObject* object = SceneObject::Make("Path");
  auto* path = object->Add<LinePathUI>();
  path->container = object;
  path->linePrefab = SceneObject::Make("Line")->Add<Image>();
  const auto draw = [&](std::vector<Vec3> points) {
    path->DeleteAllLines();
    path->points = std::move(points);
    path->DrawLines();
    std::string lines;
    for (const SceneObject* line : object->Children()) {
      // Lines left over from a longer path stay as inactive children, and are no part of this
      // drawing.
      if (!line->IsActiveSelf()) continue;
      const Vec2 size = line->Rect()->SizeDelta();
      const Vec3 at = line->LocalPosition();
      char text[64];
      std::snprintf(text, sizeof text, "%gx%g at %g,%g ", size.x, size.y, at.x, at.y);
      lines += text;
    }
    return lines;
  };
  // Each line is as long as its stretch, 5 thick and placed at the middle: from 100,0 to 100,50
  // gives 5x50 at 100,25.
  EXPECT_EQ(draw({{0, 0, 0}, {100, 0, 0}, {100, 50, 0}}), "100x5 at 50,0 5x50 at 100,25 ");
  EXPECT_EQ(draw({{0, 0, 0}}), "");
  EXPECT_EQ(draw({{0, 0, 0}, {0, 20, 0}}), "5x20 at 0,10 ");
  // The longest path drawn had two stretches, so later drawings must not have added a third child.
  EXPECT_EQ(object->Children().size(), 2u) << "lines are used again";
}

TEST_F(WeeksTest, AWeekWhoseStageIsOnlyInMemoryIsFetchedAnew) {
  ads->available = {AdKind::Rewarded};
  GoToHub();
  const SongPtr song = Level().GetWeekSong(0).at(0);
  song->isIncludeInBuild = false;
  song->songUrlCollection.songUrls[1].assetUrl = "https://a.test/pack";
  Http::Answer("*pack", {.status = 200, .body = PackBundle("pack", {"a.json"}, {{"a.json", "{}"}})});
  auto* packs = AssetDeliveryDownload::Instance();
  packs->StartRoutine(packs->CheckAndDownloadMap(song));  // it was played
  Step(20);
  // Forgetting the assets makes the song count as not downloaded, so the menu has to offer the
  // download a second time.
  Level().ClearAllCachedSongAssets();
  EXPECT_FALSE(packs->IsDownloaded(*song));
  Tap("Story");
  Tap("Download");
  Tap("Yes");
  ads->Close(true);
  EXPECT_TRUE(Until([&] { return packs->IsDownloaded(*song); }));
}
