/*
 * Extends the list of skins with note themes whose lanes can be coloured. Choosing an entry first
 * drops the old theme and closes the picker; SetupPreview then takes the theme from the new object
 * and paints it with the stored colours. In between currentTheme is null, and both opening the
 * picker and painting do nothing.
 */
#include "game/selection/lists/ListNoteSelect.h"

#include "engine/graphics/SpriteRenderer.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/notes/NoteThemeData.h"
#include "game/play/notes/TapAreaController.h"
#include "game/save/SaveStore.h"
#include "game/selection/lists/ColorPicker.h"

REGISTER(ListNoteSelect);

std::string ListNoteSelect::GuideText(const SelectEntry& entry) const {
  return entry.canUnlockByAds ? "" : Translated("This note theme is received from event only!");
}

void ListNoteSelect::Disable() {
  BaseObjectListController::Disable();
  CloseColorPicker();
  buttonColors->SetActive(false);
}

// The game's own notes keep their colours.
Routine<Ref<SceneObject>> ListNoteSelect::ShowPreviewRoutine(SelectEntryPtr entry) {
  // Cleared before the base starts its routine, so the picker can't open on the preview being
  // replaced.
  currentTheme = nullptr;
  CloseColorPicker();
  buttonColors->SetActive(entry->id != SkinKind::Note.defaultId);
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

void ListNoteSelect::ShowColors() {
  if (!currentTheme) return;
  const auto* note = currentTheme->shortNote->Get<BoxBase>();
  std::vector<Color> colors;
  for (int lane = 0; lane < 4; ++lane) {
    // Each lane has its own key: a theme "x" uses "x_0" to "x_3". The colour is added before the
    // check below, so the row gets four even if a lane shows no note.
    colors.push_back(SaveStore::GetNoteColor(previewId + "_" + std::to_string(lane)));
    const SceneObject* shown = currentTheme->Object()->Find("Note" + std::to_string(lane));
    if (!shown) continue;
    for (SpriteRenderer* part : shown->GetAllInChildren<SpriteRenderer>(true)) {
      // Takes the material of the theme's short note, so the parts are drawn like its icon.
      part->material = note->icon->material;
      part->color = colors.back();
    }
  }
  if (auto* row = currentTheme->Object()->GetInChildren<TapAreaController>(true)) row->SetLaneColors(colors);
}
