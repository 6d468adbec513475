/*
 * Runs a scrolling list of cards, the preview of one of them, and its unlocking and use; derived
 * classes supply the entries and the way to show one. Enable() builds the list when needed,
 * scrolls and previews, and later taps arrive in OnCellClick(). Preview() replaces the running
 * RefreshCellRoutine(), which sets current_ and previewId together and then fills previewInstance.
 * An unlock by coins or an ad passes through OnUnlocked() to UseCell(), whose routine fetches what
 * is needed before it stores the choice. Unlocks and choices are stored under selectId, so it must
 * name the right kind whenever they are read or written.
 */
#include "game/wardrobe/lists/CharacterSelect.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/core/Unicode.h"
#include "engine/services/Analytics.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "game/ads/AdsManager.h"
#include "game/catalogue/characters/CharacterResource.h"
#include "game/catalogue/packs/CustomObjectCacheManager.h"
#include "game/catalogue/packs/DownloadManager.h"
#include "game/foundation/overlay/SmallLoadingUI.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/scene/SceneController.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/foundation/widgets/Tabs.h"
#include "game/rewards/Grant.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"
#include "game/save/SettingController.h"
#include "game/wardrobe/lists/KeepMoving.h"

REGISTER(CharacterSelect);

// ---- Open and closed ---------------------------------------------------------------------------------

void CharacterSelect::Open() {
  if (tabCharacter) tabCharacter->setActive(true);
  Object()->SetActive(true);
}

void CharacterSelect::Enable() {
  panel->list = this;
  panel->Clear();
  panel->txtTitle->text = Translated(title);
  if (!isListBuilt_) {
    InitList();
  } else if (language_ != SettingController::CurrentLanguage) {
    RebuildList();
  }
  if (searchInputField) {
    searchInputField->Object()->SetActive(true);
    searchInputField->SetValue("");
  }
  // This comes before Find() because an override may put another id into previewId.
  ScrollToPreviewed();
  const SelectEntryPtr previewed = Find(previewId);
  if (!all_.empty()) Preview(previewed ? previewed : all_[0]);
}

void CharacterSelect::Disable() {
  ClearPreview();
  if (searchInputField) searchInputField->Object()->SetActive(false);
  if (SmallLoadingUI* busy = SmallLoadingUI::Instance()) busy->HideLoading();
}

// ---- The list ----------------------------------------------------------------------------------------

void CharacterSelect::InitList() {
  isListBuilt_ = true;
  // This runs once for each list object, so the same ids are granted again whenever the list is
  // created anew; a repeated grant must do no harm.
  for (const std::string& id : listSpriteDefault) StoreUnlocked(id);
  previewId = InUseId();
  scroller->SetSource(this);
  RebuildList();
}

void CharacterSelect::RebuildList() {
  language_ = SettingController::CurrentLanguage;
  all_.clear();
  // Each rebuild makes new entry objects. Pointers taken earlier, current_ among them, stay valid
  // but no longer equal those in all_, so compare ids across a rebuild.
  for (SelectEntry& entry : ListEntries()) all_.push_back(std::make_shared<SelectEntry>(std::move(entry)));
  shown_ = all_;
  scroller->ReloadKeepingPosition();
}

void CharacterSelect::OnSearchValueChanged(const std::string& text) {
  const std::string search = ToLower(text);
  shown_.clear();
  std::ranges::copy_if(all_, std::back_inserter(shown_),
                       [&](const SelectEntryPtr& entry) { return entry->Matches(search); });
  scroller->Reload();
}

int CharacterSelect::CellsInRow() const { return int(cellView->cells.size()); }

int CharacterSelect::GetNumberOfCells(ScrollList&) {
  // Rounds up, so that a last row that is only partly filled counts too: 7 entries in rows of 3
  // give (7 + 2) / 3 = 3. The template must have at least one cell, or this divides by zero.
  return (int(shown_.size()) + CellsInRow() - 1) / CellsInRow();
}

float CharacterSelect::GetCellViewSize(ScrollList&, int) { return cellView->Object()->Rect()->Size().y; }

ScrollCell* CharacterSelect::GetCellView(ScrollList& list, int row, int) {
  CharacterSelectCellMulti* view = list.TakeCell(cellView);
  // With 7 entries in rows of 3, row 2 starts at index 6. Its first cell gets the last entry and
  // the other two get null, which hides them.
  size_t next = size_t(row) * CellsInRow();
  for (const Ref<CharacterSelectCell>& cell : view->cells) {
    cell->Show(this, next < shown_.size() ? shown_[next] : nullptr);
    ++next;
  }
  return view;
}

void CharacterSelect::ScrollToPreviewed() {
  const auto found =
      std::ranges::find(shown_, previewId, [](const SelectEntryPtr& entry) { return entry->id; });
  // Index 7 in rows of 3 lies in row 2. An entry that isn't shown sends the list to the top.
  const int row = found == shown_.end() ? 0 : int(found - shown_.begin()) / CellsInRow();
  scroller->JumpTo(row);
}

