/*
 * Keeps cells only for the rows that cross the window. MeasureRows asks the source for all sizes
 * and stores where each row ends, which also gives the content its length; ShowRows searches those
 * ends, frees cells that went out of sight and asks the source for the rows that came in.
 * Scrolling leads there through Moved, a resized window through LateFrame. Cells pass between
 * used_ and spare_ together with their template, so that one is only reused for the template it
 * was copied from.
 */
#include "engine/ui/ScrollList.h"

#include <algorithm>

REGISTER(ScrollCell);
REGISTER(ScrollList);

// ---- What it shows -----------------------------------------------------------------------------------

void ScrollList::SetSource(ScrollSource* source) {
  source_ = source;
  Reload();
}

void ScrollList::Reload() {
  if (!source_ || isShowing_) return;
  // A running jump would otherwise carry the list away from its beginning again.
  StopMoving();
  MeasureRows();
  SetScrolled({});
  ReloadKeepingPosition();
}

void ScrollList::ReloadKeepingPosition() {
  if (!source_ || isShowing_) return;
  MeasureRows();
  for (const auto& cell : std::exchange(cells_, {})) Free(cell);
  // With first_ at -1 ShowRows finds no old cells to keep, and asks the source for each visible
  // row.
  first_ = -1;
  // Limits the old place to the new length: scrolled by 500 with only 300 hidden now, it goes to
  // 300. If the place stays the same Moved is not called, hence ShowRows below.
  SetScrolled(Scrolled());
  ShowRows();
}

void ScrollList::RefreshVisibleCells() {
  // A copy, since a cell may make the list change cells_ while it refreshes.
  const auto cells = cells_;
  for (const auto& cell : cells)
    if (cell) cell->RefreshCellView();
}

void ScrollList::PrepareContent() {
  if (!content) content = &UiRect::Of(*SceneObject::Make("Content", Object()));
  // Across the whole window, from its beginning on.
  const Vec2 start = horizontal ? Vec2{0, 0} : Vec2{0, 1};
  const Vec2 end = horizontal ? Vec2{0, 1} : Vec2{1, 1};
  // Setting the anchors again would also put the position back to zero, so a content that is
  // already prepared keeps its place.
  if (content->AnchorMin() == start && content->AnchorMax() == end) return;
  content->SetAnchors(start, end);
  content->SetPivot(horizontal ? Vec2{0, 0.5f} : Vec2{0.5f, 1});
  content->SetAnchoredPosition({});
}

void ScrollList::MeasureRows() {
  PrepareContent();
  const int count = std::max(0, source_->GetNumberOfCells(*this));
  ends_.clear();
  for (int row = 0; row < count; ++row) {
    const float start = StartOf(row);
    // StartOf reads the end of the row before, so rows are added in order. With startMargin 10,
    // spacing 5 and sizes 100 and 50 the ends are 110 and 165. A negative size counts as 0.
    ends_.push_back(start + std::max(0.f, source_->GetCellViewSize(*this, row)));
  }
  content->SetSizeDelta(AlongOnly((ends_.empty() ? startMargin : ends_.back()) + endMargin));
}

void ScrollList::ShowRows() {
  if (!source_ || isShowing_ || !content) return;
  const float from = ScrollPosition(), to = from + Along(Viewport().Size());
  // The first row that ends after the window's beginning; one that ends exactly there is out of
  // sight. With ends 110 and 165 and a position of 110 this is row 1.
  const int first = int(std::upper_bound(ends_.begin(), ends_.end(), from) - ends_.begin());
  int end = first;
  while (end < RowCount() && StartOf(end) < to) ++end;
  if (first == first_ && end - first == int(cells_.size())) return;

  // GetCellView may scroll or reload the list; those calls then return early instead of changing
  // cells_ under this loop.
  isShowing_ = true;
  const int oldFirst = first_;
  auto old = std::exchange(cells_, {});
  const auto isStillSeen = [&](size_t i) { return oldFirst + int(i) >= first && oldFirst + int(i) < end; };
  // Freed before the source is asked, so the new rows can take these very cells.
  for (size_t i = 0; i < old.size(); ++i)
    if (!isStillSeen(i)) Free(old[i]);
  first_ = first < end ? first : -1;
  for (int row = first; row < end; ++row) {
    const int before = row - oldFirst;
    // If rows 3 to 6 were shown and 5 to 8 are now, rows 5 and 6 keep old[2] and old[3], and only
    // 7 and 8 are asked for.
    if (oldFirst >= 0 && before >= 0 && before < int(old.size())) {
      cells_.push_back(old[before]);
      continue;
    }
    ScrollCell* cell = source_->GetCellView(*this, row, row - first);
    if (cell) Place(*cell, row);
    // An empty cell is stored too, since the index in cells_ has to stay row - first_.
    cells_.push_back(cell);
  }
  isShowing_ = false;
}

