/*
 * Keeps the rows of the week list and draws them through a scroller that asks for cells by row.
 * BuildModList gives one folded row for each mod, Expand and Collapse add and remove the rows of
 * its other weeks, and FindWeeks replaces the rows by search results. A choice goes through
 * OnClickWeekItem, which changes the rows, reloads the scroller, moves to the week and tells
 * WeekSelect. Weeks and rows are numbered apart, so RowOf has to be asked again after the rows
 * change.
 */
#include "game/menus/weeks/ModListUI.h"

#include <algorithm>

#include "engine/core/Unicode.h"
#include "engine/ui/InputField.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SingerName.h"
#include "game/foundation/widgets/AskForReview.h"
#include "game/menus/hub/WeekSelect.h"
#include "game/menus/weeks/WeekProgressionItem.h"

REGISTER(ModListUI);

namespace {

LevelController& Level() { return *LevelController::ins; }

}  // namespace

void ModListUI::Start() {
  ins = this;
  BuildModList();
  selectedWeek = std::clamp(Level().currentWeek, 0, Level().GetMaxWeek());
  // The source has to be set before the first choice below, which reloads the scroller.
  scroller->SetSource(this);
  OnClickWeekItem(selectedWeek);
}

void ModListUI::Enable() {
  if (needReloadData) ReloadData();
}

// A search is forgotten.
void ModListUI::Disable() {
  if (lastSearchKey_.empty()) return;
  lastSearchKey_.clear();
  // Set without notice, so that the list isn't rebuilt while it is being hidden. The mark below
  // leaves that to the next Enable.
  searchInputField->SetValueWithoutNotify("");
  if (requestSongButton) requestSongButton->SetActive(false);
  needReloadData = true;
}

// In another catalogue the chosen week may have another number.
void ModListUI::ReloadData() {
  // While hidden, only the mark is set, and Enable calls again later. When shown, the mark is
  // cleared and the rows are built now.
  needReloadData = !IsActive();
  if (needReloadData) return;
  BuildModList();
  scroller->Reload();
  OnClickWeekItem(Level().currentWeek);
}

// ---- Rows --------------------------------------------------------------------------------------------

void ModListUI::BuildModList() {
  listWeekItems.clear();
  // Copied, because the flags are changed for the row. The first week of a mod stands for it: with
  // weeks 0 to 2 in one mod and 3 to 4 in the next, the rows hold weeks 0 and 3.
  for (WeekInfo info : Level().GetWeeks()) {
    const auto isSameMod = [&](const WeekInfo& row) { return row.modId == info.modId; };
    if (std::any_of(listWeekItems.begin(), listWeekItems.end(), isSameMod)) continue;
    info.isMainWeek = info.canExpand = true;
    info.isExpand = false;
    listWeekItems.push_back(info);
  }
}

// In that example week 3 is in row 1 while the first mod is folded, and in row 3 once it is open.
int ModListUI::RowOf(int week) const {
  for (size_t row = 0; row < listWeekItems.size(); ++row)
    if (listWeekItems[row].week == week) return int(row);
  return -1;
}

// Needs a valid row whose mod is still folded, or its weeks would be listed twice.
void ModListUI::Expand(int row) {
  listWeekItems[row].isExpand = true;
  const WeekInfo mod = listWeekItems[row];
  std::vector<WeekInfo> others;
  for (WeekInfo info : Level().GetWeeks()) {
    if (info.modId != mod.modId || info.weekId == mod.weekId) continue;
    info.isMainWeek = false;
    // The added rows count as expanded, too, so a second click on any of them can fold the mod.
    info.canExpand = info.isExpand = true;
    others.push_back(info);
  }
  listWeekItems.insert(listWeekItems.begin() + row + 1, others.begin(), others.end());
}

// The id is taken by value, since the caller passes it from a row of the very list that is changed
// here.
void ModListUI::Collapse(std::string modId) {
  std::erase_if(listWeekItems, [&](const WeekInfo& row) { return row.modId == modId && !row.isMainWeek; });
  for (WeekInfo& row : listWeekItems)
    if (row.modId == modId) row.isExpand = false;
}

ScrollCell* ModListUI::GetCellView(ScrollList& list, int row, int) {
  const WeekInfo& info = listWeekItems[row];
  WeekProgressionItem* cell = list.TakeCell(weekItemPrefab);
  cell->SetInfo(info, Level().IsWeekUnlocked(Level().gameMode, info.week),
                Level().IsWeekCompleted(Level().gameMode, info.week));
  // The choice is set before isSelected is read, and old lines are cleared before new ones are
  // drawn.
  cell->SetWeekSelected(info.week == selectedWeek);
  cell->DisableAllLine();
  if (cell->isSelected) DrawLinesOf(*cell);
  return cell;
}

// ---- Choosing ----------------------------------------------------------------------------------------

void ModListUI::OnSelectWeekItem(int week) {
  // The check matters: OnClickWeekItem would fold an open mod if it were given the week that is
  // already chosen.
  if (week != selectedWeek) OnClickWeekItem(week);
}

