#pragma once
// A list of things to choose from: characters, skins, stages, music. A tap on one shows it alive, a button
// puts it to use for all songs from then on, or unlocks it for coins or an ad.

#include <string>
#include <vector>

#include "engine/ui/ScrollList.h"
#include "game/wardrobe/lists/CharacterSelectCell.h"
#include "game/wardrobe/lists/SelectPanel.h"

class InputField;
class TabHeader;

class CharacterSelect : public Component, public ScrollSource {
 public:
  static constexpr const char* CHARACTER_SELECT_ID_BF = "";
  static constexpr const char* CHARACTER_SELECT_ID_GF = "GF-";
  static constexpr const char* CHARACTER_SELECT_ID_OP = "OP-";

  std::string selectId;                        // the kind, as a prefix of stored keys
  std::string title;                           // what they are called
  std::vector<std::string> listSpriteDefault;  // free for all; the first is in use at the start
  Ref<SelectPanel> panel;
  Ref<SceneObject> tCharacterShow;  // where they are seen alive
  Ref<ScrollList> scroller;
  Ref<CharacterSelectCellMulti> cellView;
  Ref<TabHeader> tabCharacter;
  Ref<InputField> searchInputField;  // of long lists
  bool isResetPosition = true;       // else where its template has it
  float customScale = 1;
  Event<> onCharacterChange, onUnlockCharacter;

  std::string previewId;             // that which is looked at
  Ref<SceneObject> previewObject;    // its template …
  Ref<SceneObject> previewInstance;  // … and the one that is seen

  void Open();
  void Enable() override;
  void Disable() override;

  virtual bool IsUnlocked(const std::string& id) const;
  bool IsInUse(const SelectEntry& entry) const;
  virtual std::string InUseId() const;

  // ---- What the player does ----
  // A second tap unlocks it, or makes it do something.
  void OnCellClick(SelectEntryPtr entry);
  virtual void OnPreviewTapped() {}
  void OnPreviewUse();
  void OnUnlockWithCoin();
  void OnPreviewUnlockWithAds();
  void OnSearchValueChanged(const std::string& text);

  int GetNumberOfCells(ScrollList&) override;
  float GetCellViewSize(ScrollList&, int) override;
  ScrollCell* GetCellView(ScrollList& list, int row, int) override;

  FIELDS(selectId, title, listSpriteDefault, panel, tCharacterShow, scroller, cellView, tabCharacter,
         searchInputField, isResetPosition, customScale, onCharacterChange, onUnlockCharacter)
  ACTIONS(Open)

 protected:
  virtual std::vector<SelectEntry> ListEntries() = 0;
  // Brings it onto the preview; none when it can't be shown.
  virtual Routine<Ref<SceneObject>> ShowPreviewRoutine(SelectEntryPtr entry) = 0;
  virtual void SetupPreview(SceneObject& object, const SelectEntry& entry);
  virtual std::string GuideText(const SelectEntry& entry) const;
  // What it takes before it can be used. False when it can't be had.
  virtual Routine<bool> FetchRoutine(SelectEntryPtr entry);
  virtual void OnUnlocked(SelectEntryPtr entry);
  virtual void StoreUnlocked(const std::string& id);
  virtual void StoreInUse(const SelectEntry& entry);
  virtual const char* Noun() const { return "Character"; }  // with `selectId`, the name of the kind
  virtual Routine<> UseCellRoutine(SelectEntryPtr entry);

  void InitList();
  bool IsBuilt() const { return isListBuilt_; }
  void RebuildList();
  void UpdateState();  // of all cards and buttons
  void Preview(SelectEntryPtr entry);
  void UseCell(SelectEntryPtr entry);
  virtual void ScrollToPreviewed();
  SceneObject* PlacePreview(const Ref<SceneObject>& original);
  SelectEntryPtr Find(const std::string& id) const;
  const SelectEntryPtr& Current() const { return current_; }

 private:
  void ClearPreview();
  Routine<> RefreshCellRoutine(SelectEntryPtr entry);
  CharacterSelectCell* CellOf(const SelectEntry& entry) const;
  int CellsInRow() const;

  std::vector<SelectEntryPtr> all_, shown_;  // those that match the search
  SelectEntryPtr current_;                   // of previewId
  double previewedAt_ = 0;                   // since when, in real time
  std::string previewObjectId_;
  bool isListBuilt_ = false;
  int language_ = 0;  // that its names are in
  bool isAskingForAd_ = false;
  bool isLoadingPreview_ = false;
  RoutineHandle<> refreshRoutine_;
};
