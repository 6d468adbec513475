/*
 * Builds the strip of tabs above the songs: the fixed ones, the pinned mods and then the mods at
 * large, with a separator between the groups. allTabs holds the full strip and shownTabs what the
 * scroller draws, which is shorter during a search. Both hold pointers to the same data as the
 * cells, so SetTabEnable changes the active flag there and has the visible cells redraw. A press
 * goes to FreePlayController::SelectListSong, which comes back to SetTabEnable when it loads a
 * list. freePlayController has to be set before anything here asks for the mode.
 */
#include "game/menus/songs/FreePlayTabHeaders.h"

#include <algorithm>
#include <map>
#include <set>

#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/widgets/UiUtils.h"
#include "game/menus/songs/FreePlayController.h"
#include "game/menus/songs/ListSongController.h"
#include "game/save/SaveStore.h"

REGISTER(FreePlayTabHeaderNew);
REGISTER(FreePlayTabHeaderControllerNew);

using Tabs = std::vector<FreePlayTab>;

namespace {

FreePlayTab MakeTab(FreePlayTabHeaderData data) { return std::make_shared<FreePlayTabHeaderData>(data); }

bool IsOf(const FreePlayTabHeaderData& tab, int type, const std::string& modId) {
  return tab.type == type && tab.modId == modId;
}

// The first week of every mod that the mode has songs of.
std::vector<WeekInfo> Mods() {
  std::vector<WeekInfo> mods;
  std::set<std::string> listed, seen;
  for (const SongPtr& song : LevelController::ins->listSong) listed.insert(song->ModOrWeekId());
  for (const WeekInfo& week : LevelController::ins->GetWeekInfos())
    if (listed.contains(week.modId) && seen.insert(week.modId).second) mods.push_back(week);
  return mods;
}

bool HasTab(const WeekInfo& mod, GameMode mode) {
  // Only what the story has opened is practised.
  if (mode == GameMode::PracticeFreePlay &&
      !LevelController::ins->IsWeekUnlocked(GameMode::StoryMode, mod.week))
    return false;
  // week0 gets a tab from two songs on. A mod without an opponent's icon gets none, as there would
  // be nothing to show on it.
  const bool isSingleSong = mod.weekId == "week0" && LevelController::ins->GetWeekSong(mod.weekId).size() < 2;
  return mod.iconOP && !isSingleSong;
}

}  // namespace

// ---- A tab -------------------------------------------------------------------------------------------

void FreePlayTabHeaderNew::SetInfo(Ref<FreePlayTabHeaderControllerNew> strip, FreePlayTab newData) {
  strip_ = strip;
  // The cell shares this data with the strip, so a later change of active reaches it through
  // RefreshCellView alone.
  data = std::move(newData);
  if (icon && data->icon) {
    icon->sprite = data->icon;
    UiUtils::FitImageHeightToSprite(*icon);
  }
  RefreshCellView();
}

void FreePlayTabHeaderNew::RefreshCellView() {
  for (const Ref<SceneObject>& object : listObjectsEnable) object->SetActive(data->active);
  for (const Ref<SceneObject>& object : listObjectsDisable) object->SetActive(!data->active);
}

void FreePlayTabHeaderNew::OnClickTabHeader() { strip_->OnClickTabHeader(data); }

// ---- The strip ---------------------------------------------------------------------------------------

GameMode FreePlayTabHeaderControllerNew::Mode() const { return freePlayController->gameMode; }

