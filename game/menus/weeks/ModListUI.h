#pragma once

#include <string>
#include <vector>

#include "engine/ui/ScrollList.h"
#include "game/catalogue/songs/SongData.h"

class InputField;
class WeekProgressionItem;

// The weeks of the story by mod: a row for each mod, which opens to show all of its weeks. A search finds
// weeks by their songs.
class ModListUI : public Component, public ScrollSource {
 public:
  static inline Ref<ModListUI> ins;

  Ref<WeekProgressionItem> weekItemPrefab;
  Ref<InputField> searchInputField;
  Ref<ScrollList> scroller;
  Ref<SceneObject> requestSongButton;  // where nothing is found; may be missing
  std::vector<WeekInfo> listWeekItems;
  int selectedWeek = 0;
  bool needReloadData = false;  // when it is shown again

  void Start() override;
  void Enable() override;
  void Disable() override;

  void ReloadData();
  void OnClickWeekItem(int week);
  void OnSelectWeekItem(int week);  // the story shows another one
  void UpdateState(int week, float seconds);
  void OnSearchValueChanged();
  void OnClickRequestSongButton();

  int GetNumberOfCells(ScrollList&) override { return int(listWeekItems.size()); }
  float GetCellViewSize(ScrollList&, int) override { return kRow; }
  ScrollCell* GetCellView(ScrollList& list, int row, int cellIndex) override;

  FIELDS(weekItemPrefab, searchInputField, scroller, requestSongButton)
  ACTIONS(ReloadData, OnClickWeekItem, OnSearchValueChanged, OnClickRequestSongButton)

 private:
  static constexpr float kRow = 100;

  void BuildModList();
  void FindWeeks(const std::string& key);
  int RowOf(int week) const;  // -1: none
  void Expand(int row);
  void Collapse(std::string modId);
  void DrawWeekLines();
  void DrawLinesOf(WeekProgressionItem& cell);

  std::string lastSearchKey_;
};
