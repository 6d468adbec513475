#pragma once
// The mixes that a player has kept of a loop song, and those that others have sent.

#include <optional>
#include <string>
#include <vector>

#include "engine/ui/ScrollList.h"
#include "game/catalogue/songs/Song.h"
#include "game/loopmixer/mix/MixRecord.h"

class InputField;
class SongUI;
class Text;

class RecordedItemUI : public ScrollCell {
 public:
  Ref<Text> titleTxt;
  std::string songId, recordedId;

  void SetInfo(const std::string& title, const std::string& song, const std::string& recorded);
  void OnClickPlay();
  void OnClickShare();
  void OnClickDelete();

  FIELDS(titleTxt)
  ACTIONS(OnClickPlay, OnClickShare, OnClickDelete)

 private:
  std::optional<MixActions> Load() const;  // none, and the player is told, when it can't be read
};

// Opened from the song's card in the list of songs.
class ListRecordedController : public Component, public ScrollSource {
 public:
  static inline Ref<ListRecordedController> instance;

  Ref<SceneObject> container;
  Ref<Text> songNameTxt;
  Ref<ScrollList> scroller;
  Ref<RecordedItemUI> cellPrefab;
  Ref<SongUI> currentSongUI;
  SongPtr currentSong;                    // that the card showed when this opened
  std::vector<std::string> listRecorded;  // ids, oldest first

  void Wake() override { instance = this; }
  void ShowListRecorded(Ref<SceneObject> songCard);
  void HideListRecorded();
  void DeleteRecorded(const std::string& id);

  int GetNumberOfCells(ScrollList&) override { return int(listRecorded.size()); }
  float GetCellViewSize(ScrollList&, int) override { return 150; }
  ScrollCell* GetCellView(ScrollList& list, int row, int) override;

  static std::string TitleOf(const std::string& id);  // when it was recorded

  FIELDS(container, songNameTxt, scroller, cellPrefab)
  ACTIONS(ShowListRecorded, HideListRecorded)
};

// Takes the text of a mix that somebody has sent.
class RecordedPreviewPopup : public Component {
 public:
  Ref<InputField> recordDataInputField;

  void Enable() override;
  void OnPreview();

  FIELDS(recordDataInputField)
  ACTIONS(OnPreview)
};