void FreePlayTabHeaderControllerNew::LoadListTabHeader(int tab, const std::string& id) {
  using List = ListSongController;
  const std::vector<WeekInfo> mods = Mods();
  const auto tabOf = [](const WeekInfo& mod, bool isPinned) {
    return MakeTab({List::MOD_SONGS, mod.week, mod.modId, mod.iconOP, false, isPinned});
  };
  // Sorted by the number given when pinning, so mods with 3 and 5 stand in that order. A multimap
  // also keeps two mods that have the same number.
  std::multimap<int, FreePlayTab> pinned;  // in the order in which they were pinned
  for (const WeekInfo& mod : mods)
    if (const int status = SaveStore::GetModPinStatus(Mode(), mod.modId); status > 0)
      pinned.emplace(status, tabOf(mod, true));

  // The order matters later: OnClickPinModButton takes the last separator for the end of the
  // pinned group, so it has to be there even when nothing is pinned.
  allTabs = {MakeTab({List::ALL_SONGS}), MakeTab({List::NEWS_SONGS}), MakeTab({List::FAVOURITE_SONGS}),
             MakeTab({TAB_SEPARATE})};
  for (const auto& [status, mod] : pinned) allTabs.push_back(mod);
  allTabs.push_back(MakeTab({TAB_SEPARATE}));
  for (const WeekInfo& mod : mods)
    if (HasTab(mod, Mode())) allTabs.push_back(tabOf(mod, false));
  const Ref<SongData> songs = LevelController::ins->songData;
  // In practice the tab for new songs goes away when there are none.
  if (Mode() == GameMode::PracticeFreePlay && songs && songs->listNewSongsID.empty())
    std::erase_if(allTabs, [](const FreePlayTab& one) { return one->type == List::NEWS_SONGS; });
  shownTabs = allTabs;
  SetTabEnable(tab, id);
  scroller->SetSource(this);
}

// A pinned mod has two tabs, and both are lit.
void FreePlayTabHeaderControllerNew::SetTabEnable(int tab, const std::string& id) {
  activeTab_ = nullptr;
  for (const FreePlayTab& shown : shownTabs) {
    shown->active = IsOf(*shown, tab, id);
    // The first match is kept, which for a pinned mod is its pinned tab, as that group stands
    // further left.
    if (shown->active && !activeTab_) activeTab_ = shown;
  }
  scroller->RefreshVisibleCells();
  UpdatePinModButton();
}

void FreePlayTabHeaderControllerNew::OnClickTabHeader(const FreePlayTab& tab) {
  // A copy, because the reference may be to the data of a cell, and reloading the strip below can
  // give that cell another tab.
  const FreePlayTabHeaderData pressed = *tab;
  if (isSearchFiltered_) {
    // The full strip has to be back before SelectListSong, since SetTabEnable goes through
    // shownTabs and would miss the tabs that the search had hidden.
    ShowAllTabs();
    const auto found = std::find_if(allTabs.begin(), allTabs.end(),
                                    [&](const FreePlayTab& other) { return other->week == pressed.week; });
    // Leaves two tabs in view before the one pressed: place 9 jumps to 7, and place 1 to 0.
    scroller->JumpTo(std::max(0, int(found - allTabs.begin()) - 2));
    CloseSearchContainer();
  }
  freePlayController->SelectListSong(pressed.type, false, pressed.modId, 0);
}

void FreePlayTabHeaderControllerNew::ShowAllTabs() {
  isSearchFiltered_ = false;
  // Without notice, so that emptying the field doesn't set off another search.
  searchInputField->SetValueWithoutNotify("");
  shownTabs = allTabs;
  scroller->Reload();
}

ScrollCell* FreePlayTabHeaderControllerNew::GetCellView(ScrollList& list, int row, int) {
  const FreePlayTab& tab = shownTabs[row];
  FreePlayTabHeaderNew* cell =
      list.TakeCell(tab->type == ListSongController::ALL_SONGS         ? tabAllPrefab
                    : tab->type == ListSongController::NEWS_SONGS      ? tabNewPrefab
                    : tab->type == ListSongController::FAVOURITE_SONGS ? tabFavoritePrefab
                    : tab->type == TAB_SEPARATE                        ? tabSeparatePrefab
                                                                       : tabHeaderPrefab);
  cell->SetInfo(this, tab);
  return cell;
}

// The next time it begins anew.
void FreePlayTabHeaderControllerNew::Disable() {
  isSearchFiltered_ = false;
  searchInputField->SetValueWithoutNotify("");
  CloseSearchContainer();
}

