/*
 * Lets the player pick an avatar from the character icons in the song data. Start builds the
 * unfiltered rows and then becomes the scroller's source; a change in the search field rebuilds
 * them and reloads the scroller, which asks for cells by row index.
 */
#include "game/profile/SelectPlayerAvatarPopup.h"

#include <algorithm>

#include "engine/core/Unicode.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "game/ads/AdsManager.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/save/PlayerStorage.h"

REGISTER(SelectPlayerAvatarPopup);

void SelectPlayerAvatarPopup::Start() {
  BuildAvatarRows("");
  scroller->SetSource(this);
}

void SelectPlayerAvatarPopup::Open() { Object()->SetActive(true); }

void SelectPlayerAvatarPopup::OnSearchValueChanged() {
  // BuildAvatarRows lowers only the icon's texts, so the key has to arrive in lowercase.
  BuildAvatarRows(ToLower(searchInputField->Value()));
  scroller->Reload();
}

// An empty key is found in any text, so it keeps all icons.
void SelectPlayerAvatarPopup::BuildAvatarRows(const std::string& key) {
  constexpr size_t kInRow = 4;
  shownAvatarRows_.clear();
  for (const CharacterIconData& icon : LevelController::ins->songData->CharacterIconDatas()) {
    const std::string* texts[] = {&icon.id,     &icon.songId, &icon.songName,
                                  &icon.singer, &icon.weekId, &icon.modId};
    if (std::ranges::none_of(
            texts, [&](const std::string* text) { return ToLower(*text).find(key) != std::string::npos; }))
      continue;
    // Nine matches give rows of 4, 4 and 1; without a match there are no rows at all.
    if (shownAvatarRows_.empty() || shownAvatarRows_.back().size() == kInRow) shownAvatarRows_.emplace_back();
    shownAvatarRows_.back().push_back({icon.id, icon.icon});
  }
}

ScrollCell* SelectPlayerAvatarPopup::GetCellView(ScrollList& list, int row, int) {
  PlayerAvatarRowItem* cell = list.TakeCell(playerAvatarRowItemPrefab);
  cell->SetData(shownAvatarRows_[row]);
  return cell;
}

void SelectPlayerAvatarPopup::OnSelectAvatar(const PlayerAvatarItem& item) {
  PlayerStorage::SetAvatarId(item.id);
  AdsManager::ShowBetween(true, [] {});
  imgAvatar->sprite = item.avatarImg->sprite;
  // Redrawn after the new id is stored, so that the cells in view can follow it.
  scroller->RefreshVisibleCells();
  Object()->SetActive(false);
}
