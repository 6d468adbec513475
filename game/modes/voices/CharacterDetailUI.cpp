/*
 * Shows one character with its icon, name, voice button and a row for each song that can be found.
 * Show rebuilds this only when another index comes in, and Hide keeps it all for the next time. A
 * change of difficulty refreshes the rows that exist at that moment, including those built after
 * Start.
 */
#include "game/modes/voices/CharacterDetailUI.h"

#include <utility>

#include "engine/scene/SceneObject.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/widgets/UiUtils.h"
#include "game/menus/songs/SelectMode.h"
#include "game/modes/voices/CharacterItemUI.h"
#include "game/modes/voices/CharacterTestSongUI.h"
#include "game/wardrobe/lists/SelectPanel.h"

REGISTER(CharacterDetailUI);

void CharacterDetailUI::Start() {
  selectMode->onValueChanged = Bind([this] {
    for (SceneObject* row : listSongContainer->Children()) row->Get<CharacterTestSongUI>()->RefreshCellView();
  });
}

void CharacterDetailUI::Show(int index, const CharacterData& data) {
  container->SetActive(true);
  // charId starts at -1, so index 0 is still built the first time.
  if (std::exchange(charId, index) == index) return;
  icon->sprite = data.characterIcon;
  UiUtils::FitImageHeightToSprite(*icon);
  if (nameText) nameText->text = CharacterItemUI::NameOf(data);
  if (voiceButton) {
    // The button gets a bare pointer, so the panel keeps the resource alive in shown_.
    shown_ = std::make_unique<CharacterResource>();
    shown_->id = data.characterID;
    voiceButton->Show(shown_.get());
  }
  // Walks a copy, because destroying rows can change the list of children.
  for (SceneObject* row : std::vector(listSongContainer->Children())) DestroyNow(row);
  int number = 0;
  for (const std::string& id : data.songIds) {
    const SongPtr song = LevelController::ins->GetSong(id);
    if (!song) continue;  // it is no longer in the list
    CharacterTestSongUI* row = Instantiate(songUITemplate, listSongContainer);
    // Must come before SetInfo, which reads the character for its unlock state and high score. The
    // number grows only with songs that were found: if the second of three is gone, the rows read
    // 1 and 2.
    row->SetCurrentCharacter(data);
    row->SetInfo(std::to_string(++number), song);
  }
}

void CharacterDetailUI::Hide() { container->SetActive(false); }