// ---- Pins --------------------------------------------------------------------------------------------

void FreePlayTabHeaderControllerNew::OnClickPinModButton() {
  if (!activeTab_) return;
  const GameMode mode = Mode();
  const std::string modId = activeTab_->modId;
  if (SaveStore::GetModPinStatus(mode, modId) != 0) {
    SaveStore::SetModPinStatus(mode, modId, 0);
    // Just the pinned copy goes; the mod's tab among the others isn't marked as pinned and stays.
    // activeTab_ may still point to the removed one and keeps it alive, so its modId can be read
    // below.
    std::erase_if(allTabs, [&](const FreePlayTab& tab) { return tab->isPinned && tab->modId == modId; });
  } else {
    // The number goes up with each pin and doesn't come down when one is undone, so a new pin
    // sorts behind the older ones: after 4 comes 5.
    const int index = SaveStore::GetModPinnedIndex(mode) + 1;
    SaveStore::SetModPinnedIndex(mode, index);
    SaveStore::SetModPinStatus(mode, modId, index);
    // A separate object, or isPinned would be set on the mod's ordinary tab too. It takes over the
    // active flag, so both are lit.
    FreePlayTab pinned = MakeTab(*activeTab_);
    pinned->isPinned = true;
    const auto isSeparator = [](const FreePlayTab& tab) { return tab->type == TAB_SEPARATE; };
    const auto last = std::find_if(allTabs.rbegin(), allTabs.rend(), isSeparator);
    // base() points one past the separator that was found, and prev steps back onto it, so the pin
    // goes in just before it. With separators at 3 and 5 and one pin at 4, the new one lands at 5
    // and the separator moves to 6.
    allTabs.insert(std::prev(last.base()), pinned);
  }
  shownTabs = allTabs;
  UpdatePinModButton();
  scroller->ReloadKeepingPosition();
}

void FreePlayTabHeaderControllerNew::UpdatePinModButton() {
  if (!pinModButton) return;
  // The fixed tabs can't be pinned, so the button is there for mods alone.
  const bool isMod = activeTab_ && activeTab_->type == ListSongController::MOD_SONGS;
  pinModButton->Object()->SetActive(isMod);
  if (!isMod) return;
  const bool isPinned = SaveStore::GetModPinStatus(Mode(), activeTab_->modId) > 0;
  pinModButton->color = pinModIcon->color =
      isPinned ? Color{0.2784314f, 1, 0.92941177f, 1} : Color{1, 1, 1, 1};
}

// ---- Search ------------------------------------------------------------------------------------------

void FreePlayTabHeaderControllerNew::OnSearchSongValueChanged() {
  ListSongController& songs = *freePlayController->listSongController;
  const std::string& text = searchInputField->Value();
  // The search has to run first, as the tabs are narrowed down by the songs that listSongs holds
  // after it.
  songs.OnSearchSong(text);
  if (text.empty()) return ShowAllTabs();
  std::set<std::string> mods;
  for (const SongPtr& song : songs.listSongs) mods.insert(song->ModOrWeekId());
  shownTabs = allTabs;
  // Fixed tabs and separators go too, so what is left are the mods with a hit. allTabs stays whole
  // for the way back.
  std::erase_if(shownTabs, [&](const FreePlayTab& tab) {
    return tab->type != ListSongController::MOD_SONGS || !mods.contains(tab->modId);
  });
  isSearchFiltered_ = true;
  scroller->Reload();
}

void FreePlayTabHeaderControllerNew::OpenSearchContainer() {
  searchInputField->Object()->SetActive(true);
  searchButton->SetActive(false);
  closeSearchButton->SetActive(true);
  searchInputField->Focus();
}

// This just swaps the field for the button. The text and the filter stay as they are, so
// OnClickTabHeader and Disable reset them before they call it.
void FreePlayTabHeaderControllerNew::CloseSearchContainer() {
  searchInputField->Object()->SetActive(false);
  searchButton->SetActive(true);
  closeSearchButton->SetActive(false);
}
