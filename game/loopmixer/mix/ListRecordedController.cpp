/*
 * Shows the mixes kept of a song, plays, shares or deletes them, and opens a mix from pasted text.
 * A mix's id is both the name of its data file and its time of recording; SaveStore keeps the ids
 * for each song. ShowListRecorded has to succeed first, since the cells and DeleteRecorded work on
 * the song and list that it sets. To be played, a mix is left in LevelController's
 * previewRecordedData before the song is opened.
 */
#include "game/loopmixer/mix/ListRecordedController.h"

#include "engine/core/DateTime.h"
#include "engine/core/Numbers.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "game/basis/DebugLog.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SongLists.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/loopmixer/mix/LoopGameActionTrackingController.h"
#include "game/menus/songs/SongUI.h"
#include "game/save/DataFileStore.h"
#include "game/save/SaveStore.h"

REGISTER(RecordedItemUI);
REGISTER(ListRecordedController);
REGISTER(RecordedPreviewPopup);

// ---- One mix -----------------------------------------------------------------------------------------

void RecordedItemUI::SetInfo(const std::string& title, const std::string& song, const std::string& recorded) {
  titleTxt->text = title;
  songId = song;
  recordedId = recorded;
}

std::optional<MixActions> RecordedItemUI::Load() const {
  auto actions = DataFileStore::Load<MixActions>(recordedId);
  // A mix without a single action is refused like a missing file, so callers that get one can
  // count on at least one action.
  if (!actions || actions->empty()) {
    ToastManager::Tell("Record data is invalid");
    return {};
  }
  return actions;
}

void RecordedItemUI::OnClickPlay() {
  const auto actions = Load();
  const Ref<SongUI> card = ListRecordedController::instance->currentSongUI;
  if (!actions || !card) return;
  LevelController::ins->previewRecordedData = std::make_shared<LoopGameActionTrackingDataWrapper>(
      LoopGameActionTrackingDataWrapper{songId, *actions});
  card->Play(ListRecordedController::instance->currentSong);
}
void RecordedItemUI::OnClickShare() {
  if (const auto actions = Load()) LoopGameActionTrackingController::ShareRecordedAction(songId, *actions);
}
void RecordedItemUI::OnClickDelete() { ListRecordedController::instance->DeleteRecorded(recordedId); }

// ---- All of a song -----------------------------------------------------------------------------------

void ListRecordedController::ShowListRecorded(Ref<SceneObject> songCard) {
  // Without a card the container isn't opened, but currentSongUI is null from here on, and
  // OnClickPlay then does nothing.
  currentSongUI = songCard ? songCard->Get<SongUI>() : nullptr;
  if (!currentSongUI) return;
  currentSong = currentSongUI->song;
  songNameTxt->text = currentSong->songName;
  // A copy: DeleteRecorded changes it and has to write it back.
  listRecorded = SaveStore::GetRecordedList(currentSong->id);
  container->SetActive(true);
  scroller->SetSource(this);
  scroller->Reload();
}
void ListRecordedController::HideListRecorded() { container->SetActive(false); }

ScrollCell* ListRecordedController::GetCellView(ScrollList& list, int row, int) {
  RecordedItemUI* cell = list.TakeCell(cellPrefab);
  cell->SetInfo(TitleOf(listRecorded[row]), currentSong->id, listRecorded[row]);
  return cell;
}

std::string ListRecordedController::TitleOf(const std::string& id) {
  // The id is the time in Unix milliseconds: "86400000" is one day after the epoch. An id that is
  // no number still gets a row, under a title that says so, and can be deleted.
  const auto milliseconds = ParseLong(id);
  if (!milliseconds) {
    DebugLog::Log("Error parsing timestamp: " + id + ", Error: not a number");
    return "Invalid date";
  }
  return DateTime::FromUnixMilliseconds(*milliseconds).Text("dd/MM/yyyy HH:mm:ss");
}

void ListRecordedController::DeleteRecorded(const std::string& id) {
  // The id is needed again after the erase, which shifts the elements, so it must not refer into
  // listRecorded. A cell passes its own copy.
  std::erase(listRecorded, id);
  SaveStore::SetRecordedList(currentSong->id, listRecorded);
  DataFileStore::Delete(id);
  // With mixes left only the rows change; after the last one, the song cards are refreshed and the
  // list closes.
  if (!listRecorded.empty()) return scroller->Reload();
  for (SongUI* card : Scenes::FindAll<SongUI>()) card->RefreshCellView();  // it has no more mixes to show
  HideListRecorded();
}

// ---- From others -------------------------------------------------------------------------------------

void RecordedPreviewPopup::Enable() { recordDataInputField->SetValue(""); }

void RecordedPreviewPopup::OnPreview() {
  const std::string& text = recordDataInputField->Value();
  if (text.empty()) return ToastManager::Tell("Please input record data");
  LevelController& level = *LevelController::ins;
  level.SetGameMode(GameMode::FreePlay);
  LoopGameActionTrackingDataWrapper mix;
  const bool isMix = MixRecord::DecompressActionTrackingData(text, mix);
  // Negative for a song that isn't in the list. Such a mix passes the check of the game type below
  // and gets a message of its own later.
  const int index = SongLists::IndexOf(level.listSong, mix.songId);
  if (!isMix || (index >= 0 && level.listSong[index]->gameType != GameType::Tunklet)) {
    DebugLog::LogError("Error preview recorded data: " + text.substr(0, 100));
    return ToastManager::Tell("Record data is invalid");
  }
  // The move leaves nothing dependable in mix, which is why the song's index was looked up before.
  level.previewRecordedData = std::make_shared<LoopGameActionTrackingDataWrapper>(std::move(mix));
  if (index < 0) return ToastManager::Tell("Not found record data");
  level.GoToLevel(index);
}