SelectEntryPtr CharacterSelect::Find(const std::string& id) const {
  const auto found = std::ranges::find(all_, id, [](const SelectEntryPtr& entry) { return entry->id; });
  return found == all_.end() ? nullptr : *found;
}

// Looks through the visible rows alone, so an entry that is scrolled out of sight gives null, and
// callers have to test for it.
CharacterSelectCell* CharacterSelect::CellOf(const SelectEntry& entry) const {
  for (int row = scroller->FirstVisibleRow(); row >= 0 && row <= scroller->LastVisibleRow(); ++row)
    if (const auto* view = dynamic_cast<CharacterSelectCellMulti*>(scroller->CellAt(row)))
      for (const Ref<CharacterSelectCell>& cell : view->cells)
        if (cell->entry && cell->entry->id == entry.id) return cell.Get();
  return nullptr;
}

bool CharacterSelect::IsUnlocked(const std::string& id) const {
  return SaveStore::IsCharacterUnlocked(selectId, id);
}
bool CharacterSelect::IsInUse(const SelectEntry& entry) const { return InUseId() == entry.id; }
std::string CharacterSelect::InUseId() const {
  return PlayerStorage::GetInUse(selectId, listSpriteDefault.empty() ? "" : listSpriteDefault.front());
}

void CharacterSelect::UpdateState() {
  scroller->RefreshVisibleCells();
  if (current_)
    panel->Show(*current_, SelectButtons::For(*current_, IsUnlocked(previewId), IsInUse(*current_)));
}

// ---- Looking at one ----------------------------------------------------------------------------------

void CharacterSelect::OnCellClick(SelectEntryPtr entry) {
  if (!current_ || entry->id != previewId) return Preview(entry);
  if (IsUnlocked(previewId)) return OnPreviewTapped();
  constexpr double kReading = 0.5;  // nobody buys by a double click what they haven't seen yet
  if (Time::real < previewedAt_ + kReading) return;
  // The entry is known to be locked by now, hence the two false.
  const SelectButtons buttons = SelectButtons::For(*entry, false, false);
  if (buttons.coin) OnUnlockWithCoin();
  if (buttons.ads) OnPreviewUnlockWithAds();
}

void CharacterSelect::Preview(SelectEntryPtr entry) {
  ClearPreview();
  // A replay of the same entry keeps the old time, so the wait in OnCellClick() doesn't start
  // over. The comparison has to come before the routine starts, as that sets current_.
  if (entry != current_) previewedAt_ = Time::real;
  refreshRoutine_ = StartRoutine(RefreshCellRoutine(entry));
}

void CharacterSelect::ClearPreview() {
  // A stopped routine never gets to the lines after its co_await. So the loading flag is reset
  // here, and Disable() hides the loading sign itself.
  refreshRoutine_.Stop();
  isLoadingPreview_ = false;
  if (previewInstance) DestroyLater(previewInstance.Get());
  previewInstance = nullptr;
}

Routine<> CharacterSelect::RefreshCellRoutine(SelectEntryPtr entry) {
  current_ = entry;
  previewId = entry->id;
  panel->Clear();
  panel->ShowGuide(GuideText(*entry));
  UpdateState();

  previewObject = nullptr;
  // Notes whose template previewObject will be, so that StoreInUse() can tell whether it fits the
  // chosen entry. The template itself stays null until PlacePreview() sets it.
  previewObjectId_ = previewId;
  SmallLoadingUI::Instance()->ShowLoading(false);
  isLoadingPreview_ = true;
  previewInstance = co_await ShowPreviewRoutine(entry);
  isLoadingPreview_ = false;
  SmallLoadingUI::Instance()->HideLoading();
  scroller->RefreshVisibleCells();  // it may have been fetched for this
  if (!previewInstance) co_return;
  SetupPreview(*previewInstance, *entry);
  co_await KeepMoving(previewInstance);
}

SceneObject* CharacterSelect::PlacePreview(const Ref<SceneObject>& original) {
  previewObject = original;
  SceneObject* shown = Instantiate(original, tCharacterShow);
  // Set already here, before ShowPreviewRoutine() has returned, so that ClearPreview() can remove
  // a copy whose loading is broken off halfway.
  previewInstance = shown;
  if (isResetPosition) shown->SetLocalPosition({});
  shown->SetActive(true);
  return shown;
}

void CharacterSelect::SetupPreview(SceneObject& object, const SelectEntry&) {
  object.SetLocalAngles({});
  object.SetLocalScale(object.LocalScale() * customScale);
}

std::string CharacterSelect::GuideText(const SelectEntry& entry) const {
  return entry.canUnlockByAds ? "" : Translated("This item is received from event only!");
}

// ---- Using it ----------------------------------------------------------------------------------------

void CharacterSelect::OnPreviewUse() {
  if (!current_) return;
  UseCell(current_);
  Analytics::Design("Game:" + selectId + Noun() + "Select:" + previewId, 1);
}

