/*
 * Previews note skins and paints them in the colours the player has mixed. Choosing an entry first
 * closes the picker and forgets the old theme; once the new object is set up, its theme is
 * remembered and coloured. The picker can only be opened in between if a theme is known. The
 * default skin is left undyed and has no button for colours.
 */
#include "game/wardrobe/lists/ListNoteSelect.h"

#include <algorithm>

#include "engine/graphics/SpriteRenderer.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/play/notes/NoteThemeData.h"
#include "game/play/notes/TapAreaController.h"
#include "game/save/SaveStore.h"
#include "game/wardrobe/lists/ColorPicker.h"

REGISTER(ListNoteSelect);

std::string ListNoteSelect::GuideText(const SelectEntry& entry) const {
  return entry.canUnlockByAds ? "" : Translated("This note theme is received from event only!");
}

void ListNoteSelect::Disable() {
  BaseObjectListController::Disable();
  CloseColorPicker();
  panel->ShowBesideName(*buttonColors, false);
}

// The game's own notes keep their colours.
Routine<Ref<SceneObject>> ListNoteSelect::ShowPreviewRoutine(SelectEntryPtr entry) {
  // The old theme must not be edited while the next one is still being fetched. SetupPreview sets
  // the new one, and until then OpenColorPicker does nothing.
  currentTheme = nullptr;
  CloseColorPicker();
  panel->ShowBesideName(*buttonColors, entry->id != SkinKind::Note.defaultId);
  return BaseObjectListController::ShowPreviewRoutine(entry);
}

void ListNoteSelect::SetupPreview(SceneObject& object, const SelectEntry& entry) {
  BaseObjectListController::SetupPreview(object, entry);
  currentTheme = object.Get<NoteThemeData>();
  if (entry.id != SkinKind::Note.defaultId) ShowColors();
}

void ListNoteSelect::OpenColorPicker() {
  if (currentTheme) colorPicker->OpenCustomNoteColorDetail(currentTheme, previewId);
}
void ListNoteSelect::CloseColorPicker() { colorPicker->CloseCustomNoteColorDetail(); }

// Starts from the look of the untouched previewObject every time, then dyes the copy on show.
// Without that first step, a lane whose colour was taken back would keep its old dye.
void ListNoteSelect::ShowColors() {
  if (!currentTheme) return;
  const SceneObject& shown = *currentTheme->Object();
  const auto parts = shown.GetAllInChildren<SpriteRenderer>(true);
  const auto drawn = previewObject->GetAllInChildren<SpriteRenderer>(true);
  // Parts are paired by their place in the two lists, so both objects need the same build; the
  // shorter list sets the end. The shown part keeps its own alpha, and only colour and material
  // are restored.
  for (size_t i = 0; i < std::min(parts.size(), drawn.size()); ++i) {  // a lane may be white again
    parts[i]->color = drawn[i]->color.WithAlpha(parts[i]->color.a);
    parts[i]->material = drawn[i]->material;
  }
  std::array<Color, 4> colors;
  for (int lane = 0; lane < 4; ++lane) {
    // Colours are stored by skin and lane: for a previewId of "neon", lane 2 is read from
    // "neon_2".
    colors[lane] = SaveStore::GetNoteColor(previewId + "_" + std::to_string(lane));
    if (const SceneObject* note = shown.Find("Note" + std::to_string(lane)))
      TapAreaController::Dye(*note, colors[lane]);
  }
  // The row of tap areas, if the skin has one, is given all four colours as well, besides the
  // notes dyed above.
  if (auto* row = shown.GetInChildren<TapAreaController>(true)) row->SetLaneColors(colors);
}
