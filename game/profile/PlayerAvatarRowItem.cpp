/*
 * Fills one row of a scrolling list with pictures to choose from. The row keeps its entries and
 * hands one to each item; an item marks the stored choice and passes a click on to the popup.
 */
#include "game/profile/PlayerAvatarRowItem.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/profile/SelectPlayerAvatarPopup.h"
#include "game/save/PlayerStorage.h"

REGISTER(PlayerAvatarItem);
REGISTER(PlayerAvatarRowItem);

void PlayerAvatarItem::SetInfo(const PlayerAvatarData& data) {
  id = data.id;
  avatarImg->sprite = data.sprite;
  const bool isChosen = PlayerStorage::GetAvatarId() == id;
  // The chosen picture has no button, so it can't be chosen again.
  selectButton->SetActive(!isChosen);
  borderImg->color = isChosen ? Color{1, 0.92156863f, 0.015686275f, 1} : Color{1, 1, 1, 1};
}

void PlayerAvatarItem::OnClickSelectAvatar() { SelectPlayerAvatarPopup::ins->OnSelectAvatar(*this); }

void PlayerAvatarRowItem::SetData(std::vector<PlayerAvatarData> entries) {
  entries_ = std::move(entries);
  RefreshCellView();
}

void PlayerAvatarRowItem::RefreshCellView() {
  // Items without an entry are hidden: with 4 items and 3 entries, the last one goes.
  for (size_t i = 0; i < playerAvatarItems.size(); ++i) {
    playerAvatarItems[i]->Object()->SetActive(i < entries_.size());
    if (i < entries_.size()) playerAvatarItems[i]->SetInfo(entries_[i]);
  }
}