void ModListUI::OnClickWeekItem(int week) {
  int row = RowOf(week);
  if (row >= 0 && listWeekItems[row].canExpand) {
    if (!listWeekItems[row].isExpand) {
      Expand(row);
    } else if (week == selectedWeek) {
      Collapse(listWeekItems[row].modId);
    }
  }
  const std::vector<WeekInfo> weeks = Level().GetWeeks();
  const auto hidden =
      std::find_if(weeks.begin(), weeks.end(), [week](const WeekInfo& info) { return info.week == week; });
  // Row still dates from before a fold above. A click on the chosen week of an open mod therefore
  // doesn't count as folded here, and the mod isn't opened again right away. This is for a week
  // chosen from elsewhere while its mod is closed.
  const bool isFolded = row < 0 && hidden != weeks.end();
  if (isFolded) {
    for (row = 0; row < int(listWeekItems.size()) && listWeekItems[row].modId != hidden->modId;) ++row;
    if (row < int(listWeekItems.size())) Expand(row);
  }
  // Set before the reload, as GetCellView compares each row with it, and before SelectWeek, so
  // that a call back to OnSelectWeekItem with this week does nothing.
  selectedWeek = week;
  isFolded ? scroller->Reload() : scroller->ReloadKeepingPosition();
  UpdateState(week, 0.5f);
  if (WeekSelect::ins) WeekSelect::ins->SelectWeek(week);
}

void ModListUI::UpdateState(int week, float seconds) {
  selectedWeek = week;
  const int row = RowOf(week);
  // The chosen week may have no row, for instance when its mod has just been folded. Then the list
  // stays where it is.
  if (row < 0) return;
  const int last = std::max(int(listWeekItems.size()) - 5, 0);
  // Aims two rows above the week, within the list: of 12 rows, row 6 gives 4, row 1 gives 0, and
  // row 11 gives 7 instead of 9.
  scroller->JumpTo(std::max(0, std::min(row - 2, last)), {.ease = Ease::OutBack, .seconds = seconds});
  DrawWeekLines();
}

// ---- Lines -------------------------------------------------------------------------------------------

void ModListUI::DrawWeekLines() {
  // A negative first row ends the loop before it begins.
  for (int row = scroller->FirstVisibleRow(); row >= 0 && row <= scroller->LastVisibleRow(); ++row) {
    auto* cell = dynamic_cast<WeekProgressionItem*>(scroller->CellAt(row));
    if (!cell) continue;
    cell->DisableAllLine();
    if (cell->week == selectedWeek) DrawLinesOf(*cell);
  }
}

void ModListUI::DrawLinesOf(WeekProgressionItem& cell) {
  const int from = RowOf(cell.week);
  int slot = -1;  // the first line says how all of them go
  for (const int week : LevelController::GetNextWeeks(cell.week)) {
    const int to = RowOf(week);
    if (to < 0) continue;
    // From row 2, a first target in row 3 sets slot 0 and one in row 5 sets slot 1; later lines
    // keep that slot. Their lengths are 100 and 300, and negative for a target further up. Weeks
    // without a row get no line.
    if (slot < 0) slot = std::abs(to - from) > 1 ? 1 : 0;
    cell.DrawLine((to - from) * kRow, slot, Level().IsWeekUnlocked(Level().gameMode, week));
  }
}

// ---- Search ------------------------------------------------------------------------------------------

void ModListUI::OnSearchValueChanged() {
  const std::string key = ToLower(searchInputField->Value());
  // Compared in lower case, so a change of case alone doesn't search again.
  if (key == lastSearchKey_) return;
  lastSearchKey_ = key;
  key.empty() ? BuildModList() : FindWeeks(key);
  if (requestSongButton) requestSongButton->SetActive(listWeekItems.empty() && !GameConfig::GAME_URL.empty());
  scroller->Reload();
}

void ModListUI::FindWeeks(const std::string& key) {
  listWeekItems.clear();
  for (const SongPtr& song : Level().listSong) {
    const std::string texts[] = {song->songName, song->singer,  SingerName(*song),
                                 song->id,       song->modName, song->modId};
    const bool isFound = std::ranges::any_of(
        texts, [&key](const std::string& text) { return ToLower(text).find(key) != std::string::npos; });
    const auto isSameWeek = [&](const WeekInfo& row) { return row.weekId == song->weekId; };
    // One row for each week, however many of its songs match; the first match supplies the texts.
    // The key is already in lower case, so only the song's texts are converted.
    if (!isFound || std::any_of(listWeekItems.begin(), listWeekItems.end(), isSameWeek)) continue;
    listWeekItems.push_back({.week = song->week,
                             .weekId = song->weekId,
                             .weekName = song->singer,
                             .modId = song->modId,
                             .modName = song->modName,
                             .iconOP = song->opCharacterIcon,
                             .canExpand = false,
                             .isMainWeek = true});
  }
  // Songs needn't be listed in the order of weeks. Rows with the same number keep the order in
  // which they were found.
  std::stable_sort(listWeekItems.begin(), listWeekItems.end(),
                   [](const WeekInfo& a, const WeekInfo& b) { return a.week < b.week; });
}

void ModListUI::OnClickRequestSongButton() { AskForReview(); }
