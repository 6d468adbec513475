#pragma once
// A scroll view for any number of rows, of which only the visible ones exist. Rows that leave the window are
// used again for those that come in.
//
//   class SongList : public Component, public ScrollSource {
//     int GetNumberOfCells(ScrollList&) override { return int(songs.size()); }
//     float GetCellViewSize(ScrollList&, int row) override { return 300; }
//     ScrollCell* GetCellView(ScrollList& list, int row, int) override {
//       SongRow* cell = list.TakeCell(songRow);
//       cell->Show(songs[row]);
//       return cell;
//     }
//   };
//
//   scroller->SetSource(this);

#include <functional>
#include <vector>

#include "engine/core/Tween.h"
#include "engine/ui/ScrollView.h"

class ScrollList;

// Base of the component on top of a row's template.
class ScrollCell : public Component {
 public:
  int row = -1;  // that it shows; -1 while it waits to be used again

  // Told by ScrollList::RefreshVisibleCells.
  virtual void RefreshCellView() {}
};

// Says what a list shows.
class ScrollSource {
 public:
  virtual ~ScrollSource() = default;
  virtual int GetNumberOfCells(ScrollList& list) = 0;
  virtual float GetCellViewSize(ScrollList& list, int row) = 0;
  // One from TakeCell, filled for this row. `cellIndex` counts the cells that are in use.
  virtual ScrollCell* GetCellView(ScrollList& list, int row, int cellIndex) = 0;
};

class ScrollList : public ScrollView {
 public:
  float spacing = 0;  // between two rows
  float startMargin = 0, endMargin = 0;

  // Shows its rows at once. Nothing happens in a list without a source.
  void SetSource(ScrollSource* source);
  // Asks for all rows again, from the first one on.
  void Reload();
  // Stays where it is, as far as there are still rows.
  void ReloadKeepingPosition();
  // Tells the cells that are there.
  void RefreshVisibleCells();
  void ClearRecycled();

  // For GetCellView: one that has become free, or a copy of the template.
  template <class T>
  T* TakeCell(T* cellTemplate) {
    return static_cast<T*>(Take(cellTemplate));
  }
  template <class T>
  T* TakeCell(const Ref<T>& cellTemplate) {
    return TakeCell(cellTemplate.Get());
  }

  struct Jump {
    float inWindow = 0;       // the point of the window, from 0 at its beginning to 1 at its end, …
    float inCell = 0;         // … at which this point of the row shall stand
    bool withSpacing = true;  // the gap around a row counts as part of it
    Ease ease = Ease::Linear;
    float seconds = 0;
    std::function<void()> done;
  };
  // Past the ends it goes as far as it can; a negative row is no jump.
  void JumpTo(int row, Jump jump);
  void JumpTo(int row) { JumpTo(row, {}); }

  int RowCount() const { return int(ends_.size()); }
  int FirstVisibleRow() const { return first_; }  // -1 while there is none
  int LastVisibleRow() const { return first_ < 0 ? -1 : first_ + int(cells_.size()) - 1; }
  // A jump there comes to where the list is, but for a row that the window's edge cuts.
  int FirstWholeRow() const {
    return first_ < 0 || StartOf(first_) >= ScrollPosition() ? first_ : first_ + 1;
  }
  int LastWholeRow() const {
    const int last = LastVisibleRow();
    return last < 0 || ends_[last] <= ScrollPosition() + Along(Viewport().Size()) ? last : last - 1;
  }
  // None while the row is out of sight.
  ScrollCell* CellAt(int row) const;
  float ScrollPosition() const;  // in units from the first row

  void StopMoving() override;
  void LateFrame() override;

  FIELDS_OF(ScrollView, spacing, startMargin, endMargin)
  ACTIONS_OF(ScrollView, Reload, RefreshVisibleCells, JumpTo)

 protected:
  void Moved() override { ShowRows(); }
  bool IsMovedByCode() const override { return jump_.IsRunning(); }

 private:
  struct Cell {
    Ref<ScrollCell> cell;
    AnyRef cellTemplate;
  };

  // Along the way that the list goes.
  float Along(Vec2 v) const { return horizontal ? v.x : v.y; }
  Vec2 AlongOnly(float length) const { return horizontal ? Vec2{length, 0} : Vec2{0, length}; }
  float StartOf(int row) const { return row == 0 ? startMargin : ends_[row - 1] + spacing; }

  ScrollCell* Take(ScrollCell* cellTemplate);
  void PrepareContent();
  void MeasureRows();
  void ShowRows();
  void Place(ScrollCell& cell, int row) const;
  void Free(const Ref<ScrollCell>& cell);

  Ref<ScrollSource> source_;
  std::vector<float> ends_;  // of each row, from the upper end of the content
  int first_ = -1;
  std::vector<Ref<ScrollCell>> cells_;  // of the visible rows, in order
  std::vector<Cell> used_, spare_;
  bool isShowing_ = false;  // a source that reloads while it is asked is not asked again
  TweenHandle jump_;
};