void CharacterSelect::UseCell(SelectEntryPtr entry) {
  // The last choice of a kind counts, whichever list it comes from.
  RoutineHandle<>& use = panel->uses[selectId + Noun()];
  use.Stop();
  // The scene waits for it: the player may have left this list by then.
  use = Scenes::FindFirst<SceneController>()->StartRoutine(UseCellRoutine(entry));
}

// The preview fetches what is looked at. Where that failed before, it tries once more. Once the player looks at
// something else, or at the same singer in a part that is still locked, it is fetched without it.
Routine<bool> CharacterSelect::FetchRoutine(SelectEntryPtr entry) {
  // An entry without a resource has nothing to fetch and counts as there.
  const auto isThere = [entry] { return !entry->resource || entry->resource->IsDownloaded(); };
  const std::string part = selectId;
  if (!isThere() && !isLoadingPreview_) Preview(entry);
  while (!isThere() && isLoadingPreview_ && current_ == entry) co_await NextFrame();
  if (!isThere() && (current_ != entry || selectId != part || !IsActive())) {
    co_return co_await DownloadManager::Fetch(entry->resource);
  }
  // What is seen can be used, also when it is old at once, or when a singer lacks one of its poses.
  co_return isThere() || (current_ == entry && previewInstance);
}

Routine<> CharacterSelect::UseCellRoutine(SelectEntryPtr entry) {
  const std::string kind = selectId;
  auto fetching = FetchRoutine(entry);
  if (!co_await std::move(fetching)) {
    ToastManager::Tell("Download failed");
    co_return;
  }
  // InUseId(), StoreInUse() and the listeners go by selectId, so the kind from the start of the
  // routine is put back for these few lines. If the use began under "GF-" and the list now shows
  // "OP-", the choice is stored under "GF-" and the list returns to "OP-". There must be no
  // co_await in between, or others would see the wrong kind.
  const std::string shown = std::exchange(selectId, kind);  // the player may be casting another part by now
  // Fires before the choice is stored, so listeners run while the former one is still in use, and
  // not at all when the same one is chosen again.
  if (InUseId() != entry->id) onCharacterChange.Invoke();
  StoreInUse(*entry);
  selectId = shown;
  if (IsActive()) UpdateState();
}

// The preview's template is handed on only if it belongs to this entry. Otherwise the slot is
// emptied, or it would keep the template of an earlier choice under the new id. Kinds without a
// slot skip this.
void CharacterSelect::StoreInUse(const SelectEntry& entry) {
  PlayerStorage::SetInUse(selectId, entry.id);
  // What was loaded to be looked at needn't be loaded for the next song.
  if (Ref<SceneObject>* slot = CustomObjectCacheManager::Instance()->Slot(selectId))
    *slot = previewObjectId_ == entry.id ? previewObject : nullptr;
}

// ---- Unlocking it ------------------------------------------------------------------------------------

void CharacterSelect::OnUnlockWithCoin() {
  if (!current_ || IsUnlocked(previewId)) return;
  // Having exactly the price is enough: 100 coins buy what costs 100.
  if (SaveStore::GetCoins() < current_->coin) return ToastManager::Tell("Not enough coin!");
  SaveStore::SpendCoins(current_->coin);
  Analytics::Resource("Coin", -float(current_->coin), "BonusCoin", "UnlockCharacter" + previewId);
  OnUnlocked(current_);
}

void CharacterSelect::OnPreviewUnlockWithAds() {
  // The flag turns away further requests until one of the callbacks below clears it.
  if (!current_ || IsUnlocked(previewId) || isAskingForAd_) return;
  isAskingForAd_ = true;
  // The entry is captured because the player may look at another by the time the ad ends; the
  // reward goes to the one it was asked for.
  const auto onWatched = Bind([this, entry = current_] {
    isAskingForAd_ = false;
    OnUnlocked(entry);
  });
  const auto onNone = Bind([this] { isAskingForAd_ = false; });
  AdsManager::AskForReward(onWatched, onNone, onNone);
}

void CharacterSelect::StoreUnlocked(const std::string& id) {
  const Grant unlocked{.skins = {{selectId, id}}};
  unlocked.Give();
}

// The unlock is stored first, so that the listeners, the preview and the use that follow find it
// unlocked. For a player who has left, it stays unlocked but isn't put to use.
void CharacterSelect::OnUnlocked(SelectEntryPtr entry) {
  StoreUnlocked(entry->id);
  Analytics::Design("Game:" + selectId + Noun() + "Unlock:" + entry->id, 1);
  onUnlockCharacter.Invoke();
  if (CharacterSelectCell* cell = CellOf(*entry)) cell->OnUnlock();
  if (!IsActive()) return;  // the player has left meanwhile
  // A locked entry may have been seen as a picture only, so it is shown again, now that it can be
  // loaded. This comes before UseCell() so that FetchRoutine() finds the preview of this entry
  // already asked for.
  if (entry == current_ && !previewInstance) Preview(entry);
  UseCell(entry);
}