void ScrollList::Place(ScrollCell& cell, int row) const {
  cell.row = row;
  UiRect& rect = UiRect::Of(*cell.Object());
  const float start = StartOf(row), size = ends_[row] - start;
  rect.SetAnchors(content->AnchorMin(), horizontal ? Vec2{0, 1} : Vec2{1, 1});
  rect.SetSizeDelta(AlongOnly(size));
  // The position is that of the pivot, and y grows upwards: a row from 115, 50 long, with its
  // pivot in the middle, stands at -140.
  rect.SetAnchoredPosition(horizontal ? Vec2{start + size * rect.Pivot().x, 0}
                                      : Vec2{0, -start - size * (1 - rect.Pivot().y)});
}

// ---- Cells -------------------------------------------------------------------------------------------

ScrollCell* ScrollList::Take(ScrollCell* cellTemplate) {
  if (!cellTemplate) return nullptr;
  // Spare cells may have been destroyed in the meantime.
  std::erase_if(spare_, [](const Cell& spare) { return !spare.cell; });
  const auto found = std::find_if(spare_.rbegin(), spare_.rend(), [cellTemplate](const Cell& spare) {
    return spare.cellTemplate == cellTemplate->Self();
  });
  Cell taken;
  if (found != spare_.rend()) {
    taken = *found;
    // base() of a reverse iterator points one past its element, so next() is needed to erase the
    // one that was found.
    spare_.erase(std::next(found).base());
  } else {
    taken = {Instantiate(cellTemplate, content->Object()), cellTemplate->Self()};
  }
  taken.cell->Object()->SetActive(true);
  used_.push_back(taken);
  return taken.cell.Get();
}

void ScrollList::Free(const Ref<ScrollCell>& cell) {
  const auto found =
      std::find_if(used_.begin(), used_.end(), [&](const Cell& used) { return used.cell == cell; });
  // A cell that did not come from Take is not in used_, and is left as it is.
  if (found == used_.end()) return;
  if (cell) {
    cell->row = -1;
    cell->Object()->SetActive(false);
    spare_.push_back(*found);
  }
  used_.erase(found);
}

void ScrollList::ClearRecycled() {
  for (const Cell& spare : spare_)
    if (spare.cell) DestroyLater(spare.cell->Object());
  spare_.clear();
}

ScrollCell* ScrollList::CellAt(int row) const {
  return first_ < 0 || row < first_ || row > LastVisibleRow() ? nullptr : cells_[row - first_].Get();
}

// ---- Moving ------------------------------------------------------------------------------------------

float ScrollList::ScrollPosition() const { return Along(Scrolled()); }

void ScrollList::JumpTo(int row, Jump jump) {
  if (row < 0 || ends_.empty()) return;
  StopMoving();
  row = std::min(row, RowCount() - 1);
  const float gap = !jump.withSpacing ? 0 : row == 0 ? startMargin : spacing;
  const float start = StartOf(row) - gap;
  // For a row from 1000, 100 long, in a window of 400, without spacing and with both points at
  // 0.5: 1000 + 50 - 200 = 850.
  const float target = start + (ends_[row] - start) * jump.inCell - Along(Viewport().Size()) * jump.inWindow;
  jump_ = Tweens::Value(Self(), ScrollPosition(), std::clamp(target, 0.f, Along(Hidden())), jump.seconds,
                        [this](float position) { SetScrolled(AlongOnly(position)); })
              .Ease(jump.ease)
              .RealTime()
              .OnDone(std::move(jump.done));
}

void ScrollList::StopMoving() {
  // The base class calls this on a touch, a drag and a turn of the wheel, so each of them also
  // ends a jump.
  jump_.Kill();
  ScrollView::StopMoving();
}

void ScrollList::LateFrame() {
  ScrollView::LateFrame();
  ShowRows();  // the window may have grown
}
