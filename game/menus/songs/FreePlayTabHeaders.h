#pragma once
// The strip of tabs above the songs of free play: all, new and favourite ones, then the mods, of which the
// player can pin some to its beginning.

#include <memory>
#include <string>
#include <vector>

#include "engine/ui/ScrollList.h"
#include "game/basis/GameMode.h"

class FreePlayController;
class FreePlayTabHeaderControllerNew;
class Image;
class InputField;
class Sprite;

struct FreePlayTabHeaderData {
  int type = 0;  // what its list shows (ListSongController::Tab), or TAB_SEPARATE
  int week = 0;
  std::string modId;
  Ref<Sprite> icon;
  bool active = false;
  bool isPinned = false;  // the one at the beginning; its mod has another one among all mods
};
using FreePlayTab = std::shared_ptr<FreePlayTabHeaderData>;

// One tab.
class FreePlayTabHeaderNew : public ScrollCell {
 public:
  std::vector<Ref<SceneObject>> listObjectsEnable, listObjectsDisable;  // seen while chosen, and while not
  Ref<Image> icon;                                                      // of a mod
  FreePlayTab data;

  void SetInfo(Ref<FreePlayTabHeaderControllerNew> strip, FreePlayTab newData);
  void RefreshCellView() override;
  void OnClickTabHeader();

  FIELDS(listObjectsEnable, listObjectsDisable, icon)
  ACTIONS(OnClickTabHeader)

 private:
  Ref<FreePlayTabHeaderControllerNew> strip_;
};

class FreePlayTabHeaderControllerNew : public Component, public ScrollSource {
 public:
  static constexpr int TAB_SEPARATE = 1002;

  Ref<FreePlayTabHeaderNew> tabAllPrefab, tabNewPrefab, tabFavoritePrefab, tabHeaderPrefab, tabSeparatePrefab;
  Ref<ScrollList> scroller;
  Ref<Image> pinModButton, pinModIcon;
  Ref<InputField> searchInputField;
  Ref<SceneObject> searchButton, closeSearchButton;
  Ref<FreePlayController> freePlayController;
  std::vector<FreePlayTab> allTabs;
  std::vector<FreePlayTab> shownTabs;  // those with songs that a search has found

  void LoadListTabHeader(int tab, const std::string& id);
  void SetTabEnable(int tab, const std::string& id);
  void OnClickTabHeader(const FreePlayTab& tab);

  void OnClickPinModButton();
  void OnSearchSongValueChanged();
  void OpenSearchContainer();
  void CloseSearchContainer();

  void Disable() override;

  int GetNumberOfCells(ScrollList&) override { return int(shownTabs.size()); }
  float GetCellViewSize(ScrollList&, int row) override {
    return shownTabs[row]->type == TAB_SEPARATE ? 10 : 100;
  }
  ScrollCell* GetCellView(ScrollList& list, int row, int cellIndex) override;

  FIELDS(tabAllPrefab, tabNewPrefab, tabFavoritePrefab, tabHeaderPrefab, tabSeparatePrefab, scroller,
         pinModButton, pinModIcon, searchInputField, searchButton, closeSearchButton)
  ACTIONS(OnClickPinModButton, OnSearchSongValueChanged, OpenSearchContainer, CloseSearchContainer)

 private:
  void ShowAllTabs();
  void UpdatePinModButton();
  GameMode Mode() const;

  FreePlayTab activeTab_;
  bool isSearchFiltered_ = false;
};
