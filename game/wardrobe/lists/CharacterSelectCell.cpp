/*
 * Fills the cards of a list and passes their taps on to it. Cards are reused for other entries as
 * the list scrolls: Show() gives a card its entry and texts, while UpdateStatus() redoes the
 * picture, lock, price tag and marks for the same entry. What is unlocked, in use or looked at is
 * asked of the list each time, so a refresh is enough after a change.
 */
#include "game/wardrobe/lists/CharacterSelectCell.h"

#include "engine/core/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/characters/CharacterResource.h"
#include "game/catalogue/packs/DownloadManager.h"
#include "game/wardrobe/lists/CharacterSelect.h"

REGISTER(CharacterSelectCell);
REGISTER(CharacterSelectCellMulti);

void CharacterSelectCell::Show(Ref<CharacterSelect> list, SelectEntryPtr shown) {
  BGSelect = list;
  entry = std::move(shown);
  Object()->SetActive(entry != nullptr);
  if (!entry) return;
  txtName->text = entry->by.empty() ? entry->name : entry->name + "\n" + entry->by;
  txtPrice->text = std::to_string(entry->coin);
  UpdateStatus();
}

void CharacterSelectCell::UpdateStatus() {
  if (!entry) return;
  image->sprite = entry->Picture();
  ShowDownloadButton();
  const bool isLocked = !BGSelect->IsUnlocked(entry->id);
  gLock->SetActive(isLocked);
  priceTag->SetActive(isLocked && entry->coin > 0);
  gSelect->SetActive(BGSelect->previewId == entry->id);
  gInUse->SetActive(BGSelect->IsInUse(*entry));
}

void CharacterSelectCell::OnClick() { BGSelect->OnCellClick(entry); }

void CharacterSelectCell::ShowDownloadButton() {
  const Ref<CharacterResource>& resource = entry->resource;
  const bool isOffered = GameConfig::ENABLE_DOWNLOAD_CHARACTER_BUTTON > 0 && DownloadManager::Instance &&
                         resource && !resource->IsDownloaded();
  downloadButton->SetActive(isOffered);
  // isOffered already includes the test that the manager exists, so it has to stay on the left.
  iconLoading->SetActive(isOffered && DownloadManager::Instance->IsDownloadingCharacter(resource));
}

void CharacterSelectCell::OnClickDownloadButton() {
  // By then it may have another card.
  const auto showAgain = [list = BGSelect->scroller](const Ref<CharacterResource>&) {
    if (list) list->RefreshVisibleCells();
  };
  DownloadManager::Instance->DownloadCharacter(entry->resource, showAgain, showAgain);
  ShowDownloadButton();
}

void CharacterSelectCell::OnUnlock() {
  // The new tween carries the same target that is killed here, so a second call replaces a hop
  // that is still waiting out its 1.5 seconds.
  Tweens::Kill(image->Self());
  Tweens::PunchScale(image->Object(), {1.1f, 1.1f, 1.1f}, 0.5f).Delay(1.5f).Target(image->Self());
}

void CharacterSelectCellMulti::RefreshCellView() {
  // Spare cells of the last row have no entry; UpdateStatus() returns at once for them.
  for (const Ref<CharacterSelectCell>& cell : cells) cell->UpdateStatus();
}
